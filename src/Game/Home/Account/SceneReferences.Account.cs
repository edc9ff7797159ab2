/*
 * Finds the two reactors by type, searching again at each read.
 */
namespace Game;

public static partial class SceneReferences
{
    public static XpChangedReactor? XpChangedReactor => Find<XpChangedReactor>();
    public static PassXpChangedReactor? PassXpChangedReactor => Find<PassXpChangedReactor>();
}
