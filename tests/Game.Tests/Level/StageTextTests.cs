/*
 * Checks how StageText turns a stage file into data: a drawn map, with lines below it that explain
 * its letters and digits. One small text serves nearly all the tests, which parse it whole or with
 * one piece replaced, so a change to it shifts the expected places and line numbers. The last test
 * reads the real files of the game.
 */
using System.Text.RegularExpressions;

namespace Game.Tests;

public class StageTextTests
{
    /// <summary>
    /// A cell is one unit wide, x counts from the left and z from the bottom row, and things stand
    /// in the middle of their cells. The S is in column 7 of the second row from below, which gives
    /// (7.5, 0, 1.5).
    /// </summary>
    const string Small = """
        id 12
        comment small and whole
        #######F#######
        #.............#
        #.oo.2.p...1..#
        #....#####....#
        ####.#   #.r..#
           #.#   #..r.#
        ####.#####.oo.#
        #.L...d.a.....#
        #......S......#
        ###############
        p  spot Ranged elite miniboss patrol walk 1, wait 2.5, look around
        r  spot Ranged|Heavy density 2 group 1 facing 180
        a  plate opens d
        d  door slides 0 -2
        at 3.5 6.25  prop Wall_Angle_30 turn 30
        at 11 2      repulsor force 1 radius 2

        """;

    [Fact]
    public void ParseReadsTheMapAndTheLinesBelowIt()
    {
        var stage = StageText.Parse(Small, "small");

        Assert.Equal((12, "small and whole", new Vector2(15, 10)), (stage.Id, stage.Comment, stage.Size));
        Assert.Equal((new Vector3(7.5f, 0, 1.5f), new Vector3(7.5f, 0, 9.5f), 0f), (stage.Start, stage.Exit, stage.ExitFacing));
        Assert.Equal([new(2.5f, 0, 2.5f)], stage.Lootboxes);

        // Spots come in reading order, from the top row down. The letter r stands on the map
        // twice, so its one line describes two spots.
        Assert.Equal([new(7.5f, 0, 7.5f), new(11.5f, 0, 5.5f), new(12.5f, 0, 4.5f)], stage.Spots.Select(spot => spot.Position));
        var (first, second) = (stage.Spots[0], stage.Spots[1]);
        Assert.Equal((EnemyCategory.Ranged, true, true, 1, 0), (first.Category, first.CanBeElite, first.CanBeMiniboss, first.Density, first.Group));
        // The digit 1 in the patrol is a place on the map, here (11.5, 0, 7.5), while the number
        // after wait is a time.
        Assert.Equal([new(PatrolAction.Walk, new(11.5f, 0, 7.5f), 0), new(PatrolAction.Wait, default, 2.5f),
            new(PatrolAction.LookAround, default, 0)],
            first.Patrol);
        Assert.Equal((EnemyCategory.Ranged | EnemyCategory.Heavy, 2, 1, 180f), (second.Category, second.Density, second.Group, second.Facing));

        // Two neighbouring o cells make one prop, centred on the edge between them: columns 2 and
        // 3 give x = 3. The prop from the line with "at" follows those of the map.
        Assert.Equal([new(WorldElementType.ShortCube1x2, new(3, 0, 7.5f), 90), new(WorldElementType.ShortCube1x2, new(12, 0, 3.5f), 90),
            new(WorldElementType.Wall_Angle_30, new(3.5f, 0, 6.25f), 30)], stage.Props);
        Assert.Equal(new StageDoor(new(6, 2, 7, 3), new(0, 0, -2), 0), Assert.Single(stage.Plates).Door);
        Assert.Equal([new(new(11, 0, 2), 1, 2)], stage.Repulsors);
    }

    [Fact]
    public void TheMapHasSymbolsForLampsAndEnemies()
    {
        // H and R need no line below the map. They bring their own category, density 2 and facing
        // 180, and take their place among the spots between p and r.
        var stage = StageText.Parse(Small.Replace(".2.p...1", "!2.p.HR1"), "small");

        Assert.Equal([(EnemyCategory.Heavy | EnemyCategory.Ranged, 2, 180f), (EnemyCategory.Ranged, 2, 180f)],
            stage.Spots.Skip(1).Take(2).Select(spot => (spot.Category, spot.Density, spot.Facing)));
        Assert.Equal((WorldElementType.Lamp, new Vector3(4.5f, 0, 7.5f)), (stage.Props[1].Type, stage.Props[1].Position));
    }

    [Fact]
    public void TheBorderRunsRoundTheStageFromOneSideOfTheExitToTheOther()
    {
        var stage = StageText.Parse(Small, "small");

        // The line runs through the middle of the outer wall cells. It leaves out 1.5 on either
        // side of the exit at 7.5, and so starts at x = 9 and ends at x = 6.
        Assert.Equal([
            new(9, 0, 9.5f), new(14.5f, 0, 9.5f), new(14.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, 3.5f), new(3.5f, 0, 3.5f),
            new(3.5f, 0, 5.5f), new(0.5f, 0, 5.5f), new(0.5f, 0, 9.5f), new(6, 0, 9.5f)], stage.Border);
        // The blanks in the middle of the map count as wall. With the walls around them, they form one block.
        Assert.Equal([new(5, 3, 10, 7)], stage.Walls);
        Assert.Equal(new(6.3f, 6.5f, 8.7f, 6.5f), stage.CameraArea);
    }

    [Theory]
    [InlineData("id 12", "id twelve", 1, "\"twelve\" is no whole number.")]
    [InlineData("comment small", "note small", 2, "Only \"id\", \"plan\" and \"comment\" may stand above the map.")]
    [InlineData("#......S......#", "#.............#", 3, "The start 'S' must be on the map once, not 0 times.")]
    [InlineData("#.............#", "#.............", 4, "The outer wall is open at column 14.")]
    [InlineData("#.oo.2.p...1..#", "#.oo.2.p...1q.#", 5, "Nothing says what 'q' is.")]
    [InlineData("#.L...d.a.....#\n#......S......#", "###...d.aL....#\n#.#....S......#", 11, "The cell in column 2 cannot be reached from the start.")]
    [InlineData("#######F#######", "#F#############", 3, "The exit needs three cells of straight wall on either side.")]
    [InlineData("walk 1", "walk 3", 13, "The digit 3 must be on the map once, not 0 times.")]
    [InlineData("Ranged|Heavy", "Ranged|Hevy", 14, "There is no category \"Hevy\".")]
    [InlineData("group 1", "grup 1", 14, "A spot has no option \"grup\".")]
    [InlineData("opens d", "opens e", 15, "There is no door 'e'.")]
    [InlineData("turn 30", "turn 30 now", 17, "\"now\" does not belong here.")]
    [InlineData("at 11 2 ", "at 111 2 ", 18, "This place is outside the map.")]
    public void AMistakeInTheTextIsReportedWithItsLineNumber(string right, string wrong, int line, string reason)
    {
        // Only the first match is replaced, and it is escaped so that signs like | and . are taken
        // literally. Lines and columns in the messages count from one: the shortened row has 14
        // signs, and its last is floor at the edge.
        var fault = Assert.Throws<ContentException>(() => StageText.Parse(new Regex(Regex.Escape(right)).Replace(Small, wrong, 1), "stages/12.txt"));

        Assert.Equal($"stages/12.txt({line}): {reason}", fault.Message);
    }

    [Fact]
    public void EveryStageOfTheGameLoads()
    {
        var files = Directory.GetFiles(Path.Combine(ContentLibrary.Game.Root, "stages"), "*.txt");

        // Assert.All passes on an empty list, so a wrong folder would go unnoticed without this.
        Assert.NotEmpty(files);
        // A file must be named after the id inside it, as 12.txt for "id 12".
        Assert.All(files, file => Assert.Equal(Path.GetFileNameWithoutExtension(file), $"{StageText.Read(file).Id}"));
    }
}
