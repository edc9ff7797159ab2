using System.Numerics;

namespace Engine;

/// <summary>
/// Builds a model from its text. Most lines are solids:
/// <code>
/// box   x y z  width height depth  paint          ball  x y z  radius [radius radius]  paint
/// round x y z  width height depth  edge  paint    rock  x y z  radius radius radius  paint
/// rod   x y z  x y z  radius [top]  paint         ring  x y z  radius wire  paint
/// turned x y z  radius,height ...  paint          cut   x y z  depth  x,y ...  paint
/// leaf  x y z  length width bend  paint           plate x y z  width height  paint
/// disc  x y z  radius  paint                      use   model x y z  paint ...
/// </code>
/// A rod leads from one place to another. The line <c>use</c> adds another model.
/// The line <c>model helmet shell band</c> begins a helmet whose shell and band have no colour yet. The line <c>use helmet 0 0 0 white cyan</c> then
/// makes the shell white and the band cyan.
/// Options follow the paint:
/// <code>
/// turn x y z     scale x y z     glow .5     sides 8
/// pair           adds a mirrored copy at -x
/// around 6       six in a circle
/// row 3 x y z    three in a line, x y z apart
/// only for rocks: rough .06     soft .5     seed 1     fine
/// </code>
/// Other lines:
/// <code>
/// like model                         takes over all lines of another model
/// color name paint                   names a colour of this model
/// number name value                  a number that the game finds by its name
/// point name x y z                   a place that the game finds by its name, such as the muzzle
/// part name [about x y z]            begins or continues a part, which turns about this point
/// part name anew [about x y z]       empties an earlier part, and begins it again
/// darken height [strength]           darkens the part's earlier solids, from this height down
/// </code>
/// </summary>
sealed class ModelReader(ModelLibrary library, float detail)
{
    readonly Dictionary<string, MeshBuilder> parts = [];
    readonly Dictionary<string, Vector3> points = [], pivots = [];
    readonly Dictionary<string, float> numbers = [];
    MeshBuilder solids = null!;
    Matrix4x4 toPart = Matrix4x4.Identity;
    IReadOnlyDictionary<string, Color?> outermostColors = new Dictionary<string, Color?>();

    public Model Read(ModelText text, IReadOnlyDictionary<string, Color?>? paints)
    {
        solids = parts[Model.Body] = new(detail);
        outermostColors = paints ?? outermostColors;
        var colors = Colors(text, outermostColors);
        outermostColors = colors;
        Read(text, colors, Matrix4x4.Identity, isUsed: false);
        return new(text.Name, parts.ToDictionary(part => part.Key, part => part.Value.Build()), points, numbers,
            colors.Where(color => color.Value != null).ToDictionary(color => color.Key, color => color.Value!.Value));
    }

    void Read(ModelText text, Dictionary<string, Color?> colors, Matrix4x4 place, bool isUsed)
    {
        foreach (var each in Lines(text))
        {
            var line = each;
            switch (line.First)
            {
                case "color": break;
                case "number": numbers[line.Word("a name")] = line.Number(); break;
                case "point": points[line.Word("a name")] = Vector3.Transform(line.Vector(), place); break;
                case "darken": solids.Darken(line.Number(), line.HasNumber ? line.Number() : 0.4f); break;
                case "part": if (!isUsed) BeginPart(ref line); break;
                case "use": Use(ref line, name => Named(name, colors, each), isUsed ? place : toPart); break;
                default: Solid(ref line, name => Named(name, colors, each), isUsed ? place : toPart); break;
            }
        }
    }

    void BeginPart(ref TextLine line)
    {
        var name = line.Word("the part's name");
        if (!parts.TryGetValue(name, out solids!) || line.Takes("anew")) solids = parts[name] = new(detail);
        if (line.Takes("about")) pivots[name] = points[name] = line.Vector();
        toPart = Matrix4x4.CreateTranslation(-pivots.GetValueOrDefault(name));
    }

    void Use(ref TextLine line, Func<string, Color?> named, Matrix4x4 place)
    {
        var text = library.Text(line.Word("a model's name"));
        var at = Matrix4x4.CreateTranslation(line.Vector());
        var given = new Dictionary<string, Color?>();
        foreach (var color in text.Colors) given[color] = line.PaintOrNone(named);
        var options = new Options(ref line);
        foreach (var copy in options.Copies(Matrix4x4.Identity, at, place)) Read(text, Colors(text, given), copy, isUsed: true);
    }

    void Solid(ref TextLine line, Func<string, Color?> named, Matrix4x4 place)
    {
        var at = Matrix4x4.CreateTranslation(line.Vector());
        var shape = Matrix4x4.Identity;
        Action<MeshBuilder, Options> make;
        switch (line.First)
        {
            case "box":
                var size = line.Vector();
                make = (solid, _) => solid.Box(size);
                break;
            case "round":
                var (soft, edge) = (line.Vector(), line.Number());
                make = (solid, _) => solid.RoundBox(soft, edge);
                break;
            case "ball":
                var radius = line.Number();
                if (line.HasNumber) shape = Matrix4x4.CreateScale(1, line.Number() / radius, line.Number() / radius);
                make = (solid, options) => solid.Ball(radius, options.Sides(8), Math.Max(3, options.Sides(8) * 5 / 8));
                break;
            case "rock":
                var radii = line.Vector();
                make = (solid, options) => solid.Rock(radii, options.Rough, options.Soft, options.Seed, options.IsFine);
                break;
            case "rod":
                var direction = line.Vector() - at.Translation;
                var (thick, length) = (line.Number(), direction.Length());
                var top = line.HasNumber ? line.Number() : thick;
                shape = Towards(direction);
                make = (solid, options) => solid.Rod(length, thick, top, options.Sides(6));
                break;
            case "ring":
                var (hoop, wire) = (line.Number(), line.Number());
                make = (solid, options) => solid.Ring(hoop, wire, options.Sides(12), 4);
                break;
            case "turned":
                var profile = line.Points();
                make = (solid, options) => solid.Turned(profile, options.Sides(8));
                break;
            case "cut":
                var (depth, outline) = (line.Number(), line.Points());
                make = (solid, _) => solid.Cut(outline, depth);
                break;
            case "plate":
                var (width, height) = (line.Number(), line.Number());
                make = (solid, _) => solid.Plate(width, height);
                break;
            case "disc":
                var spot = line.Number();
                make = (solid, options) => solid.Disc(spot, spot * 0.12f, options.Sides(8));
                break;
            case "leaf":
                var (leaf, across, bend) = (line.Number(), line.Number(), float.DegreesToRadians(line.Number()));
                make = (solid, options) => solid.Leaf(leaf, across, bend, options.Sides(4));
                break;
            default: throw line.Wrong($"There is no solid {line.First}.");
        }
        var paint = line.PaintOrNone(named);
        var special = new Options(ref line);
        if (paint is not { } color) return;
        foreach (var copy in special.Copies(shape, at, place))
            make(solids.Next(copy, color with { A = special.Glow }), special);
    }

    sealed class Options
    {
        public readonly float Glow, Rough = 0.06f, Soft = 0.5f;
        public readonly int Seed = 1;
        public readonly bool IsFine;
        readonly Matrix4x4 turn = Matrix4x4.Identity;
        readonly bool isPair;
        readonly int sides, around = 1, row = 1;
        readonly Vector3 step;

        public Options(ref TextLine line)
        {
            while (!line.IsAtEnd)
                switch (line.Word("an option"))
                {
                    case "turn":
                        var angles = line.Angles();
                        turn *= Matrix4x4.CreateRotationX(angles.X) * Matrix4x4.CreateRotationY(angles.Y) * Matrix4x4.CreateRotationZ(angles.Z);
                        break;
                    case "scale": turn *= Matrix4x4.CreateScale(line.Vector()); break;
                    case "glow": Glow = line.Number(); break;
                    case "sides": sides = (int)line.Number(); break;
                    case "pair": isPair = true; break;
                    case "around": around = (int)line.Number(); break;
                    case "row": (row, step) = ((int)line.Number(), line.Vector()); break;
                    case "rough": Rough = line.Number(); break;
                    case "soft": Soft = line.Number(); break;
                    case "seed": Seed = (int)line.Number(); break;
                    case "fine": IsFine = true; break;
                    default: throw line.Wrong("There is no such option.");
                }
        }

        public int Sides(int usual) => sides > 0 ? sides : usual;

        public IEnumerable<Matrix4x4> Copies(Matrix4x4 shape, Matrix4x4 at, Matrix4x4 model)
        {
            var inModel = shape * turn * at;
            for (var side = 0; side < (isPair ? 2 : 1); side++)
                for (var circle = 0; circle < around; circle++)
                    for (var i = 0; i < row; i++)
                        yield return inModel * Matrix4x4.CreateTranslation(step * i)
                            * Matrix4x4.CreateRotationY(circle * MathF.Tau / around)
                            * Matrix4x4.CreateScale(side == 0 ? 1 : -1, 1, 1) * model;
        }
    }

    IEnumerable<TextLine> Lines(ModelText text)
    {
        foreach (var line in text.Lines)
            if (line.First == "like")
            {
                var other = line;
                foreach (var inherited in Lines(library.Text(other.Word("a model's name")))) yield return inherited;
            }
            else yield return line;
    }

    // Returns the model's colours by name. The colours in `given` replace the model's own colours of the same name.
    Dictionary<string, Color?> Colors(ModelText text, IReadOnlyDictionary<string, Color?> given)
    {
        var colors = new Dictionary<string, Color?>(given);
        var lines = new Dictionary<string, TextLine>();
        foreach (var each in Lines(text))
        {
            var line = each;
            if (line.First == "color") lines[line.Word("a name")] = line;
        }
        Color? Find(string name, TextLine asker)
        {
            if (!colors.ContainsKey(name) && lines.Remove(name, out var line))
                colors[name] = line.PaintOrNone(other => Find(other, line));
            return Named(name, colors, asker);
        }
        foreach (var (name, line) in lines.ToArray()) Find(name, line);
        return colors;
    }

    Color? Named(string name, Dictionary<string, Color?> own, TextLine line) =>
        own.TryGetValue(name, out var color) || outermostColors.TryGetValue(name, out color) || library.Knows(name, out color) ? color
        : name == "none" ? null : throw line.Wrong($"There is no colour {name}.");

    // Turns an upright solid so that its top points in this direction.
    static Matrix4x4 Towards(Vector3 direction)
    {
        var y = Vector3.Normalize(direction);
        var x = Vector3.Normalize(Vector3.Cross(MathF.Abs(y.Y) > 0.95f ? Vector3.UnitX : Vector3.UnitY, y));
        var z = Vector3.Cross(x, y);
        return new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1);
    }
}
