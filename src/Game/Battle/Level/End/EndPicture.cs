namespace Game;

/// <summary>
/// The scene behind an end screen. After a victory, people cheer the agent. After a defeat, friends bring the agent tea.
/// The scene is built far from the stage, so that the two do not overlap.
/// </summary>
public static class EndPicture
{
    static readonly Vector3 farAway = new(1000, 0, 0);

    static WorldType World => SceneReferences.LevelController!.runData.worldType;

    public static void ShowVictory(bool isWorldWon)
    {
        var place = VictoryPlace.Build(World);
        PodiumAgent.Build(new("Winner")
        {
            Parent = place, LocalPosition = VictoryPlace.AgentPlace, LocalEulerAngles = new(0, VictoryPlace.AgentFacing, 0),
        }).stance = "Victory";
        if (isWorldWon) VictoryPlace.AddFriends(place);
        Show(place, VictoryPlace.Air(World), VictoryPlace.AgentPlace, feet: 0.435f, height: 0.24f);
    }

    public static void ShowDefeat()
    {
        var look = ItemController.Instance!.equipment.GetActiveAgent()?.GetSkinData()?.look ?? nameof(AgentId.VANGUARD);
        // In an upright window, the regards above the heads take two lines.
        var (feet, height) = Screen.WindowSize.X < Screen.WindowSize.Y ? (0.55f, 0.21f) : (0.53f, 0.27f);
        Show(DefeatPlace.Build(World, look), DefeatPlace.Air, default, feet, height);
    }

    static void Show(SceneObject place, Atmosphere air, Vector3 agent, float feet, float height)
    {
        place.LocalPosition = farAway;
        Scenes.Active.Add(place).Wake();
        Atmosphere.Current = air;
        if (SceneReferences.CameraController is { } battle) battle.cam.IsEnabled = false;
        var eye = PortraitView.Build(farAway + agent, feet, height);
        eye.Tag = Camera.MainTag;
        Scenes.Active.Add(eye).Wake();
    }
}
