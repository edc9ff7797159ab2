/*
 * Checks minibosses, their traits, their loot and the camera in a running game. Tests of a whole
 * encounter begin with Meet, which saves debug and level settings and enters the level again, so
 * that the stage holds the wanted miniboss. Tests of a single trait begin with Alone, which
 * empties the first stage, and mostly add an enemy through Traited. Lower brings a miniboss to a
 * share of its health with one hit, which is how calls for help are set off. Run and Until then
 * advance time, and the results are read from the stage and the static scene references.
 */
namespace Game.Tests;

public sealed class MinibossTests
{
    /// <summary>
    /// Meet saves this stage id. The tests that use it rely on the layout, for example on a single
    /// gate sign and on free ground near the middle of the camera's box.
    /// </summary>
    const int RoomyStage = 707;

    /// <summary>
    /// The shares are the health levels that trigger a call, from high to low, and a miniboss of
    /// level 9 has none. They are rounded, so the test stays 0.01 away on either side.
    /// </summary>
    [Theory]
    [InlineData(9, new float[0])]
    [InlineData(10, new[] { 0.5f })]
    [InlineData(20, new[] { 0.667f, 0.333f })]
    [InlineData(60, new[] { 0.75f, 0.5f, 0.25f })]
    public void AMinibossCallsForHelpAsItsHealthFalls(int level, float[] shares)
    {
        using var game = Meet(level);
        var (boss, calls) = (Boss(game), new List<int>());
        boss.Get<Miniboss>()!.OnBreakpoint += calls.Add;
        for (var i = 0; i < shares.Length; i++)
        {
            // With level 20 the first round goes to 0.677, where nothing may have been called, and
            // then to 0.657, where call 0 must have come.
            Lower(boss, shares[i] + 0.01f);
            Assert.Equal(i, calls.Count);
            Lower(boss, shares[i] - 0.01f);
            Assert.Equal(i, calls[^1]);
        }
        // Almost no health is left here, so a call beyond the listed ones would show up.
        Lower(boss, 0.01f);
        Assert.Equal(shares.Length, calls.Count);
    }

    /// <summary>Both fighters must be visible between the texts at the top of the screen and the weapons at the bottom.</summary>
    [Theory]
    [InlineData(1, 9)]
    [InlineData(1, -9)]
    [InlineData(-14, -5)]
    public void TheCameraShowsTheAgentAndADistantMiniboss(float aside, float farther)
    {
        using var game = Meet(level: 20);
        var (boss, player) = (Boss(game), game.Player);
        var box = game.Stage.GetCameraData();
        // This places the agent so that the midpoint between both fighters is the middle of the
        // camera's box. With a box from 0 to 40 and a distance of 9, the agent stands at 15.5 and
        // the miniboss at 24.5, around 20. The nearest walkable point is taken.
        Assert.True(Navigation.Nearest(new(player.Object.Position.X, 0, (box.minZ + box.maxZ - farther) / 2), 5, out var middle, radius: 1));
        player.Teleport(middle, continuous: false);
        boss.IsEnabled = false;
        boss.Teleport(player.Object.Position + new Vector3(aside, 0, farther), continuous: false);
        boss.attackTarget = player;
        // The camera needs time to settle after both teleports.
        game.Run(3);
        foreach (Actor fighter in (Actor[])[boss, player])
        {
            var place = SceneReferences.CameraController!.cam.WorldToViewport(fighter.Object.Position);
            Assert.InRange(place.X, 0.05f, 0.95f);
            Assert.InRange(place.Y, 0.16f, 0.8f);
        }
    }

    [Fact]
    public void WhenAMinibossDiesTheCameraFliesThereFromTheAgent()
    {
        using var game = Meet(level: 20);
        var (boss, camera) = (Boss(game), SceneReferences.CameraController!.Object);
        var before = camera.Position;
        boss.LostAllHealth();
        game.Run(GameProcess.UsualFrame);
        // After a single frame the camera must have started to move, but by no more than a third
        // of the way. A jump to the miniboss would fail the upper limit.
        Assert.InRange(Vector3.Distance(before, camera.Position), 0.1f, Vector3.Distance(before, boss.Object.Position) / 3);
    }

    [Fact]
    public void WhenAMinibossDiesItsHelpersDieToo()
    {
        using var game = Meet(level: 20);
        var boss = Boss(game);
        Assert.Equal([boss], game.Stage.enemies);
        // This passes the first threshold of level 20, at 0.667, and so calls the first helpers.
        Lower(boss, 0.6f);
        Assert.True(game.Until(() => game.Stage.enemies.Count > 1, within: 5));
        game.Run(3);
        var called = game.Stage.enemies.Where(enemy => enemy != boss).ToList();
        Assert.InRange(called.Count, 1, 3);
        Assert.All(called, enemy => Assert.Equal((game.Player, 20), (enemy.attackTarget, enemy.level)));
        // The number of helpers that are not minibosses must equal the number of all helpers, so
        // no miniboss may be called.
        Assert.Equal(called.Count, called.Select(static enemy => enemy.type).Count(static type => !EnemySpot.IsMiniboss(type)));

        // This passes the second threshold, 0.333, and the miniboss dies before the new helpers
        // can arrive.
        Lower(boss, 0.3f);
        boss.LostAllHealth();
        Assert.True(game.Stage.AreAllEnemiesDead());
        Assert.Equal(0.15f, Time.Scale, 0.001f);
        game.Run(4);
        // Dead enemies stay in the list, so the expected count is the first helpers and the
        // miniboss.
        Assert.Equal(called.Count + 1, game.Stage.enemies.Count);       // helpers on their way don't arrive
    }

    [Fact]
    public void TheSignAtTheGateFadesAtOnceAlthoughTheDeathOfAMinibossSlowsTimeDown()
    {
        using var game = Meet(level: 20);
        var gate = Scenes.Active.FindAll<GateSign>().Single().Object;
        game.Player.Teleport(gate.Position - new Vector3(0, 0, 3), continuous: false);
        game.Run(2);
        var sign = SceneReferences.WorldCanvas!.Children.Single(static one => one.Name == nameof(GateSign)).Get<CanvasGroup>()!;
        // The sign must be visible first, or the zero at the end would prove nothing.
        Assert.NotEqual(0, sign.Alpha);
        Boss(game).LostAllHealth();
        game.Run(0.4f);
        Assert.Equal(0, sign.Alpha);
    }

    [Fact]
    public void TheEndScreenHasTheLootOfAMinibossEvenIfTheStageEndsAtOnce()
    {
        using var game = Meet(level: 20);
        var (level, drops) = (SceneReferences.LevelController!, SceneReferences.DropController!);
        // The index counts from zero, so this makes the current stage the last of the run.
        level.data.stageIndex = level.runData.totalStages - 1;
        Boss(game).LostAllHealth();
        game.Stage.FinishStage();
        // Loot moves from unpicked to picked as it is collected. The sum must be complete right
        // after the stage ends and stay the same later.
        var cash = GetCash();
        Assert.NotEqual(0, cash);
        game.Run(1.5f);
        Assert.Equal(cash, GetCash());

        int GetCash() => drops.Picked.currencyData.cash + drops.Unpicked.currencyData.cash;
    }

    [Fact]
    public void TheLootOfAMinibossThatFellIntoAWallIsNotThrownUpOrBehindTheWall()
    {
        using var game = Meet(level: 20);
        var boss = Boss(game);
        boss.LostAllHealth();
        // Wall takes an offset from the player, so the player's position is subtracted to place
        // the wall relative to the miniboss. It reaches from 1 to 4 units behind it.
        var wall = game.Wall(boss.Object.Position - game.Player.Object.Position + new Vector3(0, 1, 2.5f), new(3, 2, 3));
        boss.targetPoint.SetParent(wall, keepPlace: false);
        // The target point now lies inside the wall, 0.3 units from its far side, where loot could
        // easily come out at the back.
        boss.targetPoint.LocalPosition = new(0, 0, 1.2f);
        var highest = 0f;
        for (var step = 0; step < 60; step++)
        {
            game.Run(0.05f);
            foreach (var loot in Scenes.Active.FindAll<LootDrop>()) highest = MathF.Max(highest, loot.Object.Position.Y);
        }
        // The lower limit proves that loot appeared at all, and the upper one that it was not
        // thrown high.
        Assert.InRange(highest, 1, 4);
        Assert.All(Scenes.Active.FindAll<LootDrop>(), loot => Assert.True(loot.Object.Position.Z < wall.Position.Z));
    }

    [Fact]
    public void TheGamePausesForAPlayerWhoLeavesDuringAnIntroduction()
    {
        using var game = Meet(level: 20, seesIntroduction: true);
        // Meet returned without waiting for the introduction to end, so focus is lost while it is
        // still playing.
        game.Run(1);
        Application.SetFocus(false);
        game.Run(4);
        Assert.Equal(0, Time.Scale);
    }

    [Fact]
    public void ThePauseButtonComesEvenIfAMinibossDiesDuringItsIntroduction()
    {
        using var game = Meet(level: 20, seesIntroduction: true);
        game.Run(1);
        // The miniboss dies one second into the introduction, and the button must be there almost
        // at once.
        Boss(game).LostAllHealth();
        game.Run(0.1f);
        Assert.True(SceneReferences.UIDirector!.GetPanel<Gameplay>()!.pauseButton.Object.ActiveInTree);
    }

    [Fact]
    public void AMinibossThatDiesInTheMiddleOfARollDoesNotFlyUp()
    {
        using var game = Meet(level: 20);
        var figure = Boss(game).GetInChildren<Figure>()!;
        var (hips, highest) = (figure.Bone(BodyBone.Hips), 0f);
        Boss(game).GetInChildren<AnimationController>()!.PlayRoll(0);
        game.Run(0.21f);
        // This confirms that the roll has brought the head close to the ground, so the death
        // really comes in the middle of it.
        Assert.True(figure.Bone(BodyBone.Head).Position.Y < 0.3f);
        Boss(game).LostAllHealth();
        // The highest point is updated inside the condition. The wait stops early once the hips
        // pass 3 units, and the range check below decides the result.
        game.Until(() => (highest = MathF.Max(highest, hips.Position.Y)) > 3, within: 4);
        Assert.InRange(highest, 0, 2);
    }

    [Fact]
    public void LootAndTheBrokenBallInWhichItAppearsDoNotThrowEachOtherAway()
    {
        using var game = Meet(level: 20, kind: EnemyType.RollerRobbotMiniBoss);
        // The ball and its place are stored before the hit, so that they can be followed after the
        // miniboss has died.
        var (ball, place, highest, farthest) = (Boss(game).GetInChildren<Drawable>()!.Object, Boss(game).Object.Position, 0f, 0f);
        Boss(game).Hit(new() { damage = 1e6f, owner = game.Player });
        // The condition never holds, so the full 5 seconds are watched.
        game.Until(() =>
        {
            highest = MathF.Max(highest, ball.Position.Y);
            foreach (var loot in Scenes.Active.FindAll<LootDrop>())
                farthest = MathF.Max(farthest, Vector3.Distance(loot.Object.Position with { Y = 0 }, place));
            return false;
        }, within: 5);
        Assert.InRange(highest, 0, 4);
        // A distance of at least 1 shows that loot appeared and spread out. Height is left out of
        // it.
        Assert.InRange(farthest, 1, 6);
    }

    [Fact]
    public void AMinibossAttacksARevivedPlayer()
    {
        using var game = Meet(level: 20);
        game.Player.LostAllHealth();
        game.Run(1);
        Assert.NotEqual(game.Player, Boss(game).attackTarget);
        // No frame runs between the revival and the check, so the target must be set during the
        // call itself.
        SceneReferences.GameController!.RevivePlayer(byAd: false);
        Assert.Equal(game.Player, Boss(game).attackTarget);
    }

    [Fact]
    public void AfterACallForHelpAMinibossCannotHealCompletely()
    {
        using var game = Meet(level: 60);
        var boss = Boss(game);
        Lower(boss, 0.7f);
        Lower(boss, 0.6f);
        // Healing by 0.4 from 0.6 would reach full health. The call at 0.75 has been made, so
        // healing stops there.
        boss.HealPercentage(0.4f);
        Assert.Equal(0.75f, boss.GetHealthPercentage(), 0.001f);
    }

    /// <summary>
    /// The expected values start from 1000 health and 40 damage. Vicious, for example, leaves
    /// health alone and raises damage to 44, while Psycho halves health and raises damage to 50.
    /// </summary>
    [Theory]
    [InlineData(new[] { AffixType.Tough, AffixType.Berserk }, 625, 60)]
    [InlineData(new[] { AffixType.Vicious }, 1000, 44)]
    [InlineData(new[] { AffixType.Psycho }, 500, 50)]
    [InlineData(new[] { AffixType.Resistant }, 1000, 48)]
    public void TraitsChangeHealthAndDamage(AffixType[] traits, float health, int damage)
    {
        using var game = Alone();
        var enemy = game.Summon(EnemyType.Pistol, new(0, 0, 6));
        enemy.health = 1000;
        enemy.maxHealth = 1000;
        enemy.damage = 40;
        new Affixes().Setup(enemy, traits);
        Assert.Equal((health, damage), (enemy.maxHealth, enemy.damage));
    }

    [Theory]
    [InlineData(AffixType.DecayAura)]
    [InlineData(AffixType.Toxic)]
    [InlineData(AffixType.ArcaneBeams)]
    [InlineData(AffixType.Mortar)]
    [InlineData(AffixType.Mortar, EnemyType.Bat)]
    [InlineData(AffixType.Electrified)]
    public void ADangerousTraitHurtsTheAgentUntilTheMinibossDies(AffixType trait, EnemyType kind = EnemyType.Pistol)
    {
        using var game = Alone();
        var (enemy, hits) = (Traited(game, trait, new(0, 0, 4), kind), 0);
        enemy.Get<Walker>()!.IsEnabled = false;         // the miniboss does not walk away, so its sparks can reach the agent
        game.Player.OnHit += _ => hits++;
        // The agent is healed at each check so that it survives until a hit is counted. The tiny
        // hit on the enemy sets off traits that react to damage, and costs next to nothing of its
        // 1e6 health.
        var isHurt = game.Until(() =>
        {
            game.Player.health = game.Player.maxHealth;
            enemy.Hit(new() { damage = 0.01f });
            return hits > 0;
        }, within: 60);
        Assert.True(isHurt);

        enemy.LostAllHealth();
        // Hazards that are already on their way get 6 seconds to run out. Only hits in the 8
        // seconds after that count against the trait.
        game.Run(6);
        hits = 0;
        game.Run(8);
        Assert.Equal(0, hits);
    }

    [Theory]
    [InlineData(AffixType.Toxic, "CompanyPuddle")]
    [InlineData(AffixType.ArcaneBeams, "CompanyRay")]
    public void PuddlesAndRaysNeverLieOnAWall(AffixType trait, string hazard)
    {
        using var game = Alone();
        Traited(game, trait, new(0, 0, 4)).Get<Walker>()!.IsEnabled = false;
        game.Player.Teleport(new(1, 0, 1), continuous: false);
        // Pooled objects are used again, so the test collects different positions and not
        // different objects.
        HashSet<Vector3> places = [];
        Assert.True(game.Until(() =>
        {
            game.Player.health = game.Player.maxHealth;
            foreach (var thing in ObjectPool.PoolParent.Children)
                if (thing.Name == hazard && thing.ActiveInTree) places.Add(thing.Position);
            return places.Count == 12;
        }, within: 100));
        Assert.All(places, static place => Assert.InRange(place.Y, 0, 1));
    }

    [Fact]
    public void HelpfulAurasReachEnemiesButNotTheAgent()
    {
        using var game = Alone();
        var friend = game.Summon(EnemyType.Pistol, new(2, 0, 6));
        // At half health the friend has room to heal, and its share must rise from 0.5 to above
        // 0.52.
        friend.health = friend.maxHealth / 2;
        var director = Traited(game, AffixType.DamageAura, new(0, 0, 6));
        Traited(game, AffixType.HealingAura, new(-2, 0, 6));
        game.Run(1.2f);
        Assert.True(friend.mods.Has(ModificationType.DAMAGE_BUFF));
        Assert.False(game.Player.mods.Has(ModificationType.DAMAGE_BUFF));
        Assert.True(friend.GetHealthPercentage() > 0.52f);

        var rings = director.Object.AllInChildren<Effect>().Where(static effect => effect.Kind == EffectKind.Aura).ToList();
        Assert.Single(rings);
        director.LostAllHealth();
        // The ring must stop in the same moment as its owner dies, without a frame in between.
        Assert.False(rings[0].IsActive);
    }

    [Fact]
    public void TheArmourPlatesFlyOffWhenAMinibossDies()
    {
        using var game = Alone();
        var enemy = Traited(game, AffixType.Resistant, new(0, 0, 4));
        game.Run(0.1f);
        // The plates are collected before the death, because they leave the enemy's hierarchy when
        // they fly off.
        var plates = enemy.Object.AllInChildren<BodyPart>();
        Assert.Equal(4, plates.Count);
        enemy.LostAllHealth();
        game.Run(0.3f);
        Assert.All(plates, plate =>
            Assert.True(Vector3.Distance(plate.Object.Position, enemy.Object.Position) > 0.5f && plate.GetInParents<Actor>() == null));
        game.Run(4);
        Assert.All(plates, static plate => Assert.False(plate.Exists()));
    }

    [Fact]
    public void ThePaleCopiesOfAFastMinibossDisappearWhenItDies()
    {
        using var game = Alone();
        var enemy = Traited(game, AffixType.VeryFast, new(0, 0, 9));
        // Three figures are the miniboss itself and two copies.
        Assert.True(game.Until(() => enemy.Object.AllInChildren<Figure>().Count == 3));
        enemy.LostAllHealth();
        Assert.Single(enemy.Object.AllInChildren<Figure>());
    }

    [Theory]
    [InlineData(AffixType.ExplosionResist)]
    [InlineData(AffixType.Mortar)]
    public void ArmourAndWeaponsTurnTransparentWithTheEnemyUntilItDies(AffixType trait)
    {
        using var game = Alone();
        var enemy = Traited(game, trait, new(0, 0, -0.8f));
        enemy.IsEnabled = enemy.Get<Walker>()!.IsEnabled = false;
        game.Run(0.5f);
        // Inactive parts are included, and the same list is checked again after the death. More
        // than one part means that something besides the body is covered.
        var parts = enemy.Object.AllInChildren<MeshVisual>(inactiveToo: true);
        Assert.True(parts.Count > 1);
        Assert.All(parts, static part => Assert.InRange(part.Look.SeenThrough, 0.5f, 0.9f));
        enemy.LostAllHealth();
        game.Run(0.5f);
        Assert.All(parts, static part => Assert.Equal(0, part.Look.SeenThrough));
    }

    [Fact]
    public void TheDeviceOfATraitTurnsTransparentWithTheMachine()
    {
        using var game = Meet(level: 20, kind: EnemyType.RollerRobbotMiniBoss);
        var ball = Boss(game);
        new Affixes().Setup(ball, [AffixType.ArcaneBeams]);
        ball.IsEnabled = ball.Get<Walker>()!.IsEnabled = false;
        game.Player.Teleport(ball.Object.Position + new Vector3(0, 0, 1.6f), continuous: false);
        game.Run(1);
        // The device is expected as the last child of Visual, so anything added there after the
        // trait's setup would be tested in its place.
        var device = ball.Object.Find("Visual")!.Children[^1].AllInChildren<MeshVisual>();
        Assert.NotEmpty(device);
        Assert.All(device, static part => Assert.InRange(part.Look.SeenThrough, 0.5f, 0.9f));
    }

    [Fact]
    public void ATeleportedMinibossStandsOnWalkableGroundAndMayAttack()
    {
        using var game = Alone();
        // With a run speed of 0 the enemy changes its place by teleporting and not by walking.
        var enemy = (Soldier)Traited(game, AffixType.Teleporter, new(0, 0, 9));
        (enemy.runSpeed, enemy.health) = (0, 1e6f);
        var jumps = 0;
        enemy.OnTeleported += _ => jumps++;
        Assert.True(game.Until(() => jumps > 0, within: 30));
        Assert.True(enemy.Get<Walker>()!.IsOnSurface);
        // The one pauser left is the game, added by Traited. A pauser that stayed behind after the
        // jump would keep the enemy from attacking.
        Assert.Single(enemy.attackModule!.timerPausers);
    }

    [Fact]
    public void EveryTraitHasABehaviourAndAName()
    {
        // Names and behaviours need a started game but no level.
        using var game = Quellmark.Start();
        foreach (var trait in Enum.GetValues<AffixType>().Where(static trait => trait != AffixType.None))
        {
            Assert.NotNull(Affixes.CreateBehaviour(trait));
            Assert.NotEqual("UNKNWN.", EnemyStats.GetAffixName(trait));
        }
        static string Text(params AffixType[] traits) => new MinibossConfig { affixes = traits }.GetAffixesText();
        Assert.Equal("Tough", Text(AffixType.Tough));
        // Names are separated by five spaces, and the third is followed by a line break even if no
        // fourth comes.
        Assert.Equal("Tough     Quick     Live\n", Text(AffixType.Tough, AffixType.Fast, AffixType.Electrified));
        Assert.Equal("Tough     Quick     Live\nToxic", Text(AffixType.Tough, AffixType.Fast, AffixType.Electrified, AffixType.Toxic));
    }

    /// <summary>
    /// Health is raised before the trait is set up, because some traits change the maximum. The
    /// enemy has the agent as its target but its weapon is paused, so harm to the agent comes from
    /// the trait.
    /// </summary>
    static Enemy Traited(PlayerGame game, AffixType trait, Vector3 from, EnemyType kind = EnemyType.Pistol)
    {
        var enemy = game.Summon(kind, from);
        enemy.health = enemy.maxHealth = 1e6f;
        (enemy.affixes = new()).Setup(enemy, [trait]);
        enemy.attackModule!.timerPausers.Add(game);         // never shoots
        enemy.SetAttackTarget(game.Player);
        return enemy;
    }

    static PlayerGame Alone()
    {
        var game = new PlayerGame();
        game.Face();
        return game;
    }

    /// <summary>
    /// The settings must be saved before Enter, which builds the stage from them. Without the
    /// introduction, Meet waits until the miniboss is enabled and the player can steer, and then
    /// ends any remaining invulnerability so that the agent can be hurt.
    /// </summary>
    static PlayerGame Meet(int level, bool seesIntroduction = false, EnemyType kind = EnemyType.BatMiniBoss)
    {
        var game = new PlayerGame();
        GameStorage.Save(new DebugUI.Data { alwaysSpawnMiniBosses = true, miniboss = kind, enemyLevel = level });
        GameStorage.Save(new LevelController.Data { currentStageId = RoomyStage, stageSeed = 1 });
        game.Enter();
        if (seesIntroduction) return game;
        Assert.True(game.Until(() => Boss(game).IsEnabled && SceneReferences.Input!.allowPassInput, within: 12));
        game.Player.SetTimedInvulnerability(0, shorten: true);
        return game;
    }

    static Enemy Boss(PlayerGame game) => game.Stage.GetMiniboss()!.Get<Enemy>()!;

    /// <summary>
    /// The damage is what separates the current health from the wanted share: with 800 of 1000 left
    /// and a share of 0.5 it is 300. The share must lie below the current one, or the damage would
    /// be negative.
    /// </summary>
    static void Lower(Enemy boss, float share) => boss.Hit(new() { damage = boss.health - boss.maxHealth * share });
}
