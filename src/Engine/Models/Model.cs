using System.Numerics;

namespace Engine;

/// <summary>
/// A 3D model, made of parts that can move separately.
/// The game can also look up points, numbers and colours of the model by name, such as the point "muzzle".
/// </summary>
public sealed class Model(string name, Dictionary<string, Mesh> parts, Dictionary<string, Vector3> points,
    Dictionary<string, float> numbers, Dictionary<string, Color> colors)
{
    /// <summary>The name of the first part, which every model has.</summary>
    public const string Body = "body";

    public string Name => name;
    public IReadOnlyDictionary<string, Mesh> Parts => parts;

    /// <summary>The mesh of the part <see cref="Body"/>. If the model has no other parts, this is the whole model.</summary>
    public Mesh Mesh => Part(Body);

    public Mesh Part(string part) => parts.TryGetValue(part, out var mesh) ? mesh
        : throw new KeyNotFoundException($"The model {name} has no part {part}.");

    public Vector3 Point(string point) => points.GetValueOrDefault(point);

    public bool HasPoint(string point) => points.ContainsKey(point);

    public float Number(string number, float otherwise) => numbers.GetValueOrDefault(number, otherwise);

    /// <summary>Returns white if the model has no colour of this name.</summary>
    public Color Color(string color) => colors.GetValueOrDefault(color, Engine.Color.White);
}
