using System.Numerics;

namespace Engine;

public readonly record struct CastHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// Finds colliders, and sets which of them can collide. Each object is in a layer, for example the layer of all projectiles.
/// The parameter "layers" has one bit for each layer that is searched. A ray or sphere normally ignores the colliders in which it starts.
/// </summary>
public static class Physics
{
    public const int AllLayers = -1;

    static PhysicsWorld World => PhysicsWorld.Current;

    public static Vector3 Gravity { get => World.Gravity; set => World.Gravity = value; }

    public static bool CastRay(Vector3 from, Vector3 way, float length, out CastHit hit, int layers = AllLayers, bool triggers = true) =>
        World.CastRay(from, way, length, out hit, layers, triggers);

    /// <summary>Writes the hits to <paramref name="hits"/>, the nearest first, and returns their number.</summary>
    public static int CastRay(Vector3 from, Vector3 way, float length, Span<CastHit> hits, int layers = AllLayers) =>
        World.CastRay(from, way, length, hits, layers, triggers: true);

    public static bool IsBlocked(Vector3 from, Vector3 to, int layers = AllLayers) =>
        World.CastRay(from, to - from, Vector3.Distance(from, to), out _, layers, triggers: false);

    public static bool CastSphere(Vector3 from, float radius, Vector3 way, float length, out CastHit hit, int layers = AllLayers,
        bool triggers = true) => World.CastSphere(from, radius, way, length, out hit, layers, triggers);

    /// <summary>
    /// Writes the hits to <paramref name="hits"/>, the nearest first, and returns their number.
    /// Colliders in which the sphere starts are included. Their distance is 0.
    /// </summary>
    public static int CastSphere(Vector3 from, float radius, Vector3 way, float length, Span<CastHit> hits, int layers = AllLayers,
        bool triggers = true) => World.CastSphere(from, radius, way, length, hits, layers, triggers);

    public static void Overlap(Vector3 centre, float radius, List<Collider> found, int layers = AllLayers, bool triggers = true) =>
        World.Overlap(centre, radius, found, layers, triggers);

    /// <summary>The layers that collide with this one.</summary>
    public static int MaskOf(int layer) => World.MaskOf(layer);

    /// <summary>Sets whether two layers collide with each other. By default all layers do.</summary>
    public static void SetMeeting(int layer, int other, bool meet) => World.SetMeeting(layer, other, meet);

    /// <summary>Lets two colliders pass through each other.</summary>
    public static void Ignore(Collider one, Collider other, bool ignore = true) => World.Ignore(one, other, ignore);
}
