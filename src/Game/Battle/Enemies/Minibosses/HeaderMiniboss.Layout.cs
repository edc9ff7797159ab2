namespace Game;

public sealed partial class HeaderMiniboss
{
    const float WideWidth = 1720, NarrowWidth = 1060, UprightWidth = 900, Height = 292, NameMargin = 14;
    const float FaceSize = 200, BarTop = 130, BarHeight = 80, TraitHeight = 72;

    /// <summary>In a window narrower than this, the wide plate would cover the <see cref="AgentPlate"/>.</summary>
    const float LeastWindowWidth = 3816;

    static readonly Color traitTop = Color.Hex("#8C2F55"), traitFoot = Color.Hex("#5E1E44"), traitEdge = Color.Hex("#E58AB0");

    public CanvasGroup plate;
    public Image face;
    public Label labelName;

    public Rect labelAffixes;

    public SceneObject healthbarParent;
    public MinibossBar bar;

    public static readonly Template<HeaderMiniboss> Template = Recipe.Of<HeaderMiniboss>((header, root) =>
    {
        root.FillsWindow = true;
        var card = GivesWay.AddLayer(root, layer => layer.Child().Sized(WideWidth, Height)
            .Fit(LeastWindowWidth, wide: header.PlaceWide, narrow: header.PlaceNarrow));
        // A director often stands under its own plate. Its health must be readable even then.
        card.Object.GetInParents<GivesWay>()!.seen = 0.65f;
        header.plate = card.Object.Add<CanvasGroup>();

        var hold = card.Child("Health").Sized(0, BarHeight).Pin(Align.Top, 0, BarTop).Wide();
        // The face covers the beginning of the bar, so that there is no gap between them.
        hold.OffsetMin = hold.OffsetMin with { X = FaceSize - 40 };
        header.healthbarParent = hold.Object;
        header.bar = hold.Cover().Object.Add<MinibossBar>();

        header.labelName = card.Label(TextLook.ScreenTitle with { Size = 130, LeastSize = 70, Align = Align.Left });
        header.labelName.Rect.Sized(0, BarTop).Pin(Align.TopLeft).Wide();
        header.labelName.Rect.OffsetMin = header.labelName.Rect.OffsetMin with { X = FaceSize + 20 };

        header.labelAffixes = card.Row(gap: 22, Align.Left).Pin(Align.TopLeft, FaceSize + 20, BarTop + BarHeight + 8);

        var ring = card.Child().Sized(FaceSize, FaceSize).Pin(Align.TopLeft, -10, 70)
            .Ground(Color.Hex("#7A4A3A"), Color.Hex("#3A2430"), FaceSize / 2).Edged(SignalColors.Company, 14);
        header.face = ring.Rect.Icon(null, FaceSize * 0.86f);
    });

    static void AddTrait(Rect row, AffixType trait)
    {
        var cell = row.Row(gap: 10).Padded(22, 4).Sized(0, TraitHeight);
        cell.Child().Stretch().Loose().Ground(traitTop, traitFoot, TraitHeight / 2).Edged(traitEdge, 5);
        cell.Icon(Icon.Of(trait), TraitHeight * 0.9f);
        cell.Label(TextLook.Number with { Size = 52 }, EnemyStats.GetAffixName(trait)).Object.Active = IsWide;
    }

    static bool IsWide => Screen.WindowSize.X >= LeastWindowWidth;

    void PlaceWide(Rect card)
    {
        card.Sized(WideWidth, Height).Pin(Align.Top, 0, NameMargin);
        ShowTraitNames();
    }

    void PlaceNarrow(Rect card)
    {
        // In a very narrow window the plate is at the left, so that it does not cover the pause button.
        if (Screen.WindowSize.X >= Theme.WideWindow) card.Sized(NarrowWidth, Height).Pin(Align.Top, 0, NameMargin);
        else card.Sized(UprightWidth, Height).Pin(Align.TopLeft, Theme.WindowMargin + 10, NameMargin);
        ShowTraitNames();
    }

    void ShowTraitNames()
    {
        foreach (var name in labelAffixes?.Object.AllInChildren<Label>(inactiveToo: true) ?? []) name.Object.Active = IsWide;
    }
}
