namespace Engine;

/// <param name="Size">1 is a person of 1.7 m</param>
/// <param name="Wide">the body's breadth; 1 is usual, a heavy soldier has about 1.4</param>
/// <param name="Head">the head's size; 1 is usual</param>
public readonly record struct BodyMeasures(float Size = 1, float Wide = 1, float Head = 1)
{
    // A person of 1.7 m, in metres.
    public const float UpperArm = 0.26f, LowerArm = 0.235f, Thigh = 0.34f, Shin = 0.33f;
    public const float HipsToChest = 0.07f, ChestToShoulder = 0.385f, HalfShoulders = 0.262f, HalfHips = 0.1f, ChestToNeck = 0.47f;

    /// <summary>The thickness of the limbs; 1 is usual. A body that is twice as wide has limbs that are 1.4 times as thick.</summary>
    public float Thick => MathF.Sqrt(Wide);
}
