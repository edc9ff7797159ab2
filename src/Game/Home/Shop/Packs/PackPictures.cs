using System.Collections.Concurrent;

namespace Game;

/// <summary>Pictures of containers, such as a parcel, with their goods inside.</summary>
public static class PackPictures
{
    /// <summary>
    /// The size of a thing in the container, in metres. If there are several things, the first one gets <see cref="BestSize"/>.
    /// </summary>
    const float ThingSize = 0.86f, BestSize = 1.3f;

    /// <summary>How far goods at the sides lean outwards, in degrees for each metre from the middle.</summary>
    const float Lean = 46;

    /// <summary>The finished pictures. The key is the container and the first four icons in it.</summary>
    static readonly ConcurrentDictionary<(string, Icon?, Icon?, Icon?, Icon?), Icon> pictures = new();

    extension(Icon)
    {
        /// <param name="container">a model with the points "thing0", "thing1" and so on</param>
        /// <param name="things">the most important thing first; repeated if the container has more points</param>
        public static Icon OfFilled(string container, IReadOnlyList<Icon> things) => pictures.GetOrAdd(
            (container, things.ElementAtOrDefault(0), things.ElementAtOrDefault(1), things.ElementAtOrDefault(2), things.ElementAtOrDefault(3)),
            _ => Fill(container, things));
    }

    static Icon Fill(string container, IReadOnlyList<Icon> things)
    {
        var empty = Icon.Of(container);
        var model = GameModels.Get(container, detail: 2);
        var parts = new List<IconPart>(empty.Parts);
        for (var place = 0; model.HasPoint($"thing{place}"); place++)
            parts.AddRange(Place(things[place % things.Count], model.Point($"thing{place}"),
                place == 0 && things.Count > 1 ? BestSize : ThingSize, Quaternion.Inverse(empty.Turned)));
        return new(parts, empty.Turned);
    }

    static IEnumerable<IconPart> Place(Icon thing, Vector3 at, float size, Quaternion back)
    {
        var seen = Matrix4x4.CreateFromQuaternion(thing.Turned);
        var bounds = thing.Parts.Select(part => Bounds.Of(part.Mesh).Transform(part.Place * seen)).Aggregate(static (one, other) => one.With(other));
        var extent = bounds.Highest - bounds.Lowest;
        var place = seen * Matrix4x4.CreateTranslation(-(bounds.Lowest + bounds.Highest) / 2)
            * Matrix4x4.CreateScale(size / MathF.Max(extent.X, extent.Y)) * Matrix4x4.CreateRotationZ(float.DegreesToRadians(at.X * Lean))
            * Matrix4x4.CreateFromQuaternion(back) * Matrix4x4.CreateTranslation(at);
        return thing.Parts.Select(part => part with { Place = part.Place * place });
    }
}
