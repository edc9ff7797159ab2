/*
 * Checks note names, tones, sound recipes, loudness and scores, for the most part by making
 * samples and measuring them. Made fills a buffer from a recipe, SideOf picks one side out of
 * interleaved stereo, and StrengthAt tells how much of one frequency a buffer holds. A score's
 * clips must be made before their Samples are read. Tests of notes, bars and mistakes in the text
 * need no sound and look at the Score alone.
 */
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
        // The comparison with a frequency 1.3 times as high makes the check independent of
        // loudness: for A4, the strength at 440 Hz must be more than 20 times that at 572 Hz.
        Assert.True(StrengthAt(sound, frequency) > 20 * StrengthAt(sound, frequency * 1.3f),
            $"{StrengthAt(sound, frequency)} {StrengthAt(sound, frequency * 1.3f)}");
    }

    [Fact]
    public void EqualRecipesMakeTheSameSound()
    {
        string[] shot = ["Noise low 7000>700 decay 0.12", "Sine 180>50 decay 0.15", "room 0.2"];
        var (first, second) = (new SoundRecipe(shot), new SoundRecipe(shot));
        var clip = new AudioClip("Shot", first.Seconds, first.Make);
        Assert.Empty(clip.Samples);
        clip.Make();
        var samples = clip.Samples;
        // Making the clip again must not add to the sound. If it wrote into the same array on top
        // of the first result, the comparison below would fail.
        clip.Make();
        Assert.All(Made(second, clip.Frames).Zip(samples), pair => Assert.Equal(pair.First, pair.Second, 0.001f));
        Assert.Equal(SoundRecipe.Loudest, Loudness.OfLoudestTenth(samples), 0.01f);
        Assert.InRange(MathF.Abs(samples[^1]), 0, 0.01f);
    }

    [Fact]
    public void ALoopHasNoSeamAndTwoVariantsOfASoundDiffer()
    {
        var motor = new SoundRecipe(["loop 1", "Noise low 400 hold 2"]);
        var (sound, again) = (Made(motor, AudioClip.SampleRate), Made(motor.Take(1), AudioClip.SampleRate));
        // The seam is judged against the sound itself: the jump from the last sample back to the
        // first may be no larger than the largest step between two neighbours.
        var steps = sound.Zip(sound.Skip(1), (one, next) => MathF.Abs(next - one)).ToArray();
        Assert.InRange(MathF.Abs(sound[0] - sound[^1]), 0, steps.Max());
        Assert.InRange(sound.Zip(again, (one, other) => MathF.Abs(one - other)).Max(), 0.1f, 10);
    }

    [Theory]
    [InlineData(1000, 1, -3.01f)]
    [InlineData(1000, 0.1f, -23.01f)]
    [InlineData(60, 1, -6.5f)]
    public void LoudnessIsMeasuredInLufs(float frequency, float level, float loudness)
    {
        // The loudness values above are for one speaker. Here both speakers play the tone, so it is 3 dB louder.
        var tone = Enumerable.Range(0, AudioClip.SampleRate).Select(i => level * MathF.Sin(MathF.Tau * frequency * i / AudioClip.SampleRate))
            .ToArray();
        Assert.Equal(loudness + 3.01f, Loudness.OfLoudestTenth(tone), 0.3f);
        // OfWhole gets interleaved stereo, so each sample is doubled, while OfLoudestTenth gets
        // the tone with one value per frame. Both must give the same value: 0 for 1000 Hz at level
        // 1, and -20 at level 0.1.
        Assert.Equal(loudness + 3.01f, Loudness.OfWhole([.. tone.SelectMany(sample => new[] { sample, sample })]), 0.3f);
    }

    [Fact]
    public void MusicLoopsWithoutASeamAndItsLayersAreEquallyLong()
    {
        var score = new Score("Song", """
            tempo 120
            bass: Sine decay 1.5 pan -1
            bass | . . . A2 | % |
            fight
            horn: Saw hold 1 decay 0.1
            horn | D4+F4! - (A4) . |
            """);
        score.Quiet.Make();
        score.Fight!.Make();

        // At tempo 120 a beat lasts 0.5 s, so two bars of four beats take 4 s.
        Assert.Equal((2, 4f), (score.Bars, score.Seconds));
        Assert.Equal((score.Quiet.Frames, score.Quiet.Frames), (score.Fight.Frames, 4 * AudioClip.SampleRate));
        // The last note rings on into the first bar.
        Assert.True(SideOf(score.Quiet, 0).Take(AudioClip.SampleRate / 4).Max() > 0.05f);
        // Pan -1 puts the bass on side 0 alone, so the other side must be exactly zero.
        Assert.All(SideOf(score.Quiet, 1), sample => Assert.Equal(0, sample));
        var horn = SideOf(score.Fight, 0);
        // F4 is the upper note of the horn's chord. 370 Hz lies a semitone above it and is not
        // played.
        Assert.True(StrengthAt(horn, 349.23f) > 10 * StrengthAt(horn, 370));
    }

    [Fact]
    public void InstrumentsFollowTheChordsOfTheirSection()
    {
        const string text = """
            form A B A
            bass: Sine D2
            keys: Vibes A3
            bass | 1 . 5 - |
            keys | * . . . |
            [A]
            chords | Dm7 G7 | F |
            [B like A]
            bass | - . 8 (3) | . |
            """;
        var score = new Score("Song", text);
        string[] Played(int bar, string instrument) => [.. score.NotesOf(bar).Where(note => note.Instrument == instrument)
            .Select(note => $"{note.Key} {note.Start} {note.Length}")];

        Assert.Equal(6, score.Bars);
        // Keys count semitones from A4, and starts and lengths are fractions of a bar. The 5 falls
        // on G7, the chord of the second half, whose fifth is D.
        Assert.Equal(["-31 0 0.25", "-19 0.5 0.5"], Played(0, "bass"));             // D2, then D3
        // The last note lasts two beats here and one more through the - that opens section B: 0.5
        // + 0.25 = 0.75.
        Assert.Equal(["-28 0 0.25", "-21 0.5 0.75"], Played(1, "bass"));            // F2, and C3 held into the next section
        // Section B takes over the chords of A, so 8 and 3 fall on G7 and give G3 (-14) and B2
        // (-22).
        Assert.Equal(["-14 0.5 0.25", "-22 0.75 0.25"], Played(2, "bass"));
        // Bar 4 opens the last A of the form. The * becomes the notes of Dm7 from A3 upwards: A3,
        // C4, D4, F4.
        Assert.Equal(["-12 0 0.25", "-9 0 0.25", "-7 0 0.25", "-4 0 0.25"], Played(4, "keys"));

        // After a stop in the first section, the music goes on with the second.
        Assert.Equal(score.NotesOf(2), new Score("Song", text, leftAt: 1).NotesOf(0));
        // After a stop in the last section, the music goes on with the first.
        Assert.Equal(0, new Score("Song", text, leftAt: score.Seconds - 1).Beginning);
    }

    [Theory]
    [InlineData("tempo 100\nbass: Sine\nbass | H2 |", "Song(3): H2 is no note.")]
    [InlineData("tempo 100\nbas | A2 |", "Song(2): There is no instrument bas.")]
    [InlineData("bass: Sin A2", "Song(1): The tone \" Sin A2\" must begin with a wave.")]
    [InlineData("bass: Sine decay", "Song(1): The tone \" Sine decay\" has no value for decay.")]
    [InlineData("tempo 100", "Song(1): There is no music.")]
    public void AnErrorNamesTheLineWithTheMistake(string text, string reason) =>
        Assert.Equal(reason, Assert.Throws<ContentException>(() => new Score("Song", text)).Message);

    static float[] Made(SoundRecipe recipe, int frames)
    {
        var samples = new float[frames];
        recipe.Make(samples);
        return samples;
    }

    static float[] SideOf(AudioClip music, int side) =>
        [.. music.Samples.Where((_, i) => i % 2 == side)];

    /// <summary>
    /// Correlates the sound with a cosine and a sine of the frequency and takes the length of the
    /// two sums, so the phase of the tone does not matter. A steady sine of amplitude 1 gives about
    /// 0.25 at its own frequency: one half from the correlation, one half from the window.
    /// </summary>
    static double StrengthAt(float[] sound, float frequency)
    {
        var (real, imaginary) = (0.0, 0.0);
        for (var i = 0; i < sound.Length; i++)
        {
            var (sine, cosine) = Math.SinCos(Math.Tau * frequency * i / AudioClip.SampleRate);
            // The window fades both ends to zero. Without it, a tone cut off in mid-cycle would
            // spread into other frequencies and blur the comparisons.
            var window = 0.5 - 0.5 * Math.Cos(Math.Tau * i / sound.Length);
            real += sound[i] * cosine * window;
            imaginary += sound[i] * sine * window;
        }
        return Math.Sqrt(real * real + imaginary * imaginary) / sound.Length;
    }
}
