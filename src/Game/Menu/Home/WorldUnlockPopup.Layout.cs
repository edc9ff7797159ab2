/*
 * Lays out the popup for a new world: a dimmed ground, a button over the whole window, the unlock
 * element, and the title with a pill above it. A click anywhere goes to OnClick.
 */
namespace Game;

public sealed partial class WorldUnlockPopup
{
    static readonly Vector2 WorldPlace = new(0, -60);

    public CanvasGroup background;
    public WorldUnlockElement unlockElement;
    public Label worldTitle;

    /// <summary>What it is that is new.</summary>
    public Label unlockedLabel;

    public static readonly Template<WorldUnlockPopup> Template = Recipe.Of<WorldUnlockPopup>((unlock, root) =>
    {
        unlock.background = root.Dim();
        var anywhere = root.Child("Anywhere").Stretch();
        anywhere.FillsWindow = true;
        // It draws nothing, but gives the button a surface that can be hit.
        anywhere.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        anywhere.Object.Add<Button>().Calls(unlock.OnClick);
        anywhere.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        anywhere.Object.Add<GoKey>();
        unlock.unlockElement = root.Part(WorldUnlockElement.Template);
        unlock.worldTitle = root.Label(TextLook.ScreenTitle with { Size = 210, LeastSize = 120 });
        unlock.worldTitle.Rect.Pin(Align.Top, 0, 250).Wide(Theme.WindowMargin);
        unlock.unlockedLabel = root.Pill(TextLook.Small with { Size = 64 }, ButtonLook.Plain);
        // The label lies inside its pill, so the parent is what gets placed.
        unlock.unlockedLabel.Rect.Parent!.Pin(Align.Top, 0, 150);
    });
}
