using System.Collections.Frozen;

namespace Game;

/// <summary>The run is lost, or the player has left it.</summary>
[KnownIn(SceneKind.Game)]
public sealed class GameLose : EndPanel
{
    static readonly FrozenDictionary<PlayType, Template> internals = new Dictionary<PlayType, Template>
    {
        [PlayType.STORY] = GameLoseInternalRegular.Template,
        [PlayType.RAID] = GameLoseInternalRegular.Template,
        [PlayType.OPERATION] = GameLoseInternalOperations.Template,
        [PlayType.EXPEDITION] = GameLoseInternalExpeditions.Template,
    }.ToFrozenDictionary();

    public static readonly Template<GameLose> Template = Panel<GameLose>();

    protected override IReadOnlyDictionary<PlayType, Template> Internals => internals;

    protected override SoundEffect? Sound => SceneReferences.Sounds.levelLoseUiSound;

    /// <summary>The same run from its beginning.</summary>
    public static void ExitScreenRestart() => SceneReferences.GameController!.RestartRun();
}
