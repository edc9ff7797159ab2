namespace Game;

public sealed partial class CameraController : Component
{
    /// <summary>The box in which the point that the camera follows may be, and the way that leads into the stage.</summary>
    public struct FollowSettings
    {
        public float minX;
        public float maxX;
        public float minZ;
        public float maxZ;
        public Vector3 stageForward;
    }
}
