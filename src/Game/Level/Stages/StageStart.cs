/*
 * Puts the player on the spawn point and then raises OnStartSequenceDone, all within
 * BeginSequence; Setup has to come first, as it hands over the player.
 */
namespace Game;

public enum StartMode
{
    NO_LIFT = 0,
    LIFT = 1,
    LIFT_NO_ANIM = 2,
}

/// <summary>Brings the player into the stage.</summary>
public sealed class StageStart : Component
{
    /// <summary>Where the player stands when the fight begins.</summary>
    public SceneObject spawnPoint = null!;

    StartMode mode;
    Stage stage = null!;
    Player? player;

    public event Action? OnStartSequenceDone;

    public void Setup(StartMode startMode, Stage ofStage, Player? forPlayer) => (mode, stage, player) = (startMode, ofStage, forPlayer);

    public void BeginSequence()
    {
        // Without a player nobody is moved, yet the sequence still ends and its listeners are
        // told.
        player?.Teleport(spawnPoint.Position, continuous: false);
        StartSequenceDone();
    }

    public void StartSequenceDone() => OnStartSequenceDone?.Invoke();
}
