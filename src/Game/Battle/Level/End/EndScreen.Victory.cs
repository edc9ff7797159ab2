namespace Game;

// What all end screens of a victory have in common.
public abstract partial class EndScreen
{
    protected const float WonLootTop = 1060;

    const float VeilSeconds = 0.2f, RevealSeconds = 0.45f;

    const float LeastWidthForComment = 2000;

    static readonly TextLook pillText = TextLook.Small with { Size = 54, LeastSize = 30 };

    /// <summary>
    /// Hides the change from the stage to the picture behind the end screen. It is hardly brighter than the floor, which is in both, so that it
    /// doesn't dazzle.
    /// </summary>
    public Image veil = null!;

    string levelName = "";
    string? worldComment;

    // Whether the victory gives experience and stars. Noted before the fight, because the victory itself may lead to the highest level.
    bool gainsExperience, gainsStars;

    public Label labelPlayTitle = null!;
    public Label comment = null!;
    public Rect xpBlock = null!;
    public Label labelXpGained = null!;
    public Rect xpBlockPass = null!;
    public Label labelPassXpGained = null!;

    protected void AddVictory(Rect root)
    {
        background = root.Dim(0.06f);
        var behind = root.Cover();
        behind.FillsWindow = true;
        veil = behind.Cover().Object.Add<Image>();
        veil.TakesPointer = false;
        behind.Cover().Object.Add<Confetti>();

        var title = root.Column(gap: 0).Fit(LeastWidthForComment,
            wide: static rect => rect.Pin(Align.Top, 0, 50).Wide(Theme.WindowMargin),
            narrow: static rect => rect.Pin(Align.Top, 0, 190).Wide(Theme.WindowMargin));
        rectTitle = title.Object.Add<CanvasGroup>();
        labelPlayTitle = title.Pill(pillText);
        title.Text("victory_title", TextLook.ScreenTitle with { Size = 210 });
        comment = title.Label(TextLook.Small with { Size = 56, Wraps = true, Outline = 0.16f });
        comment.Object.Add<CanvasGroup>();
        comment.Rect.Fit(LeastWidthForComment, wide: _ => ShowWords(), narrow: _ => ShowWords());
        AddExperience(root);
    }

    /// <summary>A narrow window has no room for a comment below the title. The comment on a won world then replaces the level's name.</summary>
    void ShowWords()
    {
        var isWide = Screen.WindowSize.X >= LeastWidthForComment;
        comment.Object.Get<CanvasGroup>()!.Alpha = isWide ? 1 : 0;
        labelPlayTitle.Text = isWide ? levelName : worldComment ?? levelName;
    }

    void AddExperience(Rect root)
    {
        (xpBlock, labelXpGained) = Gain(Align.TopLeft, "Experience", "xp_level");
        (xpBlockPass, labelPassXpGained) = Gain(Align.TopRight, "SeasonStar", "season");

        (Rect, Label) Gain(Align side, string look, string key)
        {
            var block = root.Panel(40).Pin(side, Theme.WindowMargin, WonLootTop - 250).Sized(410, 150);
            block.Icon(Icon.Of(look), 120).Rect.Pin(Align.Left, 14);
            var words = block.Child().Stretch(140, 20);
            var number = words.Label(TextLook.BigNumber with { Size = 82 });
            number.Rect.Pin(Align.Top, 0, 6);
            words.Text(key, TextLook.QuietText with { Size = 48 }).Rect.Pin(Align.Bottom, 0, 12);
            return (block, number);
        }
    }

    protected void ShowVictory(string title, int experience)
    {
        var level = SceneReferences.LevelController!;
        var said = level.gameMode.GetWorldWonComment(level.runData);
        veil.Color = Color.Lerp(PlaceLook.Of(level.runData.worldType).floor, Color.White, 0.3f).WithAlpha(0);
        veil.FadeTo(1, VeilSeconds).RealTime().Then(() =>
        {
            EndPicture.ShowVictory(isWorldWon: said != null);
            veil.FadeTo(0, RevealSeconds).RealTime();
        });
        owner.director.ExitAllHeaders(withAnimation: true);
        ShowTitle();
        (levelName, worldComment) = ($"{WorldController.GetWorldName(level.runData.worldType)} • {title}", said);
        comment.Text = said ?? Comment("victory");
        ShowWords();
        labelXpGained.Text = $"+{GameUtils.FormatGroupedNumber(experience)}";
        xpBlock.Object.Active = experience > 0 && gainsExperience;
        xpBlockPass.Object.Active = PassController.IsPassAvailable() && gainsStars;
        labelPassXpGained.Text = $"+{PassController.GetXpGainForPlayType(GameController.GetData().playType)}";
    }
}
