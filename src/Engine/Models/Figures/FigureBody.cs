using System.Numerics;

namespace Engine;

/// <summary>The look of one kind of person. All kinds share the limbs, but each kind has its own colours for them.</summary>
public sealed record FigureBody
{
    public BodyMeasures Measures { get; init; } = new(Size: 1);

    /// <summary>Head, chest and hips each include everything that is worn on them.</summary>
    public required Mesh Head { get; init; }
    public required Mesh Chest { get; init; }
    public required Mesh Hips { get; init; }

    public required FigureLimbs Limbs { get; init; }

    public Color UpperArm { get; init; } = Color.White;
    public Color LowerArm { get; init; } = Color.White;
    public Color Hand { get; init; } = Color.White;
    public Color Thigh { get; init; } = Color.White;
    public Color Shin { get; init; } = Color.White;
    public Color Shoe { get; init; } = Color.White;

    /// <summary>1 is the usual size; boxing gloves are larger.</summary>
    public float HandSize { get; init; } = 1;

    /// <summary>This mesh does not turn with the hand.</summary>
    public Mesh? InLeftHand { get; init; }

    public Mesh? OnRightArm { get; init; }

    /// <summary>The figure loses these parts when it dies.</summary>
    public IReadOnlyList<WornPart> Worn { get; init; } = [];
    public (Mesh Head, Mesh Chest, Mesh Hips)? Bare { get; init; }

    /// <summary>Hair, scarves and coat tails.</summary>
    public IReadOnlyList<LoosePart> Loose { get; init; } = [];

    /// <summary>Reads the model of a person. Only the parts "head", "chest" and "hips" are required.</summary>
    public static FigureBody From(Model model, FigureLimbs limbs)
    {
        WornPart[] worn = [.. WornParts(model)];
        Mesh Dressed(string part, BodyBone bone) =>
            Mesh.Join([model.Part(part), .. worn.Where(each => each.Bone == bone).Select(static each => each.Mesh)]);
        return new()
        {
            Measures = new(model.Number("size", 1), model.Number("wide", 1), model.Number("head", 1)),
            Head = Dressed("head", BodyBone.Head), Chest = Dressed("chest", BodyBone.Chest), Hips = Dressed("hips", BodyBone.Hips),
            Bare = (model.Part("head"), model.Part("chest"), model.Part("hips")), Worn = worn, Limbs = limbs,
            UpperArm = model.Color("arm", Color.White), LowerArm = model.Color("fore", Color.White),
            Hand = model.Color("hand", Color.White), Thigh = model.Color("leg", Color.White),
            Shin = model.Color("shin", Color.White), Shoe = model.Color("shoe", Color.White),
            HandSize = model.Number("hands", 1),
            InLeftHand = model.Parts.GetValueOrDefault("lefthand"), OnRightArm = model.Parts.GetValueOrDefault("rightarm"),
            Loose = [.. LooseParts(model)],
        };
    }

    static IEnumerable<WornPart> WornParts(Model model)
    {
        foreach (var (name, bone) in ((string, BodyBone)[])
            [("hat", BodyBone.Head), ("armour", BodyBone.Chest), ("headring", BodyBone.Head), ("chestring", BodyBone.Chest),
                ("hipring", BodyBone.Hips)])
            if (model.Parts.TryGetValue(name, out var mesh)) yield return new(mesh, bone, IsRing: name.EndsWith("ring"));
    }

    static IEnumerable<LoosePart> LooseParts(Model model)
    {
        foreach (var (name, bone) in ((string, BodyBone)[])[("hair", BodyBone.Head), ("cloth", BodyBone.Chest)])
            if (model.Parts.TryGetValue(name, out var mesh))
                yield return new(mesh, bone, model.Point(name), model.Number(name + ".rest", 0), model.Number(name + ".run", 50));
    }
}

/// <summary>Something that a person wears: a hat, armour or a ring.</summary>
public sealed record WornPart(Mesh Mesh, BodyBone Bone, bool IsRing);

/// <summary>Hair or cloth that swings about its pivot. Rest and Run are angles in degrees, for a standing and for a running figure.</summary>
public sealed record LoosePart(Mesh Mesh, BodyBone Bone, Vector3 Pivot, float Rest, float Run);

/// <summary>The shapes of the limbs, for the left and the right side. They are white; each <see cref="FigureBody"/> colours them.</summary>
public sealed record FigureLimbs(Mesh UpperArm, Mesh LowerArm, Mesh Hand, Mesh Thigh, Mesh Shin, Mesh Shoe)
{
    public static FigureLimbs From(ModelLibrary library, float detail = 1)
    {
        Mesh Of(string name) => library.Get(name, detail).Mesh;
        return new(Of("UpperArm"), Of("LowerArm"), Of("Hand"), Of("Thigh"), Of("Shin"), Of("Shoe"));
    }
}
