namespace Engine.Tests;

public class SynthTests
{
    [Theory]
    [InlineData("A4", 440)]
    [InlineData("C5", 523.25f)]
    [InlineData("Db2", 69.30f)]
    [InlineData("C#2", 69.30f)]
    public void NotesHaveTheirPitch(string note, float frequency)
    {
        Assert.True(Notes.TryRead(note, out var read));
        Assert.Equal(frequency, read, 0.01f);
    }

    [Theory]
    [InlineData("Sine A4 hold 0.5", 440)]
    [InlineData("Saw A4 hold 0.5", 440)]
    [InlineData("String A3 decay 1", 220)]
    [InlineData("Bell A4 decay 1", 440)]
    [InlineData("Sine 110 times 2 rise 12 every 1 hold 0.5", 110)]
    public void ATextBecomesATone(string line, float frequency)
    {
        var sound = new float[AudioClip.SampleRate / 2];
        Synth.Add(Tone.Read(line), sound);
        Assert.True(StrengthAt(sound, frequency) > 20 * StrengthAt(sound, frequency * 1.3f), $"{StrengthAt(sound, frequency)} {StrengthAt(sound, frequency * 1.3f)}");
    }

    [Fact]
    public void ARecipeIsMadeOnceAndAlwaysTheSame()
    {
        string[] shot = ["Noise low 7000>700 decay 0.12", "Sine 180>50 decay 0.15", "room 0.2"];
        var (first, second) = (new SoundRecipe(shot), new SoundRecipe(shot));
        var clip = new AudioClip("Shot", first.Seconds, first.Make);
        Assert.Null(clip.Samples);
        clip.Make();
        var samples = clip.Samples!;
        clip.Make();
        Assert.Same(samples, clip.Samples);
        Assert.Equal(second.Make(clip.Frames), samples);
        Assert.Equal(0.8f, samples.Max(MathF.Abs), 0.001f);
        Assert.InRange(MathF.Abs(samples[^1]), 0, 0.01f);
    }

    [Fact]
    public void MusicLoopsWithoutASeamAndItsLayersAreOfOneLength()
    {
        var score = new Score("Song", """
            tempo 120
            bass: Sine decay 1.5
            bass | . . . A2 | % |
            fight
            horn: Saw hold 1 decay 0.1
            horn | D4+F4! - (A4) . |
            """);
        score.Quiet.Make();
        score.Fight!.Make();

        Assert.Equal((2, 4f), (score.Bars, score.Seconds));
        Assert.Equal((score.Quiet.Frames, score.Quiet.Frames), (score.Fight.Frames, 4 * AudioClip.SampleRate));
        // The last note rings on into the first bar.
        Assert.True(score.Quiet.Samples!.Take(AudioClip.SampleRate / 4).Max() > 0.05f);
        Assert.True(StrengthAt(score.Fight.Samples!, 349.23f) > 10 * StrengthAt(score.Fight.Samples!, 370));
    }

    [Theory]
    [InlineData("tempo 100\nbass: Sine\nbass | H2 |", "Song(3): H2 is no note.")]
    [InlineData("tempo 100\nbas | A2 |", "Song(2): There is no instrument bas.")]
    [InlineData("bass: Sin A2", "Song(1): The tone \" Sin A2\" begins with no wave.")]
    [InlineData("bass: Sine decay", "Song(1): The tone \" Sine decay\" says decay and not how much.")]
    [InlineData("tempo 100", "Song(1): There is no music.")]
    public void AWrongLineIsNamed(string text, string reason) =>
        Assert.Equal(reason, Assert.Throws<FormatException>(() => new Score("Song", text)).Message);

    /// <summary>How much of one frequency a sound holds.</summary>
    static double StrengthAt(float[] sound, float frequency)
    {
        var (real, imaginary) = (0.0, 0.0);
        for (var i = 0; i < sound.Length; i++)
        {
            var (sine, cosine) = Math.SinCos(Math.Tau * frequency * i / AudioClip.SampleRate);
            var window = 0.5 - 0.5 * Math.Cos(Math.Tau * i / sound.Length);
            real += sound[i] * cosine * window;
            imaginary += sound[i] * sine * window;
        }
        return Math.Sqrt(real * real + imaginary * imaginary) / sound.Length;
    }
}
