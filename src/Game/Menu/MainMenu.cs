/*
 * Names the next world and level at each Show, brings in the header with the currencies, and
 * starts the story from its button. OnPlayButton stops with a message once the campaign is
 * completed.
 */
namespace Game;

/// <summary>The plain menu: a title and the way into the game.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class MainMenu : UIPanel
{
    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        nextLevel.Text = $"{WorldController.GetWorldName(CampaignProgress.GetCurrentAreaConfig().type)} • {CampaignProgress.GetLevelName()}";
        director.EnterHeader<HeaderMenuAll>(UIDirector.HeaderSide.CENTER, popover: true, withAnimation: true);
        SceneReferences.ChestController?.MarkSeen();
    }

    public void OnPlayButton()
    {
        if (CampaignProgress.IsCampaignCompleted())
        {
            FloatingErrorText.Show(playButton, LocalizedUIText.GetString("story_completed"));
            return;
        }
        // The run is prepared before the game scene starts to load.
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        SceneLoader.LoadGameScene();
    }
}
