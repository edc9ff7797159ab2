namespace Game;

/// <summary>
/// What one sees after a victory, in place of the battle: the place belongs to its people again, and the agent stands among them.
/// It is built far beside the stage, so that nothing of the battle has to go.
/// </summary>
public static class VictoryPicture
{
    const float AgentFeet = 0.73f, AgentHeight = 0.42f;

    static readonly Vector3 beside = new(1000, 0, 0);

    /// <summary>Builds the scene and turns the game's eye to it.</summary>
    public static void Show()
    {
        var world = SceneReferences.LevelController!.runData.worldType;
        var place = GivenBack.Build(world);
        place.LocalPosition = beside;
        var agent = new SceneObject("Winner")
        {
            Parent = place, LocalPosition = GivenBack.AgentPlace, LocalEulerAngles = new(0, GivenBack.AgentFacing, 0),
        };
        var winner = agent.Add<PodiumAgent>();
        (winner.clip, winner.repeatsClip) = ("Cheer", true);
        Scenes.Active.Add(place).Wake();
        Atmosphere.Current = GivenBack.Air(world);
        if (SceneReferences.CameraController is { } battle) battle.cam.IsEnabled = false;
        var eye = PortraitView.Build(beside + GivenBack.AgentPlace, AgentFeet, AgentHeight);
        eye.Tag = Camera.MainTag;
        Scenes.Active.Add(eye).Wake();
    }
}
