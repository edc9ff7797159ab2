/*
 * Checks the life of scene objects and scenes: when hooks run, in which order, and what happens on
 * destruction, failure and a change of scene. Diary components write each hook call into a list,
 * which the objects of a tree share, so the list shows the order across objects. Scene loads and
 * delayed hooks take effect in game.Frame, so the tests step the game by hand and look at the list
 * in between.
 */
namespace Engine.Tests;

public sealed class LifeTests : IDisposable
{
    readonly GameProcess game = new(new() { Scenes = new Dictionary<string, Action<Scene>> { ["Empty"] = _ => { }, ["Other"] = _ => { },
        ["Broken"] = _ => throw new InvalidDataException("no floor"), ["Large"] = FillInParts } });

    public LifeTests()
    {
        // Load only asks for the scene; the frame after it enters the scene. Each test therefore
        // starts inside "Empty".
        Scenes.Load("Empty");
        game.Frame();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Notes each hook as "name hook", for example "a created". A test can replace pages by a
    /// shared list before the object wakes.
    /// </summary>
    sealed class Diary : Component
    {
        public List<string> pages = [];
        public Action<string>? onPage;

        protected override void Created() => Write("created");
        protected override void Enabled() => Write("enabled");
        protected override void Started() => Write("started");
        protected override void FixedStep() => Write("step");
        protected override void Frame() => Write("frame");
        protected override void LateFrame() => Write("late");
        protected override void LaidOut() => Write("laid out");
        protected override void Disabled() => Write("disabled");
        protected override void Destroyed() => Write("destroyed");

        /// <summary>The engine calls only the <c>Frame</c> method without a parameter, never this one.</summary>
        public void Frame(int page) => pages.RemoveAt(page);

        void Write(string what)
        {
            pages.Add($"{Name} {what}");
            // Called after the page is written, so a test can throw or destroy objects in the
            // middle of a hook and still find the entry.
            onPage?.Invoke(what);
        }
    }

    /// <summary>
    /// Returns parent "a" with child "b", both writing into the same list. Neither is awake yet:
    /// hooks begin with Wake or with a living parent.
    /// </summary>
    static SceneObject Tree(List<string> pages)
    {
        var root = new SceneObject("a");
        root.Add<Diary>().pages = pages;
        new SceneObject("b") { Parent = root }.Add<Diary>().pages = pages;
        return root;
    }

    [Fact]
    public void ATreeWakesImmediatelyAndStartsInTheNextFrame()
    {
        List<string> pages = [];
        var root = Tree(pages);
        Assert.Empty(pages);
        root.Wake();
        // The whole tree is created before any of it is enabled, parent before child. A component
        // can thus count on the others being created when it is enabled.
        Assert.Equal(["a created", "b created", "a enabled", "b enabled"], pages);
        pages.Clear();
        // A frame of 0.02 s is long enough for one fixed step. The tests with frames of 0.001 s
        // get none, so "step" is missing from their lists.
        game.Frame(0.02f);
        Assert.Equal(["a started", "b started", "a step", "b step", "a frame", "b frame", "a late", "b late", "a laid out", "b laid out"], pages);
    }

    [Fact]
    public void TheOldSceneStaysIfTheNextOneFailsToLoad()
    {
        var load = Scenes.Load("Broken");
        game.Frame();
        // The exception of the scene's builder does not come out of Frame; it is kept in the load
        // and logged.
        Assert.Equal("no floor", load.Fault?.Message);
        Assert.True(Scenes.IsLoaded("Empty") && game.Log.Has(LogLevel.Error, "no floor"));
        // A failed load must not block the next one.
        Scenes.Load("Other");
        game.Frame();
        Assert.True(Scenes.IsLoaded("Other"));
    }

    [Fact]
    public void AnObjectAddedToALivingParentWakesInTheNextFrame()
    {
        List<string> pages = [];
        var parent = SceneObject.New("parent");
        // Setting a living parent does not wake the tree at once, unlike Wake; the next frame does
        // it, before the start hooks.
        Tree(pages).Parent = parent;
        game.Frame(0.01f);
        Assert.Equal(["a created", "b created", "a enabled", "b enabled", "a started", "b started"], pages.Take(6));
    }

    [Fact]
    public void AnObjectSwitchedOffAndOnDoesNotStartAgain()
    {
        List<string> pages = [];
        var root = Tree(pages).Wake();
        game.Frame(0.001f);
        pages.Clear();
        // Both hooks run inside the assignment, without a frame, and for the children too.
        root.Active = false;
        root.Active = true;
        Assert.Equal(["a disabled", "b disabled", "a enabled", "b enabled"], pages);
        pages.Clear();
        game.Frame(0.001f);
        Assert.DoesNotContain("a started", pages);
        Assert.Contains("a frame", pages);
    }

    [Fact]
    public void TheCreationHookOfAnInactiveChildRunsWhenTheChildIsSwitchedOn()
    {
        List<string> pages = [];
        var root = Tree(pages);
        // Switched off before the tree wakes, the child misses its creation hook, which is made up
        // for when it is switched on.
        root.Children[0].Active = false;
        root.Wake();
        Assert.DoesNotContain("b created", pages);
        root.Children[0].Active = true;
        Assert.Equal(["b created", "b enabled"], pages[^2..]);
    }

    [Fact]
    public void ADestroyedObjectIsGoneImmediatelyAndItsHooksRunAtTheEndOfTheFrame()
    {
        List<string> pages = [];
        var root = Tree(pages).Wake();
        var child = root.Children[0];
        game.Frame(0.001f);
        pages.Clear();
        // Destroy takes the child out of the tree at once but delays its last hooks to the end of
        // the frame. Its frame hooks no longer run.
        child.Destroy();
        Assert.False(child.Exists());
        Assert.Empty(root.Children);
        Assert.Empty(pages);
        game.Frame(0.001f);
        Assert.Equal(["a frame", "a late", "a laid out", "b disabled", "b destroyed"], pages);
        // DestroyNow runs the last hooks before it returns.
        root.DestroyNow();
        Assert.Equal(["a disabled", "a destroyed"], pages[^2..]);
        Assert.Null(Scenes.Active.FindFirst<Diary>());
    }

    [Fact]
    public void AnObjectDestroyedInItsFirstFrameNeverStarts()
    {
        List<string> pages = [];
        // The child has been created and enabled by Wake, so it still gets its disabled and
        // destroyed hooks, but no start.
        Tree(pages).Wake().Children[0].Destroy();
        game.Frame(0.001f);
        Assert.Equal(["a created", "b created", "a enabled", "b enabled", "a started", "a frame", "a late", "a laid out", "b disabled",
            "b destroyed"], pages);
    }

    [Fact]
    public void AHookThatFailsIsLoggedAndTheOthersGoOn()
    {
        List<string> pages = [];
        var root = Tree(pages);
        // The parent throws in its frame hook, which comes before the child's; the child must
        // still get its own.
        root.Get<Diary>()!.onPage = what => { if (what == "frame") throw new InvalidOperationException("broken"); };
        root.Wake();
        game.Frame(0.001f);
        Assert.Contains("b frame", pages);
        Assert.True(game.Log.Has(LogLevel.Error, "broken"));
    }

    [Fact]
    public void AFrameHookDoesNotRunIfItsObjectWasJustDestroyed()
    {
        List<string> pages = [];
        var root = Tree(pages);
        // The child is destroyed after the round of frame hooks has begun but before its turn, so
        // the engine has to check each object just before the call.
        root.Get<Diary>()!.onPage = what => { if (what == "frame") root.Children[0].DestroyNow(); };
        root.Wake();
        game.Frame(0.001f);
        Assert.DoesNotContain("b frame", pages);
    }

    static readonly PerProcess<Radio> radio = new();

    sealed class Radio
    {
        public Action? played;
    }

    /// <summary>
    /// Adds a handler and does not remove it, so the handler is still there when the scene is
    /// unloaded.
    /// </summary>
    sealed class Listener : Component
    {
        protected override void Enabled() => radio.Value.played += Hear;
        void Hear() { }
    }

    [Fact]
    public void HandlersOfAnUnloadedSceneAreRemovedAndLogged()
    {
        SceneObject.New("listener").Add<Listener>();
        Scenes.Load("Other");
        game.Frame();
        // Unloading removes the handler, which would otherwise keep the dead component reachable,
        // and the warning names its type and method.
        Assert.Null(radio.Value.played);
        Assert.True(game.Log.Has(LogLevel.Warning, "Listener.Hear"));
        Assert.True(Scenes.IsLoaded("Other"));
    }

    [Fact]
    public void ASceneLoadedInTheBackgroundWaitsForPermissionToBegin()
    {
        var load = Scenes.LoadInBackground("Other");
        game.Frame();
        // Progress stops at 0.9 while the load waits for MayEnter; the old scene stays active
        // until then.
        Assert.Equal(0.9f, load.Progress);
        Assert.True(Scenes.IsLoaded("Empty"));
        load.MayEnter = true;
        game.Frame();
        Assert.True(load.IsDone);
        Assert.True(Scenes.IsLoaded("Other"));
    }

    [Fact]
    public void ALargeSceneLoadedInTheBackgroundIsBuiltOverSeveralFrames()
    {
        var load = Scenes.LoadInBackground("Large");
        var progress = new List<float>();
        for (var frame = 0; frame < 3; frame++)
        {
            game.Frame();
            progress.Add(load.Progress);
        }
        // The two delayed parts are spread over the frames, and the third frame reaches the
        // waiting point at 0.9.
        Assert.Equal([0, 0, 0.9f], progress);
        load.MayEnter = true;
        game.Frame();
        Assert.Equal(2, Scenes.Active.Roots.Count);
        Scenes.Load("Empty");
        game.Frame();
        // Scenes.Load builds the same scene in a single frame.
        Scenes.Load("Large");
        game.Frame();
        Assert.Equal(2, Scenes.Active.Roots.Count);
    }

    static void FillInParts(Scene scene)
    {
        // Later puts off the work, so a background load can divide it among frames. Each part adds
        // one root object.
        for (var part = 0; part < 2; part++) scene.Later(() => scene.Add(new SceneObject("Part")));
    }
}
