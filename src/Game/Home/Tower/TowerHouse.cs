namespace Game;

/// <summary>
/// A model of the tower, open at the front so that the player sees the rooms. The model is always drawn at the same scale, so that texts and
/// buttons fit the floors.
/// </summary>
public sealed class TowerHouse : Component
{
    /// <summary>The length of a metre at the tower's front, in canvas units.</summary>
    public const float Metre = 230;
    public const float RideSeconds = 1;

    const float EyeBelow = 1.3f, ViewReach = 6.5f, TownHeight = 2.6f;
    const float StepSeconds = 0.25f, AgentFacing = 180, AgentSize = 1.05f;

    static readonly Vector3 prizeAt = new(1.3f, 0.15f, 0);

    static Atmosphere Air => OfficeRoof.Dusk with { SunDirection = new(-0.42f, 0.26f, -1), SunStrength = 0.95f, GroundStrength = 0.4f };

    TowerRoom[] rooms = [];
    float[] heights = [];

    SceneObject agent = null!, roof = null!, gondola = null!, left = null!, right = null!;
    UIPlayerPreview climber = null!;
    Camera eye = null!;

    /// <summary>The floor where the agent is. The lowest floor is 0, and 1.5 is halfway between the floors 1 and 2.</summary>
    float agentFloor;

    /// <param name="current">the agent's floor, or the number of floors if the agent is on the roof</param>
    public static TowerHouse Open(ExpeditionLevelState[] floors, WorldType world, int current, string prizeModel)
    {
        var root = new SceneObject("Tower");
        PlaceBeside.Make(root, Air);
        var house = root.Add<TowerHouse>();
        house.Build(root, floors, world, current, prizeModel);
        Scenes.Active.Add(root).Wake();
        return house;
    }

    public void Close() => Object.Destroy();

    /// <summary>Returns the height of the floor's lower edge, in metres above the street.</summary>
    public float GetFoot(int floor)
    {
        var foot = 0f;
        for (var i = 0; i < floor; i++) foot += heights[i];
        return foot;
    }

    public float GetHeight(int floor) => heights[floor];

    public float Top => GetFoot(heights.Length);

    /// <summary>The height of the agent's floor above the street, in metres. During a ride this value rises gradually.</summary>
    public float AgentFoot => float.Lerp(GetFoot((int)agentFloor), GetFoot((int)MathF.Ceiling(agentFloor)), agentFloor % 1);

    void Build(SceneObject root, ExpeditionLevelState[] floors, WorldType world, int current, string prizeModel)
    {
        var town = OfficeRoof.AddTown(root);
        town.LocalPosition = new(0, TownHeight, 0);
        heights = [.. floors.Select((_, floor) => floor == current ? TowerRoom.Tall : TowerRoom.Low)];
        rooms = [.. floors.Select((state, floor) => TowerRoom.Build(root, floor, state, world))];
        roof = TowerSurroundings.BuildRoof(root, prizeAt, prizeModel);
        (left, right) = TowerSurroundings.BuildStreet(root, world);
        gondola = TowerSurroundings.BuildGondola(root);
        agent = new("Climber") { Parent = root, LocalEulerAngles = new(0, AgentFacing, 0), LocalScale = new(AgentSize) };
        climber = PodiumAgent.Build(agent);
        agent.Mark(EffectKind.Glow, 1.25f, SignalColors.Agency * 0.35f, new(0, 0.75f, -0.75f)).LightReach = 1.9f;
        agent.Mark(EffectKind.AgentRing, 0.66f, SignalColors.Agency, new(0, 0.02f, 0));
        eye = new SceneObject("Eye") { Parent = root, Tag = Camera.MainTag }.Add<Camera>();
        eye.FieldOfView = PortraitView.FieldOfView;
        agentFloor = current;
        agent.LocalPosition = AgentPlace;
        Arrange();
    }

    void Arrange()
    {
        var foot = 0f;
        for (var i = 0; i < rooms.Length; i++)
        {
            rooms[i].Place(foot, heights[i]);
            foot += heights[i];
        }
        roof.LocalPosition = new(0, foot, 0);
        (left.LocalPosition, right.LocalPosition) = (new(-TowerRoom.HalfWidth, 0, 0), new(TowerRoom.HalfWidth, 0, 0));
        gondola.LocalPosition = new(TowerRoom.HalfWidth + 1.75f, AgentFoot + 0.9f, -0.2f);
    }

    Vector3 AgentPlace => new(-1, AgentFoot + TowerRoom.Floor, -0.35f);

    /// <summary>How far the agent has come from the top floor (0) to the roof (1).</summary>
    public float RoofShare => Math.Clamp(agentFloor - rooms.Length + 1, 0, 1);

    /// <param name="middle">the height that appears in the middle of the canvas, in metres above the street</param>
    public void Look(float middle)
    {
        var away = Screen.WindowSize.Y / Metre / (2 * MathF.Tan(float.DegreesToRadians(PortraitView.FieldOfView / 2)));
        eye.Object.LocalPosition = new(0, middle - EyeBelow, TowerRoom.Front - away);
        eye.LensShift = new(0, -EyeBelow * Metre / Screen.WindowSize.Y);
        for (var i = 0; i < rooms.Length; i++)
            rooms[i].SetSeen(GetFoot(i) < middle + ViewReach && GetFoot(i) + heights[i] > middle - ViewReach);
    }

    public Vector2 AgentOnScreen
    {
        get
        {
            var place = eye.WorldToScreen(agent.Position + new Vector3(0, AgentSize, 0));
            return new(place.X, place.Y);
        }
    }

    public async Task Ride()
    {
        var (from, to) = ((int)agentFloor, (int)agentFloor + 1);
        await StepIntoLift();
        if (!this.Exists()) return;
        if (to < rooms.Length) rooms[to].Show(ExpeditionLevelState.CURRENT);
        Tween.Value(this, 0f, 1f, RideSeconds, share =>
        {
            agentFloor = from + share;
            heights[from] = float.Lerp(TowerRoom.Tall, TowerRoom.Low, share);
            if (to < rooms.Length) heights[to] = float.Lerp(TowerRoom.Low, TowerRoom.Tall, share);
            Arrange();
            agent.LocalPosition = agent.LocalPosition with { Y = AgentPlace.Y };
        }).With(Ease.InOutCubic).RealTime();
        await Wait.RealSeconds(RideSeconds / 2);
        if (this.Exists()) rooms[from].Show(ExpeditionLevelState.COMPLETED);
        await Wait.RealSeconds(RideSeconds / 2 + 0.05f);
        if (!this.Exists()) return;
        await Step(AgentPlace);
        if (to == rooms.Length) climber.GetAnimator()?.CrossFade("Victory", 0.2f, layer: 0);
    }

    public Task StepIntoLift() => Step(TowerRoom.LiftPlace with { Y = AgentPlace.Y });

    Task Step(Vector3 place)
    {
        agent.JumpLocalTo(place, 0.2f, StepSeconds).RealTime();
        return Wait.RealSeconds(StepSeconds);
    }

    protected override void Enabled() => Screen.Resized += Widen;

    protected override void Disabled() => Screen.Resized -= Widen;

    void Widen()
    {
        foreach (var room in rooms) room.Widen();
        TowerSurroundings.WidenRoof(roof);
        Arrange();
    }
}
