namespace Game;

/// <summary>
/// A separate place with its own camera and atmosphere, such as the inside of the tower's lift.
/// While this place is open, the player sees it instead of the scene.
/// </summary>
public sealed class PlaceBeside : Component
{
    public static readonly Vector3 Origin = new(-1000, 0, 0);

    Atmosphere air = null!, sceneAir = null!;
    Camera? sceneEye;

    /// <summary>Turns a new object into a place beside the scene. The caller then adds a camera and wakes the object.</summary>
    public static void Make(SceneObject root, Atmosphere air)
    {
        root.LocalPosition = Origin;
        root.Add<PlaceBeside>().air = air;
    }

    protected override void Enabled()
    {
        sceneEye = Camera.OfScene;
        sceneEye?.IsEnabled = false;
        (sceneAir, Atmosphere.Current) = (Atmosphere.Current, air);
    }

    /// <summary>If the scene sets a new atmosphere while this place is open, the new atmosphere waits until the place closes.</summary>
    protected override void LateFrame()
    {
        if (Atmosphere.Current != air) (sceneAir, Atmosphere.Current) = (Atmosphere.Current, air);
    }

    protected override void Disabled()
    {
        Atmosphere.Current = sceneAir;
        if (sceneEye.Exists()) sceneEye.IsEnabled = true;
    }
}
