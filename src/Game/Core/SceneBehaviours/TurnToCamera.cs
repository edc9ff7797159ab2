namespace Game;

/// <summary>Always gives the object the camera's rotation, so that the object stands upright in the picture.</summary>
public sealed class TurnToCamera : Component
{
    /// <summary>The main camera if null.</summary>
    public Camera? cam;

    protected override void Started() => cam ??= Camera.Main;

    protected override void LateFrame()
    {
        if (cam.Exists()) Object.Rotation = cam.Object.Rotation;
    }
}
