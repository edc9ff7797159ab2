namespace Game;

public enum DroneFlyType
{
    FLY_ORBIT = 0,
    STAY_IN_PLACE = 1,
}

/// <summary>A piece of gear that flies beside the agent. It neither fights nor blocks the way.</summary>
public sealed class PlayerDrone : Component
{
    /// <summary>If the agent is further away, as at the start of a stage, the drone is there at once.</summary>
    const float LongestFlight = 12;

    public DroneFlyType flyType;

    /// <summary>For <see cref="DroneFlyType.STAY_IN_PLACE"/>: the drone's angle around the agent, in degrees.</summary>
    public float stationaryAngle;
    public Vector3 centerOffset;

    /// <summary>Sets the size of the drone's circle around the agent. The circle's radius is 1.41 times this value.</summary>
    public float orbitDistance = 0.5f;
    public float orbitSpeed = 30;

    public float speed = 5, lookSpeed = 10;

    PlayerDroneLocation? anchor;
    Actor? followed;
    int index;

    protected override void Started()
    {
        anchor = Scenes.Active.FindFirst<PlayerDroneLocation>();
        followed = SceneReferences.Player;
        if (anchor == null)
        {
            Object.Active = false;
            return;
        }
        index = anchor.AddDrone(this);
        Object.Position = Goal;
    }

    protected override void Frame()
    {
        if (!anchor.Exists()) return;
        var way = Goal - Object.Position;
        Object.Position += way * (way.Length() > LongestFlight ? 1 : Math.Min(1, Time.Delta * speed));
        if (followed.Exists())
            Object.Rotation = Quaternion.Slerp(Object.Rotation, Rotations.Look(followed.GetForwardDir()), Math.Min(1, Time.Delta * lookSpeed));
    }

    Vector3 Goal => anchor!.GetGoalLocation(index, flyType, centerOffset);
}

/// <summary>Tells the agent's drones where to fly.</summary>
public sealed class PlayerDroneLocation : Component
{
    const float Bob = 0.25f;
    const int Angles = 18;

    readonly List<(PlayerDrone Drone, float BaseAngle)> drones = [];
    float startTime;

    protected override void Created() => startTime = Time.Now;

    public int AddDrone(PlayerDrone drone)
    {
        drones.Add((drone, 360f / Angles * RandomSource.Range(1, Angles + 1)));
        return drones.Count - 1;
    }

    public Vector3 GetGoalLocation(int index, DroneFlyType flyType, Vector3 centerOffset)
    {
        var centre = Object.Position + centerOffset;
        if (drones.Count == 0) return centre;
        var (drone, angle) = drones[Math.Clamp(index, 0, drones.Count - 1)];
        angle = flyType == DroneFlyType.STAY_IN_PLACE ? drone.stationaryAngle : angle + (Time.Now - startTime) * drone.orbitSpeed;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        return centre + new Vector3((cos + sin) * drone.orbitDistance, Bob * sin, (cos - sin) * drone.orbitDistance);
    }
}

/// <summary>Spins the part "rotor" of a model: blades on top, or a fan in front or behind.</summary>
public sealed class DroneRotor : Component
{
    const float DegreesPerSecond = 1400;

    SceneObject? rotor;
    Vector3 axis;

    protected override void Started()
    {
        rotor = Object.FindDeep("rotor");
        axis = rotor?.LocalPosition.Z == 0 ? Vector3.UnitY : Vector3.UnitZ;
    }

    protected override void Frame()
    {
        if (rotor != null) rotor.LocalRotation *= Rotations.About(axis, DegreesPerSecond * Time.Delta);
    }
}
