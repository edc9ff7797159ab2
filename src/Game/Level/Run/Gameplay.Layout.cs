/*
 * Builds the battle's screen from its template and fills the fields that the rest of the class
 * switches and fades, such as the pause button.
 */
namespace Game;

public sealed partial class Gameplay
{
    public const float PauseSize = 180;

    public WeaponSelection weaponSelection;
    public AgentPlate agentPlate;
    public Button pauseButton;

    public static readonly Template<Gameplay> Template = Recipe.Of<Gameplay>((hud, root) =>
    {
        root.FillsWindow = true;
        EnemyArrows.AddTo(root);
        UltimateUI.AddTo(root);
        hud.agentPlate = AgentPlate.AddTo(root);
        hud.weaponSelection = WeaponSelection.AddTo(root);
        // Uses the overload without parameters, which pauses with animation and drops the result.
        hud.pauseButton = root.SignButton(Sign.Pause, hud.OnPauseButton, ButtonLook.Quiet, PauseSize);
        hud.pauseButton.Rect.Pin(Align.TopRight, Theme.WindowMargin, Theme.WindowMargin);
        hud.pauseButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        TutorialController.AddTo(root);
    });
}
