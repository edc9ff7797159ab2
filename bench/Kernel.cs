/*
 * Fills a scene with moving, partly nested objects, then times its frames, the bytes a frame
 * allocates and the frame that follows a load. The saving benchmark runs last.
 */
namespace Bench;

/// <summary>Measures how quickly a large scene loads and runs.</summary>
static class Kernel
{
    const int Objects = 2000;
    const int Tweens = 300;

    sealed class Walks : Component
    {
        protected override void Frame() => Object.LocalPosition += new Vector3(Time.Delta, 0, 0);
    }

    sealed class Counts : Component
    {
        int steps;
        protected override void FixedStep() => steps++;
        protected override void LateFrame() => steps++;
    }

    public static void Run()
    {
        using var game = new GameProcess(new() { Scenes = new Dictionary<string, Action<Scene>> { ["Large"] = Fill } });
        Scenes.Load("Large");
        game.Frame();
        foreach (var mover in Scenes.Active.FindAll<Walks>().Take(Tweens)) mover.Object.ScaleTo(1.5f, seconds: 0.7f).BackAndForth();
        var frame = new Measure(() => game.Frame(), rounds: 3000, warmUp: 1000);
        Measure.Report($"frame with {Objects} objects, median", frame.Median, 0.5);
        Measure.Report($"frame with {Objects} objects, p99", frame.P99, frame.Median * 3);
        // A goal of 0 is met only if none of the 500 counted rounds allocates on this thread.
        Measure.Report($"memory allocated by a frame with {Objects} objects", Measure.Allocated(() => game.Frame(), 500), 0, "bytes");
        // The load is requested before the clock starts, so the time covers only the frame after
        // it.
        var load = new Measure(() => game.Frame(), rounds: 60, warmUp: 10, before: () => Scenes.Load("Large"));
        Measure.Report($"loading a scene with {Objects} objects, median", load.Median, 30);
        Measure.Report($"loading a scene with {Objects} objects, p99", load.P99, 30);
        KernelSave.Run();
    }

    static void Fill(Scene scene)
    {
        SceneObject? parent = null;
        for (var i = 0; i < Objects; i++)
        {
            var created = new SceneObject($"Object {i}");
            // Each tenth object is a root and the next nine are its children: 0 holds 1 to 9, 10
            // holds 11 to 19. Object 0 sets the parent before any child needs it.
            if (i % 10 == 0) scene.Add(parent = created);
            else created.Parent = parent;
            created.Add<Walks>();
            if (i % 2 == 0) created.Add<Counts>();
        }
    }
}
