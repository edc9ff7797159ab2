namespace Screens;

sealed class MenuAgentPanelSheet : Sheet<MenuAgentPanel>
{
    public override IReadOnlyList<State> States => [State.InMenu("on duty", Open) with { Shapes = Shape.All }];

    static void Open() => Director.EnterPanel<MenuAgentPanel>(withAnimation: true);
}
