/*
 * Names the next world and level whenever the view is entered, and starts the story from its
 * button. OnStartButton stops with a message once the campaign is completed.
 */
namespace Game;

/// <summary>Home: where the campaign stands, and the way into the next level.</summary>
[KnownIn(SceneKind.Menu, Order = 3)]
public sealed partial class MenuViewStartGame : MenuView
{
    public override MenuTile.MenuTileType Tile => MenuTile.MenuTileType.START_GAME;

    public override void OnEntered()
    {
        nextLevel.Text = $"{WorldController.GetWorldName(CampaignProgress.GetCurrentAreaConfig().type)} • {CampaignProgress.GetLevelName()}";
        SceneReferences.ChestController?.MarkSeen();
    }

    public void OnStartButton()
    {
        if (CampaignProgress.IsCampaignCompleted())
        {
            FloatingErrorText.Show(startButton, LocalizedUIText.GetString("story_completed"));
            return;
        }
        // The run is prepared before the game scene starts to load.
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        SceneLoader.LoadGameScene();
    }
}
