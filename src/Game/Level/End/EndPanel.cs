namespace Game;

/// <summary>What victory and defeat have in common: a title and a word springs in over the quiet battle, then the way on.</summary>
public abstract partial class EndPanel : UIPanel
{
    const float PartsApart = 0.12f, SpringSeconds = 0.6f, LabelsFade = 0.3f;

    protected abstract SoundEffect? Sound { get; }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        director.ExitAllHeaders(withAnimation);
        // Nobody needs to know any more how his enemies are.
        SceneReferences.WorldCanvas?.Get<CanvasGroup>()?.FadeTo(0, LabelsFade);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        Sound?.Play();
        comment.Text = LocalizedUIText.GetString(comments.RandomItem());
        Rect[] parts = [title.Rect, commentGround, .. buttons];
        for (var i = 0; i < parts.Length; i++)
        {
            parts[i].Object.LocalScale = default;
            parts[i].ScaleTo(1, SpringSeconds).After(PartsApart * i).With(Theme.Spring).RealTime();
        }
        base.ShowAnimation(withAnimation: false);
    }

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    public void ExitScreen()
    {
        SceneReferences.LevelController!.ExitingScene();
        GameController.LoadMenuScene();
    }

    protected override void Enabled() => SceneReferences.Audio?.MuffleGameplay();

    protected override void Disabled() => SceneReferences.Audio?.UnmuffleGameplay();
}
