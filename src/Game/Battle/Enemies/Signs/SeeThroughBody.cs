namespace Game;

/// <summary>Makes an enemy transparent while it hides the agent from the camera, with its weapon and armour.</summary>
public sealed class SeeThroughBody : Component
{
    public const float Transparency = 0.6f;

    const float FadeSeconds = 0.2f;
    const float Middle = 1.25f, Beside = 0.27f, AgentMiddle = 0.9f;

    /// <summary>Metres from the feet to the top of the hat.</summary>
    public float height = Middle;

    /// <summary>What was a part of the enemy when it began to hide the agent. A weapon that falls from its hands becomes visible again, too.</summary>
    readonly List<MeshVisual> parts = [];

    /// <summary>Lights, such as those that announce a special attack. They would hide the agent, so they go out meanwhile.</summary>
    readonly List<Effect> lights = [];

    Enemy enemy = null!;
    Figure figure = null!;
    float radius, faded;

    protected override void Created() =>
        (enemy, figure, radius) = (Get<Enemy>()!, GetInChildren<Figure>()!, Get<CapsuleCollider>()!.Radius + Beside);

    protected override void LateFrame()
    {
        // While the agent lies on the ground, nothing changes. The lights would come back in the middle of the picture.
        if (SceneReferences.Player is not { alive: true }) return;
        var before = faded;
        Fade(ref faded, enemy.alive && HidesAgent());
        if (faded == before) return;
        if (before == 0)
        {
            FindParts(Object, parts);
            lights.Clear();
            lights.AddRange(figure.Object.AllInChildren<Effect>(inactiveToo: true).Where(static light => light.IsEnabled));
        }
        foreach (var part in parts) part.Look.SeenThrough = Transparency * faded;
        foreach (var light in lights) light.IsEnabled = faded == 0;
    }

    /// <summary>
    /// Finds what becomes transparent with the enemy: all that is solid now, also what its traits hang on it. The <see cref="Crown"/> is among
    /// it, but sets its own transparency later in each frame.
    /// </summary>
    public static void FindParts(SceneObject enemy, List<MeshVisual> parts)
    {
        parts.Clear();
        parts.AddRange(enemy.AllInChildren<MeshVisual>(inactiveToo: true).Where(static part => part.Look.SeenThrough == 0));
    }

    bool HidesAgent()
    {
        for (var part = Middle; part <= height; part += radius)
            if (HidesAgent(Object.TransformPoint(new(0, part, 0)), radius * Object.Scale.X)) return true;
        return false;
    }

    /// <param name="faded">0 while a thing is as usual, 1 when it is as transparent as possible</param>
    public static void Fade(ref float faded, bool hidesAgent) =>
        faded = Math.Clamp(faded + (hidesAgent ? 1 : -1) * Time.RealDelta / FadeSeconds, 0, 1);

    public static bool HidesAgent(Vector3 middle, float radius)
    {
        if (SceneReferences.Player is not { } player) return false;
        var eye = CameraController.Eye.Position;
        var (way, there) = (player.Object.Position + new Vector3(0, AgentMiddle, 0) - eye, middle - eye);
        var share = Vector3.Dot(there, way) / way.LengthSquared();
        return share < 1 && Vector3.Distance(there, way * share) < radius;
    }
}
