/*
 * Keeps the shared lists of surfaces and walkers, and moves the walkers with the physics. The
 * state hooks Step to the physics world's Moving event, and each step leads through the walkers,
 * the crowd and the walkers again. Questions about the ground first look up the surface at a point
 * and then pass the work to it.
 */
using System.Numerics;

namespace Engine;

/// <summary>All walkers, and the surfaces on which they can walk. Where two surfaces overlap, the newer one counts.</summary>
public static class Navigation
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly List<WalkSurface> surfaces = [];
        public readonly List<Walker> walkers = [];
        public readonly Crowd crowd = new();

        public State() => PhysicsWorld.Current.Moving += Step;

        void Step(float seconds)
        {
            // The crowd moves the pedestrians between the two loops, so every walker has begun
            // before anyone moves, and ends only after all have moved. Neither loop may add or
            // remove walkers, because changing a list during foreach throws.
            foreach (var walker in walkers) walker.BeginStep();
            crowd.Step(seconds);
            foreach (var walker in walkers) walker.EndStep();
        }
    }

    /// <summary>
    /// The newest surface goes to the front, because the searches take the first match.
    /// </summary>
    public static void Add(WalkSurface surface) => state.Value.surfaces.Insert(0, surface);

    public static void Remove(WalkSurface surface) => state.Value.surfaces.Remove(surface);

    public static WalkSurface? SurfaceAt(Vector3 point)
    {
        foreach (var surface in state.Value.surfaces)
            if (surface.Contains(point)) return surface;
        return null;
    }

    /// <summary>Finds the nearest place with room for a walker.</summary>
    public static bool Nearest(Vector3 point, float within, out Vector3 place, float radius = 0) =>
        SurfaceNear(point, within, out place, radius) != null;

    /// <summary>Finds a path between two points. Returns false if there is none, or if it leads only part of the way.</summary>
    public static bool FindPath(Vector3 from, Vector3 to, WalkPath path, float radius = 0)
    {
        // Cleared first, so the path holds no old points when there is no surface at the start.
        path.Clear();
        return SurfaceAt(from) is { } surface && surface.FindPath(from, to, path, radius);
    }

    public static bool NearestEdge(Vector3 point, out Vector3 edge, out float distance)
    {
        (edge, distance) = (point, 0);
        // Without a surface, edge is the point itself and distance is 0, so callers must check the
        // result.
        if (SurfaceAt(point) is not { } surface) return false;
        distance = surface.EdgeDistance(point, out edge);
        return true;
    }

    internal static WalkSurface? SurfaceNear(Vector3 point, float within, out Vector3 place, float radius)
    {
        // A surface under the point is the only one asked, even if it has no room. Otherwise the
        // newest surface with a place within reach wins, not the one with the nearest place.
        if (SurfaceAt(point) is { } here) return here.Nearest(point, within, out place, radius) ? here : null;
        foreach (var beside in state.Value.surfaces)
            if (beside.Nearest(point, within, out place, radius)) return beside;
        place = point;
        return null;
    }

    internal static bool Has(WalkSurface surface) => state.Value.surfaces.Contains(surface);

    /// <summary>
    /// Crowd.Add hands out a rising Order, so whoever leaves and joins again counts as the latest.
    /// </summary>
    internal static void Join(Pedestrian one) => state.Value.crowd.Add(one);

    internal static void Leave(Pedestrian one) => state.Value.crowd.Remove(one);

    internal static void Join(Walker walker)
    {
        state.Value.walkers.Add(walker);
        Join(walker.Pedestrian);
    }

    internal static void Leave(Walker walker)
    {
        state.Value.walkers.Remove(walker);
        Leave(walker.Pedestrian);
    }
}
