namespace Engine;

/// <summary>The proportions of a figure. All are 1 for the usual person of 1.7 m.</summary>
public readonly record struct BodyMeasures(float Size = 1, float Wide = 1, float Head = 1)
{
    // Lengths in the body of the usual person, in metres.
    public const float UpperArm = 0.26f, LowerArm = 0.235f, Thigh = 0.34f, Shin = 0.33f;
    public const float HipsToChest = 0.07f, ChestToShoulder = 0.385f, HalfShoulders = 0.262f, HalfHips = 0.1f, ChestToNeck = 0.47f;

    /// <summary>How thick the limbs are. In a body twice as wide as usual, the limbs are 1.4 times as thick as usual.</summary>
    public float Thick => MathF.Sqrt(Wide);
}
