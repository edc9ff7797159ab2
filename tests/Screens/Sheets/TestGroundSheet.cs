namespace Screens;

/// <summary>The ground where everything can be tried: ./play --range.</summary>
sealed class TestGroundSheet : Sheet
{
    public override Type Shows => typeof(TestGround);

    public override IReadOnlyList<State> States =>
        [Showing("to shoot at", null), Showing("agents", 0), Showing("ultimates", 1), Showing("weapons", 2), Showing("enemies", 3), Showing("boosts", 4)];

    static State Showing(string name, int? door) => State.InLevel(name, () =>
    {
        if (door is { } number) Scenes.Active.FindFirst<TestGround>()!.Open(number);
    }) with { Program = TestGround.Settings(), Shapes = [Shape.Wide] };
}
