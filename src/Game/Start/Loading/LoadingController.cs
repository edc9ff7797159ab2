namespace Game;

/// <summary>
/// Decides in the first scene where the player goes: a new one is welcomed, one whose run was broken off comes back into it, all others
/// go to the menu.
/// </summary>
public sealed partial class LoadingController : Component
{
    /// <summary>Seconds from the first picture. Neither that nor the next few, which are long enough, wait for their music.</summary>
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
        // A player who has not finished the tutorial does not enter the menu.
        if (ShouldResume() || TutorialFlow.IsInTutorialLevel()) GameScene.Play();
        else SceneLoader.LoadMenuScene();
    }

    /// <summary>A run goes on if its player was alive. A level of the story that had only begun begins again from the menu.</summary>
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
