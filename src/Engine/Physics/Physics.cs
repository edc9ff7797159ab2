using System.Numerics;

namespace Engine;

/// <param name="Distance">in metres from the start</param>
public readonly record struct CastHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// Finds colliders, and decides which of them collide. A mask has one bit for each layer. A ray does not meet a collider that it starts in.
/// No query allocates memory.
/// </summary>
public static class Physics
{
    public const int AllLayers = -1;

    static PhysicsWorld World => PhysicsWorld.Current;

    public static Vector3 Gravity { get => World.Gravity; set => World.Gravity = value; }

    public static bool CastRay(Vector3 from, Vector3 way, float length, out CastHit hit, int layers = AllLayers, bool triggers = true) =>
        World.CastRay(from, way, length, out hit, layers, triggers);

    /// <summary>Nearest first, as many as the buffer holds. Returns their number.</summary>
    public static int CastRay(Vector3 from, Vector3 way, float length, Span<CastHit> hits, int layers = AllLayers, bool triggers = true) =>
        World.CastRay(from, way, length, hits, layers, triggers);

    public static bool IsBlocked(Vector3 from, Vector3 to, int layers = AllLayers, bool triggers = false) =>
        World.CastRay(from, to - from, Vector3.Distance(from, to), out _, layers, triggers);

    /// <summary>The first thing that the sphere meets. Colliders in which the sphere starts do not count.</summary>
    public static bool CastSphere(Vector3 from, float radius, Vector3 way, float length, out CastHit hit, int layers = AllLayers,
        bool triggers = true) => World.CastSphere(from, radius, way, length, out hit, layers, triggers);

    /// <summary>Everything that the sphere touches, nearest first. Colliders in which the sphere starts are included, at distance 0.</summary>
    public static int CastSphere(Vector3 from, float radius, Vector3 way, float length, Span<CastHit> hits, int layers = AllLayers,
        bool triggers = true) => World.CastSphere(from, radius, way, length, hits, layers, triggers);

    /// <summary>A body with several colliders is in the list several times.</summary>
    public static void Overlap(Vector3 centre, float radius, List<Collider> found, int layers = AllLayers, bool triggers = true) =>
        World.Overlap(centre, radius, found, layers, triggers);

    /// <summary>The layers whose colliders meet the colliders of this layer.</summary>
    public static int MaskOf(int layer) => World.MaskOf(layer);

    /// <summary>By default all layers collide with each other.</summary>
    public static void SetMeeting(int layer, int other, bool meet) => World.SetMeeting(layer, other, meet);

    /// <summary>Lets two colliders pass through each other. With <paramref name="ignore"/> false they collide again.</summary>
    public static void Ignore(Collider one, Collider other, bool ignore = true) => World.Ignore(one, other, ignore);
}
