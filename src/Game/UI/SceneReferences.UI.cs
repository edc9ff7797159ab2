/*
 * Looks up the scene's UIDirector anew on each read; callers must handle null.
 */
namespace Game;

public static partial class SceneReferences
{
    public static UIDirector? UIDirector => Find<UIDirector>();
}
