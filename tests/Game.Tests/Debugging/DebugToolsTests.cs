namespace Game.Tests;

public sealed class DebugToolsTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start();

    public void Dispose() => game.Dispose();

    void Add(SceneObject thing)
    {
        var scene = new Scene("Tools");
        scene.Add(thing);
        game.Scenes.Enter(scene);
        game.Frame();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void PlayersNeverSeeThem(bool isDebug)
    {
        DisableIfReleaseBuild.IsDebug = isDebug;
        var tool = new SceneObject("Tool");
        tool.Add<DisableIfReleaseBuild>();
        Add(tool);
        Assert.Equal(isDebug, tool.Active);
        tool.Active = true;
        game.Frame();
        Assert.True(tool.Active);
    }

    [Fact]
    public void TheirValuesAreKept()
    {
        var panel = new SceneObject("Panel");
        var debug = panel.Add<DebugUI>();
        Add(panel);
        Assert.Equal((7, true, true, true), (debug.data.moveSpeed, debug.data.joystickVisible, debug.data.autoWeaponSwitch, debug.data.reloadHold));
        debug.data.moveSpeed = 9;
        panel.Active = false;
        debug.data = new();
        debug.LoadPrefs();
        Assert.Equal(9, debug.data.moveSpeed);
    }
}
