namespace Game;

/// <summary>Controls the game's first scene. It welcomes new players, and opens the menu, the tutorial or an interrupted run.</summary>
public sealed partial class LoadingController : Component
{
    /// <summary>Delays the music. If the music started together with the scene, the first frames would be slow.</summary>
    const float SecondsBeforeMusic = 0.5f;

    static bool IsFirstStart => !GameStorage.HasKey(Account.KEY);

    public void OnPlayButton()
    {
        ShowFirstStartPanel(false);
        LoadNextScene();
        Corvane.trackClick("first start", "play");
    }

    protected override void Created()
    {
        SceneLoader.Instance.Show();
        ShowFirstStartPanel(IsFirstStart);
        if (!IsFirstStart) LoginOrLoadLocal().Forget();
    }

    protected override void Started() => After(SecondsBeforeMusic, static () => Music.PlayHome(Camera.Interface!.Object));

    void ShowFirstStartPanel(bool show)
    {
        firstStartPanel.Object.Active = show;
        SceneLoader.Instance.SetCharactersCenter(!show);
        if (show) SceneLoader.Instance.HideInfo();
        else SceneLoader.Instance.ShowInfo();
    }

    void LoadNextScene()
    {
        if (ShouldResumeRun() || TutorialFlow.IsInTutorialLevel()) GameScene.Play();
        else SceneLoader.LoadMenuScene();
    }

    static bool ShouldResumeRun()
    {
        if (GameController.GetData() is not { inProgress: true, playerWasAlive: true } run) return false;
        return run.playType switch
        {
            PlayType.STORY => LevelController.LoadDataCopy().stageIndex != 0,
            PlayType.OPERATION => false,
            _ => true,
        };
    }
}
