namespace Game;

/// <summary>A place far beside the scene, with its own camera and atmosphere. While it is awake, it is seen instead of the scene.</summary>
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

    /// <summary>If the scene has just set a new atmosphere, stores it until this place closes.</summary>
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
