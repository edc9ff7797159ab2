namespace Game;

/// <summary>Always gives the object the same rotation as the camera.</summary>
public sealed class TurnToCamera : Component
{
    public Camera? cam;

    protected override void Started() => cam ??= Camera.Main;

    protected override void LateFrame()
    {
        if (cam.Exists()) Object.Rotation = cam.Object.Rotation;
    }
}
