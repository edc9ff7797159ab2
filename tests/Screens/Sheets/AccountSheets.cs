namespace Screens;

sealed class LevelUpPopupSheet : Sheet<LevelUpPopup>
{
    /// <summary>Won a level after he was here last.</summary>
    static readonly IReadOnlyDictionary<string, string> hasGrown = new Dictionary<string, string>
    {
        [Account.KEY] = """{"level":5,"xp":620}""", [XpChangedReactor.KEY] = """{"level":4,"xp":2000,"lastLevelUpClaimed":4}""",
    };

    static readonly IReadOnlyDictionary<string, string> opensWorkshop = new Dictionary<string, string>
    {
        [Account.KEY] = """{"level":4,"xp":620}""", [XpChangedReactor.KEY] = """{"level":3,"xp":1000,"lastLevelUpClaimed":3}""",
    };

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("experience comes in", after: 1.4f) with { Saved = hasGrown, Shapes = [Shape.Wide] },
        State.InMenu("the party", after: 5) with { Saved = hasGrown },
        State.InMenu("with something new", ShowNew, after: 5) with { Saved = hasGrown },
        State.InMenu("with two new things", ShowTwo, after: 5) with { Saved = hasGrown },
        State.InMenu("the workshop opens", after: 5) with { Saved = opensWorkshop, Shapes = Shape.All },
    ];

    static void ShowNew() => Open(1);

    static void ShowTwo() => Open(2);

    static async void Open(int features)
    {
        await Wait.Seconds(0.5f);
        var popup = Director.GetPopup<LevelUpPopup>()!;
        popup.ShowFeatures([.. UnlockedFeature.All.Take(features)]);
    }
}
