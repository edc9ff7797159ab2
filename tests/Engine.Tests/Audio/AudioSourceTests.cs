/*
 * Tests audio sources in a scene with a main camera and a radio that plays a clip of one second.
 * The game runs for set times, and the tests then read the state of the source or render sound
 * from the current mixer.
 */
namespace Engine.Tests;

public class AudioSourceTests : IDisposable
{
    readonly GameProcess game = new();
    readonly AudioSource source;

    public AudioSourceTests()
    {
        game.Scenes.Enter(new("Test"));
        SceneObject.New("Eye").Add<Camera>().Object.Tag = Camera.MainTag;
        source = SceneObject.New("Radio").Add<AudioSource>();
        source.Clip = new("Hum", [.. Enumerable.Range(0, AudioClip.SampleRate).Select(i => MathF.Sin(i * 0.02f))]);
        (source.MinDistance, source.MaxDistance) = (2, 12);
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The delay counts as playing. With 0.5 s of delay, the clip is at 0.5 s after 1 s and has
    /// ended after 1.6 s, although the time scale is 0.
    /// </summary>
    [Fact]
    public void TheTimeScaleDoesNotSlowSounds()
    {
        Time.Scale = 0;
        source.Play(delay: 0.5f);
        game.Run(0.4f);
        Assert.True(source.IsPlaying);
        game.Run(0.6f);
        Assert.Equal(0.5f, source.Position, 0.05f);
        game.Run(0.6f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void SwitchingASourceOffEndsItsSound()
    {
        // Looping rules out that the sound just ended by itself, as 3 s are longer than the clip.
        source.Loop = true;
        source.Play();
        game.Run(3);
        Assert.True(source.IsPlaying);
        source.Object.Active = false;
        Assert.False(source.IsPlaying);
        source.Play();
        Assert.False(source.IsPlaying);
    }

    [Theory]
    [InlineData(0, 100, 0, 1, 1)]           // with SpatialBlend 0 the position does not matter
    [InlineData(1, 0, 2, 1, 1)]             // straight ahead, at MinDistance
    [InlineData(1, 7, 0, 0, 0.5f)]          // to the right, half way between MinDistance and MaxDistance
    [InlineData(1, -12, 0, 0, 0)]           // at MaxDistance
    public void ASourceIsHeardFromItsPlace(float blend, float x, float z, float left, float right)
    {
        source.Loop = true;
        source.SpatialBlend = blend;
        source.Object.Position = new(x, 0, z);
        source.Play();
        game.Frame();
        var sound = new float[9600];
        Mixer.Current.Render(sound);
        // Overwrites the first block, so only the second is checked. Left and right samples
        // alternate, with left at the even indices.
        Mixer.Current.Render(sound);
        // A full peak of 1 comes out as about 0.93. The half-loud case stays below 0.7 and is
        // expected unchanged.
        var most = 0.7f + 0.3f * MathF.Tanh(1);
        Assert.Equal(left * most, sound.Where((_, i) => i % 2 == 0).Max(), 0.05f);
        Assert.Equal(right * (right < 0.7f ? 1 : most), sound.Where((_, i) => i % 2 == 1).Max(), 0.05f);
    }

    [Fact]
    public void ATweenCanChangeTheCutoffOfALowPassFilter()
    {
        Mixer.Current.AddGroup("Music", lowPasses: ["musicCutoff"]);
        // The tween runs in real time, so it ends within the 0.4 s in spite of the time scale 0.
        Mixer.Current.Turn("musicCutoff", 400, 0.3f).RealTime();
        Time.Scale = 0;
        game.Run(0.4f);
        Assert.Equal(400, Mixer.Current.Get("musicCutoff"));
    }
}
