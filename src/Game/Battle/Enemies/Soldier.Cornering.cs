namespace Game;

// Finds a place from which the soldier can hit a target in a corner that is too narrow for the soldier.
public partial class Soldier
{
    const int Ways = 12;
    const float NearestLook = 1.2f, FarthestLook = 3, StepOut = 0.6f;   // the soldier tries places at these distances from the target, in metres
    const float SameCorner = 0.5f;          // metres that the target may move before a new place is searched
    const float LookAgainAfter = 0.5f;

    Vector3 corner;
    Vector3? placeBeforeCorner;
    float lookedAt;

    /// <summary>Sends the soldier to the place. If the target can't be hit from there, the soldier looks for a better place.</summary>
    void GoWithinReach(Vector3 place)
    {
        if (Vector3.DistanceSquared(corner, place) > SameCorner * SameCorner) placeBeforeCorner = null;
        SetDestination(placeBeforeCorner ?? place);
        if (!attackTarget.Exists() || walker.RemainingDistance > Arrived || Time.Now < lookedAt + LookAgainAfter) return;
        lookedAt = Time.Now;
        corner = place;
        placeBeforeCorner = FindPlaceBefore(place, attackTarget.targetPoint.Position);
        SetDestination(placeBeforeCorner.Value);
    }

    /// <summary>The nearest place from which the soldier can hit a target in a corner, or else the place nearest to the corner.</summary>
    Vector3 FindPlaceBefore(Vector3 hidden, Vector3 aim)
    {
        var (best, shortest) = (walker.NearestReachable(hidden), float.MaxValue);
        var reach = GetSqrShootDistance();
        var turn = RandomSource.Value;
        for (var way = 0; way < Ways; way++)
            for (var distance = NearestLook; distance <= FarthestLook; distance += StepOut)
            {
                var place = walker.NearestReachable(hidden + Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(360 * (way + turn) / Ways)) * distance);
                var eyes = place.WithY(targetPoint.Position.Y);
                var length = Vector3.DistanceSquared(place, Object.Position);
                if (length >= shortest || Vector3.DistanceSquared(eyes, aim) > reach || !IsWayFree(eyes, aim)) continue;
                (best, shortest) = (place, length);
            }
        return best;
    }
}
