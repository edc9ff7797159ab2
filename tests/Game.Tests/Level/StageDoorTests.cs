namespace Game.Tests;

public class StageDoorTests
{
    /// <summary>A plate far from its shutter: whoever stands on it looks through.</summary>
    const int WithShutter = 237;

    [Fact]
    public void AShutterIsOpenWhileSomebodyStandsOnItsPlate()
    {
        using var game = Quellmark.Start(seed: 1);
        GameScene.PlayStage(WithShutter);
        Assert.True(game.Until(() => SceneReferences.LevelController is { stageLoaded: true }, within: 10));
        SceneReferences.DebugUI!.data.playerInvulnerable = true;
        var (player, stage) = (SceneReferences.Player!, SceneReferences.LevelController!.currentStage!);
        var door = stage.Object.AllInChildren<ActivatableMover>().Single();
        var (shut, beyond) = (door.Object.LocalPosition, stage.text.Doors[0].Area.Centre);
        game.Run(0.5f);
        Assert.False(stage.navigation.Nearest(beyond, 0.3f, out _));

        player.Teleport(stage.text.Plates[0].Position, continuous: false);
        game.Run(1);
        Assert.Equal(stage.text.Doors[0].Slide, Vector3.Round(door.Object.LocalPosition - shut));
        Assert.True(stage.navigation.Nearest(beyond, 0.3f, out _));

        player.Teleport(stage.text.Start, continuous: false);
        game.Run(1);
        Assert.Equal(default, Vector3.Round(door.Object.LocalPosition - shut));
    }
}
