using System.Numerics;

namespace Engine;

/// <summary>Where a ray or a moving sphere met something.</summary>
/// <param name="Distance">Metres from the start to the contact.</param>
public readonly record struct CastHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// Questions about the solid world, and its rules. A mask has one bit a layer. A ray does not meet a collider that it starts in, and neither
/// does a sphere that looks for the first thing on its way. Triggers are found too, unless the question leaves them out. No question allocates
/// memory.
/// </summary>
public static class Physics
{
    public const int AllLayers = -1;

    static PhysicsWorld World => PhysicsWorld.Current;

    public static Vector3 Gravity { get => World.Gravity; set => World.Gravity = value; }

    /// <summary>The nearest thing on a straight line.</summary>
    public static bool CastRay(Vector3 from, Vector3 way, float length, out CastHit hit, int layers = AllLayers, bool triggers = true) =>
        World.CastRay(from, way, length, out hit, layers, triggers);

    /// <summary>Everything on a straight line, nearest first, as many as the buffer holds; returns their number.</summary>
    public static int CastRay(Vector3 from, Vector3 way, float length, Span<CastHit> hits, int layers = AllLayers, bool triggers = true) =>
        World.CastRay(from, way, length, hits, layers, triggers);

    /// <summary>Whether anything stands between two points.</summary>
    public static bool IsBlocked(Vector3 from, Vector3 to, int layers = AllLayers, bool triggers = false) =>
        World.CastRay(from, to - from, Vector3.Distance(from, to), out _, layers, triggers);

    /// <summary>The first thing that a sphere meets on a straight way.</summary>
    public static bool CastSphere(Vector3 from, float radius, Vector3 way, float length, out CastHit hit, int layers = AllLayers,
        bool triggers = true) => World.CastSphere(from, radius, way, length, out hit, layers, triggers);

    /// <summary>Everything that a sphere touches on its way, nearest first; also the colliders in which it starts, at distance 0.</summary>
    public static int CastSphere(Vector3 from, float radius, Vector3 way, float length, Span<CastHit> hits, int layers = AllLayers,
        bool triggers = true) => World.CastSphere(from, radius, way, length, hits, layers, triggers);

    /// <summary>Fills a list with every collider that a sphere touches; a body with several colliders is in the list several times.</summary>
    public static void Overlap(Vector3 centre, float radius, List<Collider> found, int layers = AllLayers, bool triggers = true) =>
        World.Overlap(centre, radius, found, layers, triggers);

    /// <summary>The layers whose colliders meet those of this one.</summary>
    public static int MaskOf(int layer) => World.MaskOf(layer);

    /// <summary>Sets whether the colliders of two layers meet; at first all do.</summary>
    public static void SetMeeting(int layer, int other, bool meet) => World.SetMeeting(layer, other, meet);

    /// <summary>Lets two colliders pass through each other; with <paramref name="ignore"/> false they meet again.</summary>
    public static void Ignore(Collider one, Collider other, bool ignore = true) => World.Ignore(one, other, ignore);
}
