namespace Game;

/// <summary>Asks before the game ends.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class ExitPopup : DialogPopup
{
    public void OnYesButton() => Application.Quit();

    public void OnNoButton() => Hide(withAnimation: true);
}
