/*
 * Tests the player's agent in running fights: how it moves, aims, shoots, reloads, switches
 * weapons and takes hits, what the camera and the interface show meanwhile, and what stays from
 * one stage to the next. Each test starts its own PlayerGame, places enemies with Face and
 * obstacles with Wall, lets game time pass with Run, Hold or Until, and then reads the state.
 * Enemies often get a million health, so that they outlive the measurement. Force gives the first
 * weapon one certain bonus, and IsSaid looks for a text among the visible labels.
 */
namespace Game.Tests;

public sealed class PlayerTests
{
    [Fact]
    public void TheAgentRunsWhileAKeyIsHeldAndShootsWhenItStands()
    {
        using var game = new PlayerGame();
        var enemy = game.Face(new Vector3(0, 0, 6))[0];
        var (health, start) = (enemy.health, game.Player.Object.Position);
        Input.Post(new KeyEvent(Key.D, IsDown: true));
        game.Run(0.5f);
        // The speed is read while the key is still down, because the agent slows down as soon as
        // it is released.
        Assert.InRange(game.Player.GetVelocity().X, 6.5f, 7.1f);
        // The idle state and the unchanged health show together that nothing was fired, although
        // the next line finds the target already chosen.
        Assert.Equal((AttackModule.State.None, health), (game.Module.state, enemy.health));
        Assert.Equal(enemy, game.Player.attackTarget);

        Input.Post(new KeyEvent(Key.D, IsDown: false));
        game.Run(0.3f);
        Assert.True(game.Player.GetVelocity().Length() < 0.2f);
        // Half a second at about 6.8 is 3.4, so the range leaves room for getting up to speed and
        // for slowing down after the release.
        Assert.InRange(game.Player.Object.Position.X - start.X, 3, 4);
        Assert.True(game.Until(() => enemy.health < health, within: 2));
        // The agent ran sideways, so it must have turned to the enemy to pass this.
        Assert.True(game.Player.GetForwardDir().AngleTo(enemy.Object.Position - game.Player.Object.Position) < 5);
    }

    [Theory]
    [InlineData(Key.A, 1)]
    [InlineData(Key.D, -1)]
    public void ANarrowWindowAlwaysShowsTheAgent(Key key, int side)
    {
        using var game = new PlayerGame();
        Screen.Resize(720, 1280);
        game.Face();
        for (var half = 0; half < 8; half++)
        {
            // Key A runs towards negative X and D towards positive X, so the enemy appears 7 to
            // the side that the agent came from. A camera that turns to the fight is thus drawn
            // away from the agent.
            if (half == 4) game.Face(new Vector3(7 * side, 0, 3));
            if (half < 4) game.Hold(key, 0.5f);
            else game.Run(0.5f);
            // Checked after each half second and not just at the end, so a short moment out of the
            // picture during the run is found too. The viewport goes from 0 to 1, which leaves a
            // margin of a tenth on both sides.
            Assert.InRange(SceneReferences.CameraController!.cam.WorldToViewport(game.Player.Object.Position).X, 0.1f, 0.9f);
        }
    }

    [Fact]
    public void TheCameraIsCalmForAMomentAfterAShakeUnlessAStrongerOneComes()
    {
        using var game = new PlayerGame();
        var camera = SceneReferences.CameraController!;
        var calm = camera.cam.Object.LocalPosition;
        (float Strength, bool IsFelt, float Wait)[] shakes = [(0.15f, true, 0.2f), (0.15f, false, 0), (0.5f, true, 0.7f), (0.15f, true, 0)];
        // The shakes begin at 0, 0.25, 0.3 and 1.05 seconds. The second is as weak as the first
        // and comes too early, the third comes even sooner but is stronger, and the fourth is weak
        // again but comes late enough.
        foreach (var (strength, isFelt, wait) in shakes)
        {
            camera.Shake(strength);
            game.Run(0.05f);
            // The position is compared without tolerance. For the second shake this also means
            // that the first one must have faded completely by then.
            Assert.Equal(isFelt, camera.cam.Object.LocalPosition != calm);
            game.Run(wait);
        }

        // The camera leaves the agent in the middle of a shake, and comes back to its old place.
        camera.SetCameraDistance(StageJourney.Height, animate: false, 0);
        camera.ResetCameraDistance(animate: false);
        // The calm place was read before the first shake, so a camera that took its shaken
        // position for the normal one would miss it here.
        Assert.Equal(0, Vector3.Distance(calm, camera.cam.Object.LocalPosition), 0.001f);
    }

    [Theory]
    [InlineData(-3.5f)]
    [InlineData(3.5f)]
    public void WordsAboveAnAgentAtTheEdgeOfANarrowWindowStayInside(float aside)
    {
        using var game = new PlayerGame();
        Screen.Resize(720, 1280);
        game.Face();
        var camera = SceneReferences.CameraController!;
        // The text starts 3.5 beside the camera, where half of its width would reach over the edge
        // of a window 720 wide if it were not moved inwards.
        SceneReferences.FloatingTexts!.Show(camera.Object.Position + new Vector3(aside, 2, 0), "No clear shot");
        var label = SceneReferences.WorldCanvas!.AllInChildren<Label>().Single(static label => label.Text == "No clear shot");
        // Both ends of the text lie half its preferred width from the label's own origin. They go
        // from label space to the world and then to the viewport, and 0.001 forgives rounding.
        foreach (var end in (float[])[-0.5f, 0.5f])
            Assert.InRange(camera.cam.WorldToViewport(label.Object.TransformPoint(new(end * label.PreferredWidth, 0, 0))).X, -0.001f, 1.001f);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void AWeaponWithTooLittleRangeIsKeptOnlyIfThePlayerChoseIt(bool chosen, int selected)
    {
        using var game = new PlayerGame(WeaponId.AKM, WeaponId.UZI);
        // The AKM reaches this enemy, but the UZI does not.
        game.Face(new Vector3(0, 0, 8.5f))[0].maxHealth = 1e6f;
        // Maximum and current health are both raised, so the enemy is still there when the agent
        // decides which weapon to keep.
        game.Stage.enemies[0].health = 1e6f;
        game.Player.SetTargetingActive(true);
        // With one round left the AKM is empty after its first shot, which brings about the
        // automatic switch to the UZI.
        game.Player.weapons[0].ammo = 1;
        Assert.True(game.Until(() => game.Player.GetSelectedWeaponInfo() == game.Player.weapons[1]));
        // The UZI is already in hand, so this call changes no weapon. It only turns the automatic
        // switch into the player's choice.
        if (chosen) game.Player.SelectWeapon(1);
        // Five seconds give the agent time to go back to the AKM. It must do so after an automatic
        // switch and must not after a choice.
        game.Run(5);
        Assert.Equal(game.Player.weapons[selected], game.Player.GetSelectedWeaponInfo());
    }

    [Theory]
    [InlineData(false, 12, 5, true)]
    [InlineData(true, 12, 5, false)]        // in a fight the agent stays behind its cover
    [InlineData(true, 12, 1.4f, false)]
    [InlineData(true, -6, 1.4f, true)]      // the agent flees
    public void AnAgentThatRunsAgainstAnObstacleIsLedRoundIt(bool hunted, float enemyAhead, float width, bool passes)
    {
        using var game = new PlayerGame();
        var enemy = game.Face(new Vector3(0, 0, enemyAhead))[0];
        // An enemy that has the agent as its target makes this a fight. Without a target the agent
        // is free to walk round the wall.
        enemy.attackTarget = hunted ? game.Player : null;
        // The wall is a little off centre, so one way round is shorter. With a width of 5 its
        // middle is at 0.4 and it reaches from -2.1 to 2.9.
        var wall = game.Wall(new(0.08f * width, 1, 1), new(width, 3, 0.6f));
        // The box stops only the body. Its footprint must also be cut out of the walkable surface,
        // or the search for a way would lead straight through it.
        Navigation.SurfaceAt(wall.Position)!.Cut(wall, new(wall.Position.ToXZ(), new(width, 0.6f), 0));
        var start = game.Player.Object.Position.Z;
        game.Hold(Key.W, 1.8f);
        // The front of the wall is at 1 - 0.3 = 0.7, so an agent that is stopped gains less than
        // 1, while one that gets at least 4 ahead has clearly passed it.
        Assert.InRange(game.Player.Object.Position.Z - start, passes ? 4 : 0, passes ? 12 : 1);
    }

    [Theory]
    [InlineData(9)]
    [InlineData(-9)]
    public void AnUprightWindowShowsAnEnemyThatAttacksFromTheSide(float aside)
    {
        using var game = new PlayerGame();
        Screen.Resize(720, 1280);
        // The enemy is 9 aside but only 2 ahead, so the narrow side of the window decides whether
        // both fighters fit.
        var enemy = game.Face(new Vector3(aside, 0, 2))[0];
        enemy.attackTarget = game.Player;
        game.Run(3);
        // Both must be visible at once: a camera that swings to the enemy and loses the agent
        // fails as well.
        foreach (Actor fighter in (Actor[])[enemy, game.Player])
            Assert.InRange(SceneReferences.CameraController!.cam.WorldToViewport(fighter.Object.Position).X, 0.03f, 0.97f);
    }

    [Fact]
    public void ABriefKeyPressAtAnObstacleMovesTheAgentOnlyALittle()
    {
        using var game = new PlayerGame();
        game.Face();
        var wall = game.Wall(new(0.1f, 1, 1), new(1, 2, 1));
        Navigation.SurfaceAt(wall.Position)!.Cut(wall, new(wall.Position.ToXZ(), new(1, 1), 0));
        var start = game.Player.Object.Position;
        // A quarter of a second at full speed would be more than 1.5, enough to start on a way
        // round the block. The limit of 0.4 allows only the steps up to it.
        game.Hold(Key.W, 0.25f);
        // The agent must not go on along a way round after the key is released.
        game.Run(0.5f);
        Assert.InRange(Vector3.Distance(start, game.Player.Object.Position), 0, 0.4f);
    }

    [Fact]
    public void TheCameraShowsTheAgentAndADistantAttacker()
    {
        using var game = new PlayerGame();
        // The agent first moves 12 forward, which makes room in the stage for an enemy 10.5 behind
        // it.
        game.Player.Teleport(game.Player.Object.Position + new Vector3(0, 0, 12), continuous: false);
        var enemy = game.Face(new Vector3(0, 0, -10.5f))[0];
        enemy.attackTarget = game.Player;
        game.Run(2);
        // Makes sure that the enemy cannot be shot at from here. The camera must show an attacker
        // even when the agent has no answer to it.
        Assert.False(game.Player.CanShootAtCurrentTarget());
        foreach (Actor fighter in (Actor[])[enemy, game.Player])
            Assert.InRange(SceneReferences.CameraController!.cam.WorldToViewport(fighter.Object.Position).Y, 0.02f, 0.85f);
    }

    [Fact]
    public void TheCameraShowsTheAgentAndADistantTarget()
    {
        using var game = new PlayerGame(WeaponId.SpringfieldM14);
        var enemy = game.Face(new Vector3(0, 0, 9))[0];
        // The agent shoots during the whole test, and the target must not die before the picture
        // is checked.
        enemy.health = enemy.maxHealth = 1e9f;
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => game.Player.CanShootAtCurrentTarget()));
        // The target is first taken at 9 and then moved to 13, still within reach of this rifle,
        // so the camera has to follow a fight that grows longer.
        enemy.Object.Position += new Vector3(0, 0, 4);
        game.Run(2);
        Assert.True(game.Player.CanShootAtCurrentTarget());
        foreach (Actor fighter in (Actor[])[enemy, game.Player])
            Assert.InRange(SceneReferences.CameraController!.cam.WorldToViewport(fighter.Object.Position).Y, 0.1f, 0.9f);
    }

    [Theory]
    [InlineData(1366, 768)]
    [InlineData(1024, 768)]
    [InlineData(720, 1280)]
    public void TheInterfaceNeverCoversAnAgentThatFights(int width, int height)
    {
        using var game = new PlayerGame(WeaponId.SpringfieldM14);
        Screen.Resize(width, height);
        var (box, camera) = (game.Stage.GetCameraData(), SceneReferences.CameraController!.cam);
        // Collected after the resize from each canvas. The list stays the same, but the area of a
        // part is read again at each check.
        var parts = Canvas.All.SelectMany(static canvas => canvas.Object.AllInChildren<GivesWay>()).ToList();
        foreach (var (x, z, enemyAhead) in ((float, float, float)[])
            [(box.minX, box.maxZ, -11), (box.maxX, box.maxZ, -20), (box.minX, box.minZ - 4, 11), (box.maxX, box.minZ - 4, 20)])
        {
            // A corner of the camera's bounds may be blocked, so the nearest walkable place within
            // 5 is taken, with a radius of 1 free around it.
            Assert.True(Navigation.Nearest(new(x, 0, z), 5, out var place, radius: 1));
            game.Player.Teleport(place, continuous: false);
            // At the far edge the enemy stands behind the agent and at the near edge ahead of it,
            // so it is always on the inner side of the stage.
            game.Face(new Vector3(0, 0, enemyAhead))[0].attackTarget = game.Player;
            // With no key the agent stands and fights. The other two keys then move it sideways
            // along the edge, to places under other parts of the interface.
            foreach (var key in (Key[])[Key.None, Key.A, Key.D])
            {
                game.Hold(key, 2);
                // The point at the feet and one 1.8 higher are tested, since a part could leave
                // one free and cover the other.
                foreach (var up in (float[])[0, 1.8f])
                {
                    var point = camera.WorldToScreen(game.Player.Object.Position + new Vector3(0, up, 0)).AsVector2();
                    Assert.DoesNotContain(parts, part => part.area.Contains(point));
                }
            }
        }
    }

    /// <summary>Most enemies come from the top of the picture, so the player must see enough of the ground above the agent.</summary>
    [Theory]
    [InlineData(1366, 768, 0.58f)]
    [InlineData(576, 1024, 0.475f)]
    public void TheAgentIsNotNearTheTopOfThePicture(int width, int height, float highest)
    {
        using var game = new PlayerGame();
        Screen.Resize(width, height);
        game.Player.Teleport(game.Player.Object.Position + new Vector3(0, 0, 12), continuous: false);
        game.Face(new Vector3(0, 0, 16));
        // A short step towards the lower edge, followed by two seconds in which the camera comes
        // to rest.
        game.Hold(Key.S, 0.3f);
        game.Run(2);
        // The height runs from 0 at the bottom to 1 at the top. In the upright window the agent
        // must stay below 0.475, in the wide one below 0.58.
        Assert.InRange(SceneReferences.CameraController!.cam.WorldToViewport(game.Player.Object.Position).Y, 0, highest);
    }

    [Fact]
    public void TheAgentCanShootThroughATriggerCollider()
    {
        using var game = new PlayerGame();
        var enemy = game.Face(new Vector3(0, 0, 2))[0];
        // The box stands in the line of fire, halfway to the enemy. As a trigger it must not count
        // as an obstacle, unlike the solid walls in the other tests.
        game.Wall(new(0, 1, 1), new(2, 2, 0.3f)).Get<BoxCollider>()!.IsTrigger = true;
        Assert.True(game.Player.CanShootAtActor(enemy));
    }

    [Theory]
    [InlineData(3, 8, 1)]               // an enemy behind a wall counts as 3.16 times as far away
    [InlineData(3, 9.6f, 0)]
    [InlineData(3, 3, 1)]
    public void TheAgentPrefersEnemiesThatItCanHit(float hidden, float open, int chosen)
    {
        using var game = new PlayerGame(WeaponId.SpringfieldM14);
        // Only 0.4 wide, so it hides the enemy straight ahead. The line to the other enemy, turned
        // by 23 degrees, passes about 0.64 beside its middle and is free.
        game.Wall(new(0, 1, 1.5f), new(0.4f, 3, 0.2f));
        var enemies = game.Face(new(0, 0, hidden), Vector3.Transform(new(0, 0, open), Rotations.Yaw(23)));
        game.Player.SetTargetingActive(true);
        game.Run(0.1f);
        // The hidden enemy at 3 counts as 3 * 3.16 = 9.48 away. An open one at 8 is therefore
        // preferred and one at 9.6 is not.
        Assert.Equal(enemies[chosen], game.Player.attackTarget);
    }

    [Theory]
    [InlineData(100, 500, 20)]          // the hit leaves a fifth of the health that the agent had
    [InlineData(25, 25, 5)]
    [InlineData(20, 20, 0)]
    [InlineData(100, 30, 70)]
    public void NoSingleHitKillsAnAgentWithMoreThanAFifthOfFullHealth(float percent, float damage, float left)
    {
        using var game = new PlayerGame();
        var player = game.Player;
        (player.maxHealth, player.health) = (100, percent);
        // The limit holds only above 20 of 100 health: at 25 a hit of 25 leaves a fifth, which is
        // 5, but at exactly 20 a hit of 20 kills. From 100 a hit of 30 is taken whole, as it would
        // not kill anyway.
        player.Hit(new() { damage = damage });
        Assert.Equal(left, player.health, 0.001f);
        Assert.Equal(left > 0, player.alive);
    }

    [Fact]
    public void ARevivedAgentIsSafeForAMoment()
    {
        using var game = new PlayerGame(WeaponId.UZI);
        game.Face(new Vector3(0, 0, 30));
        var player = game.Player;
        player.maxHealth = 100;
        player.health = 100;
        player.weapons[0].ammo = 3;
        // Two hits are needed to kill. The first leaves 20, which is no longer more than a fifth
        // of full health, so the second is not limited.
        player.Hit(new() { damage = 500 });
        Assert.Equal(20, player.health, 3);
        player.Hit(new() { damage = 500 });
        Assert.False(player.alive);
        // The hitbox is switched off some time after death. The test waits for this, so that
        // Revive has to start from the fully fallen state.
        Assert.True(game.Until(() => !player.hitbox!.Active));

        var figure = player.visual.GetInChildren<Figure>()!;
        player.Revive();
        Assert.False(player.hitbox!.Get<Collider>()!.IsEnabled);
        // Health is back at its maximum and the clip is full, although only 3 rounds were left at
        // death.
        Assert.Equal((true, 100, player.weapons[0].weapon!.GetClipSize()), (player.alive, player.health, player.weapons[0].ammo));
        // Blinking switches the figure off and on, so it is enough to catch it once in the off
        // state.
        Assert.True(game.Until(() => !figure.IsEnabled, within: 0.3f), "the agent does not blink");
        // Hit returns whether the hit was taken. The protection is one of the agent's
        // modifications, so clearing them makes the same hit count at once.
        Assert.False(player.Hit(new() { damage = 10 }));
        game.Player.mods.Clear();
        Assert.True(player.Hit(new() { damage = 10 }));
        Assert.Equal(3, Corvane.gameConfig.revive_invulnrability_time);
    }

    [Fact]
    public void AHeadshotKillsAtAnyHealth()
    {
        using var game = new PlayerGame(WeaponId.SpringfieldM14);
        Force(game, BonusType.HEADSHOT);
        var enemy = game.Face(new Vector3(0, 0, 5))[0];
        enemy.health = 1e6f;
        game.Player.SetTargetingActive(true);
        // Ordinary shots would hardly scratch a million health in the time that Until allows, so
        // the death must come from the headshot.
        Assert.True(game.Until(() => !enemy.alive));
    }

    /// <summary>
    /// Replaces the whole bonus list of the first weapon with a single bonus, so no other one can
    /// change the result. Slot 0 must hold a weapon. The tests count on the bonus working with each
    /// shot, so it is called before targeting is switched on.
    /// </summary>
    static void Force(PlayerGame game, BonusType type)
    {
        var bonus = new ItemWeapon.Bonus { type = type };
        bonus.SetForcedValue(101);
        game.Player.weapons[0].weapon!.bonuses = [bonus];
    }

    [Fact]
    public void BulletsBounceToASecondEnemyBeforeAndAfterAReload()
    {
        using var game = new PlayerGame(WeaponId.UZI);
        Force(game, BonusType.RICOCHET);
        var enemies = game.Face(new(0, 0, 5), new(2.5f, 0, 6.5f));
        int[] hits = [0, 0];
        foreach (var enemy in enemies) enemy.health = 1e6f;
        enemies[0].OnHit += _ => hits[0]++;
        enemies[1].OnHit += _ => hits[1]++;
        // The ammo is read before the first shot, when it still stands for a full clip.
        var (shots, clip) = (0, game.Player.weapons[0].ammo);
        game.Module.OnFire += () => shots++;
        game.Player.SetTargetingActive(true);
        // Twice the clip can only be fired with a reload in between, so the bounce must still work
        // afterwards.
        Assert.True(game.Until(() => shots >= 2 * clip, within: 30));
        // No new shots are fired from here on, and the next second lets the bullets in the air
        // land before the hits are counted.
        game.Player.SetTargetingActive(false);
        game.Run(1);
        // After 50 shots each enemy must have been hit between 40 and 150 times. The enemy that
        // gets only the bounces would fail if they stopped after the reload.
        Assert.All(hits, count => Assert.InRange(count, shots * 0.8f, shots * 3));
    }

    [Fact]
    public void AfterWalkingTheAgentAimsAgainBeforeItShoots()
    {
        using var game = new PlayerGame(WeaponId.Magnum);
        game.Face(new Vector3(0, 0, 8))[0].health = 1e6f;
        var shots = 0;
        game.Module.OnFire += () => shots++;
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => shots == 1));
        // Walking must throw away the aim that the agent already has.
        game.Hold(Key.W, 0.2f);
        var aim = game.Player.weapons[0].weapon!.GetWeaponData()!.aimTime;
        // Nine tenths of the aiming time pass without a second shot. The shot must then come
        // within one more aiming time, so the agent neither skips the aiming nor gets stuck in it.
        game.Run(aim * 0.9f);
        Assert.Equal(1, shots);
        Assert.True(game.Until(() => shots == 2, within: aim));
    }

    [Fact]
    public void AnAgentThatStandsBehindCoverSaysWhyItDoesNotShoot()
    {
        using var game = new PlayerGame(WeaponId.Magnum);
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        var wall = game.Wall(new(0, 1, 2.5f), new(3, 2, 0.5f));
        game.Player.SetTargetingActive(true);
        // The notice has to appear, vanish and come back while the wall stands, so it is repeated
        // and not shown without a break.
        Assert.True(game.Until(IsTold, within: 2));
        Assert.True(game.Until(static () => !IsTold(), within: 2));
        Assert.True(game.Until(IsTold, within: 4));
        // Once the way is free the notice must go almost at once, and the agent must begin to
        // shoot without a new command.
        wall.Destroy();
        game.Run(0.1f);
        Assert.False(IsTold());
        Assert.True(game.Until(() => game.Module.state == AttackModule.State.Shooting));

        static bool IsTold() => IsSaid("no_clear_shot");
    }

    [Fact]
    public void AnAgentShootsPastALampPost()
    {
        using var game = new PlayerGame(WeaponId.Magnum);
        var lamp = game.Stage.Object.AllInChildren<WorldReplaceable>().First(static thing => thing.type == WorldElementType.Lamp).Object;
        // The agent is 0.6 before the post and the enemy 1.2 ahead of the agent, which puts the
        // post exactly in the middle of the line of fire.
        game.Player.Teleport(lamp.Position - new Vector3(0, 0, 0.6f), continuous: false);
        var enemy = game.Face(new Vector3(0, 0, 1.2f))[0];
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => enemy.health < enemy.maxHealth, within: 3));
    }

    [Theory]
    [InlineData(WeaponId.Crossbow, 5)]
    [InlineData(WeaponId.LMG, 0.6f)]
    [InlineData(WeaponId.SpringfieldM14, 0.6f)]
    public void TheWeaponOfAFallenAgentLiesBesideItAlsoAtAFence(WeaponId weapon, float toFence)
    {
        using var game = new PlayerGame(weapon);
        game.Face(new Vector3(0, 0, 8));
        game.Wall(new(0, 0.4f, toFence), new(6, 0.8f, 0.3f));
        // Turns the figure straight towards the fence at positive Z, so the weapon falls in a
        // known direction.
        game.Player.visual.Rotation = Quaternion.Identity;
        game.Run(0.5f);
        game.Player.LostAllHealth();
        game.Run(3);
        var way = game.Module.weapon!.Object.Position - game.Player.Object.Position;
        Assert.InRange(way.Length(), 0, 2);
        // The weapon may lie up to 2 behind the agent but never beyond the middle of the fence,
        // where it would seem lost.
        Assert.InRange(way.Z, -2, toFence);
    }

    [Fact]
    public void NoEnemyHidesTheRingAroundAFallenAgent()
    {
        using var game = new PlayerGame();
        var bodies = Array.ConvertAll(game.Face(new(0, 0, -3), new(0, 0, 3)), static enemy => enemy.GetInChildren<Figure>()!);
        var picture = FallenAgent.Show(game.Player);
        // The enemy at -3 would cover the ring, so its figure is switched off. The one behind the
        // agent stays visible.
        Assert.Equal([false, true], bodies.Select(static body => body.IsEnabled));
        // Getting up must give back the figure that was hidden.
        picture.GetUp();
        Assert.All(bodies, static body => Assert.True(body.IsEnabled));
    }

    [Fact]
    public void AnAgentSaysThatItsAttackerIsTooFarAway()
    {
        using var game = new PlayerGame(WeaponId.UZI);
        var enemy = game.Face(new Vector3(0, 0, 8.5f))[0];
        game.Player.SetTargetingActive(true);
        game.Run(2);
        // The enemy is out of reach of the UZI but does not attack yet, so there is nothing to
        // explain to the player.
        Assert.False(IsSaid("too_far"));
        enemy.attackTarget = game.Player;
        Assert.True(game.Until(static () => IsSaid("too_far"), within: 2));
    }

    [Fact]
    public void ANoticeMovesWithTheAgent()
    {
        using var game = new PlayerGame();
        SceneReferences.FloatingTexts!.Show(game.Player.Object.Position, "No clear shot");
        var notice = SceneReferences.WorldCanvas!.AllInChildren<Label>().First(static label => label.Text == "No clear shot").Object;
        var apart = notice.Position.X - game.Player.Object.Position.X;
        game.Hold(Key.D, 0.3f);
        // In 0.3 seconds the agent runs much further than 0.15, so a notice that stayed at its
        // place in the world would fail.
        Assert.Equal(apart, notice.Position.X - game.Player.Object.Position.X, 0.15f);
    }

    [Fact]
    public void TheHeaderFadesWhileItHidesAnyEnemy()
    {
        using var game = new PlayerGame();
        var enemies = game.Face(new(0, 0, 3), new(0, 0, 6));
        enemies[0].health = 1e6f;
        game.Hold(Key.W, 0.1f);
        var header = Scenes.Active.FindFirst<HeaderLevel>()!.GetInChildren<GivesWay>()!;
        // The condition also moves the scene: with each check the far enemy goes 0.05 further
        // away, until it is behind the header and the header fades below half.
        Assert.True(game.Until(() =>
        {
            enemies[1].Object.Position += new Vector3(0, 0, 0.05f);
            return header.group.Alpha < 0.5f;
        }, within: 5));
        // The near enemy is still the target, so the header gave way to an enemy that the agent
        // was not aiming at.
        Assert.Equal(enemies[0], game.Player.attackTarget);
    }

    [Fact]
    public void TheHeaderAndTheArrowsFadeWhileTheyCoverTheNameOfLoot()
    {
        using var game = new PlayerGame();
        game.Face(new Vector3(0, 0, 40));
        SceneReferences.DropController!.DropAll(new() { loot = [new() { type = LootType.WEAPON_SCRAP, amount = 1 }] }, game.Player.Object.Position);
        var drop = Scenes.Active.FindFirst<LootDrop>()!;
        // The loot is put right onto the agent below. Without the long delay it would be picked up
        // and gone before the second part is tested.
        drop.AddToPickupDelay(60);
        var header = Scenes.Active.FindFirst<HeaderLevel>()!.GetInChildren<GivesWay>()!;
        var arrow = Scenes.Active.FindFirst<EnemyArrows>()!.GetInChildren<GivesWay>()!;
        foreach (var part in (GivesWay[])[arrow, header])
        {
            var ahead = 5f;
            Assert.Equal(1, part.group.Alpha);
            // Each check pushes the loot another 0.05 ahead, from 5 on, until it lies under the
            // part that is tested.
            Assert.True(game.Until(() =>
            {
                drop.Object.Position = game.Player.Object.Position + new Vector3(0, 0, ahead += 0.05f);
                return part.group.Alpha < 0.5f;
            }, within: 5));
            drop.Object.Position = game.Player.Object.Position;
            // Time for the part to become fully visible again, which the next round of the loop
            // requires at its start.
            game.Run(2);
        }
    }

    /// <summary>
    /// Compares the whole text in the current language. Labels that are switched off, themselves or
    /// through a parent, do not count, so a notice that has ended is not found.
    /// </summary>
    static bool IsSaid(string key) => SceneReferences.WorldCanvas!.AllInChildren<Label>()
        .Any(label => label.Object.ActiveInTree && label.Text == LocalizedUIText.GetString(key));

    [Fact]
    public void AnAgentThatRunsIntoACornerIsLedOutOfIt()
    {
        using var game = new PlayerGame();
        game.Face();
        // A bench and a hedge form a corner in the agent's way.
        game.Player.Teleport(new(1.2f, 0, 12.9f), continuous: false);
        game.Hold(Key.S, 2.3f);
        // The run starts at 12.9, so the agent must get at least 6.9 further. The starting place
        // is fixed in the stage, and the test holds only as long as the bench and the hedge stand
        // there.
        Assert.InRange(game.Player.Object.Position.Z, 0, 6);
    }

    [Fact]
    public void AnAgentBehindCoverThrowsGrenadesOverIt()
    {
        using var game = new PlayerGame(WeaponId.Throwable_Grenade, WeaponId.Magnum);
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        // The same wall keeps a Magnum from shooting in the test of the notice about cover, but a
        // grenade can fly over it.
        game.Wall(new(0, 1, 2.5f), new(3, 2, 0.5f));
        var throws = 0;
        game.Module.OnFire += () => throws++;
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => throws == 3, within: 30));
    }

    [Fact]
    public void ADoubleShotCostsTheAmmoOfOneShot()
    {
        using var game = new PlayerGame(WeaponId.Magnum);
        Force(game, BonusType.DOUBLESHOT);
        var enemy = game.Face(new Vector3(0, 0, 5))[0];
        enemy.health = 1e6f;
        var (hits, clip) = (0, game.Player.weapons[0].ammo);
        enemy.OnHit += _ => hits++;
        game.Player.SetTargetingActive(true);
        // Two rounds fewer in the clip mean that two shots have been paid for.
        Assert.True(game.Until(() => game.Player.weapons[0].ammo == clip - 2));
        game.Player.SetTargetingActive(false);
        game.Run(1);
        // The ammo is read again, because another shot may have left before targeting was switched
        // off. If 2 rounds are gone, there must be 4 hits.
        Assert.Equal(2 * (clip - game.Player.weapons[0].ammo), hits);
    }

    [Fact]
    public void AfterAManualReloadTheAgentStillSwitchesWeaponsWhenTheClipIsEmpty()
    {
        using var game = new PlayerGame(WeaponId.Magnum, WeaponId.UZI);
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        var (first, second) = (game.Player.weapons[0], game.Player.weapons[1]);
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => first.ammo < first.weapon!.GetClipSize()));
        // Takes away the enemies, so that the agent does not shoot while it reloads.
        game.Face();
        game.Player.StartReloadingCurrentWeapon();
        Assert.True(game.Until(() => !first.IsReloading && first.ammo == first.weapon!.GetClipSize()));
        Assert.Equal(first, game.Player.GetSelectedWeaponInfo());
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        // Reloading by hand keeps the weapon for now, but it must not tie the agent to it: the
        // next empty clip leads to a switch again.
        Assert.True(game.Until(() => game.Player.GetSelectedWeaponInfo() == second, within: 15));
    }

    [Fact]
    public void HitsDoNotPushADeadAgent()
    {
        using var game = new PlayerGame();
        game.Face();
        game.Player.LostAllHealth();
        game.Run(1);
        var place = game.Player.Object.Position;
        game.Player.Hit(new() { pushForce = new(6, 0, 0), damage = 10 });
        game.Run(0.5f);
        // The push alone would move a living agent. The second before the hit lets the fall end,
        // so the places can be compared exactly.
        Assert.Equal(place, game.Player.Object.Position);
    }

    [Fact]
    public void TheAgentSwitchesFromAnEmptyWeaponAndTakesItAgainInTheNextStage()
    {
        using var game = new PlayerGame(WeaponId.Magnum, WeaponId.UZI);
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        var (first, second) = (game.Player.weapons[0], game.Player.weapons[1]);
        Assert.Equal(first, game.Player.GetSelectedWeaponInfo());
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => game.Player.GetSelectedWeaponInfo() == second));
        // The empty weapon is reloaded while the other one is in use, and it is full afterwards.
        Assert.True(first.IsReloading);
        Assert.True(game.Until(() => !first.IsReloading));
        Assert.Equal(first.weapon!.GetClipSize(), first.ammo);

        // When the player reloads a weapon, the agent keeps it in hand.
        Assert.True(game.Until(() => second.ammo is > 0 and < 20 && game.Player.GetSelectedWeaponInfo() == second));
        game.Player.StartReloadingCurrentWeapon();
        game.Run(0.1f);
        Assert.Equal((second, true), (game.Player.GetSelectedWeaponInfo(), second.IsReloading));

        // The change to the UZI was automatic, so a new stage begins with the first weapon again.
        game.Player.PrepareForStage();
        Assert.Equal(first, game.Player.GetSelectedWeaponInfo());
    }

    [Fact]
    public void AWeaponThatThePlayerPressesAfterAnAutomaticSwitchIsKeptForTheNextStage()
    {
        using var game = new PlayerGame(WeaponId.Magnum, WeaponId.UZI);
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => game.Player.GetSelectedWeaponInfo() == game.Player.weapons[1]));
        // Key 2 stands for slot 1, which the agent already holds. The press changes only whose
        // choice it is, and PrepareForStage must respect that.
        game.Hold(Key.D2, 0.1f);
        game.Player.PrepareForStage();
        Assert.Equal(game.Player.weapons[1], game.Player.GetSelectedWeaponInfo());
    }

    [Fact]
    public void AWeaponChosenToReplaceAnEmptyOneStaysInHand()
    {
        using var game = new PlayerGame(WeaponId.Magnum, WeaponId.UZI, WeaponId.SpringfieldM14);
        game.Face(new Vector3(0, 0, 5))[0].health = 1e6f;
        var (player, taken) = (game.Player, new List<WeaponInfo>());
        player.SetTargetingActive(true);
        Assert.True(game.Until(() => player.weapons[0].ammo == 0));
        // Subscribed only now, so the list holds nothing but the selections that follow the
        // player's choice.
        player.OnWeaponSelected += taken.Add;
        player.SelectWeapon(2);
        // Exactly one selection is reported: the agent does not take the second weapon first on
        // its way to the third.
        Assert.Equal([player.weapons[2]], taken);
        Assert.True(player.weapons[0].IsReloading);
        // Gives the automatic switch a chance to overrule the choice, which it must not do.
        game.Run(0.1f);
        Assert.Equal(player.weapons[2], player.GetSelectedWeaponInfo());
    }

    /// <summary>
    /// The agent's two weapons are reloading, and the UZI is ready first. If the agent holds grenades, the agent switches to the UZI.
    /// If the agent holds a rifle, the agent keeps the rifle.
    /// </summary>
    [Theory]
    [InlineData(WeaponId.Throwable_Grenade, true)]
    [InlineData(WeaponId.SpringfieldM14, false)]
    public void TheAgentDoesNotWaitForNewGrenades(WeaponId last, bool isThrown)
    {
        using var game = new PlayerGame(WeaponId.UZI, last);
        game.Face(new Vector3(0, 0, 4))[0].health = 1e6f;
        var (gun, second) = (game.Player.weapons[0], game.Player.weapons[1]);
        game.Player.SetTargetingActive(true);
        Assert.True(game.Until(() => second.ammo == 0));
        // Sets the end of the UZI's reload two seconds from now, so that it is sure to be ready
        // before the other weapon.
        gun.reloadFinishTime = Time.Now + 2;
        Assert.True(game.Until(() => second.IsReloading));
        Assert.True(game.Until(() => !gun.IsReloading));
        game.Run(0.1f);
        // The second weapon must still be reloading here, or the agent would have no reason to
        // leave it.
        Assert.True(second.IsReloading);
        Assert.Equal(isThrown ? gun : second, game.Player.GetSelectedWeaponInfo());
    }

    [Theory]
    [InlineData(WeaponId.ENEMY_PISTOL, 0.1f, 0.25f)]
    [InlineData(WeaponId.ENEMY_SNIPER, 0.3f, 0.6f)]
    [InlineData(WeaponId.ENEMY_GRENADE, 0.5f, 1)]
    public void AHitMovesTheAgentALittle(WeaponId weapon, float least, float most)
    {
        using var game = new PlayerGame();
        game.Face(new Vector3(0, 0, 6));
        var start = game.Player.Object.Position;
        // The push is taken from the data of the enemy's weapon and comes without damage, so a
        // change of that data shows up in this test.
        game.Player.Hit(new() { pushForce = new(ContentLibrary.Game.Get<WeaponData>($"{weapon}")!.pushForce, 0, 0) });
        game.Run(1);
        Assert.InRange(Vector3.Distance(start, game.Player.Object.Position), least, most);
    }

    [Fact]
    public void ADisabledWeaponIsPutAway()
    {
        using var game = new PlayerGame(WeaponId.Magnum, WeaponId.UZI);
        game.Player.DisableWeaponSlot(0, 1);
        // The shorter time must not replace the longer one: after 0.5 seconds the slot is still
        // disabled, and after 1.1 seconds it is free.
        game.Player.DisableWeaponSlot(0, 0.2f);
        Assert.Equal(game.Player.weapons[1], game.Player.GetSelectedWeaponInfo());
        game.Run(0.5f);
        Assert.True(game.Player.IsWeaponSlotDisabled(0));
        game.Run(0.6f);
        Assert.False(game.Player.IsWeaponSlotDisabled(0));
    }

    [Fact]
    public void HealthAndShieldAreKeptForTheNextStage()
    {
        using var game = new PlayerGame();
        (game.Player.health, game.Player.shield) = (game.Player.maxHealth / 2, 30);
        // The values have to pass from the finished stage to the agent of the next one. After
        // ClearData the agent starts with full health and no shield again.
        game.Stage.FinishStage();
        game.Enter();
        Assert.Equal((game.Player.maxHealth / 2, 30), (game.Player.health, game.Player.shield));
        Player.ClearData();
        game.Enter();
        Assert.Equal((game.Player.maxHealth, 0), (game.Player.health, game.Player.shield));
    }

    [Fact]
    public void TheAgentGetsItsStartingShieldOnlyInTheFirstStage()
    {
        using var game = new PlayerGame();
        var items = ItemController.Instance!;
        items.inventory.UnlockAgent(AgentId.WINTER, raise: false, isNew: false);
        items.equipment.SetActiveAgentById(AgentId.WINTER, raise: false);
        var agent = items.equipment.GetActiveAgent()!;
        agent.level = 50;
        // Chooses the starting barrier in each tier that offers it. FindIndex gives -1 for a tier
        // without it, and this is passed on as the choice.
        for (var tier = 0; tier < agent.GetData()!.enhancementTiers.Count; tier++)
            agent.SelectEnhancement(tier, agent.GetData()!.enhancementTiers[tier].enhancements
                .FindIndex(static enhancement => enhancement.id == EnhancementId.BARRIER_AT_START));
        game.Stage.FinishStage();
        game.Enter();
        Assert.Equal(0, game.Player.shield);
        // A new story makes the next stage the first one again, so now the enhancement gives its
        // shield.
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        game.Enter();
        Assert.NotEqual(0, game.Player.shield);
    }

    [Fact]
    public void AnAgentWithFewSlotsHasNoneLeftFromAnAgentWithMore()
    {
        using var game = new PlayerGame(WeaponId.Magnum, WeaponId.UZI, WeaponId.AKM);
        var items = ItemController.Instance!;
        items.inventory.UnlockAgent(AgentId.NINJA, raise: false, isNew: false);
        // The change is announced this time, so the agent in the running stage takes over the new
        // slots. A third slot left behind would appear in the list below, even when empty.
        items.equipment.SetActiveAgentById(AgentId.NINJA, raise: true);
        Assert.Equal([WeaponId.Magnum, WeaponId.UZI], game.Player.weapons.Select(static slot => slot.weapon?.weaponID));
    }

    [Fact]
    public void BonusesAndEventHandlersAreRemovedAfterAFight()
    {
        using var game = new PlayerGame(WeaponId.Magnum);
        var (player, weapon) = (game.Player, game.Player.weapons[0].weapon!);
        var range = weapon.GetRange();
        player.improvements.modifiers.Multiply(StatModifierType.RANGE_MUL, 2);
        Assert.Equal(2 * range, weapon.GetRange());

        SceneLoader.LoadMenuScene();
        // The agent goes away with its scene and not with the call, so the test waits for it. The
        // weapon outlives the agent and must have its own range back.
        Assert.True(game.Until(() => !player.Exists()));
        Assert.Equal(range, weapon.GetRange());
        var weapons = player.weapons;
        // A handler that is still attached would build the slots anew. The same list afterwards
        // shows that the agent no longer listens.
        ItemController.Instance!.equipment.RaiseEquipmentChanged();
        Assert.Same(weapons, player.weapons);
    }

    [Fact]
    public void ADroneStaysWithTheAgent()
    {
        using var game = new PlayerGame();
        var drone = ContentLibrary.Game.Template("OrbitingDrone").Create();
        game.Run(0.1f);
        game.Hold(Key.W, 1);
        game.Run(1);
        // The agent runs several metres in that second, so a drone that stayed where it was
        // created would be too far away.
        Assert.InRange(Vector3.Distance(drone.Position, game.Player.Object.Position), 1, 2.8f);
    }

    [Theory]
    [InlineData(1, 2.5f)]
    [InlineData(5, 1.75f)]
    [InlineData(9, 1)]
    public void WeakPushesAreMadeStronger(float strength, float factor)
    {
        using var game = new PlayerGame();
        game.Player.movementController.Push(new(strength, 0, 0));
        var velocity = Vector3.Zero;
        // One step is computed directly from a standing start, so the result is the push alone: 1
        // becomes 2.5, 5 becomes 8.75 and 9 stays 9.
        game.Player.movementController.UpdateVelocity(ref velocity, Time.FixedDelta);
        Assert.Equal(strength * factor, velocity.X, 0.01f);
    }
}
