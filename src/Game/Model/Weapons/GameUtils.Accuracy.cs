namespace Game;

public static partial class GameUtils
{
    const float LowestAccuracy = 90.90909f;
    const float AccuracyScale = 6666.6665f;
    const float AccuracyExponent = 1.25f;

    /// <summary>The accuracy that players see. A wide spread means a low accuracy.</summary>
    public static int EvaluatePowerCurve(float spreadAngle) =>
        (int)MathF.Round(LowestAccuracy + AccuracyScale / MathF.Pow(spreadAngle, AccuracyExponent));

    /// <summary>The spread angle of a weapon with this accuracy.</summary>
    public static float InvertPowerCurve(int accuracy) =>
        MathF.Pow(AccuracyScale / (accuracy - LowestAccuracy), 1 / AccuracyExponent);
}
