using System.Numerics;

namespace Engine;

/// <summary>The look of one kind of person: its head, chest and hips, and the colours of its arms and legs.</summary>
public sealed record FigureBody
{
    public BodyMeasures Measures { get; init; } = new(Size: 1);

    // These three meshes already include the things in Worn, such as a hat.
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

    /// <summary>How large the hands are. 1 is the usual size.</summary>
    public float HandSize { get; init; } = 1;

    /// <summary>So that a hat fits over the hair, it is larger than usual by this factor, and sits so many metres higher.</summary>
    public (float Larger, float Higher) Hat { get; init; } = (1, 0);

    /// <summary>So that clothes fit over what the person already wears, they are wider than usual by this factor.</summary>
    public float Clothes { get; init; } = 1;

    /// <summary>The thing that the person carries in the left hand. It stays upright when the hand turns.</summary>
    public Mesh? InLeftHand { get; init; }

    public Mesh? OnRightArm { get; init; }

    public IReadOnlyList<WornPart> Worn { get; init; } = [];
    /// <summary>How head, chest and hips look when the things in <see cref="Worn"/> have fallen off.</summary>
    public (Mesh Head, Mesh Chest, Mesh Hips)? Bare { get; init; }

    public IReadOnlyList<LoosePart> Loose { get; init; } = [];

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
            UpperArm = model.Color("arm"), LowerArm = model.Color("fore"), Hand = model.Color("hand"),
            Thigh = model.Color("leg"), Shin = model.Color("shin"), Shoe = model.Color("shoe"),
            HandSize = model.Number("hands", 1), Hat = (model.Number("hat", 1), model.Number("hat.higher", 0)),
            Clothes = model.Number("clothes", 1),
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

/// <summary>A hat, armour, or a ring around the head, chest or hips. It falls off when the person dies.</summary>
public sealed record WornPart(Mesh Mesh, BodyBone Bone, bool IsRing);

/// <summary>Hair or cloth that swings about its pivot.</summary>
/// <param name="Rest">the angle while the figure stands, in degrees</param>
/// <param name="Run">the angle while the figure runs, in degrees</param>
public sealed record LoosePart(Mesh Mesh, BodyBone Bone, Vector3 Pivot, float Rest, float Run);

/// <summary>
/// The arms and legs that all people share. Each mesh is drawn twice, as the left and as the right limb. It is white, so that each figure
/// can colour it.
/// </summary>
public sealed record FigureLimbs(Mesh UpperArm, Mesh LowerArm, Mesh Hand, Mesh Thigh, Mesh Shin, Mesh Shoe)
{
    public static FigureLimbs From(ModelLibrary library, float detail = 1)
    {
        Mesh Of(string name) => library.Get(name, detail).Mesh;
        return new(Of("UpperArm"), Of("LowerArm"), Of("Hand"), Of("Thigh"), Of("Shin"), Of("Shoe"));
    }
}
