/*
 * Stages the test ground by starting a level with the ground's own program settings. Showing opens
 * one door by number, while two further states start an event shortly after the level begins.
 */
namespace Screens;

/// <summary>The test ground, which <c>./play --range</c> opens.</summary>
sealed class TestGroundSheet : Sheet
{
    /// <summary>
    /// The delayed actions look up or use the running ground, so they wait for it to start.
    /// </summary>
    const float SecondsToStart = 0.8f;

    public override Type Shows => typeof(TestGround);

    public override IReadOnlyList<State> States =>
    [
        Showing("dummies", null), Showing("agents", 0), Showing("ultimates", 1), Showing("weapons", 2), Showing("enemies", 3),
        Showing("traits", 4), Showing("hazards", 5), Showing("boosts", 6),
        InGround("a director comes", static () =>
            Scene.After(SecondsToStart, static () => Scenes.Active.FindFirst<TestGround>()!.Call(EnemyType.ForestHunterMiniBoss))) with { After = 4 },
        InGround("all hazards of the enemies", static () => Scene.After(SecondsToStart, TestGround.LetLoose)),
    ];

    static State Showing(string name, int? door) => InGround(name, () =>
    {
        // Door 0 is a real door, so null stands for opening none.
        if (door is { } number) Scenes.Active.FindFirst<TestGround>()!.Open(number);
    });

    static State InGround(string name, Action open) => State.InLevel(name, open) with { Program = TestGround.Settings(), Shapes = [Shape.Wide] };
}
