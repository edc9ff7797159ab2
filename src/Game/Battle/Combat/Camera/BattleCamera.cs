/*
 * Builds the camera rig for battles: a parent object that CameraController moves over the ground,
 * and a tilted child that carries the camera. The constants describe the usual view, from which
 * the controller widens the picture or approaches a miniboss.
 */
namespace Game;

public static class BattleCamera
{
    public const float Down = 49, Distance = 17.4f;
    public const float FieldOfView = 35;

    public const float LeastAspect = 0.86f;

    public static SceneObject Build()
    {
        var rig = new SceneObject(nameof(CameraController));
        var controller = rig.Add<CameraController>();
        var down = Rotations.About(Vector3.UnitX, Down);
        var eye = new SceneObject("Camera") { Parent = rig, Tag = Camera.MainTag, LocalRotation = down };
        // Steps back along the line of sight, so the camera looks straight at the rig from about
        // 13.1 m up and 11.4 m behind.
        eye.LocalPosition = Vector3.Transform(-Vector3.UnitZ, down) * Distance;
        controller.cam = eye.Add<Camera>();
        (controller.cam.FieldOfView, controller.cam.LeastAspect) = (FieldOfView, LeastAspect);

        controller.dynamicCamera = true;
        controller.lookAheadDistance = 2.2f;
        controller.targetLockEnabled = true;
        controller.lerpMultiplier = 2.6f;
        controller.lerpMultiplierTarget = 2.2f;
        controller.lerpMultiplierDistance = 2;
        return rig;
    }
}
