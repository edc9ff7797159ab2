/*
 * Plays through what follows the agent's fall, in a running game: the offer of a revival by ad,
 * gems or VIP, its expiry, extra lives, and what a lost run leaves in storage. Enter starts a
 * fresh story run at a chosen stage. FallAndBeAsked then takes the agent's health and waits for
 * the offer, after which a test presses a button, calls its handler or lets time pass, and reads
 * the outcome from the player, the panels and the saved data. Enter has to come first, because the
 * level, the player and the panels are looked up in the running scene.
 */
namespace Game.Tests;

public sealed class ReviveTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each case has its own game,
    /// started from the same seed and ended by Dispose.
    /// </summary>
    readonly GameProcess game = Quellmark.Start(seed: 1);

    /// <summary>
    /// These are looked up at each use and not kept, because a test may call Enter again and must
    /// then see the objects of the new run.
    /// </summary>
    static LevelController Level => SceneReferences.LevelController!;
    static Player Player => SceneReferences.Player!;
    static RevivePanel Panel => SceneReferences.UIDirector!.GetPanel<RevivePanel>()!;
    static GameLose Lost => SceneReferences.UIDirector!.GetPanel<GameLose>()!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The stage is an index from zero, so 1 means the second stage. Tests that need the offer use
    /// 1, as a fall in stage 0 without kills ends the run unasked. The index reaches the level
    /// through the data saved after PrepareNewGame.
    /// </summary>
    void Enter(int stage, bool isTutorial = false)
    {
        if (!isTutorial) TutorialFlow.ForceMainComplete();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        GameStorage.Save(new LevelController.Data { stageIndex = stage });
        game.EnterLevel(isTutorial);
        Assert.True(game.Until(() => Level.currentStage!.state == StageState.STARTED));
    }

    /// <summary>
    /// Returns when the offer has been open for about a second. The extra second keeps a test's
    /// first action clear of the short time in which the panel ignores a key press.
    /// </summary>
    void FallAndBeAsked()
    {
        Player.LostAllHealth();
        Assert.True(game.Until(() => Panel.IsInteractable, within: 10));
        game.Run(1);
    }

    [Theory]
    [InlineData(HouseAds.Course.Pays, true)]
    [InlineData(HouseAds.Course.Fails, false)]
    public void AnAdRevivesTheAgentOnce(HouseAds.Course course, bool getsUp)
    {
        // The course decides how the ad ends: Pays gives the revival, Fails leaves the agent down.
        Ads.Provider = new HouseAds { course = course };
        Enter(stage: 1);
        FallAndBeAsked();
        Assert.Equal((0, false), (Time.Scale, GameController.GetData().playerWasAlive));
        var left = GameController.GetRevivesLeft();
        game.Tap(Panel.reviveAdButton);
        game.Run(2);
        // A paid ad takes one from the revivals left. A failed one takes none, and the panel must
        // stay usable so that the player can choose again.
        Assert.Equal((getsUp, left - (getsUp ? 1 : 0)), (Player.alive, GameController.GetRevivesLeft()));
        if (!getsUp)
        {
            Assert.True(Panel.IsInteractable);
            return;
        }
        Assert.Equal((StageState.STARTED, Player.maxHealth, 1), (Level.currentStage!.state, Player.health, Level.data.revivesUsed));
        Assert.True(game.Until(() => Time.Scale == 1, within: 1));

        // A second fall in the same run brings no new offer but the defeat. A new run is asked
        // again, which the last two calls prove by not timing out.
        Player.LostAllHealth();
        Assert.True(game.Until(() => Lost.IsVisible, within: 10));
        Enter(stage: 1);
        FallAndBeAsked();
    }

    [Fact]
    public void ADoubleClickOnTheAdButtonNeitherLosesTheRunNorPaysGems()
    {
        Enter(stage: 1);
        CurrencyWallet.SetGems(500);
        FallAndBeAsked();
        // The handler is called directly, twice without a frame between, so that the second call
        // comes before the panel can react to the first.
        Panel.OnReviveButtonAd();
        Panel.OnReviveButtonAd();
        game.Frame();
        game.Tap(Panel.reviveGemsButton);
        // This outlasts the offer's timer while the ad is still on the screen. The run must not be
        // lost meanwhile, and the tap on the gems button must have taken nothing from the 500.
        game.Run(Corvane.gameConfig.general_revive_timer + 1);
        Assert.Equal((false, false, 500), (Player.alive, Lost.IsVisible, CurrencyWallet.GetGems()));
        // Closing the card is what brings the reward, so the agent gets up only after this tap.
        game.Tap(((AdCard)ServiceCard.Shown!).thanksButton);
        game.Run(0.2f);
        Assert.True(Player.alive);
    }

    [Fact]
    public void TheOfferOfARevivalWaitsForAPlayerWhoIsAtAnotherWindow()
    {
        Enter(stage: 1);
        FallAndBeAsked();
        Application.SetFocus(false);
        game.Run(Corvane.gameConfig.general_revive_timer + 1);
        Application.SetFocus(true);
        // One single frame longer than the whole timer, as may come after a return to the window.
        // It must not use up the offer either.
        game.Frame(Corvane.gameConfig.general_revive_timer + 1);
        Assert.True(Panel.IsInteractable && !Lost.IsVisible);
    }

    [Fact]
    public void EachRevivalBringsTheAgentAndThePictureBackAsTheyWere()
    {
        Enter(stage: 1);
        // Without active enemies, nothing but the test itself hurts the agent or moves the camera.
        foreach (var enemy in Level.currentStage!.enemies) enemy.IsEnabled = false;
        game.Run(2);
        var eye = SceneReferences.CameraController!.cam.Object;
        // A function and not a variable, because CheckSpawnWeapon further down may put another
        // weapon in the agent's hand.
        Weapon Held() => Player.attackModule!.weapon!;
        var drone = PlayerRecipe.Drone().Add<Drawable>();
        var mark = new SceneObject("Mark").Add<DangerLane>();
        foreach (var visual in (Visual[])[drone, mark]) Scenes.Active.Add(visual.Object).Wake();
        var shelf = Level.currentStage.Object.AllInChildren<Drawable>().First(static thing => thing.Object.Name == nameof(WorldElementType.Cube1x2));
        Player.Teleport(shelf.Object.Position + new Vector3(0, 0, 2), continuous: false);
        Visual[] notInThePicture = [drone, mark, shelf];
        // Taken once, before the first fall, and compared after both revivals. A small error that
        // adds up from one revival to the next would show in the second round.
        var (size, usualView) = (Held().Object.Scale, eye.LocalPosition);
        for (var revival = 0; revival < 2; revival++)
        {
            // Clearing the flag allows a second offer in the same run, which would otherwise end
            // in defeat.
            GameController.GetData().revived = false;
            FallAndBeAsked();
            Assert.All(notInThePicture, static visual => Assert.False(visual.IsEnabled));
            Panel.OnReviveButtonVip();
            // No frame runs between the handler and this check, so the hidden things must be back
            // at once.
            Assert.All(notInThePicture, static visual => Assert.True(visual.IsEnabled));
            Assert.Equal(0, Vector3.Distance(size, Held().Object.Scale), 0.001f);
            game.Run(0.1f);
            var before = eye.LocalPosition;
            // The camera is still on its way back here. A shake must add to that movement and not
            // throw the view: one frame may move it by at most 1 unit.
            SceneReferences.CameraController.Shake(0.05f);
            game.Frame();
            Assert.InRange(Vector3.Distance(before, eye.LocalPosition), 0, 1);
            // The sounds of the fight sink, and slowly become clear.
            game.Run(0.6f);
            Assert.InRange(GameMixer.Master.Get(GameMixer.GamePlayCutoff), 150, 3000);
            // About 1.1 seconds after the revival, the camera must be back at its usual place.
            game.Run(0.4f);
            Assert.Equal(0, Vector3.Distance(usualView, eye.LocalPosition), 0.001f);
        }

        // The agent still blinks. Its drone, and a weapon that it takes now, blink with it.
        Player.attackModule!.CheckSpawnWeapon(force: true);
        var figure = Player.GetInChildren<Figure>()!;
        Assert.True(game.Until(() => !figure.IsEnabled, within: 1));
        // The parts are collected at the moment the figure is hidden, so they include those of the
        // weapon just taken.
        Assert.All([drone, .. Held().Object.AllInChildren<Drawable>()], static part => Assert.False(part.IsEnabled));
        Assert.True(game.Until(() => figure.IsEnabled, within: 1));
        Assert.All([drone, .. Held().Object.AllInChildren<Drawable>()], static part => Assert.True(part.IsEnabled));
    }

    [Fact]
    public void TheOfferOfARevivalShowsTheAgentEvenIfAMinibossDiedJustBefore()
    {
        Enter(stage: 1);
        Player.LostAllHealth();
        game.Run(3);
        var view = SceneReferences.CameraController!;
        // This sends the view about 8.5 units away from the fallen agent, as 6 along both axes
        // gives the root of 72. The offer must bring it back to within 0.01.
        view.ShowFall(Player.Object.Position + new Vector3(6, 0, 6));
        Assert.True(game.Until(() => Panel.IsInteractable, within: 10));
        game.Run(1);
        Assert.Equal(0, Vector3.Distance(Player.Object.Position, view.Object.Position), 0.01f);
    }

    [Fact]
    public void GemsReviveTheAgentAndTheStageGoesOn()
    {
        Enter(stage: 1);
        // One gem too few: the handler must refuse and leave the offer open, since the same panel
        // is used again below. With 5 gems more than the price, 5 must remain.
        CurrencyWallet.SetGems(Corvane.gameConfig.general_revive_price - 1);
        FallAndBeAsked();
        Panel.OnReviveButtonGems();
        Assert.False(Player.alive);

        CurrencyWallet.SetGems(Corvane.gameConfig.general_revive_price + 5);
        Panel.OnReviveButtonGems();
        Assert.Equal((true, 5), (Player.alive, CurrencyWallet.GetGems()));
        Assert.True(GameStorage.IsStagePlayed);
    }

    [Fact]
    public void QuickPressesOfSpaceDoNotReviveTheAgentButALaterPressDoes()
    {
        Ads.Provider = new HouseAds { course = HouseAds.Course.Pays };
        Enter(stage: 1);
        // FallAndBeAsked is not used, as its extra second would skip the very time under test. The
        // presses come about 0, 0.3, 0.6, 0.9 and 1.2 seconds after the panel opens, and the one
        // that counts at about 2.5.
        Player.LostAllHealth();
        Assert.True(game.Until(() => Panel.IsInteractable, within: 10));
        for (var i = 0; i < 5; i++)
        {
            game.Press(Key.Space);
            game.Run(0.3f);
        }
        Assert.False(Player.alive);
        game.Run(1);
        game.Press(Key.Space);
        game.Run(2);
        Assert.True(Player.alive);
    }

    [Fact]
    public void EscapeDoesNotGiveUpTheRunOfAFallenAgent()
    {
        Enter(stage: 1);
        FallAndBeAsked();
        // The button for refusing appears later than the panel. Escape is tried only once it is
        // there, when giving up has become possible.
        Assert.True(game.Until(() => Panel.noThanksButton.Object.Active, within: 3));
        game.Press(Key.Escape);
        game.Run(0.5f);
        Assert.Equal((true, false, 0f), (Panel.IsInteractable, Lost.IsVisible, Time.Scale));
        Panel.OnReviveButtonVip();
        Assert.True(game.Until(() => Time.Scale == 1, within: 1));
    }

    [Fact]
    public void ANoteOfGainedGemsFadesWhileTheAgentIsDown()
    {
        Enter(stage: 1);
        Player.LostAllHealth();
        game.Run(1);
        var note = SceneReferences.UIDirector!.GetHeader<HeaderCurrency>()!.gemsGained;
        // Time.Scale is 0 while the offer is open, so the fade must not hang on the game's time,
        // or the note could stay on the screen.
        note.Add(9);
        Assert.Equal(1, note.label.Color.A);
        Assert.True(game.Until(() => Panel.IsInteractable, within: 10));
        game.Run(2);
        Assert.Equal(0, note.label.Color.A);
    }

    [Fact]
    public void TheRunIsLostWhenTheOfferOfARevivalExpires()
    {
        Enter(stage: 1);
        FallAndBeAsked();
        game.Run(Corvane.gameConfig.general_revive_timer + 0.5f);
        // Time must run again after the expiry, although it stood still during the offer.
        Assert.Equal((true, false, 1f), (Lost.IsVisible, GameController.GetData().inProgress, Time.Scale));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BoxesOpenedInALostRunAreCountedOnce(bool leavesAfterTheStage)
    {
        Enter(stage: 1);
        var box = LootboxRecipe.Build(LootboxKind.REGULAR);
        box.Parent = Level.currentStage!.Object;
        Level.currentStage.lootboxes.Add(box.Wake().Get<Lootbox>()!);
        Level.currentStage.lootboxes[^1].Open();
        // Read after the box was opened, so the one that is added below comes from the end of the
        // run. Both ways of ending it must add exactly one.
        var before = GameController.GetData().lootboxOrderIndex;
        if (leavesAfterTheStage)
        {
            Level.currentStage.FinishStage();
            SceneReferences.GameController!.AbandonWorld();
        }
        else SceneReferences.GameController!.StageFailedFinalize(offerRevive: false, immediate: true);
        // Read from storage and not from memory, because the next run starts from what was saved.
        Assert.Equal(before + 1, GameStorage.LoadOrNew<GameController.Data>().lootboxOrderIndex);
    }

    [Fact]
    public void NothingHurtsTheAgentBetweenTwoStages()
    {
        Enter(stage: 0);
        var stage = Level.currentStage!;
        stage.KillAllAliveEnemies();
        Assert.True(game.Until(stage.IsFinishOpen));
        stage.FinishStage();
        // The current stage may be missing or still the old one during the change, and both keep
        // the loop going. It ends when a different stage has started.
        while (Level.currentStage is not { state: StageState.STARTED } || Level.currentStage == stage)
        {
            Player.Hit(new() { damage = 1e6f, isDamageOverTime = true });
            Player.Hit(new() { damage = 1e6f, isDamageOverTime = true });
            game.Frame();
        }
        Assert.True(Player.alive);
        Assert.True(game.Until(static () => SceneReferences.Input!.allowPassInput, within: 5));
    }

    [Fact]
    public void InTheFirstStageNoRevivalIsOfferedBeforeThreeKills()
    {
        Enter(stage: 0);
        // The agent falls here without a single kill, so the defeat must come without the panel.
        Player.LostAllHealth();
        Assert.True(game.Until(() => Lost.IsVisible, within: 10));
    }

    [Fact]
    public void AnExtraLifeRevivesTheAgentWithoutAQuestion()
    {
        // The second run shows that the count of used lives starts anew: it must be 1 again and
        // not 2. The flag for a revival stays false, so an extra life does not use up the offer.
        for (var run = 0; run < 2; run++)
        {
            Enter(stage: 0);
            Player.improvements.modifiers.Add(StatModifierType.EXTRA_LIVES, 1);
            Player.LostAllHealth();
            game.Run(2.5f);
            Assert.Equal((true, false, 1), (Player.alive, GameController.GetData().revived, GameController.GetData().extraLivesUsed));
        }
    }

    [Fact]
    public void TheHitThatFelledTheAgentDoesNotPushItAfterARevival()
    {
        Enter(stage: 0);
        Player.improvements.modifiers.Add(StatModifierType.EXTRA_LIVES, 1);
        Player.health = 1;
        Player.Hit(new() { damage = 1e6f, pushForce = new(0, 0, 8) });
        // Taken right after the hit, before a frame can apply the push. Any movement left over
        // from it would show in the second after the revival.
        var place = Player.Object.Position;
        Assert.True(game.Until(() => Player.alive, within: 3));
        game.Run(1);
        Assert.Equal(0, Vector3.Distance(place, Player.Object.Position), 0.01f);
    }

    [Fact]
    public void AnAgentWhoFellInTheOpenGateGoesThroughAfterARevival()
    {
        Enter(stage: 0);
        var stage = Level.currentStage!;
        stage.KillAllAliveEnemies();
        Assert.True(game.Until(stage.IsFinishOpen));
        Player.improvements.modifiers.Add(StatModifierType.EXTRA_LIVES, 1);
        Player.LostAllHealth();
        var passage = stage.GetFinish()!.passage;
        // The agent is put into the passage while it is down, at ground height. It does not walk
        // in after the revival, so the gate must also notice somebody who is already inside.
        Player.Teleport(passage.Object.TransformPoint(passage.Center with { Y = 0 }), continuous: false);
        game.Run(1);
        Assert.Equal((false, StageState.FAILED), (Player.alive, stage.state));
        Assert.True(game.Until(() => stage.state == StageState.COMPLETED, within: 2));
    }

    [Fact]
    public void AnAgentWhoGetsUpWhileThePlayerIsAwayDoesNotFightAlone()
    {
        Enter(stage: 0);
        Player.improvements.modifiers.Add(StatModifierType.EXTRA_LIVES, 1);
        Player.LostAllHealth();
        Application.SetFocus(false);
        game.Run(4);
        // The revival goes on without focus, but the game must then stand still until the player
        // returns.
        Assert.Equal((true, 0f), (Player.alive, Time.Scale));
    }

    [Fact]
    public void ADefeatInTheTutorialRestartsTheStageButDoesNotRefillItsBox()
    {
        Enter(stage: 1, isTutorial: true);
        var loot = new List<int>();
        for (var defeat = 0; defeat < 2; defeat++)
        {
            var stage = Level.currentStage!;
            stage.lootboxes.Single().Open();
            Player.LostAllHealth();
            // A restart builds a new stage object, so the old reference tells the new stage from
            // the one that was lost.
            Assert.True(game.Until(() => Level.currentStage is { state: StageState.STARTED } next && next != stage, within: 6));
            Assert.Equal((1, 1003, true), (Level.data.stageIndex, Level.data.currentStageId, Player.alive));
            var drops = SceneReferences.DropController!;
            // Picked and unpicked cash are added, so it does not matter how much the agent
            // collected before it fell. If the box paid again, the second sum would be larger.
            loot.Add(drops.Picked.currencyData.cash + drops.Unpicked.currencyData.cash);
        }
        // Two empty sums would also be equal, so the first must hold something.
        Assert.NotEqual(0, loot[0]);
        Assert.Equal(loot[0], loot[1]);
    }
}
