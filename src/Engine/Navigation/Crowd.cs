using System.Numerics;

namespace Engine;

/// <summary>
/// Moves all walkers, one after the other. Each takes only free room, so walkers do not overlap.
/// <see cref="AskForRoom"/> decides which walker makes way.
/// </summary>
sealed class Crowd
{
    const float BucketSize = 2;
    const int Buckets = 1024;
    const float LookAheadSeconds = 0.6f;
    const float SecondsUntilBackOff = 0.15f, SecondsUntilSqueeze = 0.25f;
    const float RoomToBackOff = 0.25f;

    /// <summary>The speed at which a walker makes way when another has run into it, in metres a second.</summary>
    const float FastestWayOut = 8;

    /// <summary>Walkers try to stay apart by the sum of their radii times this factor. Blocked and strong walkers may touch others.</summary>
    const float ComfortFactor = 1.12f;

    readonly List<Pedestrian> members = [];
    int joined;
    readonly int[] firstInBucket = new int[Buckets];
    readonly List<int> nextInBucket = [];
    readonly List<Pedestrian> near = new(64);

    public IReadOnlyList<Pedestrian> Members => members;

    public void Add(Pedestrian member)
    {
        member.Order = ++joined;
        members.Add(member);
    }

    public void Remove(Pedestrian member) => members.Remove(member);

    public void Step(float seconds)
    {
        SortIntoBuckets();
        foreach (var member in members)
            if (member is { Surface: not null, IsLed: false }) member.Steer(seconds);
        foreach (var member in members)
        {
            if (member.Surface == null) continue;
            FindNear(member, seconds);
            if (member.IsLed) AskNeighboursForRoom(member, seconds);
            else Walk(member, seconds);
        }
    }

    void AskNeighboursForRoom(Pedestrian member, float seconds)
    {
        foreach (var other in near)
        {
            var apart = other.Position - member.Position;
            var distance = apart.Length();
            if (distance < member.Radius + other.Radius + 0.05f && distance > 1e-4f)
                AskForRoom(member, other, apart / distance, member.Wish * seconds, 0);
        }
    }

    void Walk(Pedestrian member, float seconds)
    {
        var wish = Avoid(member);
        var start = member.Position;
        var offset = wish * seconds + member.Push;
        var pushed = member.Push;
        member.Push = Vector2.Zero;
        member.IsWaiting = false;
        var stoodInside = IsCrowded(member);
        if (offset == Vector2.Zero && !stoodInside)
        {
            member.Velocity = Vector2.Zero;
            return;
        }
        var steps = Math.Max(1, (int)MathF.Ceiling(offset.Length() / (member.Radius / 2)));
        for (var step = 0; step < steps && TakeRoom(member, offset / steps, seconds / steps); step++)
            if (step < steps - 1) FindNear(member, seconds);
        var moved = member.Position - start - pushed;
        // A push must not change the velocity, or the walker would slide on afterwards.
        member.Velocity = pushed == Vector2.Zero && !stoodInside ? moved / seconds : wish;
        var isBlocked = member.Heading != Vector2.Zero && !member.IsWaiting && Vector2.Dot(member.Velocity, member.Heading) < member.Speed * 0.1f;
        member.BlockedTime = isBlocked ? member.BlockedTime + seconds : MathF.Max(0, MathF.Min(1, member.BlockedTime) - seconds * 3);
    }

    /// <summary>Moves a walker a short way, round others. Returns false if there is no room.</summary>
    bool TakeRoom(Pedestrian member, Vector2 offset, float seconds)
    {
        var grid = member.Grid!;
        var from = member.Position;
        var to = grid.Move(from, offset);
        var comfort = member.BlockedTime > SecondsUntilSqueeze || member.IsStrong ? 1 : ComfortFactor;
        for (var round = 0; round < 3; round++)
        {
            var isFree = true;
            foreach (var other in near)
            {
                var apart = to - other.Position;
                var room = (member.Radius + other.Radius) * comfort;
                var distance = apart.Length();
                if (distance >= room) continue;
                isFree = false;
                var away = distance > 1e-4f ? apart / distance : new Vector2(member.Side, 0);
                var way = away * (room - distance + 0.0005f);
                var next = grid.Move(to, way);
                if (IsInside(from, member, other) && Vector2.Distance(to, next) < way.Length() / 2)
                {
                    // There is a wall behind the walker, so it leaves sideways.
                    var aside = new Vector2(-way.Y, way.X);
                    next = grid.Move(to, grid.IsClear(to, to + aside) ? aside : -aside);
                }
                to = next;
                AskForRoom(member, other, -away, offset, member.Speed * seconds);
            }
            if (isFree) break;
        }
        // Walkers that are far away are not in `near`. A long move could end on one of them, so long moves are shortened.
        // A walker at a wall can't step back when a strong one runs into it. It then slides aside, and must not leap.
        var longest = IsCrowded(member) ? MathF.Max(offset.Length(), FastestWayOut * seconds) : LongestMove(member);
        if (Vector2.Distance(from, to) is var far && far > longest) to = grid.Move(from, (to - from) * (longest / far));
        foreach (var other in near)
        {
            var distance = Vector2.Distance(to, other.Position);
            if (distance < member.Radius + other.Radius && distance < Vector2.Distance(from, other.Position) + 1e-5f) return false;
        }
        member.Position = to;
        return true;
    }

    /// <summary>
    /// Called when a walker runs into another. An idle walker steps aside. If two walkers block each other for a moment, one of them backs off.
    /// Strong walkers shove others aside and never make way.
    /// </summary>
    static void AskForRoom(Pedestrian member, Pedestrian other, Vector2 towards, Vector2 offset, float stride)
    {
        if (offset == Vector2.Zero || Vector2.Dot(towards, offset) <= 0) return;
        if (Vector2.Dot(towards, member.Heading) > 0.5f)
            member.IsWaiting |= other.IsStrong || other.IsWaiting || other.Heading == Vector2.Zero && other.StaggerTime <= 0;
        if (other.IsStrong) return;
        if (member.IsStrong || member.StaggerTime > 0 || member.YieldTime > 0)
        {
            var lowestOrder = member.IsStrong ? 0 : member.LowestOrderToShove;
            if (other.Order < lowestOrder) return;
            other.LowestOrderToShove = lowestOrder;
            // A shoved walker staggers for a moment. If it then shoves another, the other staggers only for the rest of that moment.
            // Otherwise two walkers could keep each other staggering for ever.
            other.StaggerTime = MathF.Max(other.StaggerTime, member.StaggerTime > 0 ? member.StaggerTime : 0.15f);
            Shove(other, towards * (offset.Length() * 0.9f));
        }
        else if (other.Heading == Vector2.Zero)
        {
            var along = Vector2.Normalize(offset);
            var aside = new Vector2(-along.Y, along.X);
            if (Vector2.Dot(aside, towards) < 0) aside = -aside;
            Shove(other, (aside + along * 0.5f) * MathF.Max(offset.Length(), stride));
        }
        else if (other.YieldTime <= 0 && member.Order < other.Order &&
                 member.BlockedTime > SecondsUntilBackOff && other.BlockedTime > SecondsUntilBackOff)
        {
            var isHeadOn = Vector2.Dot(other.Heading, member.Heading) < -0.5f;
            var back = isHeadOn ? member.Heading : towards;
            var (yielding, way) = !CanBackOff(other, back) && CanBackOff(member, -back) ? (member, -back) : (other, back);
            yielding.LowestOrderToShove = member.Order + 1;
            yielding.YieldTime = isHeadOn ? 1 : 0.3f;
            yielding.YieldWay = way;
        }
    }

    /// <summary>Returns true if the walker would stand in the other, as after a dash, and not only touch it.</summary>
    static bool IsInside(Vector2 place, Pedestrian member, Pedestrian other) =>
        Vector2.Distance(place, other.Position) < (member.Radius + other.Radius) * 0.9f;

    static bool CanBackOff(Pedestrian member, Vector2 way) => member.Grid!.IsClear(member.Position, member.Position + way * RoomToBackOff);

    /// <summary>Pushes a walker in its next step. Several pushes in the same direction do not add up: only the strongest counts.</summary>
    static void Shove(Pedestrian other, Vector2 by)
    {
        var length = by.Length();
        if (length > 0) other.Push += by / length * MathF.Max(0, length - Vector2.Dot(other.Push, by) / length);
    }

    bool IsCrowded(Pedestrian member)
    {
        foreach (var other in near)
            if (Vector2.Distance(member.Position, other.Position) < member.Radius + other.Radius) return true;
        return false;
    }

    /// <summary>Returns the velocity that the walker wants. If others are in the way, the velocity may be turned to pass them.</summary>
    Vector2 Avoid(Pedestrian member)
    {
        var speed = member.Wish.Length();
        if (speed < 0.1f || near.Count == 0 || SecondsUntilContact(member, member.Wish) >= LookAheadSeconds) return member.Wish;
        var best = member.Wish;
        var bestScore = SecondsUntilContact(member, member.Wish);
        for (var turn = 1; turn <= 3; turn++)
            for (var side = 0; side < 2; side++)
            {
                var angle = turn * 0.45f * (side == 0 ? member.Side : -member.Side);
                var (sin, cos) = MathF.SinCos(angle);
                var turned = new Vector2(member.Wish.X * cos - member.Wish.Y * sin, member.Wish.X * sin + member.Wish.Y * cos);
                if (!member.Grid!.IsClear(member.Position, member.Position + turned * 0.25f)) continue;
                var score = SecondsUntilContact(member, turned) - turn * 0.12f - side * 0.05f;
                if (score <= bestScore) continue;
                bestScore = score;
                best = turned;
                if (side == 1) member.Side = -member.Side;
            }
        return best;
    }

    float SecondsUntilContact(Pedestrian member, Vector2 velocity)
    {
        var free = LookAheadSeconds;
        foreach (var other in near)
        {
            var apart = other.Position - member.Position;
            var closing = velocity - other.Velocity;
            var room = member.Radius + other.Radius;
            var approach = Vector2.Dot(apart, closing);
            if (approach <= 0) continue;
            var speedSquared = closing.LengthSquared();
            var gap = apart.LengthSquared() - room * room;
            var root = approach * approach - speedSquared * gap;
            if (root <= 0) continue;
            free = MathF.Min(free, MathF.Max(0, (approach - MathF.Sqrt(root)) / speedSquared));
        }
        return free;
    }

    void SortIntoBuckets()
    {
        Array.Fill(firstInBucket, -1);
        nextInBucket.Clear();
        for (var index = 0; index < members.Count; index++)
        {
            var bucket = BucketOf(members[index].Position, 0, 0);
            nextInBucket.Add(firstInBucket[bucket]);
            firstInBucket[bucket] = index;
        }
    }

    static float LongestMove(Pedestrian member) => member.Wish.Length() * LookAheadSeconds + member.Radius / 2 + 0.2f;

    void FindNear(Pedestrian member, float seconds)
    {
        near.Clear();
        if (member.PassesOthers) return;
        var reach = member.Radius + LongestMove(member);
        for (var z = -1; z <= 1; z++)
            for (var x = -1; x <= 1; x++)
                for (var index = firstInBucket[BucketOf(member.Position, x, z)]; index >= 0; index = nextInBucket[index])
                {
                    var other = members[index];
                    if (other == member || other.Surface != member.Surface) continue;
                    var distance = reach + other.Radius + other.Velocity.Length() * seconds;
                    if (Vector2.DistanceSquared(other.Position, member.Position) < distance * distance && !near.Contains(other)) near.Add(other);
                }
    }

    static int BucketOf(Vector2 position, int x, int z)
    {
        int column = (int)MathF.Floor(position.X / BucketSize) + x, row = (int)MathF.Floor(position.Y / BucketSize) + z;
        return (column * 73856093 ^ row * 19349663) & Buckets - 1;
    }
}
