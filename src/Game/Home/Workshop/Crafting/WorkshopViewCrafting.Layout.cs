namespace Game;

public sealed partial class WorkshopViewCrafting
{
    // Distances from the canvas's top.
    const float RewardTop = 800, BeltTop = 1222, ListTop = 1496;

    const float RewardWidth = 380, RewardHeight = 384, InfoSize = 132;
    const float AddedGap = 28, BeltWidth = 1202, BeltHeight = 68;
    const float ListPadding = 36, OwnedStep = 270;

    const float EnoughSwell = 0.25f, EnoughSeconds = 0.4f;
    const float FlightSeconds = 0.25f, RunInSeconds = 0.3f, RunInStep = 0.08f, ShakeSeconds = 1.5f, BeltSpeed = 260;

    const float MachineComes = 0.3f, AppearSeconds = 0.3f;

    public Label labelDescription;

    /// <summary>Shows how much experience the workshop gets for this craft.</summary>
    public Label labelCraftingXp;

    public WorkshopRewardCell rewardCell;

    /// <summary>Opens a card with the chance of each rarity.</summary>
    public Button buttonInfo;

    public BeltFace belt;

    public WorkshopAddedCellList usedLootElementsList;
    public Rect blockNothingSelected;

    public Rect lowerPart;

    public ScrollView ownedList;
    public LootElementUIList ownedLootElementsList;
    public Label labelNoItems;

    public Label labelSelected;
    public SceneObject[] arrow;

    public SceneObject blockCraft;
    public Button buttonCraft;
    public Label labelCraft;
    public Image cashIcon;
    public Label labelCashPrice;

    /// <summary>The layer that is shown while the machine works. It holds the button that stops the machine.</summary>
    public SceneObject blockCraftAnimation;
    public InterfaceAnimator craftAnimation;

    public static readonly Template<WorkshopViewCrafting> Template = Recipe.Of<WorkshopViewCrafting>((view, root) =>
    {
        view.AddDescription(root.Column().Padded(24, 20).Filled());
        view.rewardCell = root.Part(WorkshopRewardCell.Template);
        view.rewardCell.Rect.Pin(Align.Top, 0, RewardTop).Sized(RewardWidth, RewardHeight);
        view.AddBelt(root);
        view.lowerPart = root.Cover();
        view.AddOwned(view.lowerPart.ListPanel(ListTop));
        view.AddFoot(view.lowerPart);
        view.craftAnimation = root.Object.Add<InterfaceAnimator>().State(Idle, view.Rest).State(CraftAnimation, view.RunIn);
        root.Object.Active = false;
    });

    void AddDescription(Rect card)
    {
        card.Object.Add<PanelFace>();
        card.Pin(Align.TopRight, Theme.WindowMargin, WorkshopPanel.CardsTop).Fit(Theme.WideWindow,
            wide: static rect => rect.Sized(WorkshopPanel.CardWidth, 0), narrow: static rect => rect.Sized(WorkshopPanel.NarrowCardWidth, 0));
        labelDescription = card.Label(TextLook.Text);
        buttonInfo = card.LetterButton("%", OnInfoButton, ButtonLook.Quiet, InfoSize);
        buttonInfo.Rect.Pin(Align.BottomRight, 0, -InfoSize - Theme.CellGap).Loose();
    }

    void AddExperience(Rect levelCard)
    {
        labelCraftingXp = levelCard.Label(TextLook.Number with { Size = 60, Color = Theme.Better });
        labelCraftingXp.Object.Wake();
    }

    void AddBelt(Rect root)
    {
        var place = root.Child("Belt").Pin(Align.Top, 0, BeltTop).Sized(BeltWidth, WorkshopAddedCell.Size);
        belt = place.Child().Pin(Align.Center).Sized(BeltWidth, BeltHeight).Object.Add<BeltFace>();
        blockNothingSelected = place.Row();
        blockNothingSelected.Text("belt_is_empty", TextLook.Small with { Color = Theme.Ink, Outline = 0 });

        var view = place.Cover();
        view.Object.Add<Mask>().Corner = Theme.CellCorner;
        var cells = view.Row(AddedGap);
        cells.Object.GetOrAdd<LayoutElement>().MinWidth = BeltWidth;
        var scroll = place.Object.Add<ScrollView>();
        scroll.Content = cells;
        scroll.Horizontal = true;
        scroll.Vertical = false;
        cells.SizeChanged += () => scroll.HorizontalPosition = 1;
        usedLootElementsList = place.Object.Add<WorkshopAddedCellList>();
        usedLootElementsList.cellParent = cells;
    }

    void AddOwned(Rect panel)
    {
        ownedList = panel.ScrollList();
        ownedList.Rect.Stretch(ListPadding, ListPadding, 48, 12);
        ownedLootElementsList = ownedList.Object.Add<LootElementUIList>();
        ownedLootElementsList.cellParent = CellGrid.AddTo(ownedList.Content.Filled(), OwnedStep);
        labelNoItems = panel.Label(TextLook.QuietText with { Size = 66 });

        var pill = panel.Row(gap: 26).Padded(40, 10).Pin(Align.Top).Loose();
        pill.Pivot = new(0.5f);
        pill.Ground(ButtonLook.Quiet.Top, ButtonLook.Quiet.Foot, 50).Edged(ButtonLook.Quiet.Edge, 5);
        var left = Sign();
        labelSelected = pill.Label(TextLook.Number);
        arrow = [left, Sign()];

        SceneObject Sign()
        {
            var sign = pill.Sign(Game.Sign.Up, 46);
            sign.Color = Theme.Better;
            return sign.Object;
        }
    }

    void AddFoot(Rect root)
    {
        var craft = root.Foot().AfterWayBack();
        blockCraft = craft.Object;
        buttonCraft = craft.EmptyButton(ButtonLook.Pay, OnCraftButton, LowerPart.ButtonHeight);
        buttonCraft.Pays();
        // It comes back as soon as the machine is done.
        buttonCraft.NeedsReading = false;
        var words = buttonCraft.Rect.Column(gap: 0);
        labelCraft = words.Label(TextLook.GoButton with { Size = 110, OutlineColor = ButtonLook.Pay.Line });
        var price = words.Row(gap: 10);
        cashIcon = price.Icon(Icon.Of("Cash"), 76);
        labelCashPrice = price.Label(TextLook.Number);

        var working = root.Cover();
        blockCraftAnimation = working.Object;
        working.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        var buttonCancel = working.Foot().AfterWayBack()
            .Button("stop_the_machine", OnCancelButton, ButtonLook.Quiet, TextLook.GoButton with { Size = 110 }, height: LowerPart.ButtonHeight);
        buttonCancel.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        // The machine is done sooner than that, so an impatient Enter never stops it.
        buttonCancel.Object.Add<GoKey>().Calm = 2 * ShakeSeconds;
        buttonCraft.Rect.Grow();
    }

    // ---- Animations

    void SayEnough()
    {
        // Otherwise a player without a pointer would press the same thing again and again.
        if (fulfiller.IsFulfilled()) GetInParents<KeyFocus>()?.PointTo(buttonCraft);
        Tween.Kill(labelSelected.Object);
        labelSelected.Object.LocalScale = new(1);
        labelSelected.Rect.PunchScale(EnoughSwell, EnoughSeconds, swingsPerSecond: 4).RealTime();
    }

    void FlyToBelt(LootElement element, Vector3 from)
    {
        var flying = LootElementUICell.Template.Create(Object);
        flying.Object.Add<CanvasGroup>().BlocksPointer = false;
        flying.Rect.Sized(WorkshopAddedCell.Size, WorkshopAddedCell.Size);
        flying.Fill(element);
        flying.HideNew();
        flying.SetAmountShown(false);
        flying.Object.Position = from;
        var place = usedLootElementsList.cellParent.Object.Children[^1].Get<Rect>()!;
        Tween.Value(owner: flying.Object, 0f, 1f, FlightSeconds, share => flying.Object.Position = Vector3.Lerp(from, place.Center, share))
            .With(Ease.InOutSine).RealTime().Then(flying.Object.Destroy);
    }

    Tween RunIn()
    {
        var course = Tween.Sequence(owner: this).RealTime();
        var (at, window) = (0f, usedLootElementsList.Rect.Center);
        foreach (var cell in usedLootElementsList.cellParent.Object.Children)
        {
            course.Insert(at, cell.MoveTo(window, RunInSeconds).With(Ease.InBack)).Insert(at, cell.ScaleTo(0, RunInSeconds).With(Ease.InQuad));
            at += RunInStep;
        }
        var seconds = at + ShakeSeconds;
        return course.Insert(0, belt.RunBy(seconds * BeltSpeed, seconds)).Call(OnCraftAnimationFinished);
    }

    Tween Rest()
    {
        foreach (var cell in usedLootElementsList.cellParent.Object.Children) cell.LocalScale = new(1);
        usedLootElementsList.cellParent.Rebuild();
        return Tween.Sequence(owner: this);
    }
}
