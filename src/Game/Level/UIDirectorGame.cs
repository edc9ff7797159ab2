namespace Game;

/// <summary>Shows the screens of the battle.</summary>
public sealed class UIDirectorGame : UIDirector
{
    protected override void Started()
    {
        base.Started();
        EnterPanel<Gameplay>(withAnimation: true);
    }
}
