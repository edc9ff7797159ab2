/*
 * Plays the agents' ultimates in a running game and checks their charge, aiming, damage and end.
 * Most tests get a game and a fully charged ultimate from Charged, place enemies with Face, press
 * the button with OnClick and let game time pass with Run or Until before they read health,
 * effects, position or charge. PointAt and OnScreen turn places in the world into pointer events
 * for the ultimates that have to be aimed. Time matters: many checks sit just before or just after
 * the moment at which an ultimate changes.
 */
namespace Game.Tests;

public sealed class UltimateTests
{
    /// <summary>
    /// Creates the ultimate from the template that has the name of its type, and puts it on the
    /// player directly, without an agent's enhancements. The caller owns the returned game and must
    /// dispose of it.
    /// </summary>
    static (PlayerGame Game, T Ultimate) Charged<T>(params WeaponId[] weapons) where T : UltimateBase
    {
        var game = new PlayerGame(weapons);
        var made = ContentLibrary.Game.Template(typeof(T).Name).Create(game.Player.Object).Get<T>()!;
        // With a combat power of 100, a multiplier of 1 stands for 100 damage and 0.1 for 10,
        // which the expected numbers below rely on.
        made.combatPower = 100;
        game.Player.ultimate = made;
        made.SetCharge(1);
        game.Player.forcedMovement = true;      // a running agent does not shoot
        return (game, made);
    }

    /// <summary>
    /// Gives the enemies enough health to survive the blows, so that losses can be read as plain
    /// differences from 1,000. It changes and returns the same array.
    /// </summary>
    static Enemy[] Strong(Enemy[] enemies)
    {
        foreach (var enemy in enemies) enemy.health = enemy.maxHealth = 1000;
        return enemies;
    }

    [Theory]
    [InlineData(AgentId.VANGUARD, typeof(UltimatePierce))]
    [InlineData(AgentId.COWBOY, typeof(UltimateDash))]
    [InlineData(AgentId.SCIENTIST, typeof(UltimateToxicPool))]
    [InlineData(AgentId.WINTER, typeof(UltimateFreezeNova))]
    [InlineData(AgentId.GADGET, typeof(UltimateTeleport))]
    [InlineData(AgentId.NINJA, typeof(UltimateAbsorb))]
    public void ALearntUltimateKeepsItsChargeFromStageToStage(AgentId id, Type kind)
    {
        using var game = new PlayerGame();
        Assert.Null(game.Player.ultimate);
        var items = ItemController.Instance!;
        items.inventory.UnlockAgent(id, raise: false, isNew: false);
        items.equipment.SetActiveAgentById(id, raise: false);
        var agent = items.equipment.GetActiveAgent()!;
        agent.level = 50;
        // The tier is looked up by its label, so the test doesn't depend on its position in the
        // agent's list.
        var tier = agent.GetData()!.enhancementTiers.FindIndex(static tier => tier.label == EnhancementTierLabel.ULTIMATE);
        agent.SelectEnhancement(tier, 0);
        // The choice takes effect only when the next stage is entered. The second round of
        // finishing and entering then checks that the charge is carried over.
        game.Stage.FinishStage();
        game.Enter();
        Assert.IsType(kind, game.Player.ultimate);
        game.Player.ultimate.SetCharge(0.6f);
        game.Stage.FinishStage();
        game.Enter();
        Assert.Equal(0.6f, game.Player.ultimate!.GetCharge());
    }

    [Fact]
    public void TakingAndDealingDamageChargesAnInactiveUltimate()
    {
        var (game, ultimate) = Charged<UltimatePierce>();
        using var _ = game;
        ultimate.SetCharge(0);
        var player = game.Player;
        player.health = player.maxHealth = 400;
        player.Hit(new() { damage = 100 });
        // Losing 100 of 400 health adds a quarter of a full charge.
        Assert.Equal(0.25f, ultimate.GetCharge(), 3);

        var enemy = game.Face(new Vector3(0, 0, 5))[0];
        // Must be computed before the hit, which takes the enemy's health away. The blow of 1e6
        // may only count for the health the enemy really had.
        var whole = GameUtils.GetUltimateChargeForDamage(enemy.health, enemy);
        enemy.Hit(new() { damage = 1e6f, owner = player });
        Assert.Equal(0.25f + whole, ultimate.GetCharge(), 3);

        // The charge is only partial here, so the press must not start anything.
        ultimate.OnClick();
        Assert.False(ultimate.active);
        ultimate.SetCharge(1.4f);
        ultimate.OnClick();
        player.Hit(new() { damage = 100 });
        // The surplus of 0.4 is not kept for the next use, and damage taken while the ultimate is
        // active adds no charge.
        Assert.Equal((true, 0), (ultimate.active, ultimate.GetCharge()));
    }

    [Fact]
    public void ADashThatPassesAnEnemyTwiceHitsItTwice()
    {
        var (game, dash) = Charged<UltimateDash>();
        using var _ = game;
        game.GoOn();
        game.Player.forcedMovement = true;
        (dash.dmgCPMultiplier, dash.charges) = (1, 2);
        // The first enemy stands on the line of the dash, the second four units beside it.
        var enemies = Strong(game.Face(new(0, 0, 3), new(4, 0, 3)));
        var start = game.Player.Object.Position;
        game.Player.SetTimedInvulnerability(100, shorten: true);
        dash.OnClick();
        game.Run(0.6f);
        Assert.Equal(dash.slowmoAmount, Time.Scale, 3);
        Assert.False(SceneReferences.Joystick!.IsActive);

        // The two charges allow two places. The way to 6 and back to 1 crosses the enemy at 3
        // twice, so it loses 2 × 100 health and ends at 800.
        PointAt(game, start + new Vector3(0, 0, 6));
        PointAt(game, start + new Vector3(0, 0, 1));
        // The ultimate counts as over once the last place is chosen, although the agent has yet to
        // move. That is why the wait below looks at the agent's visual instead.
        Assert.False(dash.active);
        var (place, longestMove) = (start, 0f);
        // The condition also does the measuring: at each check it compares the agent's position
        // with the previous one. The longest step must stay under 1.5 units, which shows that the
        // agent travels the way and doesn't jump to the end.
        Assert.True(game.Until(() =>
        {
            longestMove = Math.Max(longestMove, Vector3.Distance(place, game.Player.Object.Position));
            place = game.Player.Object.Position;
            return game.Player.visual.Active;
        }, within: 3));
        Assert.InRange(longestMove, 0.1f, 1.5f);
        game.Run(0.6f);
        Assert.Equal([800, 1000], enemies.Select(static enemy => enemy.health));
        Assert.True(Vector3.Distance(game.Player.Object.Position, start + new Vector3(0, 0, 1)) < 0.3f);
        Assert.Equal(1, Time.Scale);
        Assert.True(SceneReferences.Joystick!.IsActive);
        start = game.Player.Object.Position;
        // Ordinary control must work again after the dash, so the agent is released and walks to
        // the left.
        game.Player.forcedMovement = false;
        game.Hold(Key.A, 0.5f);
        Assert.True(start.X - game.Player.Object.Position.X > 1);
    }

    /// <summary>
    /// UltimateTeleport is left out because it stays active with its remaining jumps, as
    /// RemainingJumpsSurviveTheAgentsDeathAndTheEndOfTheStage checks.
    /// </summary>
    [Theory]
    [InlineData(typeof(UltimatePierce))]
    [InlineData(typeof(UltimateDash))]
    [InlineData(typeof(UltimateToxicPool))]
    [InlineData(typeof(UltimateFreezeNova))]
    [InlineData(typeof(UltimateAbsorb))]
    public void TheEndOfAStageStopsAllUltimatesExceptTeleport(Type kind)
    {
        using var game = new PlayerGame();
        // The type is known only at run time, so the component is fetched through its interface
        // and cast.
        var ultimate = (UltimateBase)ContentLibrary.Game.Template(kind.Name).Create(game.Player.Object).Get<IUltimate>()!;
        game.Player.ultimate = ultimate;
        ultimate.SetCharge(1);
        ultimate.OnClick();
        Assert.True(ultimate.active);
        game.Stage.FinishStage();
        Assert.False(ultimate.active);

        // Before the next stage, a press wastes no charge.
        ultimate.SetCharge(1);
        ultimate.OnClick();
        Assert.Equal((false, 1), (ultimate.active, ultimate.GetCharge()));
    }

    [Fact]
    public void ADashToAnUnreachablePlaceUsesUpTheChargeButDoesNotMoveTheAgent()
    {
        var (game, dash) = Charged<UltimateDash>();
        using var _ = game;
        game.Face();
        var start = game.Player.Object.Position;
        dash.OnClick();
        PointAt(game, new(-500, 0, 0));
        // Waits longer than the whole placement time, so the dash is over even if it would still
        // accept another place.
        game.Run(dash.maxPlacementTime + 0.6f);
        Assert.Equal((false, 0f, 1f), (dash.active, dash.GetCharge(), Time.Scale));
        Assert.True(Vector3.Distance(start, game.Player.Object.Position) < 0.1f);
    }

    [Fact]
    public void TeleportHasThreeJumps()
    {
        var (game, teleport) = Charged<UltimateTeleport>();
        using var _ = game;
        game.Face();
        for (var jump = 1; jump <= 3; jump++)
        {
            // The sideways direction alternates, so the three jumps don't carry the agent further
            // and further to one side.
            var goal = game.Player.Object.Position + new Vector3(jump == 2 ? -2 : 2, 0, 1);
            teleport.OnClick();
            game.Run(0.1f);
            // The player presses the key twice by accident.
            teleport.OnClick();
            game.Run(0.5f);
            // 0.1 and 0.5 seconds have passed since the first press. The clock must show all 0.6,
            // so the second press neither confirmed a place nor started the time anew.
            Assert.Equal(1 - 0.6f / teleport.maxPlacementTime, teleport.clock!.fillAmount, 0.05f);
            if (jump == 3)
            {
                // The mouse marks the place, and the key confirms it.
                game.Point(PointerPhase.Move, OnScreen(goal));
                teleport.OnClick();
            }
            else PointAt(game, goal);
            game.Run(0.4f);
            Assert.True(Vector3.Distance(goal, game.Player.Object.Position) < 0.3f);
            // The text counts the jumps that are left: "2/3" after the first one, "0/3" after the
            // third, when the ultimate ends.
            Assert.Equal((jump < 3, $"{3 - jump}/3"), (teleport.active, teleport.GetActiveText()));
            // The ring of the button is full while the player can jump again.
            Assert.Equal(jump < 3 ? 1 : 0, teleport.GetActiveProgress());
        }
        // The charge is spent, so another press must not begin a new round.
        teleport.OnClick();
        Assert.False(teleport.active);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheAgentDoesNotTeleportWhileTheGameIsPaused(bool choosesBefore)
    {
        var (game, teleport) = Charged<UltimateTeleport>();
        using var _ = game;
        game.Face();
        var (start, screens) = (game.Player.Object.Position, SceneReferences.UIDirector!);
        // The goal is about 2.2 units away, so a limit of 1 tells a jump from standing still.
        bool HasMoved() => Vector3.Distance(start, game.Player.Object.Position) > 1;
        teleport.OnClick();
        game.Run(0.6f);
        var goal = OnScreen(start + new Vector3(2, 0, 1));
        game.Point(PointerPhase.Down, goal);
        if (choosesBefore) game.Point(PointerPhase.Up, goal);
        screens.GetPanel<Gameplay>()!.OnPauseButton();
        game.Run(0.1f);
        if (!choosesBefore) game.Point(PointerPhase.Up, goal);
        game.Run(1);
        Assert.False(HasMoved());
        screens.GetPanel<Pause>()!.OnResumeButton();
        game.Run(0.5f);
        Assert.Equal(choosesBefore, HasMoved());
    }

    [Fact]
    public void TeleportAndDashCanBeAimedWithTheKeyboard()
    {
        var (game, teleport) = Charged<UltimateTeleport>();
        using var _ = game;
        game.Face();
        var start = game.Player.Object.Position;
        teleport.OnClick();
        // The key event is posted by hand instead of with Hold, so that pointer events can arrive
        // while the key is down.
        Input.Post(new KeyEvent(Key.D, IsDown: true));
        // The mouse trembles on the desk.
        for (var frame = 0; frame < 15; frame++) game.Point(PointerPhase.Move, new(500 + frame % 2, 700));
        Input.Post(new KeyEvent(Key.D, IsDown: false));
        game.Run(0.1f);
        teleport.OnClick();
        game.Run(0.4f);
        Assert.InRange(game.Player.Object.Position.X - start.X, 3, 4);

        // The player can't choose a place beyond the stage's edge, however long the key is held.
        teleport.OnClick();
        game.Hold(Key.D, 1.5f);
        teleport.OnClick();
        game.Run(0.4f);
        // The counter shows that the second jump took place. The aim was held at the edge, not
        // moved to a place that would be refused.
        Assert.Equal("1/3", teleport.GetActiveText());
        Assert.True(game.Player.Object.Position.X - start.X > 4);

        var (other, dash) = Charged<UltimateDash>();
        using var __ = other;
        other.Face();
        start = other.Player.Object.Position;
        dash.OnClick();
        // The first place is confirmed with a press. The second is only aimed at, so the wait
        // below allows for the full placement time.
        other.Hold(Key.W, 0.25f);
        dash.OnClick();
        other.Hold(Key.A, 0.15f);
        Assert.True(other.Until(() => !dash.active && other.Player.visual.Active, within: dash.maxPlacementTime + 2));
        other.Run(0.2f);
        // The way is the sum of both legs: forward from W, then left from A.
        var way = other.Player.Object.Position - start;
        Assert.InRange(way.Z, 3, 4);
        Assert.InRange(way.X, -3, -1.5f);
    }

    [Fact]
    public void RemainingJumpsSurviveTheAgentsDeathAndTheEndOfTheStage()
    {
        var (game, teleport) = Charged<UltimateTeleport>();
        using var _ = game;
        game.Face();
        teleport.OnClick();
        game.Run(0.6f);
        PointAt(game, game.Player.Object.Position + new Vector3(2, 0, 1));
        game.Run(0.4f);
        // Starts to aim the second jump, and the agent dies before a place is chosen. The attempt
        // must not cost a jump, so two are still left.
        teleport.OnClick();
        game.Player.LostAllHealth();
        SceneReferences.GameController!.RevivePlayer(byAd: false);
        Assert.Equal((true, "2/3"), (teleport.active, teleport.GetActiveText()));
        Assert.Null(teleport.GetInfoText());
        // The slow motion of the broken-off aiming must wear off without any further input.
        Assert.True(game.Until(static () => Time.Scale == 1, within: 3));
        game.Stage.FinishStage();
        Assert.Equal((true, "2/3"), (teleport.active, teleport.GetActiveText()));
    }

    [Theory]
    [InlineData(0, 100)]
    [InlineData(200, 150)]              // 200 is half of the agent's health, so the explosion is 50 % stronger
    [InlineData(4000, 200)]             // at most twice the damage
    public void AbsorbedDamageMakesTheShieldsExplosionStronger(float taken, float given)
    {
        var (game, absorb) = Charged<UltimateAbsorb>();
        using var _ = game;
        absorb.dmgCPMultiplier = 1;
        // The first enemy is in reach of the explosion. The second, 16 units away, must stay
        // unharmed.
        var enemies = Strong(game.Face(new(0, 0, 5), new(0, 0, 16)));
        game.Player.health = game.Player.maxHealth = 400;
        absorb.OnClick();
        // The damage comes in two halves, so the shield has to add it up. For 200 in total, 200 /
        // 400 gives a bonus of 50 %, and 100 becomes 150; for 4,000 the bonus stops at 100 %.
        for (var hit = 0; hit < 2; hit++) game.Player.Hit(new() { damage = taken / 2 });
        game.Run(absorb.duration + 0.1f);
        Assert.Equal([1000 - given, 1000], enemies.Select(static enemy => enemy.health));
        // Even hits of 2,000 each leave the agent's 400 health untouched.
        Assert.Equal((400, false), (game.Player.health, absorb.active));
        game.Run(0.6f);
        // The protection must not outlast the shield for long: the agent can be hurt again.
        Assert.True(game.Player.Hit(new() { damage = 1 }));
    }

    [Fact]
    public void AToxicPoolSlowsAndHurtsEnemiesAndFinallyBursts()
    {
        var (game, pool) = Charged<UltimateToxicPool>();
        using var _ = game;
        (pool.dotCPMultiplier, pool.dmgCPMultiplier) = (0.1f, 1);
        // One enemy stands in the pool, one outside it but in reach of the burst, and one beyond
        // both.
        var enemies = Strong(game.Face(new(0, 0, 2), new(0, 0, 7), new(0, 0, 14)));
        pool.OnClick();
        game.Run(1);
        Assert.InRange(enemies[0].mods.GetValue(ModificationType.MOVESPEED_LOSS), 20, 40);
        Assert.Equal([true, false, false], enemies.Select(static enemy => enemy.health < 1000));
        // Together with the first second, this stops 0.1 seconds before the pool ends. By then the
        // slowing has grown from 20–40 to 80–90.
        game.Run(pool.duration - 1.1f);
        Assert.InRange(enemies[0].mods.GetValue(ModificationType.MOVESPEED_LOSS), 80, 90);
        // The range allows for 23 to 25 ticks.
        Assert.InRange(enemies[0].health, 750, 770);                // 10 damage every 0.2 seconds
        var before = enemies[1].health;
        // Steps over the end of the pool, so the second enemy loses the 100 of the burst.
        game.Run(0.2f);
        Assert.InRange(before - enemies[1].health, 100, 110);
        Assert.Equal(1000, enemies[2].health);
    }

    [Fact]
    public void AToxicPoolBurstsEvenIfTheAgentIsDead()
    {
        var (game, pool) = Charged<UltimateToxicPool>();
        using var _ = game;
        // The pool bursts before the end screen comes.
        (pool.dotCPMultiplier, pool.dmgCPMultiplier, pool.duration) = (0, 1, 0.5f);
        var enemies = Strong(game.Face(new Vector3(0, 0, 2)));
        pool.OnClick();
        game.Player.LostAllHealth();
        // The pool's ticks do no damage here, so a loss of health can only come from the burst.
        Assert.True(game.Until(() => enemies[0].health < 1000));
    }

    [Fact]
    public void TheRingOfABrokenOffUltimateRunsDownOnlyWhileTheAgentLies()
    {
        using var game = new PlayerGame();
        // Must be saved before the stage is entered, since the ultimate and its button are read
        // right afterwards.
        GameStorage.Save(new DebugUI.Data { forceHaveUltimate = true });
        game.Enter();
        var (ultimate, button) = ((UltimateBase)game.Player.ultimate!, UltimateUI.Shown!);
        ultimate.SetCharge(1);
        ultimate.OnClick();
        game.Run(0.1f);
        // With an extra life the agent gets up again without help, which the wait below needs.
        game.Player.improvements.modifiers.Add(StatModifierType.EXTRA_LIVES, 1);
        game.Player.LostAllHealth();
        game.Run(0.1f);
        // Death ends the ultimate, but its text and the ring stay on the button until the agent is
        // back.
        Assert.Equal((false, true), (ultimate.active, button.text.Object.Active));
        Assert.InRange(button.progress.FillAmount, 0.5f, 0.99f);
        Assert.True(game.Until(() => game.Player.alive));
        game.Run(0.1f);
        Assert.False(button.text.Object.Active);

        // The gate ends the ultimate at once.
        ultimate.SetCharge(1);
        ultimate.OnClick();
        game.Run(0.1f);
        Assert.True(button.text.Object.Active);
        game.Stage.FinishStage();
        game.Run(0.1f);
        // Unlike after a death, nothing is left on the button 0.1 seconds later.
        Assert.False(button.text.Object.Active);
    }

    [Fact]
    public void AFreezeNovaFreezesEachEnemyInReachOnce()
    {
        var (game, nova) = Charged<UltimateFreezeNova>();
        using var _ = game;
        var enemies = game.Face(new(0, 0, 3), new(0, 0, 8), new(0, 0, 13));
        nova.OnClick();
        game.Run(0.5f);
        // The nova spreads: after 0.5 seconds it has reached the enemy at 3, after 1.2 seconds the
        // one at 8, and the one at 13 is out of reach.
        Assert.Equal([true, false, false], enemies.Select(static enemy => enemy.mods.Has(ModificationType.FROZEN)));
        game.Run(0.7f);
        Assert.Equal([true, true, false], enemies.Select(static enemy => enemy.mods.Has(ModificationType.FROZEN)));
        Assert.False(nova.active);
        game.Run(4.25f);
        // The first enemy was frozen earlier, so it thaws earlier. If the same nova froze it
        // again, it would still be frozen here.
        Assert.Equal([false, true, false], enemies.Select(static enemy => enemy.mods.Has(ModificationType.FROZEN)));
        nova.SetCharge(1);
        nova.OnClick();
        game.Run(0.5f);
        // A new nova may freeze an enemy that an earlier one has already frozen.
        Assert.True(enemies[0].mods.Has(ModificationType.FROZEN));

        // The ring of the button must run down, also after the agent's death.
        game.Player.LostAllHealth();
        Assert.False(nova.active);
        Assert.True(game.Until(() => nova.GetActiveProgress() <= 0));
    }

    [Theory]
    [InlineData(WeaponId.Berretta, true)]
    [InlineData(WeaponId.SpringfieldM14, false)]
    public void PistolShotsPassThroughEnemiesDuringUltimatePierceButSniperShotsDoNot(WeaponId weapon, bool passes)
    {
        var (game, pierce) = Charged<UltimatePierce>(weapon);
        using var _ = game;
        // Undoes the setting from Charged, because here the agent has to shoot.
        game.Player.forcedMovement = false;
        var enemies = Strong(game.Face(new(0, 0, 3), new(0, 0, 5)));
        pierce.OnClick();
        // Lengthened so that the ultimate lasts through the four seconds of shooting.
        pierce.duration = 100;
        game.Player.SetTargetingActive(true);
        game.Run(4);
        // Shows that shots did land. Without this, an unharmed second enemy would prove nothing.
        Assert.True(enemies[0].health < 1000);
        Assert.Equal(passes, enemies[1].health < 1000);
    }

    /// <summary>
    /// A full tap: press and release at the same place. The place is projected anew for the
    /// release, in case the camera has moved since the press.
    /// </summary>
    static void PointAt(PlayerGame game, Vector3 place)
    {
        game.Point(PointerPhase.Down, OnScreen(place));
        game.Point(PointerPhase.Up, OnScreen(place));
    }

    /// <summary>
    /// The result holds only for the camera's position at the time of the call.
    /// </summary>
    static Vector2 OnScreen(Vector3 place) => SceneReferences.CameraController!.cam.WorldToScreen(place).AsVector2();
}
