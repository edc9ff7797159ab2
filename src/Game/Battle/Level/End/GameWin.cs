/*
 * Makes EndPanel ask the game mode for its won screen, with the matching sound.
 */
namespace Game;

[KnownIn(SceneKind.Game)]
public sealed class GameWin : EndPanel
{
    public static readonly Template<GameWin> Template = Panel<GameWin>();

    protected override bool IsWon => true;

    protected override SoundEffect? Sound => SceneReferences.Sounds.levelCompleteUiSound;
}
