/*
 * Pairs of bounds that yield either a random value or an interpolated one. Lerp limits t to 0 to
 * 1, so it doesn't run past the bounds.
 */
namespace Game;

public static partial class GameUtils
{
    public struct MinMaxValueFloat
    {
        public float min;
        public float max;

        public readonly float Get() => RandomSource.Range(min, max);

        public readonly float Lerp(float t) => float.Lerp(min, max, Math.Clamp(t, 0, 1));
    }

    public struct MinMaxValueInt
    {
        public int min;
        public int max;

        /// <summary>Returns a random number from <see cref="min"/> to <see cref="max"/>, both included.</summary>
        public readonly int GetRandom() => RandomSource.Range(min, max + 1);

        /// <summary>
        /// Halves round to the even number: 0 to 5 at t = 0.5 gives 2.5, so 2.
        /// </summary>
        public readonly int Lerp(float t) => (int)MathF.Round(float.Lerp(min, max, Math.Clamp(t, 0, 1)));

        public override readonly string ToString() => $"[MinMaxValue [{min}, {max}]]";
    }
}
