namespace Game;

/// <summary>Keeps its object only on Android, or only elsewhere.</summary>
public sealed class ActivateByPlatform : Component
{
    public bool android;

    protected override void Started()
    {
        if (android != OperatingSystem.IsAndroid()) Object.Active = false;
    }
}
