namespace Game;

/// <summary>Decides in the first scene what comes next: a welcome for a new player, an interrupted run if there is one, otherwise the menu.</summary>
public sealed partial class LoadingController : Component
{
    /// <summary>Seconds until the music begins. Earlier it would slow down the first frames.</summary>
    const float MusicAfter = 0.5f;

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

    protected override void Started() =>
        After(MusicAfter, static () => Music.PlayOn(Camera.Interface!.Object, Music.Home, MixerChannel.MenuMusic));

    void ShowFirstStartPanel(bool show)
    {
        firstStartPanel.Object.Active = show;
        SceneLoader.Instance.SetCharactersCenter(!show);
        if (show) SceneLoader.Instance.HideInfo();
        else SceneLoader.Instance.ShowInfo();
    }

    void LoadNextScene()
    {
        // Before the end of the tutorial the player does not enter the menu.
        if (ShouldResume() || TutorialFlow.IsInTutorialLevel()) GameScene.Play();
        else SceneLoader.LoadMenuScene();
    }

    /// <summary>
    /// An interrupted run continues if the player was alive. Story levels continue only after their first stage. Operations never continue.
    /// </summary>
    static bool ShouldResume()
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
