/*
 * Writes a weapon's state and timer on a small overlay that follows the fighter. Started creates
 * the overlay only in a debug build, with an attack module and a world canvas; the other methods
 * do nothing until it exists. LateFrame then refreshes the text and the position.
 */
namespace Game;

/// <summary>Shows the state and the timer of a fighter's weapon above the fighter.</summary>
[AddOn]
public sealed class ComponentDebugger : Component
{
    const float LineHeight = 34;

    static readonly TextLook words = TextLook.Number with { Size = 30 };

    /// <summary>Where the text stands, measured from the fighter's feet in metres.</summary>
    public Vector3 worldOffset = new(0, 1, 0);

    AttackModule? attackModule;
    SceneObject? overlay;
    Label state = null!, timer = null!;

    protected override void Created() => attackModule = Get<AttackModule>();

    protected override void Started()
    {
        if (attackModule == null || !DisableIfReleaseBuild.IsDebug || SceneReferences.WorldCanvas is not { } canvas) return;
        overlay = new(nameof(ComponentDebugger)) { Parent = canvas, Layer = Visual.CanvasLayer };
        var lines = overlay.Add<Rect>();
        (state, timer) = (lines.Label(words), lines.Label(words));
        timer.Rect.AnchoredPosition = new(0, -LineHeight);
        overlay.Add<TurnToCamera>();
    }

    protected override void LateFrame()
    {
        // An existing overlay also proves that attackModule was found, which is why it is used
        // below without a null check.
        if (!overlay.Exists()) return;
        state.Text = $"State {attackModule!.state}";
        timer.Text = $"Timer: {attackModule.GetTimer():0.000}";
        overlay.Position = Object.Position + worldOffset;
    }

    /// <summary>
    /// This can run before Started has made the overlay, so Show has to accept null.
    /// </summary>
    protected override void Enabled() => Show(true);

    protected override void Disabled() => Show(false);

    /// <summary>
    /// The overlay is a child of the canvas, not of the fighter, so it would outlive the fighter if
    /// it were not destroyed here.
    /// </summary>
    protected override void Destroyed() => overlay?.Destroy();

    void Show(bool isSeen)
    {
        if (overlay.Exists()) overlay.Active = isSeen;
    }
}
