/*
 * Hosts the end of a run: the game mode supplies a screen template for a win or a loss, and the
 * panel carries the screen made from it. OnSetup creates and attaches that screen ahead of time,
 * Show later fills it through its Setup, and ExitScreen leads to the menu. Subclasses supply only
 * the outcome and the sound.
 */
namespace Game;

/// <summary>Shows the end screen of the game mode, and leads back to the menu.</summary>
public abstract class EndPanel : UIPanel
{
    const float HealthbarsFade = 0.3f;

    /// <summary>Blocks all buttons while it is active.</summary>
    public Rect inputCatcher = null!;

    /// <summary>The end screen of the game mode, or null if the mode has none.</summary>
    public EndScreen? activeInternal;

    protected abstract bool IsWon { get; }

    protected abstract SoundEffect? Sound { get; }

    protected static Template<T> Panel<T>() where T : EndPanel, new() => Recipe.Of<T>(static (panel, root) =>
    {
        panel.inputCatcher = root.Cover();
        panel.inputCatcher.FillsWindow = true;
        panel.inputCatcher.Object.Add<Image>().Color = Color.Clear;
        panel.inputCatcher.Object.Active = false;
        root.Part(Popover.Template).meRect.FillsWindow = true;
    });

    protected override void OnSetup()
    {
        base.OnSetup();
        if (SceneReferences.LevelController!.gameMode.GetEndScreen(IsWon) is { } screen) Use(screen);
    }

    public void Use(Template screen)
    {
        activeInternal = screen.Create(Object).Get<EndScreen>()!;
        activeInternal.Object.MoveToBack();
        // Attach hands over this panel as the owner, which the screen's Setup relies on, so it has
        // to run before Show.
        activeInternal.Attach(this);
    }

    public override void Show(bool withAnimation)
    {
        // Without an end screen the menu loads at once, and base.Show is skipped.
        if (activeInternal == null)
        {
            ExitScreen();
            return;
        }
        base.Show(withAnimation);
        FloatingTexts.Hide(HealthbarsFade);
        activeInternal.Setup();
    }

    public override void ShowAnimation(bool withAnimation)
    {
        Sound?.Play();
        base.ShowAnimation(withAnimation: false);
    }

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    public void ExitScreen()
    {
        // Blocking comes first, so that no second press starts another exit while the menu loads.
        inputCatcher.Object.Active = true;
        SceneReferences.LevelController!.ExitingScene();
        GameController.LoadMenuScene();
    }

    protected override void Enabled() => SceneReferences.Audio?.MuffleGameplay();

    protected override void Disabled() => SceneReferences.Audio?.UnmuffleGameplay();
}
