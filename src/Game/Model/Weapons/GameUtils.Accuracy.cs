namespace Game;

public static partial class GameUtils
{
    /// <summary>The wider the spread, the closer the accuracy rating is to this value.</summary>
    const float LowestAccuracy = 90.90909f;
    const float AccuracyScale = 6666.6665f;
    const float AccuracyExponent = 1.25f;

    public static int EvaluatePowerCurve(float spreadAngle) =>
        (int)MathF.Round(LowestAccuracy + AccuracyScale / MathF.Pow(spreadAngle, AccuracyExponent));

    public static float InvertPowerCurve(int rating) =>
        MathF.Pow(AccuracyScale / (rating - LowestAccuracy), 1 / AccuracyExponent);
}
