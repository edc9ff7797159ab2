/*
 * Checks which scene a start of the game leads to, and how scene requests behave while others are
 * under way or a card is open. Each test runs a whole game process, and Start loads the first
 * scene in it again, so whatever was saved before survives as it would for a returning player.
 * Tests that need an older save must therefore write it before they call Start.
 */
namespace Game.Tests;

public sealed class LoadingTests : IDisposable
{
    GameProcess game = Quellmark.Start(seed: 1);

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewPlayerIsWelcomedAndThePlayButtonStartsTheTutorial()
    {
        Start();
        var play = Scenes.Active.FindFirst<Button>()!;
        Assert.Contains("LoadingController.OnPlayButton", play.Operations);
        // A second without input shows that a new player stays on the first scene until the button
        // is tapped.
        game.Run(1);
        Assert.True(Scenes.IsLoaded(GameUtils.FirstSceneName));

        game.Tap(play);
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.GameSceneName), within: 10));
        Assert.True(game.Until(() => !SceneLoader.IsShown, within: 2));
        Assert.Equal((true, 2, 1002), (SceneReferences.LevelController!.runData.tutorial, SceneReferences.LevelController!.runData.totalStages,
            SceneReferences.LevelController!.data.currentStageId));

        // In this string, single braces are literal and double ones insert a value: starting gems
        // of 50 would give {"gems":50}.
        Assert.Equal($$"""{"gems":{{Corvane.gameConfig.account_starting_gems}}}""", GameStorage.GetString("CURRENCIES_STORAGE"));
        // A new player has no old save that needs an update.
        Assert.Empty(GameStorage.Load<Versioneer.Data>("VERSIONEER_VERSION_DATA_STORE").registeredElements!);
        Assert.Single(CorvaneEvents.Events, happened => happened.Name == "app_loaded");

        // Every start opens the tutorial until the player has won it.
        Start();
        // No tap is needed this time: the game scene opens by itself.
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.GameSceneName), within: 10));
        TutorialFlow.OnTutorialLevelCompleted();
        Start();
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName), within: 10));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheNextSceneWaitsUntilTheConsentScreenOrTheStoresCardIsClosed(bool isStore)
    {
        Start();
        // Forget lets the test go on while the card is still open, since nothing here waits for
        // the call to finish.
        if (isStore) StoreCard.Show(StoreCatalogue.Find(ProductIds.CashPack)!, canBuy: true, purse: "").Forget();
        else CorvaneUI.ShowPopup().Forget();
        SceneLoader.LoadMenuScene();
        game.Run(6);
        Assert.False(Scenes.IsLoaded(GameUtils.MenuSceneName));

        if (ServiceCard.Shown is CorvaneUI consent) consent.ClickOk();
        else ((StoreCard)ServiceCard.Shown!).OnCloseButton();
        // The limit of 1 second shows that only the open card was holding the scene back.
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName), within: 1));
    }

    /// <summary>
    /// The second request comes one frame after the first, while that load is still under way. The
    /// loader must also be hidden, so a menu seen in the middle of a load does not count.
    /// </summary>
    [Fact]
    public void TheLatestSceneRequestWins()
    {
        Start();
        SceneLoader.LoadGameScene();
        game.Frame();
        SceneLoader.LoadMenuScene();
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName) && !SceneLoader.IsShown, within: 10));
    }

    /// <summary>
    /// A story run continues only if the player was alive and past stage 0, while an expedition
    /// continues even at stage 0. An operation goes to the menu even at stage 2.
    /// </summary>
    [Theory]
    [InlineData(PlayType.STORY, 0, true, "MainMenu")]
    [InlineData(PlayType.STORY, 2, true, "GameScene")]
    [InlineData(PlayType.STORY, 2, false, "MainMenu")]
    [InlineData(PlayType.OPERATION, 2, true, "MainMenu")]
    [InlineData(PlayType.EXPEDITION, 0, true, "GameScene")]
    public void OnlySomeInterruptedRunsContinueAtTheNextStart(PlayType type, int stage, bool alive, string scene)
    {
        Account.Init();
        // Without this, the start would open the tutorial whatever the saved run says.
        TutorialFlow.ForceMainComplete();
        var run = GameController.GetData();
        run.inProgress = true;
        run.playerWasAlive = alive;
        run.playType = type;
        GameStorage.Save(new LevelController.Data { stageIndex = stage }, "DATA_LEVEL_CONTROLLER");
        Start();

        Assert.True(game.Until(() => Scenes.IsLoaded(scene), within: 10));
    }

    /// <summary>
    /// The two frames bring the scene up, so a test can look for its buttons straight afterwards.
    /// </summary>
    void Start()
    {
        Scenes.Load(GameUtils.FirstSceneName);
        game.Frame();
        game.Frame();
    }
}
