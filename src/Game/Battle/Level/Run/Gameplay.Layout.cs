/*
 * Builds the fight's screen and hands its parts to the fields that the rest of the panel fades,
 * hides and shows. The agent's plate and the weapon list each lie on a layer of their own made by
 * GivesWay, so that one can fade without the other. The weapon hint and the foot list of the
 * arrows come last, because both need the weapon list that is built before them.
 */
namespace Game;

public sealed partial class Gameplay
{
    public const float PauseSize = 180;

    public WeaponSelection weaponSelection;
    public AgentPlate agentPlate;
    public CanvasGroup ultimate, arrows;
    public Button pauseButton;

    // Two buttons for developers.
    public Button killAllEnemiesButton;
    public Button skipStageButton;

    public static readonly Template<Gameplay> Template = Recipe.Of<Gameplay>((hud, root) =>
    {
        root.FillsWindow = true;
        var arrows = EnemyArrows.AddTo(root);
        hud.arrows = arrows.Object.Add<CanvasGroup>();
        var ultimate = UltimateUI.AddTo(root);
        hud.ultimate = ultimate.Object.Add<CanvasGroup>();
        // The callback keeps the whole plate in the hud but returns only its Rect, which is the
        // area that GivesWay watches.
        GivesWay.AddLayer(root, layer => (hud.agentPlate = AgentPlate.AddTo(layer)).Rect);
        GivesWay.AddLayer(root, layer => (hud.weaponSelection = WeaponSelection.AddTo(layer)).listTransform);
        hud.pauseButton = root.SignButton(Sign.Pause, hud.OnPauseButton, ButtonLook.Quiet, PauseSize);
        hud.pauseButton.Rect.Pin(Align.TopRight, Theme.WindowMargin, Theme.WindowMargin);
        hud.pauseButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        var debugging = root.Column().Pin(Align.Right, Theme.WindowMargin);
        hud.killAllEnemiesButton = debugging.IconButton(Icon.Of("Skull"), hud.OnKillAllEnemiesButton, size: PauseSize);
        hud.skipStageButton = debugging.SignButton(Sign.Right, hud.OnSkipStageButton, ButtonLook.Quiet, PauseSize);
        WeaponSwitchHint.AddTo(root, hud.weaponSelection);
        arrows.atFoot = [ultimate.bgTransform, hud.weaponSelection.listTransform, TutorialController.AddTo(root)];
    });
}
