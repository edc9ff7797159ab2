namespace Game;

/// <summary>Finds a way around an obstacle when the player keeps running into it. The way may also lead to an open gate nearby.</summary>
sealed class Detour
{
    const float CornerWithin = 0.2f;
    const float LeastDepth = 1.5f, MostDepth = 7, MostExtraWay = 9;
    const float DepthStep = 0.75f;
    const float MostAside = 6, AsideStep = 1.5f;
    const float GateReach = 12;
    const float SameWayCosine = 0.9f;
    const float ForwardsCosine = 0.5f;

    const float BetweenSearches = 0.3f;

    readonly WalkPath path = new();
    Vector3 wanted;
    int corner, corners;
    float nextSearch;

    /// <summary>The direction to the detour's next corner. Null if there is no detour, or if the player now runs another way.</summary>
    public Vector3? Follow(Vector3 place, Vector3 direction)
    {
        if (Vector3.Dot(direction, wanted) < SameWayCosine) End();
        for (; corner < corners && path.Status != PathStatus.Invalid; corner++)
        {
            var way = (path.Corners[corner] - place) with { Y = 0 };
            if (way.Length() > CornerWithin) return Vector3.Normalize(way);
        }
        return null;
    }

    public void End() => path.Clear();

    public bool Search(Vector3 place, Vector3 direction)
    {
        if (Time.Now < nextSearch) return false;
        nextSearch = Time.Now + BetweenSearches;
        (wanted, corner) = (direction, 1);
        var right = Vector3.Cross(Vector3.UnitY, direction);
        for (var depth = LeastDepth; depth <= MostDepth; depth += DepthStep)
            if (LeadsTo(place + direction * depth, place)) return true;
        for (var aside = AsideStep; aside <= MostAside; aside += AsideStep)
            if (LeadsTo(place + direction * LeastDepth + right * aside, place) || LeadsTo(place + direction * LeastDepth - right * aside, place))
                return true;
        if (SceneReferences.LevelController?.currentStage is { } stage && stage.IsFinishOpen() && stage.GetFinish()?.Object is { } gate
            && Vector3.Dot(gate.Forward, direction) > SameWayCosine && Vector3.Distance(gate.Position, place) < GateReach
            && LeadsTo(gate.Position, place)) return true;
        End();
        return false;
    }

    bool LeadsTo(Vector3 goal, Vector3 place)
    {
        if (!Navigation.Nearest(goal, CornerWithin, out _, InputController.Shoulders)
            || !Navigation.FindPath(place, goal, path, InputController.Shoulders)
            || path.Corners.Count <= 2 || path.Length > Vector3.Distance(place, goal) + MostExtraWay) return false;
        // If the path ends with a part that leads sideways or back, leave out that part. The player steers the agent from there.
        for (corners = path.Corners.Count; corners > 2; corners--)
            if (Vector3.Dot(Vector3.Normalize(path.Corners[corners - 1] - path.Corners[corners - 2]), wanted) > ForwardsCosine) break;
        return true;
    }
}
