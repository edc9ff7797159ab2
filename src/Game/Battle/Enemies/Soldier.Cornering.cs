/*
 * Steers the soldier to a place and, once it has arrived with a target still there, to a spot
 * nearby with a free line to that target. GoWithinReach keeps the found spot while the wanted
 * place stays within half a metre of the corner, and searches at most twice a second.
 */
namespace Game;

// A chased target may hide in a corner too narrow for the soldier. Then the soldier goes to a place from which it can hit the target.
public partial class Soldier
{
    const int Ways = 12;
    const float NearestTry = 1.2f, FarthestTry = 3, TryStep = 0.6f;
    const float SameCornerWithin = 0.5f;
    const float LookAgainAfter = 0.5f;

    Vector3 corner;
    Vector3? firingPlace;
    float lookedAt;

    void GoWithinReach(Vector3 place)
    {
        if (Vector3.DistanceSquared(corner, place) > SameCornerWithin * SameCornerWithin) firingPlace = null;
        SetDestination(firingPlace ?? place);
        if (!attackTarget.Exists() || walker.RemainingDistance > Arrived || Time.Now < lookedAt + LookAgainAfter) return;
        lookedAt = Time.Now;
        corner = place;
        firingPlace = FindFiringPlace(place, attackTarget.targetPoint.Position);
        SetDestination(firingPlace.Value);
    }

    Vector3 FindFiringPlace(Vector3 hidden, Vector3 aim)
    {
        // If no try succeeds, the soldier goes as near to the hidden place as it can.
        var (best, shortest) = (walker.NearestReachable(hidden), float.MaxValue);
        var reach = GetSqrShootDistance();
        var turn = RandomSource.Value;
        for (var way = 0; way < Ways; way++)
            for (var distance = NearestTry; distance <= FarthestTry; distance += TryStep)
            {
                // The tries are 30 degrees apart. The random turn shifts them all, so a repeated
                // search tests other spots.
                var place = walker.NearestReachable(hidden + Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(360 * (way + turn) / Ways)) * distance);
                var eyes = place.WithY(targetPoint.Position.Y);
                var length = Vector3.DistanceSquared(place, Object.Position);
                // Distances are compared squared, and the sight test comes last, for places that
                // pass the rest.
                if (length >= shortest || Vector3.DistanceSquared(eyes, aim) > reach || !GameUtils.IsWayFree(eyes, aim)) continue;
                (best, shortest) = (place, length);
            }
        return best;
    }
}
