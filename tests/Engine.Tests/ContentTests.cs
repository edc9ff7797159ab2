/*
 * Checks how JSON files become typed records and templates, by writing small files into a
 * temporary folder and reading them with a ContentLibrary. BeastData and Bite are the records, and
 * the recipe Kennel with Door and Bowl is the object that template files adjust. The tests cover
 * inheritance, references between records, the place named in an error, and the reloading of files
 * while a game runs. The files must be written before the library reads them, except in the test
 * of saving, which changes them afterwards on purpose.
 */
namespace Engine.Tests;

public sealed class ContentTests : IDisposable
{
    /// <summary>
    /// The numbers differ from the order of declaration, so a test can tell that records come
    /// sorted by value: Dog, Cat, Wolf.
    /// </summary>
    public enum Beast { Cat = 2, Dog = 1, Wolf = 3 }

    /// <summary>
    /// The initial values count as well: a field that neither the file nor its ancestors set keeps
    /// them, such as the 4 legs of Dog.
    /// </summary>
    [ContentOf("beasts")]
    public sealed class BeastData
    {
        [FileName] public Beast id;
        public int legs = 4;
        public float size;
        public Color fur = Color.White;
        public Ease leap;
        public BeastData? friend;
        public List<Beast> hunts = [];
        public Bite bite = new();
        /// <summary>
        /// The limit holds for the elements of the array, not for its length: [3, 0] is a fault
        /// because of the 0, while an empty array is the default.
        /// </summary>
        [AtLeast(1)] public int[] litters = [];
    }

    public sealed class Bite
    {
        public int teeth = 10;
        public bool hurts;
    }

    /// <summary>
    /// The test framework creates a new instance for each test, so tests never see each other's
    /// files.
    /// </summary>
    readonly string root = Directory.CreateTempSubdirectory("content").FullName;

    public ContentTests() => Directory.CreateDirectory(Path.Combine(root, "beasts"));

    public void Dispose() => Directory.Delete(root, recursive: true);

    void Write(string name, string text) => File.WriteAllText(Path.Combine(root, "beasts", name + ".json"), text);

    [Fact]
    public void RecordsCanInheritFieldsAndReferToEachOther()
    {
        Write("Hunter", """{ "hunts": ["Cat"] }""");
        Write("Hound", """{ "inherits": "Hunter", "size": 1.5, "bite": { "teeth": 42 } }""");
        Write("Dog", """{ "inherits": "Hound", "friend": "Cat", "bite": { "hurts": true } }""");
        Write("Wolf", """{ "inherits": "Dog", "hunts": [], "fur": "#808080", "leap": "OutBack(2)" } // grey""");
        Write("Cat", """{ "friend": "Dog", "legs": 3.0 }""");
        var beasts = new ContentLibrary(root).All<BeastData>();
        // Hunter and Hound are missing here: their names are no Beast, so they only pass on
        // fields.
        Assert.Equal([Beast.Dog, Beast.Cat, Beast.Wolf], beasts.Select(beast => beast.id));
        var (dog, cat, wolf) = (beasts[0], beasts[1], beasts[2]);
        // The two records refer to each other, so each must exist before its friend can be filled
        // in.
        Assert.Same(cat, dog.friend);
        Assert.Same(dog, cat.friend);
        // Nested objects merge field by field: teeth comes from Hound and hurts from Dog. The 3.0
        // of Cat is accepted as a whole number.
        Assert.Equal((1.5f, 42, true, 4, 3), (dog.size, dog.bite.teeth, dog.bite.hurts, dog.legs, cat.legs));
        // A list replaces the inherited one instead of adding to it, so an empty list clears it.
        Assert.Empty(wolf.hunts);
        Assert.Equal([Beast.Cat], dog.hunts);
        Assert.Equal((42, true), (wolf.bite.teeth, wolf.bite.hurts));
        Assert.Equal((Ease.OutBack.Overshoot(2), Ease.OutQuad), (wolf.leap, dog.leap));
    }

    [Theory]
    [InlineData("{\n \"legs\": 4,\n \"wings\": 2 }", "content/beasts/Cat.json(3): BeastData has no field wings.")]
    [InlineData("{\n \"hunts\": [\n  \"Mouse\"] }", "content/beasts/Cat.json(3): There is no Beast Mouse.")]
    [InlineData("{ \"friend\": \"Wolf\" }", "content/beasts/Cat.json(1): There is no BeastData Wolf.")]
    [InlineData("{\n \"legs\": \"four\" }", "content/beasts/Cat.json(2): A whole number was expected, not \"four\".")]
    [InlineData("{ \"fur\": \"grey\" }", "content/beasts/Cat.json(1): A colour like \"#22E1F2\" was expected, not \"grey\".")]
    [InlineData("{ \"leap\": \"far\" }", "content/beasts/Cat.json(1): An ease like \"OutBack\" or \"OutBack(2)\" was expected, not \"far\".")]
    [InlineData("{\n \"legs\": 4\n \"size\": 2 }", "content/beasts/Cat.json(3): ")]
    [InlineData("{ \"inherits\": \"Lion\" }", "content/beasts/Cat.json: There is no Lion to inherit.")]
    public void AnErrorNamesItsFileAndLine(string text, string problem)
    {
        Write("Cat", text);
        // The library is created before Throws calls the delegate, so the exception has to come
        // from All and not from the constructor.
        var error = Assert.Throws<ContentException>(new ContentLibrary(root).All<BeastData>);
        // Only the start is compared, because the case with the missing comma fixes just the file
        // and line and leaves the rest of the message open.
        Assert.StartsWith(problem, error.Problems[0].ToString());
    }

    [Fact]
    public void ACheckReportsEveryFaultInEveryFile()
    {
        Write("Dog", """{ "litters": [1, 2] }""");
        Write("Cat", """{ "litters": [3, 0], "legs": true, "size": "small" }""");
        Write("Mouse", "{}");
        var problems = new ContentLibrary(root).Check([typeof(BeastData)]);
        // Three faults are in Cat (the 0, the legs and the size) and one is the unused Mouse.
        // Reading therefore has to go on after a fault, even within one file.
        Assert.Equal(4, problems.Count);
        Assert.Contains(problems, problem => problem.ToString() == "content/beasts/Cat.json(1): At least 1 was expected, not 0.");
        Assert.Contains(problems, problem => problem.ToString()
            == "content/beasts/Mouse.json: This file is never used: its name is no Beast, and no other file inherits it.");
    }

    [Recipes]
    public static class Shapes
    {
        public static SceneObject Kennel()
        {
            var kennel = new SceneObject("Kennel");
            kennel.Add<Door>();
            // The bowl hangs on a child object, so a template has to look below the root to find
            // the component it names.
            new SceneObject("Bowl") { Parent = kennel }.Add<Bowl>();
            return kennel;
        }
    }

    public sealed class Door : Component
    {
        public float width = 1;
        public BeastData? owner;
        public Template? key;
    }

    public sealed class Bowl : Component
    {
        public int litres;
    }

    [Fact]
    public void ATemplateFileSetsTheFieldsOfItsComponents()
    {
        Write("Dog", "{}");
        void Template(string name, string text) =>
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(root, "templates", "homes")).FullName, name + ".json"), text);
        Template("Small", """{ "recipe": "Kennel", "Door": { "width": 0.5, "owner": "Dog" }, "Bowl": { "litres": 2 } }""");
        // Large sets only the key of its Door, so the width of 0.5 and the owner must come from
        // Small.
        Template("Large", """{ "inherits": "Small", "scale": 2, "Door": { "key": "Small" } }""");
        Template("Wrong", "{ \"inherits\": \"Small\",\n \"Window\": {} }");
        var content = new ContentLibrary(root);
        using var game = new GameProcess();
        var large = content.Template<Door>("Large");
        Assert.Equal((0.5f, Beast.Dog, 2f, 2), (large.Sample.width, large.Sample.owner!.id, large.Sample.Object.LocalScale.X,
            large.Sample.Object.GetInChildren<Bowl>(inactiveToo: true)!.litres));
        Assert.Same(content.Template("Small"), large.Sample.key);
        // The faulty entry stands on the second line of Wrong itself, so the error names that file
        // and not the inherited Small.
        Assert.Equal("content/templates/homes/Wrong.json(2): The recipe makes no Window.",
            Assert.Throws<ContentException>(() => content.Template("Wrong").Sample).Message);
    }

    [Fact]
    public void SavingAContentFileChangesTheRunningGame()
    {
        Write("Dog", """{ "friend": "Cat", "legs": 3 }""");
        Write("Cat", """{ "inherits": "Dog" }""");
        using var game = new GameProcess();
        var library = new ContentLibrary(root);
        var (dog, cat) = (library.Get<BeastData>("Dog")!, library.Get<BeastData>("Cat")!);
        var saved = new List<string>();
        library.Saved += saved.Add;
        library.Watch();

        Write("Dog", """{ "size": 2 }""");
        PlayUntil(() => saved.Count > 0);
        Assert.Equal(["beasts/Dog.json"], saved);
        // Fields that the new text leaves out return to their initial values: legs goes from 3 to
        // 4 and friend to null. Cat inherits Dog, so its size changes too, though only Dog was
        // saved.
        Assert.Equal((2, 4, null, 2), (dog.size, dog.legs, dog.friend, cat.size));
        // Objects in the game may hold the record, so a reload has to fill the same instance.
        Assert.Same(dog, library.Get<BeastData>("Dog"));

        Write("Dog", """{ "size": 3, "legs": "many" }""");
        PlayUntil(() => saved.Count > 1);
        Assert.True(game.Log.Has(LogLevel.Error, "content/beasts/Dog.json(1): A whole number was expected"));
        // The new size of 3 was valid, but a file with a fault must change nothing, not even in
        // part.
        Assert.Equal(2, dog.size);

        // A change on disk is noticed at no fixed moment, so frames run until the condition holds.
        // The result of SpinUntil is not used: after five minutes the wait ends, and the
        // assertions that follow report the failure.
        void PlayUntil(Func<bool> holds) => SpinWait.SpinUntil(() =>
        {
            game.Frame();
            return holds();
        }, TimeSpan.FromMinutes(5));
    }
}
