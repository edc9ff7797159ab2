/*
 * Sets scenery around a stage: a landmark, a verge and loose objects. Each candidate place is
 * tested against the stage's floor with IsNearStage or ReachesInside, and stays empty if it fails.
 * The landmark must be chosen before Furnish runs, because Furnish keeps its distance from the
 * stored position.
 */
namespace Game;

public sealed partial class StageScenery
{
    void PutLandmarkOutside()
    {
        // A landmark closer to the exit would be cut off by the edge of the screen.
        const float beforeExit = 8.5f, gap = 0.7f, reach = LandmarkSize / 2;
        // Searches from the exit back towards z = 0 in steps of 1 m, trying both sides each time.
        // An even stage.Id starts with the side of greater x. If nothing fits, landmark stays
        // null.
        for (var z = stage.Exit.Z - beforeExit; z > reach; z--)
            for (var tries = 0; tries < 2; tries++)
            {
                var side = (stage.Id + tries) % 2 == 0 ? 1 : -1;
                var x = side > 0 ? stage.Size.X : 0;
                while (!IsInside(x, z) && x >= 0 && x <= stage.Size.X) x -= side * 0.5f;
                var place = new Vector3(x + side * (reach + gap), 0, z);
                if (IsNearStage(place, reach)) continue;
                landmark = place;
                Put("Landmark", place, Vector3.Normalize(new(-side * 0.5f, 0, -1)));
                return;
            }
    }

    // A verge runs along the outside of a stage: rails, a quay, a runway or a ledge.
    void LayVerge(Vector3 from, Vector3 along, float length, Vector3 outwards)
    {
        const float piece = 4;
        if (!Has("Verge")) return;
        // The middles are at 2, 6, 10 and so on, so a length of 10 gives three pieces and one
        // below 2 gives none. The direction must have length 1, because way counts metres.
        for (var way = piece / 2; way <= length; way += piece)
        {
            var place = from + along * way;
            if (!IsNearStage(place + outwards * 3, 2)) Put("Verge", place, outwards);
        }
    }

    void Furnish(Vector3 from, Vector3 along, float length, Vector3 outwards)
    {
        for (var way = 1.5f + Some(1); way < length - 1 && look.besides.Length > 0; way += look.outsideGap + Some(0.3f * look.outsideGap))
        {
            var thing = look.besides[random.Next(look.besides.Length)];
            var isLarge = thing.StartsWith("Side", StringComparison.Ordinal);
            var away = isLarge ? PlaceModels.Get(world, thing).Mesh.Highest.X + 2.4f : 2.1f + Some(0.5f);
            var place = from + along * (isLarge ? way + 2 : way) + outwards * away;
            var facing = thing == "SideLongObject" ? Vector3.UnitZ : -outwards;
            // Nothing may stand on the stage's floor, or hide the floor from the camera.
            if (ReachesInside(thing, Turn(place, facing)) || IsInside(place.X, place.Z + 3)) continue;
            if (landmark is { } sight && Vector3.Distance(place, sight) < (isLarge ? 6.5f : 3.4f)) continue;
            Put(thing, place, facing);
            // Only a large object that was really placed takes 4 m more. A skipped one costs just
            // the usual gap.
            if (isLarge) way += 4;
        }
    }

    bool ReachesInside(string thing, Matrix4x4 place)
    {
        var (low, high) = Bounds.Of(PlaceModels.Get(world, thing).Mesh);
        // Samples the footprint every metre, ending at most 0.5 m from its far edge. A width from
        // -1.3 to 1.3 is tested at -1.3, -0.3, 0.7 and 1.3.
        for (var x = low.X; x < high.X + 0.5f; x++)
            for (var z = low.Z; z < high.Z + 0.5f; z++)
            {
                var corner = Vector3.Transform(new(MathF.Min(x, high.X), 0, MathF.Min(z, high.Z)), place);
                if (IsInside(corner.X, corner.Z)) return true;
            }
        return false;
    }

    bool IsNearStage(Vector3 place, float reach) => IsInside(place.X, place.Z) || IsInside(place.X - reach, place.Z - reach)
        || IsInside(place.X + reach, place.Z - reach) || IsInside(place.X - reach, place.Z + reach) || IsInside(place.X + reach, place.Z + reach);
}
