/*
 * Shows the level-up popup for several unlocked features. No state opens the popup by a call: the
 * saved records put the account at a higher level than the XpChangedReactor record, and the menu
 * starts with this difference.
 */
namespace Screens;

sealed class LevelUpPopupSheet : Sheet<LevelUpPopup>
{
    static readonly IReadOnlyDictionary<string, string> opensCalls = new Dictionary<string, string>
    {
        [Account.KEY] = """{"level":5,"xp":620}""", [XpChangedReactor.KEY] = """{"level":4,"xp":2000,"lastLevelUpClaimed":4}""",
    };

    static readonly IReadOnlyDictionary<string, string> opensTower = new Dictionary<string, string>
    {
        [Account.KEY] = """{"level":6,"xp":620}""", [XpChangedReactor.KEY] = """{"level":5,"xp":2000,"lastLevelUpClaimed":5}""",
    };

    static readonly IReadOnlyDictionary<string, string> opensWorkshop = new Dictionary<string, string>
    {
        [Account.KEY] = """{"level":4,"xp":620}""", [XpChangedReactor.KEY] = """{"level":3,"xp":1000,"lastLevelUpClaimed":3}""",
    };

    static readonly IReadOnlyDictionary<string, string> opensRaids = new Dictionary<string, string>
    {
        [Account.KEY] = """{"level":7,"xp":620}""", [XpChangedReactor.KEY] = """{"level":6,"xp":1000,"lastLevelUpClaimed":6}""",
    };

    /// <summary>
    /// The account is at level 5 and the reactor's record at 3. This spans levels 4 and 5, which
    /// open the workshop and calls in the records above, so two features appear together.
    /// </summary>
    static readonly IReadOnlyDictionary<string, string> opensCallsAndWorkshop = new Dictionary<string, string>
    {
        [Account.KEY] = """{"level":5,"xp":620}""", [XpChangedReactor.KEY] = """{"level":3,"xp":1000,"lastLevelUpClaimed":3}""",
    };

    /// <summary>
    /// The first state stops after 1.4 seconds, while the experience still flies. The others run
    /// for 5 seconds, so that the popup has time to appear.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("experience flies to the header", after: 1.4f) with { Saved = opensCalls, Shapes = [Shape.Wide] },
        State.InMenu("calls are unlocked", after: 5) with { Saved = opensCalls },
        State.InMenu("two features open", after: 5) with { Saved = opensCallsAndWorkshop },
        State.InMenu("the workshop opens", after: 5) with { Saved = opensWorkshop, Shapes = Shape.All },
        State.InMenu("raids open", after: 5) with { Saved = opensRaids },
        State.InMenu("the tower opens", after: 5) with { Saved = opensTower },
    ];
}
