/*
 * Runs the shop's page: it sets up the offers, keeps them current, scrolls to cash or gems, and
 * flies bought loot to the inventory tile. Setup starts a chain of delayed calls that sets up one
 * offer at a time, and OnEntered completes what is left; both advance builtOffers. Later, Refresh
 * rechecks the offers on entry and after the last popup closes. Open can bring the player from
 * another page or screen, which cameFrom remembers for GoBack until OnExited clears it.
 */
namespace Game;

/// <summary>The page of the shop: a list of offers.</summary>
[KnownIn(SceneKind.Menu, Order = 1)]
public sealed partial class MenuViewShop : MenuView
{
    const float ScrollSeconds = 0.35f, FlyingScale = 1.5f, AppearSeconds = 0.3f, FlySeconds = 0.6f;

    const float OffersApart = 0.05f;

    /// <summary>
    /// True from OnEntered to OnExited. It stops popups from refreshing a page that the player has
    /// left.
    /// </summary>
    bool isEntered;
    /// <summary>
    /// Index of the next offer to set up. BuildNext and OnEntered share it, so neither repeats the
    /// other's work.
    /// </summary>
    int builtOffers;

    (MenuView Page, UIPanel? Screen)? cameFrom;

    public override MenuTile.MenuTileType Tile => MenuTile.MenuTileType.SHOP;

    public override string TilePicture => "Shop";

    public override string TileName => "shop";

    public override NotificationBubble.BubbleType[] TileMarks =>
        [NotificationBubble.BubbleType.SHOP, NotificationBubble.BubbleType.SHOP_WEAPON_CHEST_TOKENS];

    public override (float Feet, float Height) Agent => (0.445f, 0.365f);

    /// <summary>
    /// Does nothing if the shop's tile is not available or the menu panel does not exist.
    /// </summary>
    public static void Open(PriceCurrency money)
    {
        var director = SceneReferences.UIDirector!;
        if (!IsOpen || director.GetPanel<MenuViewer>() is not { } menu) return;
        director.CloseAllPopups(withAnimation: true);
        // Read before the calls below change what is visible. A null screen means that the menu
        // itself was showing.
        var (page, screen) = (menu.GetCurrentView(), menu.IsVisible ? null : director.VisibleScreens.OfType<UIPanel>().FirstOrDefault());
        if (!menu.IsVisible) director.EnterPanel<MenuViewer>();
        var shop = menu.GetView<MenuViewShop>()!;
        if (page != shop)
        {
            menu.EnterView<MenuViewShop>(animated: true);
            shop.cameFrom = (page!, screen);
        }
        if (money == PriceCurrency.CASH) shop.ScrollToCash();
        else shop.ScrollToGems();
    }

    public static bool IsOpen => MenuTileLayout.GetStateNow(MenuTile.MenuTileType.SHOP) == MenuTile.MenuTileState.AVAILABLE;

    public override void Setup()
    {
        base.Setup();
        SceneReferences.UIDirector!.OnPopupQueueUpdate += OnPopupQueueUpdated;
        if (ShopController.IsShopUnlocked()) After(OffersApart, BuildNext);
    }

    /// <summary>Builds the offers one by one soon after the menu has opened. The shop's page then opens faster.</summary>
    void BuildNext()
    {
        // Ends the chain. A delayed call that comes after OnEntered has set up the rest also stops
        // here.
        if (builtOffers == offers.Count) return;
        offers[builtOffers++].Setup(this);
        After(OffersApart, BuildNext);
    }

    public override void OnEntered()
    {
        // Read before the flag is set, so that the list jumps to its top only on arrival, not when
        // the page is entered again while open.
        var comes = !isEntered;
        isEntered = true;
        SceneReferences.RoofStage?.Show(BakersStall.Template).Greet();
        ShopPackOffers.SetSeen();
        while (builtOffers < offers.Count) offers[builtOffers++].Setup(this);
        // Must follow the loop above, because Recheck skips an offer that has not been set up.
        Refresh();
        purse.Write();
        if (comes) scroll.VerticalPosition = 1;
    }

    public override void OnExited()
    {
        isEntered = false;
        cameFrom = null;
        SceneReferences.RoofStage?.Clear();
    }

    public override bool GoBack()
    {
        // Returns false if no place is remembered. The pattern copies the page and screen into
        // locals, so they stay usable when OnExited clears the field.
        if (cameFrom is not var (page, screen)) return false;
        UIButtonScaleAnim.Sound();
        var director = SceneReferences.UIDirector!;
        // The page changes without animation if a screen is about to be entered over it.
        director.GetPanel<MenuViewer>()!.EnterView(page, animated: screen == null);
        if (screen != null) director.EnterPanel(screen);
        return true;
    }

    /// <summary>Updates the offers when the last popup has closed, because a purchase may have changed them.</summary>
    void OnPopupQueueUpdated(int count)
    {
        if (count == 0 && isEntered && Object.ActiveInTree) Refresh();
    }

    void Refresh()
    {
        Corvane.trackScreen("shop");
        foreach (var offer in offers) offer.Recheck();
        ShowNews();
    }

    /// <summary>Lets new daily offers appear.</summary>
    public void ShowNews()
    {
        dailyOffers.AnimateIn();
        UpdateDot();
    }

    /// <summary>
    /// Shows a purchase flying from its place to the inventory tile; it gives the player nothing.
    /// The cell grows from nothing to 1.5 in 0.3 seconds, then moves and shrinks together for 0.6
    /// seconds, and is destroyed at the end.
    /// </summary>
    public void FlyToKit(LootElement bought, Rect from)
    {
        if (SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.tileLayout.GetTile(MenuTile.MenuTileType.INVENTORY) is not { } kit) return;
        var flying = LootElementUICell.Template.Create(SceneReferences.UIDirector.Object);
        flying.Fill(bought);
        var (thing, sounds, isTicket) = (flying.Object, SceneReferences.MenuSounds, bought.type == LootType.RAID_TICKET);
        if (isTicket) sounds.flyingRaidTicketsSpawn?.Play();
        (thing.Position, thing.LocalScale) = (from.Center, default);
        Tween.Sequence(owner: thing).Append(thing.ScaleTo(FlyingScale, AppearSeconds).With(Ease.OutBack))
            .Append(thing.MoveTo(kit.icon.Rect.Center, FlySeconds).With(Ease.InBack)).Join(thing.ScaleTo(0, FlySeconds).With(Ease.InQuint))
            .Call(() =>
            {
                (isTicket ? sounds.flyingRaidTicketsReach : sounds.flyingElemementSpawn)?.Play();
                thing.Destroy();
            }).RealTime();
    }

    public void ScrollToCash() => ScrollTo(cashOffers, cashOffers.NodCells);

    public void ScrollToGems() => ScrollTo(gemOffers, gemOffers.NodCells);

    void ScrollTo(ShopOffer offer, Action arrived)
    {
        // An earlier scroll or the list's own movement would otherwise keep changing the position
        // during this one.
        Tween.Kill(scroll);
        scroll.StopMovement();
        // The positions and heights read below must come from an up-to-date layout.
        scroll.Content.Rebuild();
        var content = scroll.Content;
        // Distance from the content's top to the offer's top, less a margin of 60.
        var below = content.Max.Y - (offer.Object.LocalPosition.Y + offer.Rect.Max.Y) - AboveSection;
        // The distance that the list can scroll, at least 1 to avoid dividing by zero if
        // everything fits. Position 1 is the top: with 1200 below and a way of 2000 the target is
        // 0.4, and with 2500 below it is held at 0.
        var way = MathF.Max(content.Height - scroll.View.Height, 1);
        Tween.Value(owner: scroll, scroll.VerticalPosition, Math.Clamp(1 - below / way, 0, 1), ScrollSeconds, at => scroll.VerticalPosition = at)
            .With(Ease.InOutSine).RealTime().Then(arrived);
    }
}
