namespace Game;

/// <summary>The popup that sells a pack.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class LimitedOfferPopup : UIPopup
{
    const float DimAlpha = 0.74f, DimIn = 0.25f, DimOut = 0.35f, SpringSeconds = 0.5f, SpringDelay = 0.1f, FlySeconds = 0.55f, ShrinkSeconds = 0.75f,
        FadeSeconds = 0.15f;

    /// <summary>The packs of the shop. A pack's number must never change.</summary>
    public enum OfferType
    {
        UNSET = 0,
        RESOURCE_PACK_1 = 1,
        SCRAP_PACK_1 = 2,
        STARTER_PACK = 3,
        CHEST_PACK = 4,
        LIMITBREAK_PACK = 5,
        AGENTS_SHARDS_PACK = 6,
        TOOLS_PACK = 7,
        RESOURCE_PACK_2 = 8,
        RESOURCE_PACK_3 = 9,
        RESOURCE_PACK_4 = 10,
        SCRAP_PACK_2 = 11,
        SCRAP_PACK_3 = 12,
        SCRAP_PACK_4 = 13,
        PILE_OF_MATERIALS = 14,
        PILE_OF_TOOLS = 15,
        MATERIALS_MEGA_BUNDLE = 16,
        LMG_PACK = 17,
        RAID_TICKET_PACK = 18,
        TRIPLE_OFFER_PACK = 19,
    }

    public CanvasGroup background = null!;

    public Rect popupOwner = null!;

    LimitedOfferPopupBase? body;

    public static readonly Template<LimitedOfferPopup> Template = Recipe.Of<LimitedOfferPopup>(static (popup, root) =>
    {
        popup.background = root.Dim(DimAlpha);
        popup.background.Object.Add<ClickBeside>();
        popup.popupOwner = root.Child().Stretch();
    });

    /// <param name="specialClose">whether the popup flies to its button on the home page when the player closes it</param>
    /// <param name="isAsked">whether the player asked for the popup; if not, it waits until no other popup is open</param>
    public static void Open(OfferType type, Action? onBuy = null, bool specialClose = false, bool isAsked = true)
    {
        if (Packs.Of(type) is not { } pack)
        {
            Log.Error($"Opening Limited offer of unknown type ({(int)type})");
            return;
        }
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<LimitedOfferPopup>() is not { } popup) return;
        popup.Show(pack, onBuy, specialClose, isAsked);
        if (isAsked) director.PrependPopup<LimitedOfferPopup>();
        else director.AppendPopup<LimitedOfferPopup>();
    }

    void Show(Pack pack, Action? onBuy, bool specialClose, bool isAsked)
    {
        var isTriple = pack.Type == OfferType.TRIPLE_OFFER_PACK;
        if (body is LimitedOfferTriple != isTriple || body == null)
        {
            body?.Object.Destroy();
            body = isTriple ? LimitedOfferTriple.Template.Create(popupOwner.Object) : LimitedOfferPack.Template.Create(popupOwner.Object);
            body.OnClose = OnCloseButton;
        }
        (body.OnBuy, body.specialClose) = (onBuy, specialClose);
        // Enter closes an offer that has opened by itself.
        if (body is LimitedOfferPack single) (single.buyKey.IsEnabled, single.closeKey.IsEnabled) = (isAsked, !isAsked);
        body.Setup(pack);
    }

    /// <summary>Closes the popup, if it is still open. This is also called when the offer ends and after a purchase.</summary>
    public void OnCloseButton()
    {
        if (IsInQueue) Hide(withAnimation: true);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        SceneReferences.MenuSounds.specialOfferPopup?.Play();
        SceneReferences.MenuSounds.defaultPopupQuick?.Play();
        var card = popupOwner.Object;
        Tween.Kill([canvasGroup, background, card]);
        popupOwner.AnchoredPosition = default;
        canvasGroup.Alpha = 1;
        background.Alpha = withAnimation ? 0 : 1;
        card.LocalScale = new(withAnimation ? 0 : 1);
        if (withAnimation)
        {
            background.FadeTo(1, DimIn).RealTime();
            card.ScaleTo(1, SpringSeconds).After(SpringDelay).With(Theme.Spring).RealTime().Then(OnShowFinished);
        }
        else OnShowFinished();
        body?.ShowAnimation();
        // The offer's price comes where the start button was. A click on that button must not buy.
        foreach (var button in card.AllInChildren<Button>()) button.BlindSeconds = IsAsked ? DoublePress.Seconds : SurpriseSeconds;
    }

    public override void HideAnimation(bool withAnimation)
    {
        var card = popupOwner.Object;
        Tween.Kill([canvasGroup, background, card]);
        if (withAnimation) SceneReferences.MenuSounds.specialOfferPopupHide?.Play();
        if (withAnimation && body is { specialClose: true } && FindButtonToFlyTo() is { } home)
        {
            background.FadeTo(0, DimOut).RealTime();
            Tween.Sequence(owner: card).Append(card.MoveTo(home.Center, FlySeconds).With(Ease.InBack))
                .Join(card.ScaleTo(0, ShrinkSeconds).With(Ease.InOutQuad)).Call(OnHideFinished).RealTime();
            return;
        }
        // The card fades without moving, because bought cash and gems still fly out of it.
        if (withAnimation) canvasGroup.FadeTo(0, FadeSeconds).RealTime().Then(OnHideFinished);
        else
        {
            canvasGroup.Alpha = 0;
            OnHideFinished();
        }
    }

    Rect? FindButtonToFlyTo()
    {
        if (director.GetPanel<MenuViewer>() is not { } menu) return null;
        var button = menu.GetCurrentView() is MenuViewStartGame home ? home.miniOffers.GetMiniOffer(body!.Pack.Type) : null;
        return button?.Rect ?? menu.tileLayout.GetTile(MenuTile.MenuTileType.SHOP)?.icon.Rect;
    }
}
