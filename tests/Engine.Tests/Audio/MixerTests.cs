/*
 * Tests a mixer directly, without a game process, by playing pure tones and measuring what it
 * renders. Render and Skip move the mixer's time on, so the order of calls in a test decides which
 * stretch of sound is measured. The tones have a peak of 0.5 and thus a loudness of 0.5 / √2,
 * about 0.35, which explains the range from 0.3 to 0.4.
 */
namespace Engine.Tests;

public class MixerTests
{
    static readonly AudioClip High = Tone(8000, 1), Low = Tone(100, 1);
    readonly Mixer mixer = new();

    [Fact]
    public void AMuffledGroupLosesItsHighTonesAndKeepsItsLowOnes()
    {
        var music = mixer.AddGroup("Music", lowPasses: ["musicCutoff"]);
        var (high, low) = (new VoiceSettings { Group = music, Loop = true }, new VoiceSettings { Group = music, Loop = true });
        mixer.Play(High, high);
        var open = Loudness();
        mixer.Set("musicCutoff", 500);
        // Gives the filter time to settle before the measurement.
        Render(0.5f);
        var muffled = Loudness();
        mixer.Play(Low, low);
        var withLow = Loudness();

        Assert.InRange(open, 0.3f, 0.4f);
        Assert.InRange(muffled, 0, open / 100);
        Assert.InRange(withLow, 0.3f, 0.4f);
    }

    /// <summary>
    /// Cutoffs end at 22000 and levels at -80. A new group starts with an open filter and level 0.
    /// </summary>
    [Fact]
    public void CutoffsAndLevelsStayWithinTheirLimits()
    {
        mixer.AddGroup("Music", lowPasses: ["musicCutoff"], level: "GamesceneVol");
        Assert.Equal((22000, 0), (mixer.Get("musicCutoff"), mixer.Get("GamesceneVol")));
        mixer.Set("musicCutoff", 22200);
        mixer.Set("GamesceneVol", -200);
        Assert.Equal((22000, -80), (mixer.Get("musicCutoff"), mixer.Get("GamesceneVol")));
    }

    [Fact]
    public void AGroupAtMinusEightyDecibelsIsSilent()
    {
        var game = mixer.AddGroup("Game", level: "GamesceneVol");
        // The sound plays in a child group, so this also checks that the parent's level reaches
        // it.
        mixer.Play(Low, new() { Group = mixer.AddGroup("Gameplay", game), Loop = true });
        Assert.InRange(Loudness(), 0.3f, 0.4f);
        mixer.Set("GamesceneVol", -80);
        Render(0.1f);
        Assert.Equal(0, Loudness());
    }

    [Fact]
    public void ASoundCountsAsPlayingDuringItsDelay()
    {
        var voice = mixer.Play(Low, new(), delay: 0.5f);
        Assert.Equal(0, Loudness(0.4f));
        Assert.True(mixer.IsPlaying(voice));
        mixer.Skip(0.4f);
        // 0.4 s rendered and 0.4 s skipped, less the delay of 0.5 s, leave 0.3 s. Another 0.8 s
        // pass the end of the clip, and the voice becomes free.
        Assert.InRange(mixer.PositionOf(voice), 0.29f, 0.31f);
        mixer.Skip(0.8f);
        Assert.False(mixer.IsPlaying(voice));
        Assert.Equal(0, mixer.TakenVoices);
    }

    /// <summary>
    /// The position is pitch times seconds in a clip of 1 s. Pitch 5 acts like 3, since 3 * 0.25 =
    /// 0.75, and pitch -1 plays backwards from the end, so 1 - 0.25 = 0.75.
    /// </summary>
    [Theory]
    [InlineData(2, 0.25f, 0.5f)]
    [InlineData(5, 0.25f, 0.75f)]
    [InlineData(-1, 0.25f, 0.75f)]
    [InlineData(0.5f, 1, 0.5f)]
    public void PitchIsTheSpeedOfPlaying(float pitch, float seconds, float position)
    {
        var voice = mixer.Play(Low, new() { Pitch = pitch });
        Render(seconds);
        Assert.Equal(position, mixer.PositionOf(voice), 0.01f);
    }

    /// <summary>
    /// A higher number means less important, so the steps with 200 give way first. After that, no
    /// voice is less important than the last new sound, which therefore does not play.
    /// </summary>
    [Fact]
    public void WhenAllVoicesAreTakenTheLeastImportantSoundStops()
    {
        var music = mixer.Play(Low, new() { Priority = 0, Loop = true });
        var steps = mixer.Play(Low, new() { Priority = 200 });
        for (int i = 2; i < Mixer.VoiceCount; i++) mixer.Play(Low, new());

        Assert.True(mixer.IsPlaying(mixer.Play(Low, new())));
        Assert.False(mixer.IsPlaying(steps));
        Assert.True(mixer.IsPlaying(music));
        Assert.False(mixer.IsPlaying(mixer.Play(Low, new())));
    }

    [Fact]
    public void AFullMixerAllocatesNothing()
    {
        var groups = Enumerable.Range(0, 3).Select(i => mixer.AddGroup($"{i}", lowPasses: [$"cutoff {i}"])).ToArray();
        for (int i = 0; i < Mixer.VoiceCount; i++) mixer.Play(Low, new() { Group = groups[i % 3], Loop = true, Volume = 0.1f });
        var block = new float[1024];
        mixer.Render(block);
        WarmLoop.AllocatesNothing(() =>
        {
            for (int i = 0; i < 100; i++)
            {
                mixer.Render(block);
                // All voices are taken, so the first pass must push out a looping tone; stopping
                // the new sound then frees its voice for the next pass.
                mixer.Stop(mixer.Play(High, new() { Priority = 1 }));
            }
        });
        Assert.All(block, sample => Assert.InRange(sample, -1, 1));
    }

    [Fact]
    public void APannedSoundIsHeardOnOneSide()
    {
        mixer.Play(Low, new() { Pan = 1 });
        // The tone of 100 Hz reaches its peak of 0.5 after a quarter of a wave. The index is
        // doubled because each moment has a left and a right sample.
        var quarterWave = AudioClip.SampleRate / 100 / 4;
        Assert.Equal([0, 0.5f], Render(0.25f)[(quarterWave * 2)..(quarterWave * 2 + 2)].Select(sample => MathF.Round(sample, 2)));
    }

    static AudioClip Tone(float frequency, float seconds) => new($"{frequency} Hz",
        [.. Enumerable.Range(0, (int)(seconds * AudioClip.SampleRate))
            .Select(i => 0.5f * MathF.Sin(MathF.Tau * frequency * i / AudioClip.SampleRate))]);

    /// <summary>
    /// The root of the mean square over both sides together.
    /// </summary>
    float Loudness(float seconds = 0.1f) => MathF.Sqrt(Render(seconds).Average(sample => sample * sample));

    float[] Render(float seconds)
    {
        // Two samples for each moment, left and right.
        var sound = new float[(int)(seconds * AudioClip.SampleRate) * 2];
        mixer.Render(sound);
        return sound;
    }
}
