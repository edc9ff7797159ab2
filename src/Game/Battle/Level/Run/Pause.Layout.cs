/*
 * Builds the pause screen over a dimmed battle: a column with the title, the boosts, the key hints
 * and the ways to go on or leave, and the settings button apart from it in the corner. The
 * template only creates the parts and ties the buttons to their handlers. Parts that do not suit
 * every run are kept in fields, so that they can be hidden later.
 */
namespace Game;

public sealed partial class Pause
{
    const float ButtonWidth = 960, BoostWidth = 825, PriceWidth = 1300;

    public Label title;

    /// <summary>The boosts that the player has won in the tower. Hidden if there are none.</summary>
    public Rect boosts;

    public Rect controls;

    /// <summary>Hidden if the agent has no ultimate.</summary>
    public Rect ultimateHint;

    public Button resumeButton;
    public Button abandonButton;

    /// <summary>Tells what the player loses or leaves behind by going. Hidden if that is nothing that was paid for, and no loot.</summary>
    public Label price;
    public Button completeButton;
    public Button settingsButton;

    public static readonly Template<Pause> Template = Recipe.Of<Pause>((pause, root) =>
    {
        root.Dim(alpha: 0.62f);
        var column = root.Column(gap: 90);
        pause.title = column.Text("pause_title", TextLook.ScreenTitle with { Size = 230 });
        // The row keeps its full size in a wide window and shrinks to 74 percent in a narrow one.
        pause.boosts = column.Row(gap: 32)
            .Fit(1800, wide: static row => row.Object.LocalScale = new(1), narrow: static row => row.Object.LocalScale = new(0.74f));
        pause.controls = column.Column(gap: 36).Padded(70, 40);
        pause.controls.Object.Add<WellFace>().Corner = Theme.PanelCorner;
        pause.controls.RunHint();
        pause.controls.ShootHint();
        // The slots are counted when the panel is built, so ItemController must exist by then.
        var slots = ItemController.Instance!.equipment.GetWeaponSlotCount();
        // Three slots give the keys D1, D2 and D3. This relies on the digit keys having
        // consecutive values.
        pause.controls.KeyHint("hint_weapons", [.. Enumerable.Range((int)Key.D1, slots).Select(static key => (Key)key)]);
        pause.controls.KeyHint("hint_reload", Key.R);
        pause.ultimateHint = pause.controls.KeyHint("hint_ultimate", Key.Space);
        var ways = column.Column(gap: 44);
        pause.resumeButton = ways.GoButton("pause_resume", pause.OnResumeButton);
        pause.resumeButton.Rect.Sized(ButtonWidth, 230);
        pause.completeButton = ways.Button("pause_complete", pause.OnCompleteButton, ButtonLook.Pay, height: 170);
        pause.completeButton.Rect.Sized(ButtonWidth, 170);
        pause.abandonButton = ways.Button("pause_abandon", pause.OnAbandonButton, ButtonLook.Quiet, height: 170);
        pause.abandonButton.Rect.Sized(ButtonWidth, 170);
        pause.price = ways.Label(TextLook.Text);
        pause.price.Rect.Sized(PriceWidth, 0);
        pause.resumeButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        // A child that covers the root keeps the settings button out of the column, which would
        // otherwise place it among the other parts.
        var window = root.Child("Window").Stretch();
        window.FillsWindow = true;
        // Has the size and the corner of the pause button in Gameplay, so it appears where the
        // player has just clicked.
        pause.settingsButton = window.IconButton(Icon.Of("Setup"), pause.OnSettingsButton, size: Gameplay.PauseSize);
        pause.settingsButton.Rect.Pin(Align.TopRight, Theme.WindowMargin, Theme.WindowMargin);
    });
}
