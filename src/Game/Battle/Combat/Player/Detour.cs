namespace Game;

/// <summary>Leads the agent around an obstacle, or to an open gate nearby.</summary>
sealed class Detour
{
    const float Shoulders = 0.4f, CornerWithin = 0.2f;

    /// <summary>How deep an obstacle may be, and how much longer the way around it may be, in metres.</summary>
    const float Shallowest = 1.5f, Deepest = 7, MostLonger = 9;
    const float DepthStep = 0.75f;

    /// <summary>How far to the left or right a detour may end, in metres.</summary>
    const float Widest = 6, WidthStep = 1.5f;

    /// <summary>How far away the gate may be, in metres.</summary>
    const float GateReach = 12;

    /// <summary>Two directions count as the same if their dot product is larger than this.</summary>
    const float SameWay = 0.9f;

    /// <summary>A part of the path leads forwards if its dot product with the wanted direction is larger than this.</summary>
    const float Forwards = 0.5f;

    const float BetweenSearches = 0.3f;

    readonly WalkPath path = new();
    Vector3 wanted;
    int corner, corners;
    float nextSearch;

    /// <summary>The direction to the next corner; null when there is no detour in the direction that the player wants.</summary>
    public Vector3? Follow(Vector3 place, Vector3 direction)
    {
        if (Vector3.Dot(direction, wanted) < SameWay) End();
        for (; corner < corners && path.Status != PathStatus.Invalid; corner++)
        {
            var way = (path.Corners[corner] - place) with { Y = 0 };
            if (way.Length() > CornerWithin) return Vector3.Normalize(way);
        }
        return null;
    }

    public void End() => path.Clear();

    /// <summary>Looks for a detour. Returns whether there is one.</summary>
    public bool Search(Vector3 place, Vector3 direction)
    {
        if (Time.Now < nextSearch) return false;
        nextSearch = Time.Now + BetweenSearches;
        (wanted, corner) = (direction, 1);
        var right = Vector3.Cross(Vector3.UnitY, direction);
        for (var depth = Shallowest; depth <= Deepest; depth += DepthStep)
            if (LeadsTo(place + direction * depth, place)) return true;
        for (var aside = WidthStep; aside <= Widest; aside += WidthStep)
            if (LeadsTo(place + direction * Shallowest + right * aside, place) || LeadsTo(place + direction * Shallowest - right * aside, place))
                return true;
        if (SceneReferences.LevelController?.currentStage is { } stage && stage.IsFinishOpen() && stage.GetFinish()?.Object is { } gate
            && Vector3.Dot(gate.Forward, direction) > SameWay && Vector3.Distance(gate.Position, place) < GateReach
            && LeadsTo(gate.Position, place)) return true;
        End();
        return false;
    }

    bool LeadsTo(Vector3 goal, Vector3 place)
    {
        if (!Navigation.Nearest(goal, CornerWithin, out _, Shoulders) || !Navigation.FindPath(place, goal, path, Shoulders)
            || path.Corners.Count <= 2 || path.Length > Vector3.Distance(place, goal) + MostLonger) return false;
        // The path may turn sideways again behind the obstacle. The detour leaves out this last part.
        for (corners = path.Corners.Count; corners > 2; corners--)
            if (Vector3.Dot(Vector3.Normalize(path.Corners[corners - 1] - path.Corners[corners - 2]), wanted) > Forwards) break;
        return true;
    }
}
