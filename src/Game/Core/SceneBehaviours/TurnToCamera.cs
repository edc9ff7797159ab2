namespace Game;

/// <summary>Turns the object with the camera, so that it stays upright in the picture.</summary>
public sealed class TurnToCamera : Component
{
    public Camera? cam;

    protected override void Started() => cam ??= Camera.Main;

    protected override void LateFrame()
    {
        if (cam.Exists()) Object.Rotation = cam.Object.Rotation;
    }
}
