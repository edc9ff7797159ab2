using System.Numerics;

namespace Engine;

/// <summary>Builds a mesh out of solids. <see cref="Next"/> sets the place and the paint of the solids that follow.</summary>
/// <param name="detail">multiplies the number of sides of round solids; use 2 for things near the camera</param>
public sealed class MeshBuilder(float detail = 1)
{
    readonly List<Vector3> positions = [];
    readonly List<Vector3> normals = [];
    readonly List<Color> colors = [];
    readonly List<int> indices = [];

    Matrix4x4 place = Matrix4x4.Identity;
    Matrix4x4 normalPlace = Matrix4x4.Identity;
    Color paint = Color.White;
    bool isMirrored;

    /// <summary>Sets the place and the paint of the solids that follow. The paint's alpha says how much they glow.</summary>
    public MeshBuilder Next(in Matrix4x4 placeOfNext, Color paintOfNext)
    {
        (place, paint) = (placeOfNext, paintOfNext);
        isMirrored = place.GetDeterminant() < 0;
        Matrix4x4.Invert(place, out var inverse);
        normalPlace = Matrix4x4.Transpose(inverse);
        return this;
    }

    public Mesh Build(bool isDistant = false) => new([.. positions], [.. normals], [.. colors], [.. indices]) { IsDistant = isDistant };

    /// <summary>
    /// A solid that is round when seen from above, such as a vase. The profile gives the radius (x) at each height (y), from the bottom up.
    /// To make a hard edge, give a point twice.
    /// </summary>
    public MeshBuilder Turned(ReadOnlySpan<Vector2> profile, int sides = 8)
    {
        sides = Sides(sides);
        var below = -1;
        for (var i = 0; i < profile.Length; i++)
        {
            var along = profile[Math.Min(i + 1, profile.Length - 1)] - profile[Math.Max(i - 1, 0)];
            var isPole = profile[i].X < 1e-4f;
            var here = positions.Count;
            for (var side = 0; side < (isPole ? 1 : sides); side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
                var outwards = isPole ? new Vector3(0, i == 0 ? -1 : 1, 0) : new Vector3(along.Y * cos, -along.X, along.Y * sin);
                Corner(new(profile[i].X * cos, profile[i].Y, profile[i].X * sin), outwards);
            }
            if (below >= 0) Join(below, here, sides, profile[i - 1].X < 1e-4f, isPole);
            below = here;
        }
        return this;
    }

    public MeshBuilder Ball(float radius, int sides = 8, int rings = 5)
    {
        rings = Sides(rings);
        Span<Vector2> profile = stackalloc Vector2[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * (i / (float)rings - 0.5f));
            profile[i] = new(i is 0 || i == rings ? 0 : cos * radius, sin * radius);
        }
        return Turned(profile, sides);
    }

    /// <summary>A round rod that stands on the origin. A top radius of 0 makes it a cone.</summary>
    public MeshBuilder Rod(float length, float radius, float topRadius, int sides = 6) => topRadius < 1e-4f
        ? Turned([new(0, 0), new(radius, 0), new(radius, 0), new(0, length)], sides)
        : Turned([new(0, 0), new(radius, 0), new(radius, 0), new(topRadius, length), new(topRadius, length), new(0, length)], sides);

    /// <summary>A ring of round wire, which lies flat around the origin.</summary>
    public MeshBuilder Ring(float radius, float wireRadius, int sides = 12, int around = 5)
    {
        around = Sides(around);
        Span<Vector2> profile = stackalloc Vector2[around + 1];
        for (var i = 0; i <= around; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / around - MathF.PI / 2);
            profile[i] = new(radius + cos * wireRadius, sin * wireRadius);
        }
        return Turned(profile, sides);
    }

    public MeshBuilder Box(Vector3 size)
    {
        for (var axis = 0; axis < 3; axis++)
        for (var side = -1; side <= 1; side += 2)
        {
            var (u, v) = Across(axis, side);
            Vector3 Corner(float right, float up) => (Along(axis, side) + u * right + v * up) * size / 2;
            Quad(Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1));
        }
        return this;
    }

    /// <summary>A floor tile with sloping edges. Its top is at the origin.</summary>
    public MeshBuilder Slab(float width, float depth, float edge)
    {
        var (x, z) = (width / 2, depth / 2);
        Vector3 Top(int right, int far) => new((x - edge) * right, 0, (z - edge) * far);
        Vector3 Rim(int right, int far) => new(x * right, -edge, z * far);
        Quad(Top(-1, -1), Top(-1, 1), Top(1, 1), Top(1, -1));
        Quad(Rim(-1, -1), Top(-1, -1), Top(1, -1), Rim(1, -1));
        Quad(Rim(1, -1), Top(1, -1), Top(1, 1), Rim(1, 1));
        Quad(Rim(1, 1), Top(1, 1), Top(-1, 1), Rim(-1, 1));
        Quad(Rim(-1, 1), Top(-1, 1), Top(-1, -1), Rim(-1, -1));
        return this;
    }

    public MeshBuilder RoundBox(Vector3 size, float radius)
    {
        var start = positions.Count;
        var half = size / 2;
        var inner = half - new Vector3(radius);
        for (var axis = 0; axis < 3; axis++)                        // faces
        for (var side = -1; side <= 1; side += 2)
        {
            var (u, v) = Across(axis, side);
            var face = Along(axis, side);
            Vector3 At(float right, float up) => (u * right + v * up) * inner + face * half;
            var first = positions.Count;
            Corner(At(-1, -1), face);
            Corner(At(1, -1), face);
            Corner(At(1, 1), face);
            Corner(At(-1, 1), face);
            Triangle(first, first + 1, first + 2);
            Triangle(first, first + 2, first + 3);
        }

        // Each corner of the box has three vertices, one for each face. This method returns the index of one of them.
        // `signs` chooses the corner: for example, (1, 1, 1) is the corner where x, y and z are largest. `axis` chooses the face.
        int FaceCorner(int axis, Vector3 signs)
        {
            var first = start + (axis * 2 + (signs[axis] > 0 ? 1 : 0)) * 4;
            var (u, v) = Across(axis, signs[axis] > 0 ? 1 : -1);
            var (right, up) = (Vector3.Dot(u, signs) > 0, Vector3.Dot(v, signs) > 0);
            return first + (up ? right ? 2 : 3 : right ? 1 : 0);
        }
        for (var axis = 0; axis < 3; axis++)                        // edges
        for (var a = -1; a <= 1; a += 2)
        for (var b = -1; b <= 1; b += 2)
        {
            var (one, other) = ((axis + 1) % 3, (axis + 2) % 3);
            var low = Along(one, a) + Along(other, b) - Along(axis, 1);
            var high = Along(one, a) + Along(other, b) + Along(axis, 1);
            var outwards = Along(one, a) + Along(other, b);
            TriangleFacing(outwards, FaceCorner(one, low), FaceCorner(other, low), FaceCorner(other, high));
            TriangleFacing(outwards, FaceCorner(one, low), FaceCorner(other, high), FaceCorner(one, high));
        }
        for (var corner = 0; corner < 8; corner++)                  // corners
        {
            var signs = new Vector3((corner & 1) * 2 - 1, (corner & 2) - 1, (corner & 4) / 2 - 1);
            TriangleFacing(signs, FaceCorner(0, signs), FaceCorner(1, signs), FaceCorner(2, signs));
        }
        return this;
    }

    /// <summary>An uneven ball, such as a stone or a tree's crown.</summary>
    /// <param name="soft">how smooth the ball looks: at 0 each triangle looks flat, at 1 the edges between the triangles are invisible</param>
    public MeshBuilder Rock(Vector3 radii, float rough = 0.06f, float soft = 0.5f, int seed = 1, bool isFine = false)
    {
        var (corners, faces) = isFine || detail > 1.5f ? Ico.Fine : Ico.Coarse;
        var places = new Vector3[corners.Length];
        for (var i = 0; i < corners.Length; i++) places[i] = corners[i] * radii * (1 + rough * Noise(i, seed));
        for (var i = 0; i < faces.Length; i += 3)
        {
            var (a, b, c) = (places[faces[i]], places[faces[i + 1]], places[faces[i + 2]]);
            var flat = Vector3.Normalize(Vector3.Cross(b - a, c - a));
            var plain = paint;
            paint *= 1 + 0.05f * Noise(i, seed + 7);
            var first = positions.Count;
            foreach (var place in (ReadOnlySpan<Vector3>)[a, b, c])
                Corner(place, Vector3.Lerp(flat, Vector3.Normalize(place / radii / radii), soft));
            Triangle(first, first + 1, first + 2);
            paint = plain;
        }
        return this;
    }

    /// <summary>A flat rectangle that is visible only from the front (+z).</summary>
    public MeshBuilder Plate(float width, float height)
    {
        var (x, y) = (width / 2, height / 2);
        Quad(new(-x, -y, 0), new(x, -y, 0), new(x, y, 0), new(-x, y, 0));
        return this;
    }

    /// <summary>A round plate that is visible only from the front (+z). Its middle stands out by <paramref name="dome"/>.</summary>
    public MeshBuilder Disc(float radius, float dome = 0, int sides = 8)
    {
        sides = Sides(sides);
        var middle = Corner(new(0, 0, dome), Vector3.UnitZ);
        for (var side = 0; side < sides; side++)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            Corner(new(cos * radius, sin * radius, 0), new(cos * dome, sin * dome, radius));
        }
        for (var side = 0; side < sides; side++) Triangle(middle, middle + 1 + side, middle + 1 + (side + 1) % sides);
        return this;
    }

    /// <summary>A thick sheet cut along an outline, such as a star. The whole outline must be visible from its middle.</summary>
    public MeshBuilder Cut(ReadOnlySpan<Vector2> outline, float depth)
    {
        var signedArea = 0f;
        var middle = Vector2.Zero;
        for (var i = 0; i < outline.Length; i++)
        {
            var next = outline[(i + 1) % outline.Length];
            signedArea += outline[i].X * next.Y - next.X * outline[i].Y;
            middle += outline[i] / outline.Length;
        }
        for (var side = 1; side >= -1; side -= 2)
        {
            var centre = Corner(new(middle, depth / 2 * side), Vector3.UnitZ * side);
            foreach (var point in outline) Corner(new(point, depth / 2 * side), Vector3.UnitZ * side);
            for (var i = 0; i < outline.Length; i++)
                TriangleFacing(Vector3.UnitZ * side, centre, centre + 1 + i, centre + 1 + (i + 1) % outline.Length);
        }
        for (var i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            if (signedArea < 0) (a, b) = (b, a);
            Quad(new(a, depth / 2), new(a, -depth / 2), new(b, -depth / 2), new(b, depth / 2));
        }
        return this;
    }

    /// <summary>A thin leaf that grows upwards from the origin and bends towards +z, by an angle in radians.</summary>
    public MeshBuilder Leaf(float length, float width, float bend, int steps = 4)
    {
        steps = Sides(steps);
        for (var face = 1; face >= -1; face -= 2)
        {
            var (at, slope, first) = (Vector3.Zero, 0f, positions.Count);
            for (var i = 0; i <= steps; i++)
            {
                var (sin, cos) = MathF.SinCos(slope);
                var front = new Vector3(0, -sin, cos);
                var half = Vector3.UnitX * (width / 2 * MathF.Sin(MathF.PI * MathF.Pow(i / (float)steps, 0.75f)));
                if (i == steps) half = Vector3.Zero;
                Corner(at - half, (front - half) * face);
                Corner(at - front * half.X * 0.3f, front * face);
                Corner(at + half, (front + half) * face);
                at += new Vector3(0, cos, sin) * (length / steps);
                slope += bend / steps;

                for (var corner = first + i * 3; corner < first + i * 3 + 2 && i < steps; corner++)
                {
                    if (i > 0) Triangle(corner, corner + (face > 0 ? 1 : 4), corner + (face > 0 ? 4 : 1));
                    if (i < steps - 1) Triangle(corner, corner + (face > 0 ? 4 : 3), corner + (face > 0 ? 3 : 4));
                }
            }
        }
        return this;
    }

    /// <summary>Adds a finished mesh at the current place, and tints it with the current paint.</summary>
    public MeshBuilder Add(Mesh mesh)
    {
        var (start, plain) = (positions.Count, paint);
        for (var i = 0; i < mesh.Positions.Length; i++)
        {
            var color = mesh.Colors[i];
            paint = plain * color with { A = MathF.Max(color.A, plain.A) };
            Corner(mesh.Positions[i], mesh.Normals[i]);
        }
        paint = plain;
        for (var i = 0; i < mesh.Indices.Length; i += 3)
            Triangle(start + mesh.Indices[i], start + mesh.Indices[i + 1], start + mesh.Indices[i + 2]);
        return this;
    }

    /// <summary>Darkens the solids made so far, from this height down to the ground.</summary>
    public MeshBuilder Darken(float height, float strength = 0.4f)
    {
        for (var i = 0; i < positions.Count; i++)
        {
            var low = 1 - Math.Clamp(positions[i].Y / height, 0, 1);
            colors[i] *= 1 - strength * low * low;
        }
        return this;
    }

    int Sides(int sides) => Math.Max(3, (int)MathF.Round(sides * detail));

    int Corner(Vector3 position, Vector3 normal)
    {
        positions.Add(Vector3.Transform(position, place));
        normals.Add(Vector3.Normalize(Vector3.TransformNormal(normal, normalPlace)));
        colors.Add(paint);
        return positions.Count - 1;
    }

    void Triangle(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(isMirrored ? c : b);
        indices.Add(isMirrored ? b : c);
    }

    void TriangleFacing(Vector3 outwards, int a, int b, int c)
    {
        var normal = Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]);
        var isOutside = Vector3.Dot(normal, Vector3.TransformNormal(outwards, normalPlace)) > 0;
        indices.AddRange(isOutside ? [a, b, c] : [a, c, b]);
    }

    void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var normal = Vector3.Cross(b - a, c - a);
        var first = Corner(a, normal);
        Corner(b, normal);
        Corner(c, normal);
        Corner(d, normal);
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
    }

    void Join(int below, int above, int sides, bool isPoleBelow, bool isPoleAbove)
    {
        for (var side = 0; side < sides; side++)
        {
            var next = (side + 1) % sides;
            if (!isPoleBelow) Triangle(below + side, above + (isPoleAbove ? 0 : side), below + next);
            if (!isPoleAbove) Triangle(below + (isPoleBelow ? 0 : next), above + side, above + next);
        }
    }

    static Vector3 Along(int axis, float side) => axis switch { 0 => new(side, 0, 0), 1 => new(0, side, 0), _ => new(0, 0, side) };

    // Two directions along a face. U x V points out of it.
    static (Vector3 U, Vector3 V) Across(int axis, float side) => side > 0
        ? (Along((axis + 1) % 3, 1), Along((axis + 2) % 3, 1))
        : (Along((axis + 2) % 3, 1), Along((axis + 1) % 3, 1));

    // Returns a number from -1 to 1 that looks random, but is always the same for the same index and seed.
    static float Noise(int index, int seed)
    {
        var bits = (uint)(index * 374761393 + seed * 668265263);
        bits = (bits ^ bits >> 13) * 1274126177;
        return (bits >> 8 & 0xFFFF) / 32767.5f - 1;
    }

    // Balls of 20 and of 80 triangles.
    static class Ico
    {
        public static readonly (Vector3[] Corners, int[] Faces) Coarse = Start();
        public static readonly (Vector3[] Corners, int[] Faces) Fine = Cut(Coarse);

        static (Vector3[], int[]) Start()
        {
            var gold = (1 + MathF.Sqrt(5)) / 2;
            Vector3[] corners =
            [
                new(-1, gold, 0), new(1, gold, 0), new(-1, -gold, 0), new(1, -gold, 0), new(0, -1, gold), new(0, 1, gold),
                new(0, -1, -gold), new(0, 1, -gold), new(gold, 0, -1), new(gold, 0, 1), new(-gold, 0, -1), new(-gold, 0, 1),
            ];
            return ([.. corners.Select(Vector3.Normalize)],
            [
                0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
                3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
            ]);
        }

        static (Vector3[], int[]) Cut((Vector3[] Corners, int[] Faces) ball)
        {
            var corners = ball.Corners.ToList();
            var middles = new Dictionary<(int, int), int>();
            int Middle(int a, int b)
            {
                var key = (Math.Min(a, b), Math.Max(a, b));
                if (middles.TryGetValue(key, out var known)) return known;
                corners.Add(Vector3.Normalize(corners[a] + corners[b]));
                return middles[key] = corners.Count - 1;
            }
            var faces = new List<int>();
            for (var i = 0; i < ball.Faces.Length; i += 3)
            {
                var (a, b, c) = (ball.Faces[i], ball.Faces[i + 1], ball.Faces[i + 2]);
                var (ab, bc, ca) = (Middle(a, b), Middle(b, c), Middle(c, a));
                faces.AddRange([a, ab, ca, b, bc, ab, c, ca, bc, ab, bc, ca]);
            }
            return ([.. corners], [.. faces]);
        }
    }
}
