using System.Collections.Concurrent;

namespace Game;

/// <summary>Pictures of containers, such as a parcel, with their goods inside.</summary>
public static class PackPictures
{
    /// <summary>The usual size of a thing in the container, in metres.</summary>
    const float ThingSize = 0.86f;

    /// <summary>The size of the most important thing, if the container holds different things.</summary>
    const float FirstThingSize = 1.3f;

    const float LeanPerMetre = 46;

    static readonly ConcurrentDictionary<(string, Icon?, Icon?, Icon?, Icon?), Icon> pictures = new();

    extension(Icon)
    {
        /// <param name="container">a model with the points "thing0", "thing1" and so on</param>
        /// <param name="things">the most important thing first</param>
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
                place == 0 && things.Count > 1 ? FirstThingSize : ThingSize, Quaternion.Inverse(empty.Turned)));
        return new(parts, empty.Turned);
    }

    static IEnumerable<IconPart> Place(Icon thing, Vector3 at, float size, Quaternion back)
    {
        var seen = Matrix4x4.CreateFromQuaternion(thing.Turned);
        var bounds = thing.Parts.Select(part => Bounds.Of(part.Mesh).Transform(part.Place * seen)).Aggregate(static (one, other) => one.With(other));
        var extent = bounds.Highest - bounds.Lowest;
        var place = seen * Matrix4x4.CreateTranslation(-(bounds.Lowest + bounds.Highest) / 2)
            * Matrix4x4.CreateScale(size / MathF.Max(extent.X, extent.Y)) * Matrix4x4.CreateRotationZ(float.DegreesToRadians(at.X * LeanPerMetre))
            * Matrix4x4.CreateFromQuaternion(back) * Matrix4x4.CreateTranslation(at);
        return thing.Parts.Select(part => part with { Place = part.Place * place });
    }
}
