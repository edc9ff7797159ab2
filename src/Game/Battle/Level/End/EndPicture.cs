namespace Game;

/// <summary>
/// The picture behind an end screen: the agent among cheering people, or at tea with friends after a defeat. It is built far from
/// the stage, so the stage need not be removed.
/// </summary>
public static class EndPicture
{
    static readonly Vector3 farAway = new(1000, 0, 0);

    static WorldType World => SceneReferences.LevelController!.runData.worldType;

    public static void ShowVictory()
    {
        var place = GivenBack.Build(World);
        PodiumAgent.Build(new("Winner")
        {
            Parent = place, LocalPosition = GivenBack.AgentPlace, LocalEulerAngles = new(0, GivenBack.AgentFacing, 0),
        }).stance = "Victory";
        Show(place, GivenBack.Air(World), GivenBack.AgentPlace, feet: 0.435f, height: 0.275f);
    }

    public static void ShowDefeat()
    {
        var look = SceneReferences.ItemController!.equipment.GetActiveAgent()?.GetSkinData()?.look ?? nameof(AgentId.VANGUARD);
        Show(TeaOutside.Build(World, look), TeaOutside.Air, default, feet: 0.53f, height: 0.3f);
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
