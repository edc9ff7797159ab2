/*
 * Feeds short model texts to a ModelLibrary and checks the meshes, points, parts and error
 * messages that come out. Read turns the given lines into one library under the name test.model,
 * and Get or Build then yields a model. Volume is the main measure for solids, because one number
 * shows both gaps and wrongly wound triangles.
 */
namespace Engine.Tests;

public class ModelTests
{
    [Theory]
    [InlineData("box 1 2 3  1 1 1  #808080", 1f)]
    [InlineData("round 0 0 0  1 1 1  .05  #808080", 0.98f)]
    [InlineData("ball 3 0 0  1  #808080  sides 24", 4.1f)]
    [InlineData("rod 0 0 0  0 0 4  .5  #808080  sides 24", 3.1f)]
    [InlineData("ring 0 0 0  2 .5  #808080  sides 32", 6.3f)]
    [InlineData("cut 0 0 0  .5  0,0 2,0 2,1 0,1  #808080", 1f)]
    [InlineData("cut 0 0 0  .5  0,1 2,1 2,0 0,0  #808080", 1f)]
    [InlineData("box 1 0 0  1 1 1  #808080  turn 10 20 30  pair", 2f)]
    [InlineData("rock 0 0 0  1 1 1  #808080  rough 0 around 3", 7.6f)]
    public void Every_solid_is_closed_and_its_triangles_face_outwards(string line, float volume)
    {
        var mesh = Read("model Thing", line).Get("Thing").Mesh;
        // The range allows for flat facets, which cut a little off round solids: the ball of
        // radius 1 has 4.19 in theory and 4.1 is expected. The two cut outlines run in opposite
        // directions and must still give the same positive volume.
        Assert.InRange(Volume(mesh), volume * 0.93f, volume * 1.05f);
    }

    [Theory]
    [InlineData(45, 1f)]
    [InlineData(91, 0.577f)]
    [InlineData(180, 0.577f)]
    public void Corners_of_a_box_share_a_direction_only_if_its_sides_meet_at_a_smaller_angle(float angle, float upwards)
    {
        var box = Read("model Thing", "box 0 0 0  1 1 1  #808080").Get("Thing").Mesh;
        var smooth = MeshNormalSolver.SmoothNormals(box.Positions, box.Normals, angle);
        // The sides of a box meet at 90 degrees. A limit of 45 leaves the upper side's normal at
        // (0, 1, 0), while 91 blends three sides into (1, 1, 1) / √3, whose Y is 0.577.
        Assert.Equal(upwards, smooth[Array.IndexOf(box.Normals, Vector3.UnitY)].Y, 0.001f);
    }

    [Fact]
    public void A_model_can_inherit_shapes_and_change_colours()
    {
        var library = Read(
            "color steel #808080",
            "model Gun", "color grip steel", "point muzzle 0 0 1", "box 0 0 0 1 1 1 grip glow .5", "box 2 0 0 1 1 1 steel*.5",
            "model Better", "like Gun", "color grip #FF0000", "part charm", "ball 0 0 0 1 steel",
            "model Pair paint", "use Better 0 1 0 pair", "box 0 0 0 1 1 1 paint");

        // The first box comes from Gun, but its grip is the red that Better sets, and glow .5 ends
        // up in the alpha.
        Assert.Equal(new Color(1, 0, 0, 0.5f), library.Get("Better").Mesh.Colors[0]);
        Assert.Equal(Vector3.UnitZ, library.Get("Better").Point("muzzle"));
        Assert.Equal(2, library.Get("Better").Parts.Count);
        var without = library.Build("Better", paints: new Dictionary<string, Color?> { ["grip"] = null });
        // A null paint leaves out the shapes of that colour. The grip box goes, the steel box
        // stays with 6 * 2 triangles, and the ball isn't counted because it belongs to the charm
        // part.
        Assert.Equal(12, without.Mesh.TriangleCount);
    }

    [Theory]
    [InlineData("box 1 2 3  1 1", "Here a number is missing.")]
    [InlineData("bxo 1 2 3", "There is no solid bxo.")]
    [InlineData("ball 1 2 3  1  blue", "There is no colour blue.")]
    [InlineData("ball 1 2 3  1  #0000FF  shiny", "There is no such option.")]
    public void An_error_in_a_model_names_its_file_and_line(string line, string why)
    {
        var fault = Assert.Throws<ContentException>(() => Read("model Thing", line).Get("Thing"));
        Assert.Equal($"test.model(2): {why}", fault.Message);
    }

    static ModelLibrary Read(params string[] lines)
    {
        var library = new ModelLibrary();
        library.Add("test.model", lines);
        return library;
    }

    static float Volume(Mesh mesh)
    {
        var sum = 0f;
        // Each triangle spans a tetrahedron with the origin, whose signed volume is a · (b × c) /
        // 6. For a closed mesh the parts outside the solid cancel, so its place doesn't matter.
        // Triangles wound inwards make the sum negative, and a missing one usually shifts it.
        for (var i = 0; i < mesh.Indices.Length; i += 3)
            sum += Vector3.Dot(mesh.Positions[mesh.Indices[i]],
                Vector3.Cross(mesh.Positions[mesh.Indices[i + 1]], mesh.Positions[mesh.Indices[i + 2]])) / 6;
        return sum;
    }
}
