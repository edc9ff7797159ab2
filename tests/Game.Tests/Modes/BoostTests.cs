/*
 * Checks the boosts that the player wins on a wheel in the expedition tower: their texts, the
 * wheel that offers them, a second spin for gems, and their effect on the player's modifiers. The
 * wheel tests start an expedition, enter the level and run the game until the panel shows. A spin
 * adds a boost to the ExpeditionController's list, and Improvements.CalculatePlayer brings the
 * boosts into the modifiers. The state is static, so each test starts its own game and disposes
 * it.
 */
using BoostSlot = Game.BoostReference.BoostSlot;

namespace Game.Tests;

public sealed class BoostTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 2);

    public void Dispose() => game.Dispose();

    static BoostReference Boosts => Database.Reference.boostRef;

    /// <summary>
    /// A rarity past the highest one gives the text of the highest, so crit chance reads the same
    /// at 9 as at 2. EXTRA_LIFE has no amount to show.
    /// </summary>
    [Theory]
    [InlineData(BoostType.DAMAGE_PERCENT, 1, "Damage <color=yellow>+20%</color>")]
    [InlineData(BoostType.RELOAD_COOLDOWN, 0, "Reload time <color=yellow>-8%</color>")]
    [InlineData(BoostType.CRIT_CHANCE, 2, "Crit chance <color=yellow>+18%</color>")]
    [InlineData(BoostType.CRIT_CHANCE, 9, "Crit chance <color=yellow>+18%</color>")]
    [InlineData(BoostType.EXTRA_LIFE, 2, "Get up once")]
    public void ABoostSaysWhatItDoes(BoostType type, int rarity, string text) =>
        Assert.Equal(text, BoostWheel.GetBoostDescription(new() { type = type, rarity = rarity }));

    /// <summary>
    /// There must be two more boosts than slices, because a wheel may leave out two: the boost that the player has just won, and EXPLOSION_AREA.
    /// </summary>
    [Fact]
    public void ThereAreEnoughBoostsForEveryWheel()
    {
        var types = Enum.GetValues<BoostType>();
        Assert.All(types, static type => Assert.True(GameModels.All.Has(Boosts.GetConfig(type).icon)));
        // The types are counted for each slice's rarity, because a boost may be available in one
        // rarity and not in another. A wheel with six slices needs eight types in each rarity that
        // it uses.
        foreach (var wheel in Boosts.wheelConfigs)
            Assert.All(wheel.slotRarity, rarity => Assert.True(types.Count(type => Boosts.IsAvailable(type, rarity)) >= wheel.slotRarity.Length + 2));
    }

    [Fact]
    public void TheWheelComesBackIfThePlayerHasNotSpunIt()
    {
        TutorialFlow.ForceMainComplete();
        game.PassTime(0);
        ExpeditionController.RefreshExpedition();
        ExpeditionController.LevelStart();
        for (var visit = 0; visit < 2; visit++)
        {
            game.EnterLevel();
            game.Run(2);
            Assert.True(SceneReferences.UIDirector!.GetPanel<BoostWheel>()!.IsVisible);
        }
        // The level is entered again without a wait for the wheel to stop, so the boost must count
        // from the spin and not from the end of its animation.
        SceneReferences.UIDirector!.GetPanel<BoostWheel>()!.OnSpinButton();
        game.EnterLevel();
        game.Run(2);
        Assert.False(SceneReferences.UIDirector!.GetPanel<BoostWheel>()!.IsVisible);
        Assert.Single(ExpeditionController.GetBoosts());
        // The fight may begin, although the first two wheels were never closed.
        Assert.Empty(Stage.startHolders);
    }

    [Fact]
    public void ASecondSpinForGemsGivesAnotherBoostAndBothBoostsWork()
    {
        const int price = 30;
        Corvane.gameConfig.boost_wheel_spin_again_gems = price;
        TutorialFlow.ForceMainComplete();
        game.PassTime(0);
        ExpeditionController.RefreshExpedition();
        ExpeditionController.LevelStart();
        game.EnterLevel();
        game.Run(2);
        // The modifiers are noted before the first spin, so that the boosts show up as a
        // difference at the end.
        var (wheel, usual) = (SceneReferences.UIDirector!.GetPanel<BoostWheel>()!, Modifiers(SceneReferences.Player!.improvements));
        var hasStopped = false;
        wheel.wheelSpinner.OnSpinFinished += () => hasStopped = true;
        game.Tap(wheel.buttonSpin);
        game.Run(0.2f);
        Assert.False(hasStopped);
        // The wheel still turns after 0.2 seconds, and the key must bring it to a stop within one
        // more second.
        game.Press(Key.Space);
        Assert.True(game.Until(() => hasStopped, within: 1));
        // The wait includes the scale, so that the button is tapped at its full size and not
        // during its animation.
        Assert.True(game.Until(() => wheel.spinAgain.buttonGems.Object is { ActiveInTree: true, LocalScale.X: 1 }, within: 20));
        game.Run(2);
        var won = Icon.Of(Boosts.GetConfig(ExpeditionController.GetBoosts()[0].type).icon);
        Assert.DoesNotContain(wheel.circularLayout.Elements, slice => ((BoostWheelElement)slice).icon.Icon == won);
        // The wallet holds exactly the price, so the spin must leave zero gems.
        CurrencyWallet.SetGems(price);
        game.Tap(wheel.spinAgain.buttonGems);
        Assert.True(game.Until(() => wheel.buttonPlay.Object is { Active: true, LocalScale.X: 1 }, within: 20));
        Assert.Equal((0, 2), (CurrencyWallet.GetGems(), ExpeditionController.GetBoosts().Count));
        Assert.Equal(0, SceneReferences.UIDirector!.GetHeader<HeaderCurrency>()!.gemText.Value);
        game.Tap(wheel.buttonPlay);
        var stage = SceneReferences.LevelController!.currentStage!;
        Assert.True(game.Until(() => stage.state == StageState.STARTED));
        // Each enemy has an arrow, and so has the exit.
        Assert.True(Scenes.Active.FindFirst<EnemyArrows>()!.Object.Children.Count > stage.enemies.Count);
        // These modifiers are calculated afresh and without an owner. They must differ from the
        // first ones and equal the player's, which shows that the running level has taken in the
        // boosts.
        var boosted = new Improvements(null!);
        boosted.CalculatePlayer();
        Assert.NotEqual(usual, Modifiers(boosted));
        Assert.Equal(Modifiers(boosted), Modifiers(SceneReferences.Player!.improvements));

        static string Modifiers(Improvements improvements) => improvements.modifiers.ToString()!;
    }

    [Fact]
    public void BoostsWorkOnlyInTheTower()
    {
        game.EnterMenu();
        var usual = Damage();
        GameController.GetData().playType = PlayType.EXPEDITION;
        ExpeditionController.GetData().instance = new() { boosts = [new BoostSlot { type = BoostType.DAMAGE_PERCENT, rarity = 2 }] };
        // DAMAGE_PERCENT adds 35 percent at rarity 2. The boost stays stored when the play type
        // changes to STORY below, but it must no longer count.
        Assert.Equal(usual * 1.35f, Damage(), 0.001f);
        GameController.GetData().playType = PlayType.STORY;
        Assert.Equal(usual, Damage());

        static float Damage()
        {
            var agent = new Improvements(null!);
            agent.CalculatePlayer();
            return agent.modifiers.Get(StatModifierType.DAMAGE_MUL);
        }
    }
}
