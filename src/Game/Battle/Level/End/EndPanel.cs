namespace Game;

/// <summary>Shows the end screen for the kind of run, and leads back to the menu.</summary>
public abstract class EndPanel : UIPanel
{
    const float LabelsFade = 0.3f;

    /// <summary>Covers the buttons while the player must not press them.</summary>
    public Rect inputCatcher = null!;

    /// <summary>Null for a kind of run without an end screen.</summary>
    public EndScreen? activeInternal;

    protected abstract bool IsWon { get; }

    protected abstract SoundEffect? Sound { get; }

    protected static Template<T> Panel<T>() where T : EndPanel, new() => Recipe.Of<T>(static (panel, root) =>
    {
        panel.inputCatcher = root.Cover();
        panel.inputCatcher.FillsWindow = true;
        panel.inputCatcher.Object.Add<Image>().Color = Color.Clear;
        panel.inputCatcher.Object.Active = false;
        root.Part(Popover.Template);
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
        activeInternal.Attach(this);
    }

    public override void Show(bool withAnimation)
    {
        if (activeInternal == null)
        {
            ExitScreen();
            return;
        }
        base.Show(withAnimation);
        // Hides the health bars and signs over the enemies.
        SceneReferences.WorldCanvas?.Get<CanvasGroup>()?.FadeTo(0, LabelsFade);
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
        // The catcher blocks a second press.
        inputCatcher.Object.Active = true;
        SceneReferences.LevelController!.ExitingScene();
        GameController.LoadMenuScene();
    }

    protected override void Enabled() => SceneReferences.Audio?.MuffleGameplay();

    protected override void Disabled() => SceneReferences.Audio?.UnmuffleGameplay();
}
