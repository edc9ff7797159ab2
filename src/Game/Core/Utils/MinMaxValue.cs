namespace Game;

public static partial class GameUtils
{
    /// <summary>A range of numbers.</summary>
    public struct MinMaxValueFloat
    {
        public float min;
        public float max;

        /// <summary>A number anywhere between the two ends.</summary>
        public readonly float Get() => RandomSource.Range(min, max);

        /// <summary>The number at a share of the way from one end to the other.</summary>
        public readonly float Lerp(float t) => float.Lerp(min, max, Math.Clamp(t, 0, 1));
    }

    /// <summary>A range of whole numbers.</summary>
    public struct MinMaxValueInt
    {
        public int min;
        public int max;

        /// <summary>A random number between the two ends, both included.</summary>
        public readonly int GetRandom() => RandomSource.Range(min, max + 1);

        public readonly int Lerp(float t) => (int)MathF.Round(float.Lerp(min, max, Math.Clamp(t, 0, 1)));

        public override readonly string ToString() => $"[MinMaxValue [{min}, {max}]]";
    }
}
