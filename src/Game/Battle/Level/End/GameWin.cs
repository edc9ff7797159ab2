using System.Collections.Frozen;

namespace Game;

/// <summary>The run is won.</summary>
[KnownIn(SceneKind.Game)]
public sealed class GameWin : EndPanel
{
    static readonly FrozenDictionary<PlayType, Template> internals = new Dictionary<PlayType, Template>
    {
        [PlayType.STORY] = GameWinInternalRegular.Template,
        [PlayType.RAID] = GameWinInternalRegular.Template,
        [PlayType.OPERATION] = GameWinInternalOperations.Template,
        [PlayType.EXPEDITION] = GameWinInternalExpeditions.Template,
    }.ToFrozenDictionary();

    public static readonly Template<GameWin> Template = Panel<GameWin>();

    protected override IReadOnlyDictionary<PlayType, Template> Internals => internals;

    protected override SoundEffect? Sound => SceneReferences.Sounds.levelCompleteUiSound;
}
