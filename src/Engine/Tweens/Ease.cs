/*
 * Describes an easing curve as a small immutable value and turns the passed share of a tween's
 * time into its progress. Evaluate settles the two ends and linear eases itself, then derives the
 * Out and InOut sides from In, so each formula is written for one side. Parse and ToString
 * translate between the value and its text, and EaseConverter offers both through the type
 * converter interface.
 */
using System.ComponentModel;
using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>
/// How a tween speeds up and slows down, by default <see cref="OutQuad"/>. Content files write it as "InOutSine", "OutBack(2)" or
/// "OutElastic(1, 0.65)".
/// </summary>
[TypeConverter(typeof(EaseConverter))]
public readonly record struct Ease
{
    const float UsualOvershoot = 1.70158f;
    const float UsualPeriodShare = 0.3f;

    /// <summary>
    /// Quad must stay first here, and Out first in Side: default(Ease) has zeros in all fields,
    /// which makes it equal to OutQuad.
    /// </summary>
    enum Curve { Quad, Linear, Sine, Cubic, Quart, Quint, Expo, Circ, Back, Elastic, Bounce }

    enum Side { Out, In, InOut }

    readonly Curve curve;
    readonly Side side;
    /// <summary>
    /// The overshoot of a back curve, where 0 or less selects UsualOvershoot, or the amplitude of
    /// an elastic one, where less than 1 counts as 1.
    /// </summary>
    readonly float strength;
    /// <summary>
    /// Seconds of one elastic swing. At 0 or less, a swing takes 0.3 of the tween's length.
    /// </summary>
    readonly float period;

    Ease(Curve curve, Side side, float strength = 0, float period = 0)
    {
        this.curve = curve;
        this.side = side;
        this.strength = strength;
        this.period = period;
    }

    /// <summary>
    /// Parse finds these fields by reflection, so renaming one changes the text it accepts. Except
    /// for Linear, each name is the side followed by the curve, as ToString writes it.
    /// </summary>
    public static readonly Ease Linear = new(Curve.Linear, Side.Out);
    public static readonly Ease InSine = new(Curve.Sine, Side.In);
    public static readonly Ease OutSine = new(Curve.Sine, Side.Out);
    public static readonly Ease InOutSine = new(Curve.Sine, Side.InOut);
    public static readonly Ease InQuad = new(Curve.Quad, Side.In);
    public static readonly Ease OutQuad = new(Curve.Quad, Side.Out);
    public static readonly Ease InOutQuad = new(Curve.Quad, Side.InOut);
    public static readonly Ease InCubic = new(Curve.Cubic, Side.In);
    public static readonly Ease OutCubic = new(Curve.Cubic, Side.Out);
    public static readonly Ease InOutCubic = new(Curve.Cubic, Side.InOut);
    public static readonly Ease InQuart = new(Curve.Quart, Side.In);
    public static readonly Ease OutQuart = new(Curve.Quart, Side.Out);
    public static readonly Ease InOutQuart = new(Curve.Quart, Side.InOut);
    public static readonly Ease InQuint = new(Curve.Quint, Side.In);
    public static readonly Ease OutQuint = new(Curve.Quint, Side.Out);
    public static readonly Ease InOutQuint = new(Curve.Quint, Side.InOut);
    public static readonly Ease InExpo = new(Curve.Expo, Side.In);
    public static readonly Ease OutExpo = new(Curve.Expo, Side.Out);
    public static readonly Ease InOutExpo = new(Curve.Expo, Side.InOut);
    public static readonly Ease InCirc = new(Curve.Circ, Side.In);
    public static readonly Ease OutCirc = new(Curve.Circ, Side.Out);
    public static readonly Ease InOutCirc = new(Curve.Circ, Side.InOut);
    public static readonly Ease InBack = new(Curve.Back, Side.In);
    public static readonly Ease OutBack = new(Curve.Back, Side.Out);
    public static readonly Ease InOutBack = new(Curve.Back, Side.InOut);
    public static readonly Ease InElastic = new(Curve.Elastic, Side.In);
    public static readonly Ease OutElastic = new(Curve.Elastic, Side.Out);
    public static readonly Ease InOutElastic = new(Curve.Elastic, Side.InOut);
    public static readonly Ease InBounce = new(Curve.Bounce, Side.In);
    public static readonly Ease OutBounce = new(Curve.Bounce, Side.Out);
    public static readonly Ease InOutBounce = new(Curve.Bounce, Side.InOut);

    /// <summary>Changes how far a back ease, such as <see cref="OutBack"/>, goes past its goal. Returns the changed copy.</summary>
    /// <param name="overshoot">the usual value is 1.7, which goes 10% too far; a larger value goes further</param>
    public Ease Overshoot(float overshoot) => new(curve, side, overshoot);

    /// <summary>For elastic eases such as <see cref="OutElastic"/>: returns a copy with the given swings.</summary>
    /// <param name="amplitude">the size of the swings; a value below 1 counts as 1</param>
    /// <param name="period">the seconds of one full swing</param>
    public Ease Swing(float amplitude, float period) => new(curve, side, amplitude, period);

    internal bool IsLinear => curve == Curve.Linear;

    /// <summary>Returns the tween's progress: 0 at the start, 1 at the end. Some eases go below 0 or above 1 in between.</summary>
    /// <param name="time">the share of the tween's time that has passed, from 0 to 1</param>
    /// <param name="seconds">the tween's length, which matters only for elastic eases</param>
    public float Evaluate(float time, float seconds = 1)
    {
        time = Math.Clamp(time, 0, 1);
        if (time is 0 or 1 || curve == Curve.Linear) return time;
        // Out is In turned upside down and reversed: quad at 0.25 gives 1 - 0.75 * 0.75 = 0.4375.
        // InOut plays In at double speed and half height, then its mirror image: quad gives 0.125
        // at 0.25 and 0.875 at 0.75.
        return side switch
        {
            Side.In => In(time, seconds),
            Side.Out => 1 - In(1 - time, seconds),
            _ => time < 0.5f ? In(time * 2, seconds) / 2 : 1 - In(2 - time * 2, seconds) / 2,
        };
    }

    /// <summary>
    /// Bounce is written in its Out form, so it is mirrored here, and Evaluate mirrors it back for
    /// OutBounce. Expo needs its own case for 0 because the power would give about 0.001 there.
    /// </summary>
    float In(float time, float seconds) => curve switch
    {
        Curve.Quad => time * time,
        Curve.Cubic => time * time * time,
        Curve.Quart => time * time * time * time,
        Curve.Quint => time * time * time * time * time,
        Curve.Sine => 1 - MathF.Cos(time * MathF.PI / 2),
        Curve.Expo => time <= 0 ? 0 : MathF.Pow(2, 10 * (time - 1)),
        Curve.Circ => 1 - MathF.Sqrt(Math.Max(0, 1 - time * time)),
        Curve.Back => InBackCurve(time),
        Curve.Elastic => InElasticCurve(time, seconds),
        Curve.Bounce => 1 - OutBounceCurve(1 - time),
        _ => time,
    };

    float InBackCurve(float time)
    {
        var overshoot = strength > 0 ? strength : UsualOvershoot;
        // InOut halves the curve's height, and with it the dip below 0. The factor raises the
        // usual overshoot to about 2.595, which deepens the dip from 0.1 to 0.2, so 0.1 remains
        // after halving.
        if (side == Side.InOut) overshoot *= 1.525f;
        return time * time * ((overshoot + 1) * time - overshoot);
    }

    float InElasticCurve(float time, float seconds)
    {
        // With 0 seconds and no period, swing would be 0 and the division below would give NaN.
        if (time <= 0 || seconds <= 0) return 0;
        var swing = (period > 0 ? period : seconds * UsualPeriodShare) / MathF.Tau;
        var amplitude = Math.Max(1, strength);
        // Shifts the sine so that the curve reaches exactly 1 at time 1, where the angle is
        // -asin(1 / amplitude). Asin accepts at most 1, hence the lower limit for the amplitude.
        var shift = swing * MathF.Asin(1 / amplitude);
        return -amplitude * MathF.Pow(2, 10 * (time - 1)) * MathF.Sin(((time - 1) * seconds - shift) / swing);
    }

    static float OutBounceCurve(float time)
    {
        const float height = 7.5625f;
        const float width = 2.75f;
        // Each arc is a parabola with its lowest point at middle and floor, and neighbouring arcs
        // meet at 1. At time 0.5 the second arc applies: 7.5625 * 0.0455 * 0.0455 + 0.75 is about
        // 0.766.
        var (middle, floor) = time switch
        {
            < 1 / width => (0, 0f),
            < 2 / width => (1.5f / width, 0.75f),
            < 2.5f / width => (2.25f / width, 0.9375f),
            _ => (2.625f / width, 0.984375f),
        };
        return height * (time - middle) * (time - middle) + floor;
    }

    /// <summary>
    /// The invariant culture keeps a decimal comma from looking like the separator that Parse
    /// splits at. If a period is set, the strength is written even when it is 0, because Parse
    /// tells the numbers apart by position.
    /// </summary>
    public override string ToString() => curve switch
    {
        Curve.Linear => curve.ToString(),
        _ => $"{side}{curve}" + (period > 0 ? string.Create(CultureInfo.InvariantCulture, $"({strength}, {period})")
            : strength > 0 ? string.Create(CultureInfo.InvariantCulture, $"({strength})") : ""),
    };

    public static Ease Parse(string text)
    {
        var open = text.IndexOf('(', StringComparison.Ordinal);
        var name = (open < 0 ? text : text[..open]).Trim();
        if (typeof(Ease).GetField(name, BindingFlags.Public | BindingFlags.Static | BindingFlags.IgnoreCase)?.GetValue(null) is not Ease named)
            throw new FormatException($"There is no ease \"{text}\".");
        if (open < 0) return named;
        // "OutElastic(1, 0.65)" gives 1 and 0.65. "OutBack(2)" has no second number, so its period
        // becomes 0, the usual one. Empty brackets throw a FormatException.
        var numbers = Array.ConvertAll(text[(open + 1)..].TrimEnd(' ', ')').Split(','), number => float.Parse(number, CultureInfo.InvariantCulture));
        return new(named.curve, named.side, numbers[0], numbers.ElementAtOrDefault(1));
    }
}

/// <summary>
/// Ignores the culture it receives, so the same text means the same ease on every machine.
/// </summary>
sealed class EaseConverter : TypeConverter
{
    public override bool CanConvertFrom(ITypeDescriptorContext? context, Type sourceType) => sourceType == typeof(string);

    public override object ConvertFrom(ITypeDescriptorContext? context, CultureInfo? culture, object value) => Ease.Parse((string)value);

    public override bool CanConvertTo(ITypeDescriptorContext? context, Type? destinationType) => destinationType == typeof(string);

    public override object ConvertTo(ITypeDescriptorContext? context, CultureInfo? culture, object? value, Type destinationType) =>
        value?.ToString() ?? "";
}
