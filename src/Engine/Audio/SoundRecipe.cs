using System.Globalization;

namespace Engine;

/// <summary>
/// A short sound, described by lines of text. Most lines are tones. Three kinds of lines change the whole sound: <c>room 0.3</c> adds an echo,
/// <c>dull 2000</c> weakens everything above 2000 Hz, and <c>loop 2</c> makes a loop of two seconds.
/// </summary>
public sealed class SoundRecipe
{
    /// <summary>All sounds are made equally loud. Each reaches this many LUFS at its loudest moment.</summary>
    public const float Loudest = -10;

    const float SeamSeconds = 0.25f;

    readonly List<Tone> tones = [];
    readonly float room, dull, loop;

    public SoundRecipe(IEnumerable<string> lines)
    {
        foreach (var line in lines)
        {
            if (line.Split(' ') is not [var word and ("room" or "dull" or "loop"), var text]) tones.Add(Tone.Read(line));
            else if (!float.TryParse(text, CultureInfo.InvariantCulture, out var number))
                throw new FormatException($"\"{line}\" needs a number, not {text}.");
            else if (word == "room") room = number;
            else if (word == "dull") dull = number;
            else loop = number;
        }
        if (tones.Count == 0) throw new FormatException("A sound needs a tone.");
    }

    SoundRecipe(IEnumerable<Tone> tones, SoundRecipe like) => (this.tones, room, dull, loop) = ([.. tones], like.room, like.dull, like.loop);

    public float Seconds => loop > 0 ? loop : tones.Max(tone => tone.End) + (room > 0 ? 0.25f + room : 0);

    /// <summary>Adds the tones of another recipe, but not its effects.</summary>
    public SoundRecipe With(SoundRecipe other) => new(other.tones.Concat(tones), this);

    /// <summary>Returns a variant of the sound. Variants differ slightly, so that a frequent sound is not always the same.</summary>
    public SoundRecipe Take(int take)
    {
        if (take == 0) return this;
        return new(tones.Select((tone, place) => tone.AtPitch(1 + 0.015f * MathF.Sin(take * 2.4f)) with
        {
            Take = take,
            Level = tone.Level * (1 + 0.15f * MathF.Sin(take * 1.7f + place * 2.1f)),
        }), this);
    }

    public SoundRecipe Higher(int halfTones) => new(tones.Select(tone => tone.AtPitch(MathF.Pow(2, halfTones / 12f))), this);

    public void Make(Span<float> sound)
    {
        if (loop > 0) MakeLoop(sound);
        else MakeOnce(sound);
        Loudness.Level(sound, Loudest);
    }

    void MakeOnce(Span<float> sound)
    {
        foreach (var tone in tones) Synth.Add(tone, sound);
        if (dull > 0) Dull(sound);
        if (room > 0) AddEcho(sound);
    }

    void MakeLoop(Span<float> sound)
    {
        var seam = (int)(SeamSeconds * AudioClip.SampleRate);
        var longer = new float[sound.Length + seam];
        MakeOnce(longer);
        // The sound goes on for a moment after the loop's end. That moment is mixed into the start, so that the loop repeats smoothly.
        longer.AsSpan(0, sound.Length).CopyTo(sound);
        for (var i = 0; i < seam; i++) sound[i] = sound[i] * i / seam + longer[sound.Length + i] * (1 - (float)i / seam);
    }

    void Dull(Span<float> sound)
    {
        var share = 1 - MathF.Exp(-MathF.Tau * dull / AudioClip.SampleRate);
        var (first, second) = (0f, 0f);
        for (var i = 0; i < sound.Length; i++)
        {
            first += (sound[i] - first) * share;
            sound[i] = second += (first - second) * share;
        }
    }

    void AddEcho(Span<float> sound)
    {
        var echo = new Room(room);
        for (var i = 0; i < sound.Length; i++) sound[i] = echo.Hear(sound[i]);
        for (var i = 1; i <= Math.Min(2400, sound.Length); i++) sound[^i] *= i / 2400f;
    }
}
