using System.Globalization;

namespace Engine;

public enum Wave
{
    Sine,
    Triangle,
    Square,
    Saw,
    Noise,
    Bell,
    /// <summary>A vibraphone.</summary>
    Vibes,
    Wood,
    /// <summary>A plucked string.</summary>
    String,
}

/// <summary>
/// One tone of a sound, written as in <c>Saw C5 low 6000>800 decay 0.12</c>: first the wave, then the pitch as a note or in Hz, then options.
/// Each option sets the field of the same name. <c>6000>800</c> means that the value glides from 6000 to 800 while the tone sounds.
/// </summary>
public sealed record Tone
{
    public Wave Wave;

    /// <summary>The pitch at the start, in Hz.</summary>
    public float Pitch = 440;

    /// <summary>The pitch to which the tone glides, in Hz. The waves Bell, Vibes, Wood and String keep the first pitch.</summary>
    public float PitchTo = 440;

    /// <summary>When the tone begins, in seconds from the start of the sound.</summary>
    public float At;

    /// <summary>How long the tone swells at the start, in seconds.</summary>
    public float Attack = 0.001f;

    /// <summary>How long the tone stays at full volume, in seconds. In music, this is a share of the note's length instead.</summary>
    public float Hold;

    /// <summary>How long the tone fades at the end, in seconds.</summary>
    public float Decay = 0.2f;

    public float Level = 1;

    /// <summary>Frequencies above this limit (in Hz) are weakened.</summary>
    public float Low = 20000;

    /// <summary>The value to which <see cref="Low"/> glides while the tone sounds.</summary>
    public float LowTo = 20000;

    /// <summary>Frequencies below this limit (in Hz) are weakened.</summary>
    public float High = 20;

    /// <summary>After this many seconds, a glide has covered 63% of its way. 0 stands for a quarter of the tone's length.</summary>
    public float Bend;

    /// <summary>The strength of the distortion, which makes the tone rough. Values up to 1 distort nothing.</summary>
    public float Drive = 1;

    /// <summary>Trembling of the pitch, in half tones.</summary>
    public float Tremble;

    /// <summary>How many times the tone sounds.</summary>
    public int Times = 1;

    /// <summary>The time from one repetition to the next, in seconds.</summary>
    public float Every = 0.1f;

    /// <summary>Each repetition is this many half tones higher than the one before.</summary>
    public float Rise;

    /// <summary>A sound can have several variants, each with different random noise. This tone belongs to the variant with this number.</summary>
    public int Take;

    public float Seconds => Attack + Hold + Decay;

    public float End => At + (Times - 1) * Every + Seconds;

    public Tone AtPitch(float times) => this with { Pitch = Pitch * times, PitchTo = PitchTo * times };

    public static Tone Read(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var next = 0;
        var tone = new Tone();
        if (words.Length == 0 || !Enum.TryParse(words[next++], out tone.Wave) || char.IsDigit(words[0][0])) throw Wrong("must begin with a wave");
        if (next < words.Length && IsPitch(words[next])) (tone.Pitch, tone.PitchTo) = Range(words[next++], PitchOf);
        while (next < words.Length)
        {
            var name = words[next++];
            var value = next < words.Length ? words[next++] : throw Wrong($"has no value for {name}");
            switch (name)
            {
                case "at": tone.At = Number(value); break;
                case "attack": tone.Attack = Number(value); break;
                case "hold": tone.Hold = Number(value); break;
                case "decay": tone.Decay = Number(value); break;
                case "level": tone.Level = Number(value); break;
                case "low": (tone.Low, tone.LowTo) = Range(value, Number); break;
                case "high": tone.High = Number(value); break;
                case "bend": tone.Bend = Number(value); break;
                case "drive": tone.Drive = Number(value); break;
                case "tremble": tone.Tremble = Number(value); break;
                case "times": tone.Times = (int)Number(value); break;
                case "every": tone.Every = Number(value); break;
                case "rise": tone.Rise = Number(value); break;
                default: throw Wrong($"has the unknown property {name}");
            }
        }
        return tone;

        (float, float) Range(string text, Func<string, float> one) =>
            text.Split('>') is [var from, var to] ? (one(from), one(to)) : (one(text), one(text));

        float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value : throw Wrong($"needs a number, not {text}");

        float PitchOf(string text) => Notes.TryRead(text, out var frequency) ? frequency : Number(text);

        FormatException Wrong(string what) => new($"The tone \"{line}\" {what}.");
    }

    static bool IsPitch(string word) => char.IsDigit(word[0]) || Notes.TryRead(word.Split('>')[0], out _);
}

/// <summary>Converts notes between names (such as C#5 or Db5), frequencies in Hz, and keys. A key is the distance from A4 in half tones.</summary>
public static class Notes
{
    static readonly int[] halfTonesAboveC = [9, 11, 0, 2, 4, 5, 7];

    public static bool TryRead(string text, out float frequency)
    {
        frequency = 0;
        if (text.Length is < 2 or > 3 || text[0] is < 'A' or > 'G' || !char.IsDigit(text[^1])) return false;
        var bend = text.Length == 2 ? 0 : text[1] switch { '#' => 1, 'b' => -1, _ => 99 };
        if (bend == 99) return false;
        frequency = Frequency(halfTonesAboveC[text[0] - 'A'] + bend + 12 * (text[^1] - '0' - 4) - 9);
        return true;
    }

    public static int KeyOf(float frequency) => (int)MathF.Round(12 * MathF.Log2(frequency / 440));

    public static float Frequency(float halfTones) => 440 * MathF.Pow(2, halfTones / 12);
}
