namespace Game;

public static partial class GameUtils
{
    /// <summary>The possible values of a random number: a single value, the two ends of a range, or a list.</summary>
    public partial struct RandomizedValue
    {
        public float[]? v;

        /// <param name="t">the position in the range or list, from 0 for the first value to 1 for the last</param>
        public readonly float Evaluate(float t) => v switch
        {
            null or [] => 0,
            [var only] => only,
            [var from, var to] => float.Lerp(from, to, Math.Clamp(t, 0, 1)),
            _ => v[Math.Clamp((int)MathF.Round(t * (v.Length - 1)), 0, v.Length - 1)],
        };

        public readonly float GetMin() => v is [var first, ..] ? first : 0;
        public readonly float GetMax() => v is [.., var last] ? last : 0;
    }
}
