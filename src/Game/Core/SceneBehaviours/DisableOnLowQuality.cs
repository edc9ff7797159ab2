namespace Game;

/// <summary>For pretty things that a weak device does without.</summary>
public sealed class DisableOnLowQuality : Component
{
    protected override void Started()
    {
        if (GraphicsDevice.QualityLevel == 0) Object.Active = false;
    }
}
