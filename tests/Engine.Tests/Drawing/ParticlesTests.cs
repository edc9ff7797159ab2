/*
 * Checks the life of bursts and streams of particles, and what the visuals add to a SceneDrawing.
 * Add gives the particles their style before the object wakes. The games start from a fixed seed,
 * which lets one test compare the random numbers of two games.
 */
namespace Engine.Tests;

public sealed class ParticlesTests : IDisposable
{
    readonly GameProcess game = new(new() { Seed = 5 });

    public ParticlesTests() => game.Scenes.Enter(new("Test"));

    public void Dispose() => game.Dispose();

    static Particles Add(ParticleStyle style, Action<Particles>? change = null)
    {
        var built = new SceneObject("Particles");
        var particles = built.Add<Particles>();
        particles.Style = style;
        change?.Invoke(particles);
        built.Wake();
        return particles;
    }

    [Fact]
    public void ABurstPlaysEachTimeItsObjectIsSwitchedOn()
    {
        var burst = Add(new() { Burst = 8, Life = new(0.2f, 0.4f) }, burst => burst.WhenEnded = WhenParticlesEnd.SwitchOff);
        game.Run(0.05f);
        // The shortest life is 0.2 s, so after 0.05 s the burst is still complete. The later run
        // goes past the longest life of 0.4 s.
        Assert.Equal(8, burst.Count);
        game.Run(0.5f);
        Assert.False(burst.Object.Active);
        burst.Object.Active = true;
        burst.Object.Position = new(50, 0, 0);      // The burst begins in the next frame, at this new position.
        game.Frame();
        Assert.Equal(8, burst.Count);
        var drawing = new SceneDrawing();
        drawing.Begin(default);
        burst.Draw(drawing);
        // The range lies around the new position, so marks left at the old place near 0 would
        // fail.
        Assert.All(drawing.Effects[(int)EffectLayer.Lights].Items.ToArray(), mark => Assert.InRange(mark.Position.X, 45, 55));
    }

    [Fact]
    public void AStreamCreatesParticlesAtItsRateUntilStopped()
    {
        var stream = Add(new() { Rate = 100, Life = new(10) }, stream => stream.RateFactor = 0.5f);
        game.Run(1);
        // 100 per second times the factor 0.5 gives 50 in one second. Lives of 10 s ensure that
        // none ends during the test, so after Stop the count has to stay the same.
        Assert.InRange(stream.Count, 48, 51);
        stream.Stop();
        var left = stream.Count;
        game.Run(1);
        Assert.Equal(left, stream.Count);
        Assert.True(stream.IsAlive);
        stream.Clear();
        Assert.False(stream.IsAlive);
    }

    [Fact]
    public void ParticlesDoNotChangeTheGamesRandomNumbers()
    {
        Add(new() { Burst = 50 });
        game.Run(0.2f);
        // RandomSource is reached through its type, so the value has to be read before the second
        // game starts.
        var withParticles = RandomSource.Value;
        using var other = new GameProcess(new() { Seed = 5 });
        other.Run(0.2f);
        Assert.Equal(RandomSource.Value, withParticles);
    }

    [Fact]
    public void OnlyActiveObjectsAreDrawn()
    {
        var drawing = new SceneDrawing();
        var line = SceneObject.New("Line").Add<Line>();
        line.SetPoints(new(0, 0, 0), new(0, 0, 1), new(1, 0, 1));
        var ring = SceneObject.New("Ring").Add<Effect>();
        ring.Kind = EffectKind.AgentRing;
        Add(new() { Burst = 3 });
        game.Run(0.05f);
        Draw();
        Assert.Equal((3, 1, 8), (Count(EffectLayer.Lights), Count(EffectLayer.FloorMarks), drawing.Ribbons.Count));
        ring.Object.Active = false;
        line.Object.Destroy();
        game.Frame();
        Draw();
        Assert.Equal((3, 0, 0), (Count(EffectLayer.Lights), Count(EffectLayer.FloorMarks), drawing.Ribbons.Count));

        int Count(EffectLayer layer) => drawing.Effects[(int)layer].Count;

        void Draw()
        {
            // Begin empties the drawing; otherwise the second pass would count 6 lights instead of
            // 3.
            drawing.Begin(new(0, 10, 0));
            foreach (var visual in Visual.All) visual.Draw(drawing);
        }
    }
}
