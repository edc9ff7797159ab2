/*
 * Builds a stage and examines it as geometry, to find out whether a player can walk, hide and
 * fight in it. FindFaults creates one critic for each stage and runs its checks, which add their
 * messages to a shared list. Walking is tested with the stage's navigation for agents of different
 * radius. Sight and shots are tested against the boxes that the constructor collects. CanWalk
 * leaves its route in the shared path, and FindFirstSight reads it from there, so no other search
 * may come between the two.
 */
using Engine;
using Game;
using System.Numerics;

namespace Stages;

/// <summary>Says what a player would find wrong with a stage, such as places out of reach, enemies near the start, or missing cover.</summary>
public sealed class StageCritic
{
    const float SightRange = 10;

    const float ToCover = 6;
    const float NeighbourDistance = 5, RaidNeighbourDistance = 4;
    const int MostInGroup = 3, MostInRaidGroup = 5;

    /// <summary>
    /// Slim, Broad and Giant are the radii of walkers in metres. Step is the distance between
    /// samples along a path and in the search for cover.
    /// </summary>
    const float Slim = 0.35f, Broad = 0.6f, Giant = 1, Step = 0.5f;
    const float LeastWidth = 13, MostWidth = 27, LeastDepth = 18, MostDepth = 48, RunIn = 3, WinnerStands = 2;
    /// <summary>
    /// A box whose top lies between these heights, for example at 1.1 m, stops a shot but not a
    /// look.
    /// </summary>
    const float ShotHeight = 0.95f, EyeHeight = 1.3f;

    readonly Stage stage;
    readonly StageText text;
    readonly List<string> faults = [];
    /// <summary>
    /// Turned is the inverse of the box's rotation, so it takes a point from the stage into the
    /// box's own axes.
    /// </summary>
    readonly List<(Vector3 Place, Quaternion Turned, Vector3 Size)> boxes = [];
    readonly WalkPath path = new();

    StageCritic(Stage stage)
    {
        (this.stage, text) = (stage, stage.text);
        // Only solid boxes of the environment that are more than 0.9 m high and more than 0.45 m
        // thick can block sight or shots. Lower or thinner ones are ignored here, though
        // navigation may still treat them as obstacles.
        foreach (var box in stage.Object.AllInChildren<BoxCollider>(inactiveToo: true))
            if (!box.IsTrigger && box.Object.Layer == Layers.Environment && box.Size.Y > 0.9f && box.Center.Y > 0
                && MathF.Min(box.Size.X, box.Size.Z) > 0.45f)
                boxes.Add((box.Object.Position + Vector3.Transform(box.Center, box.Object.Rotation), Quaternion.Inverse(box.Object.Rotation),
                    box.Size));
    }

    /// <summary>Returns what is wrong with a stage. The arena of a miniboss has its own rules, because it starts with only one enemy.</summary>
    public static IReadOnlyList<string> FindFaults(int id)
    {
        // An arena skips the checks of first sight and groups, and gets the check for a miniboss's
        // room instead.
        var isArena = Utils.JsonWrap<int>.FromJson(Corvane.gameConfig.miniboss_stages).Contains(id);
        var root = StageRecipe.Build(id, WorldType.CITY);
        var critic = new StageCritic(root.Get<Stage>()!);
        critic.JudgeSize();
        critic.JudgeWays();
        if (isArena) critic.JudgeArena();
        else
        {
            critic.JudgeFirstSight();
            critic.JudgeGroups();
        }
        return critic.faults;
    }

    void JudgeSize()
    {
        if (text.Size.X is < LeastWidth or > MostWidth || text.Size.Y is < LeastDepth or > MostDepth)
            Add($"It is {text.Size.X:0} by {text.Size.Y:0} m. It must be {LeastWidth} to {MostWidth} m wide, {LeastDepth} to {MostDepth} m deep.");
        // Tests the places 1, 2 and 3 m behind the start, and stops at the first without room, so
        // that one obstacle gives one fault.
        for (var behind = 1f; behind <= RunIn; behind++)
        {
            var place = text.Start - new Vector3(0, 0, behind);
            if (stage.navigation.Nearest(place, 0.2f, out _, Slim)) continue;
            Add($"The agent runs in from behind the start, but has no room at {Name(place)}.");
            return;
        }
    }

    void JudgeWays()
    {
        // The slim radius comes first, so a place that nobody can reach is reported once, and not
        // again as too narrow for broad enemies.
        foreach (var spot in text.Spots)
            if (!CanWalk(text.Start, spot.Position, Slim)) Add($"The enemy at {Name(spot.Position)} is out of reach.");
            else if (!CanWalk(text.Start, spot.Position, Broad)) Add($"A broad enemy cannot leave {Name(spot.Position)}. Paths must be 2 m wide.");
        foreach (var place in text.Lootboxes)
            if (!CanWalk(text.Start, place, Slim)) Add($"The box at {Name(place)} is out of reach.");
        var exit = stage.GetInChildren<StageFinish>(inactiveToo: true)!;
        if (!CanWalk(text.Start, exit.playerPosition.Position, Slim)) Add("The exit is out of reach.");
        if (!stage.navigation.Nearest(exit.Object.TransformPoint(new(0, 0, -WinnerStands)), 0.1f, out _, Slim))
            Add($"The winner cheers {WinnerStands} m before the exit, but has no room there.");
    }

    /// <summary>Checks that there is room for a miniboss, which is larger than other enemies.</summary>
    void JudgeArena()
    {
        foreach (var spot in text.Spots)
            if (spot.CanBeMiniboss && !stage.navigation.Nearest(spot.Position, 0.2f, out _, Giant))
                Add($"A miniboss has no room at {Name(spot.Position)}.");
            else if (spot.CanBeMiniboss && !CanWalk(spot.Position, text.Start, Giant)) Add($"A miniboss cannot leave {Name(spot.Position)}.");
    }

    /// <summary>
    /// A complete path is not enough: there must also be standing room for this radius within 0.5 m
    /// of the goal. Each call overwrites the shared path.
    /// </summary>
    bool CanWalk(Vector3 from, Vector3 to, float radius)
    {
        stage.navigation.FindPath(from, to, path, radius);
        return path.Status == PathStatus.Complete && stage.navigation.Nearest(to, 0.5f, out _, radius);
    }

    void JudgeFirstSight()
    {
        foreach (var spot in text.Spots)
        {
            // Places with a density above 1 are not judged here. JudgeGroups leaves them out of
            // its first count as well.
            if (spot.Density > 1) continue;
            if (Vector3.Distance(spot.Position, text.Start) < SightRange && Sees(spot.Position, text.Start))
                Add($"The enemy at {Name(spot.Position)} sees the agent at the start.");
            // This call also fills the path that FindFirstSight reads in the next line, so it must
            // stay even if reachability is known. Places out of reach were already reported by
            // JudgeWays.
            if (!CanWalk(text.Start, spot.Position, Slim)) continue;
            if (FindFirstSight(spot.Position) is { } seen && !HasCover(seen, spot.Position))
                Add($"The enemy at {Name(spot.Position)} first sees the agent at {Name(seen)}, where no cover is within {ToCover} m.");
        }
    }

    /// <summary>Follows the path that <see cref="CanWalk"/> has just found, and returns the first place that the enemy can see.</summary>
    Vector3? FindFirstSight(Vector3 enemy)
    {
        for (var i = 1; i < path.Corners.Count; i++)
        {
            var (from, to) = (path.Corners[i - 1], path.Corners[i]);
            // The number of steps is rounded up, so samples are at most 0.5 m apart: 1.2 m gives 3
            // steps of 0.4 m. The minimum of 1 prevents a division by zero when two corners
            // coincide.
            var steps = MathF.Max(1, MathF.Ceiling(Vector3.Distance(from, to) / Step));
            for (var step = 0; step <= steps; step++)
            {
                var place = Vector3.Lerp(from, to, step / steps);
                if (Vector3.Distance(place, enemy) <= SightRange && Sees(enemy, place)) return place;
            }
        }
        return null;
    }

    /// <summary>
    /// Tries the points of a 0.5 m grid around the agent, within a circle of 6 m. A point is cover
    /// if a box stops a shot from the enemy and a slim agent can stand there. The way to it is not
    /// tested.
    /// </summary>
    bool HasCover(Vector3 near, Vector3 from)
    {
        for (var x = -ToCover; x <= ToCover; x += Step)
            for (var z = -ToCover; z <= ToCover; z += Step)
            {
                var place = near + new Vector3(x, 0, z);
                if (x * x + z * z <= ToCover * ToCover && !IsClear(from, place, ShotHeight) && stage.navigation.Nearest(place, 0.05f, out _, Slim))
                    return true;
            }
        return false;
    }

    void JudgeGroups()
    {
        // Judge empties the list it receives, so each call gets a fresh copy. The first call takes
        // only places with a density of exactly 1. The raid call takes them all, with a shorter
        // reach and a higher limit.
        Judge([.. text.Spots.Where(spot => spot.Density == 1)], NeighbourDistance, MostInGroup, "");
        Judge([.. text.Spots], RaidNeighbourDistance, MostInRaidGroup, " in a raid");

        void Judge(List<StageSpot> left, float reach, int most, string when)
        {
            while (left.Count > 0)
            {
                var group = new List<StageSpot> { left[0] };
                left.RemoveAt(0);
                // The group grows while the loop runs, so neighbours of neighbours join too. With
                // three enemies in a row, 4 m apart and in sight of each other, the outer two are
                // 8 m apart but still form one group of three. Enemies that join leave the list,
                // so none is counted twice.
                for (var i = 0; i < group.Count; i++)
                {
                    var near = left.FindAll(other => Vector3.Distance(other.Position, group[i].Position) < reach
                        && Sees(other.Position, group[i].Position));
                    group.AddRange(near);
                    left.RemoveAll(near.Contains);
                }
                if (group.Count > most) Add($"{group.Count} enemies form a group at {Name(group[0].Position)}{when}. At most {most} are allowed.");
            }
        }
    }

    bool Sees(Vector3 from, Vector3 to) => IsClear(from, to, EyeHeight);

    /// <summary>
    /// Works on the ground plan: a box counts if its top is above the given height and the line
    /// from one place to the other crosses its outline. The heights of the two places are not used.
    /// </summary>
    bool IsClear(Vector3 from, Vector3 to, float height) => !boxes.Exists(box => box.Place.Y + box.Size.Y / 2 > height && Crosses(box, from, to));

    /// <summary>
    /// Turns the line into the box's axes, where the box is centred on zero, and cuts it to the
    /// part that lies inside along X and then along Z. The line crosses the box if some part
    /// remains after both cuts.
    /// </summary>
    static bool Crosses((Vector3 Place, Quaternion Turned, Vector3 Size) box, Vector3 from, Vector3 to)
    {
        var (start, end) = (Vector3.Transform(from - box.Place, box.Turned), Vector3.Transform(to - box.Place, box.Turned));
        // These are the fractions of the line at which it enters and leaves the box. Both calls of
        // Cut narrow the same pair, so the second one tests the overlap.
        var (enter, leave) = (0f, 1f);
        return Cut(start.X, end.X, box.Size.X / 2) && Cut(start.Z, end.Z, box.Size.Z / 2);

        bool Cut(float a, float b, float half)
        {
            // A line that runs along the sides has no crossing points and would divide by almost
            // zero. It is either between the two sides for its whole length or not at all.
            if (MathF.Abs(b - a) < 1e-5f) return MathF.Abs(a) < half;
            // From -4 to 4 with a half size of 1, the sides are crossed at 3/8 and 5/8 of the
            // line. Taking the smaller and the larger value makes the direction irrelevant.
            var (one, other) = ((-half - a) / (b - a), (half - a) / (b - a));
            (enter, leave) = (MathF.Max(enter, MathF.Min(one, other)), MathF.Min(leave, MathF.Max(one, other)));
            // Merely touching a corner leaves a part of zero length, which does not count as
            // crossing.
            return enter < leave;
        }
    }

    /// <summary>Names a place by its row and column in the stage's map. Rows count from the top.</summary>
    string Name(Vector3 place) => $"row {text.Size.Y - MathF.Floor(place.Z):0} column {MathF.Floor(place.X) + 1:0}";

    void Add(string fault) => faults.Add(fault);
}
