/*
 * Calls members of battle, reward, episode and scene classes directly and checks their visible
 * effect. Each test creates its own game and disposes it at the end of the method, so tests share
 * no fields. Those that need a fight, a menu or configuration start the matching kind of game; the
 * others enter an empty scene and add the few objects they need.
 */
namespace Game.Tests.Uncalled;

public sealed class BattleTests
{
    [Fact]
    public void AFight()
    {
        // The order of the weapons matters: the AKM comes second, so its index in the selection
        // bar is 1.
        using var game = new PlayerGame(WeaponId.UZI, WeaponId.AKM);
        var player = game.Player;
        player.TestHeal();
        // The heal leaves a tenth of the maximum plus 150, capped at the maximum: with 1000 that
        // would be 250.
        Assert.Equal(Math.Min(player.maxHealth, player.maxHealth * 0.1f + 150), player.health, 0.01f);
        player.attackRangeVisual!.Hide(withAnimation: false);
        Assert.False(player.attackRangeVisual.IsShowing());

        player.mods.AddWithIdentifier(ModificationType.SHIELD_WITH_IDENTIFIER, 30, 5, source: null, identifier: 1);
        player.mods.AddWithIdentifier(ModificationType.SHIELD_WITH_IDENTIFIER, 40, 5, source: null, identifier: 2);
        // The same identifier replaces the earlier shield instead of adding to it, so the total is
        // 50 + 40 = 90 and not 120.
        player.mods.AddWithIdentifier(ModificationType.SHIELD_WITH_IDENTIFIER, 50, 5, source: null, identifier: 1);
        Assert.Equal(90, player.mods.GetShieldTotal());

        var bar = Scenes.Active.FindFirst<WeaponSelection>()!;
        var akm = Database.GetWeaponForId(WeaponId.AKM)!;
        Assert.Equal(1, bar.IndexOfItem(akm));
        var item = bar.GetItem(akm)!;
        // Forces a state in which the item can't be selected; RefreshState then works the state
        // out anew and makes it selectable.
        item.SetState(WeaponSelectionItem.SelectionItemState.None);
        Assert.False(item.CanSelect());
        item.RefreshState();
        Assert.True(item.CanSelect());
        // The crossbow is not among the player's two weapons, so the bar has no item for it.
        Assert.Null(bar.GetItem(Database.GetWeaponForId(WeaponId.Crossbow)!));

        var drops = SceneReferences.DropController!;
        drops.Picked!.currencyData.cash = 5;
        drops.ClearPickedLoot();
        // Clearing leaves an empty record in Picked, not null, so callers can go on adding to it.
        Assert.Equal(0, drops.Picked!.currencyData.cash);

        var camera = SceneReferences.CameraController!;
        var before = camera.cam.Object.LocalPosition;
        camera.ShakeDefault();
        game.Run(0.05f);
        Assert.NotEqual(before, camera.cam.Object.LocalPosition);

        SceneReferences.DamageNumbers!.TestText(isCrit: true, 123, anchor: null, DamageKind.Projectile);
        Assert.Contains(SceneReferences.DamageNumbers.Object.AllInChildren<Label>(), static label => label.Text.Contains("123"));

        var grenade = ContentLibrary.Game.Template("Grenade").Create(null, new(0, 5, 0)).Get<Grenade>()!;
        grenade.SetCollisionsEnabled(false);
        Assert.False(grenade.Get<Body>()!.DetectsCollisions);
        grenade.Object.DestroyNow();
        // The object is destroyed already; the call passes if it does not throw.
        grenade.SetCollisionsEnabled(true);

        Assert.True(SceneReferences.EnemyArrows.Exists());
        Assert.NotNull(game.Stage.GetStart());
        Assert.Equal((true, false), (game.Stage.IsValid(), game.Stage.IsChallenge()));
        // One boss among the enemies turns the stage into a challenge.
        game.Stage.AddEnemy(new SceneObject("Boss").Add<Boss>());
        Assert.True(game.Stage.IsChallenge());
        Assert.Equal([1002, 1003, 617], WorldController.GetCurrentLevelStages());
        Assert.Equal(WorldController.GetSelectedAreaConfig().levels.Length, WorldController.GetLevelsInSelectedArea());
    }

    [Fact]
    public void LinesAndSigns()
    {
        using var game = new GameProcess();
        game.Scenes.Enter(new("Test"));
        var bolt = SceneObject.New("Bolt");
        var line = bolt.Add<Line>();
        var lightning = bolt.Add<LightningRenderer>();
        lightning.SetEndpoint(Vector3.UnitX);
        // The renderer draws with the Line on its own object and does not create another.
        Assert.Same(line, lightning.GetLineRenderer());
        Assert.NotEmpty(line.Points);
        lightning.ClearPoints();
        Assert.Empty(line.Points);

        var circle = RangeIndicator.Build("Circle", bolt, 0.1f, Color.White);
        circle.UpdateRenderer();
        Assert.NotEmpty(circle.lineRenderer!.Points);
        circle.ClearPoints();
        Assert.Empty(circle.lineRenderer.Points);

        var sign = BreakpointItem.Template.Create();
        // Any colour but white would do; Reset has to overwrite it.
        sign.diamond.Color = Color.Clear;
        sign.Reset();
        Assert.Equal(Color.White, sign.diamond.Color);
    }

    [Fact]
    public void Rewards()
    {
        using var game = Quellmark.Start(seed: 1);
        game.EnterMenu();
        var screen = SceneReferences.UIDirector!.Rect;
        var cell = screen.Part(CellGameOver.Template);
        // Nothing was set up yet, so there is no loot to show again and the call must leave the
        // inner cell null.
        cell.Resetup();
        Assert.Null(cell.visual.innerCell);
        cell.Setup(new() { type = LootType.GEMS, amount = 5 });
        var shown = cell.visual.innerCell;
        cell.Resetup();
        // With loot set, Resetup builds a new inner cell in place of the old one.
        Assert.NotSame(shown, cell.visual.innerCell);

        var wheel = screen.Part(OperationGamble.Template);
        // A single reward makes the random draw certain.
        wheel.Setup([new() { weight = 1, reward = new() { type = LootType.CASH, amount = 700 } }]);
        wheel.GetRandomReward();
        // The second call must not pay again: the wallet holds 700, not 1400.
        wheel.GetRandomReward();
        Assert.Equal((700, true), (CurrencyWallet.GetCash(), wheel.GetInChildren<OperationRewardCell>()!.received));
    }

    [Fact]
    public void AnEpisode()
    {
        using var game = Quellmark.Start();
        var area = EpisodeController.GetConfig().episodes[0].areas[0];
        Assert.Equal(area.GetAllEnemyTypes(), EpisodeController.GetAllEnemyTypesFromArea(0, 0));
        // The first level has no enemy level, the second has one, and index 2 lies past the end,
        // which must give false and not throw.
        area.levels = [new(), new() { enemyLevel = [7] }];
        Assert.Equal([false, true, false], new[] { 0, 1, 2 }.Select(area.HasLevelEnemyLevel));
    }

    [Fact]
    public void AnObjectStaysAtAnother()
    {
        using var game = new GameProcess();
        game.Scenes.Enter(new("Test"));
        var target = SceneObject.New("Target");
        target.Position = new(10, 0, 5);
        var finger = SceneObject.New("Finger").Add<FollowTransform>();
        (finger.forceZ, finger.forceZPos, finger.destroyIfAttachmentGone) = (true, 1, true);
        finger.attachedTo = target;
        // Setting attachedTo moves the object at once, with the target's own Z of 5; the forced Z
        // of 1 is applied in the next frame.
        Assert.Equal((target, target.Position), (finger.attachedTo, finger.Object.Position));
        game.Frame();
        Assert.Equal(new(10, 0, 1), finger.Object.Position);

        finger.SetInstant(false);
        finger.SetSpeed(2);
        target.Position = default;
        game.Run(0.25f);
        // Speed acts on the distance that is left: 10 shrinks to about 10 · e^(-0.5) = 6.07 in a
        // quarter second, where a steady 2 units per second would leave 9.5.
        Assert.InRange(finger.Object.Position.X, 5, 7);
        // With destroyIfAttachmentGone set, the follower goes soon after its target.
        target.Destroy();
        game.Run(0.1f);
        Assert.True(finger.Object.IsDestroyed);
    }

    [Fact]
    public void AnObjectWithASound()
    {
        using var game = new GameProcess();
        game.Scenes.Enter(new("Test"));
        var camera = SceneObject.New("Camera");
        camera.Tag = Camera.MainTag;
        camera.Add<Camera>();
        // Created outside the scene, so the clip can be set before Wake enables the component and
        // triggers the sound.
        var bell = new SceneObject("Bell");
        bell.Add<SfxOnEnable>().onEnableSfx = new() { clips = [new("Ring", new float[1000])] };
        Scenes.Active.Add(bell).Wake();
        // The playing source is found beneath the main camera, not on the bell, which is why the
        // camera needs its tag.
        Assert.Contains(camera.AllInChildren<AudioSource>(), static source => source.IsPlaying);
    }
}
