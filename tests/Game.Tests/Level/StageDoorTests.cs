/*
 * Plays single stages in a running game to check their moving and protecting parts: a door that a
 * pressure plate opens, and a repulsor that keeps grenades off. Play loads a stage by its id and
 * returns once it is ready. The tests then teleport the player to places named in the stage's
 * text, let time run, and compare the door's position, the walkable ground or the number of hits.
 */
namespace Game.Tests;

public class StageDoorTests
{
    const int WithDoor = 237;

    const int WithRepulsor = 622;

    /// <summary>
    /// The caller owns the game and must dispose of it. Waiting for stageLoaded matters, because
    /// the tests read currentStage straight away.
    /// </summary>
    static GameProcess Play(int stage, int seed)
    {
        var game = Quellmark.Start(seed: seed);
        GameScene.PlayStage(stage);
        Assert.True(game.Until(() => SceneReferences.LevelController is { stageLoaded: true }, within: 10));
        return game;
    }

    [Fact]
    public void ADoorStaysOpenWhileItsPlateIsPressedAndSomeSecondsLonger()
    {
        using var game = Play(WithDoor, seed: 1);
        SceneReferences.DebugUI!.data.playerInvulnerable = true;
        var (player, stage) = (SceneReferences.Player!, SceneReferences.LevelController!.currentStage!);
        var door = stage.Object.AllInChildren<ActivatableMover>().Single();
        // This is the middle of the doorway itself, which is walkable only while the door is open.
        var (shut, beyond) = (door.Object.LocalPosition, stage.text.Doors[0].Area.Centre);
        game.Run(0.5f);
        Assert.False(stage.navigation.Nearest(beyond, 0.3f, out _));

        player.Teleport(stage.text.Plates[0].Position, continuous: false);
        game.Run(1);
        // Rounding removes the small remainder of the movement, so the shift can be compared with
        // the whole numbers of the slide.
        Assert.Equal(stage.text.Doors[0].Slide, Vector3.Round(door.Object.LocalPosition - shut));
        Assert.True(stage.navigation.Nearest(beyond, 0.3f, out _));
        // The ground beside the doorway stays blocked.
        Assert.False(stage.navigation.Nearest(beyond + stage.text.Doors[0].Slide, 0.3f, out _));

        player.Teleport(stage.text.Start, continuous: false);
        // The door is still open 4 seconds after the plate is left and shut after 6, so its delay
        // and movement end between the two.
        game.Run(4);
        Assert.Equal(stage.text.Doors[0].Slide, Vector3.Round(door.Object.LocalPosition - shut));
        game.Run(2);
        Assert.Equal(default, Vector3.Round(door.Object.LocalPosition - shut));
    }

    [Fact]
    public void ADoorDoesNotShutOnAFighter()
    {
        using var game = Play(WithDoor, seed: 1);
        SceneReferences.DebugUI!.data.playerInvulnerable = true;
        var (player, stage) = (SceneReferences.Player!, SceneReferences.LevelController!.currentStage!);
        var door = stage.Object.AllInChildren<ActivatableMover>().Single();
        // Doors must also work in later stages, which do not stand at the origin.
        stage.Object.Position += new Vector3(0, 0, 40);
        // Places in the stage's text are relative to the stage, so its position must be added once
        // it has moved.
        player.Teleport(stage.Object.Position + stage.text.Plates[0].Position, continuous: false);
        game.Run(1);
        player.Teleport(stage.Object.Position + stage.text.Doors[0].Area.Centre, continuous: false);
        var open = door.Object.LocalPosition;
        // Longer than the 6 seconds within which an empty doorway shuts, so only the player
        // standing in it can keep the door open.
        game.Run(7);
        Assert.Equal(open, door.Object.LocalPosition);
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6), InlineData(7), InlineData(8)]
    public void ARepulsorProtectsTheAgentFromGrenades(int seed)
    {
        using var game = Play(WithRepulsor, seed);
        var (player, stage) = (SceneReferences.Player!, SceneReferences.LevelController!.currentStage!);
        // The stage's own enemies must go, or their hits would be counted with those of the
        // grenades.
        foreach (var enemy in stage.enemies) enemy.Object.DestroyNow();
        stage.enemies.Clear();
        game.Run(2);
        player.Teleport(stage.text.Repulsors[0].Position, continuous: false);
        var thrower = (Soldier)EnemyTemplates.Get(EnemyType.Grenadier)
            .Create(stage.Object, player.Object.Position + new Vector3(0, 0, 6), Rotations.Yaw(180));
        thrower.Get<EnemyArrival>()!.Remove();
        thrower.Setup(1, EnemyCategory.None);
        stage.AddEnemy(thrower);
        game.Frame();
        // The thrower no longer acts by itself. The loop below makes it attack, and the great
        // health keeps both fighters alive throughout.
        thrower.IsEnabled = false;
        player.health = player.maxHealth = thrower.health = 1e7f;
        var (throws, hits) = (0, 0);
        player.OnHit += _ => hits++;
        thrower.attackModule!.OnFire += () => throws++;
        while (throws < 6)
        {
            thrower.attackModule.TryAttacking(player);
            game.Frame();
        }
        // Gives the last grenades time to land before the hits are counted.
        game.Run(4);
        Assert.Equal(0, hits);
    }
}
