namespace Screens;

sealed class MainMenuSheet : Sheet<MainMenu>
{
    public override IReadOnlyList<State> States => [State.InMenu("waits") with { Shapes = Shape.All }];
}

sealed class ExitPopupSheet : Sheet<ExitPopup>
{
    public override IReadOnlyList<State> States => [State.InMenu("springs in", Open, after: 0.25f), State.InMenu("asks", Open)];

    static void Open() => Director.AppendPopup<ExitPopup>(withAnimation: true, hideOthers: true);
}
