/*
 * Presents a craft's result over the workshop, with one layout for gear and one for other goods.
 * Open picks the element to show, activates the matching layout, lets the cell fly in and
 * schedules the rest with delays counted from that moment. Those delays belong to the view, so
 * Hide can stop them by killing the view's tweens. Hide then raises OnClose, which WorkshopPanel
 * uses to catch up on a level change.
 */
namespace Game;

/// <summary>Shows what the player has crafted.</summary>
public sealed class WorkshopViewFinishedCraft : Component
{
    const float Size = LootCell.Height * CellScale;

    const float Sides = 84, CellScale = 2, GearTop = 400, GoodsTop = 830, GearGap = 70, DimAlpha = 0.92f, RaysSize = 2300;

    const float DimSeconds = 0.25f, GrowSeconds = 0.6f;

    // When each part appears, in seconds after the view opens.
    const float TitleAt = 1.95f, ValuesAt = 2.1f, BonusesAt = 2.2f, GearButtonsAt = 2.7f, GoodsButtonsAt = 0.9f;

    const float AppearSeconds = 0.35f, ButtonsApart = 0.15f;

    const float StartsBelow = 330;
    const float StartScale = 0.2f;

    public WorkshopPanel owner = null!;
    public CanvasGroup background = null!;

    public Rect viewRegular = null!, viewGear = null!;
    public LootElementUICell lootCellRegular = null!, lootCellGear = null!;

    public Label labelTitle = null!;
    public Rect names = null!;
    public Label labelGearTitle = null!, labelGearKind = null!;

    public Label labelOthers = null!;
    public GearInfoPopupStatsBlock gearStats = null!;
    public GearInfoPopupPerksBlock gearPerks = null!;

    public Button gotoGearButton = null!, continueButton = null!;

    public event Action? OnClose;

    /// <summary>
    /// Builds both layouts once and leaves the view inactive; Open later switches one of them on.
    /// </summary>
    public static readonly Template<WorkshopViewFinishedCraft> Template = Recipe.Of<WorkshopViewFinishedCraft>((view, root) =>
    {
        root.Object.Add<OwnOrder>();
        view.background = root.Dim(DimAlpha);
        (view.viewRegular, view.lootCellRegular) = Show(GoodsTop);
        view.labelTitle = view.viewRegular.Label(TextLook.PopupTitle);
        view.labelTitle.Rect.Pin(Align.Top, 0, GoodsTop + Size + GearGap);
        (view.viewGear, view.lootCellGear) = Show(GearTop);
        var about = view.viewGear.Column(Theme.CellGap).Filled().Pin(Align.Top, 0, GearTop + Size + GearGap).Wide(Sides);
        var names = view.names = about.Column(gap: 6);
        view.labelGearTitle = names.Label(TextLook.PopupTitle);
        view.labelGearKind = names.Label(TextLook.Small with { Size = 60 });
        view.labelOthers = names.Label(TextLook.Number with { Color = Theme.Power });
        view.gearStats = about.Part(GearInfoPopupStatsBlock.Template);
        view.gearPerks = about.Part(GearInfoPopupPerksBlock.Template);

        var foot = root.Foot();
        view.gotoGearButton = foot.Button("to_the_kit", view.OnGoToGearButton, text: TextLook.GoButton with { Size = 110 },
            height: LowerPart.ButtonHeight);
        view.continueButton = foot.Button("right", view.OnCloseButton, ButtonLook.Pay, TextLook.GoButton with { Size = 110 },
            height: LowerPart.ButtonHeight);
        view.continueButton.Object.Add<GoKey>();
        foreach (var button in (Button[])[view.gotoGearButton, view.continueButton]) button.Rect.Grow();
        root.BackKey(view.OnCloseButton);
        root.Object.Active = false;

        (Rect, LootElementUICell) Show(float top)
        {
            var place = root.Cover();
            // The offset puts the centre of the rays on the centre of the cell: top + (Size -
            // RaysSize) / 2 + RaysSize / 2 equals top + Size / 2.
            place.Rays(RaysSize).Rect.Pin(Align.Top, 0, top + (Size - RaysSize) / 2);
            var cell = place.Part(LootElementUICell.Template);
            cell.Rect.Sized(LootCell.Width * CellScale, Size).Pin(Align.Top, 0, top);
            return (place, cell);
        }
    });

    /// <summary>
    /// Also false while a parent is inactive, unlike the view's own Active flag, which Hide checks.
    /// </summary>
    public bool IsOpen => Object.ActiveInTree;

    /// <param name="claimed">the crafted things; if they are gear, the view shows the rarest piece</param>
    public void Open(IReadOnlyList<LootElement> claimed)
    {
        // Things without gear have a null key and lose to any gear. If all keys are null, MaxBy
        // returns the first element, and among equal rarities the first one wins. The list should
        // hold at least one element, since the title is read from the result.
        var element = claimed.MaxBy(static one => one.gear?.rarity);
        var gear = element is { type: LootType.GEAR } ? element.gear : null;
        Object.Active = true;
        (viewGear.Object.Active, viewRegular.Object.Active) = (gear != null, gear == null);
        gotoGearButton.Object.Active = gear != null;
        var (cell, top) = gear != null ? (lootCellGear, GearTop) : (lootCellRegular, GoodsTop);
        labelTitle.Text = element.GetTitle();
        cell.Setup(element, interactable: false);
        cell.HideNew();
        // Hide kills only the tweens owned by the view itself. The fade and the cell's flight have
        // other owners, so leftovers from a quick reopening are stopped here before the start
        // values are set.
        Tween.Kill([this, background, cell.Object]);
        background.Alpha = 0;
        background.FadeTo(1, DimSeconds).RealTime();
        cell.Object.LocalScale = new(StartScale);
        // For gear the cell starts at -400 - 330 = -730 and rises to -400, while it grows from 0.2
        // to full size.
        cell.Rect.AnchoredPosition = new(0, -top - StartsBelow);
        cell.Rect.ScaleTo(1, GrowSeconds).With(Ease.OutBack).RealTime();
        cell.Rect.AnchorYTo(-top, GrowSeconds).With(Ease.OutQuad).RealTime();
        if (gear != null)
        {
            // The rarity's sound is timed to the end of the cell's growth.
            Tween.Delay(this, GrowSeconds, () => Database.GetRarityReference().GetSound(gear.rarity)?.Play()).RealTime();
            Tell(gear, others: claimed.Count - 1);
        }
        // The buttons keep a scale of zero, and so stay unseen, until OnCraftAnimFinished grows
        // them.
        foreach (var button in (Button[])[gotoGearButton, continueButton]) button.Object.LocalScale = default;
        Tween.Delay(this, gear != null ? GearButtonsAt : GoodsButtonsAt, OnCraftAnimFinished).RealTime();
    }

    /// <summary>
    /// The shown piece is not counted in others: three claimed pieces give 2, and a single one
    /// gives 0, which hides the label.
    /// </summary>
    void Tell(ItemGear gear, int others)
    {
        labelGearTitle.Text = gear.GetGearData()!.title;
        labelGearKind.Text = GearInfoPopupPreviewBlock.Describe(gear);
        labelOthers.Object.Active = others > 0;
        labelOthers.Text = LocalizedUIText.GetString("and_n_more", others);
        names.Object.GrowIn(AppearSeconds, TitleAt);
        gearStats.Setup(gear);
        gearStats.AnimateIn(ValuesAt);
        gearPerks.Setup(gear);
        gearPerks.AnimateIn(BonusesAt);
    }

    public void OnCraftAnimFinished()
    {
        // The main button appears first, so that the arrow keys start there.
        continueButton.Object.GrowIn(AppearSeconds);
        gotoGearButton.Object.GrowIn(AppearSeconds, ButtonsApart);
    }

    public void OnCloseButton() => Hide();

    /// <summary>
    /// HideAllViews calls this on every change of view, so the early return keeps OnClose to one
    /// call per opening. The view is inactive before the event is raised, so a listener already
    /// finds IsOpen false.
    /// </summary>
    public void Hide()
    {
        if (!Object.Active) return;
        Object.Active = false;
        Tween.Kill(this);
        OnClose?.Invoke();
    }

    /// <summary>
    /// Works from the outside in: the panel, its inventory view, then the gear tab. The view does
    /// not hide itself here; the next WorkshopPanel.Show does it through HideAllViews.
    /// </summary>
    public void OnGoToGearButton()
    {
        var director = owner.director;
        director.EnterPanel<MenuViewer>();
        var menu = director.GetPanel<MenuViewer>()!;
        menu.EnterView<MenuViewInventory>(animated: false);
        menu.GetView<MenuViewInventory>()!.inventoryDisplay.OpenTab<InventoryDisplayTabGear>();
    }
}
