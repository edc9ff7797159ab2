/*
 * Looks up the battle scene's controllers by type. Each property calls Find on every read and can
 * give null, so callers must check the result or use ?. on it.
 */
namespace Game;

public static partial class SceneReferences
{
    public static Player? Player => Find<Player>();
    public static CameraController? CameraController => Find<CameraController>();
    public static JoystickController? Joystick => Find<JoystickController>();
    public static InputController? Input => Find<InputController>();
    public static DamageNumbersController? DamageNumbers => Find<DamageNumbersController>();
    public static FloatingTextController? FloatingTexts => Find<FloatingTextController>();
    public static BulletHoleBuffer? BulletHoles => Find<BulletHoleBuffer>();
}
