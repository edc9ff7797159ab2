namespace Game;

public enum FlyingKind
{
    CASH,
    GEMS,
    XP,

    /// <summary>Season stars.</summary>
    PASS_XP,
}

/// <summary>
/// A part of the interface that counts the player's cash or other goods. After a reward, icons fly to the counter, and each icon raises the number.
/// </summary>
public interface IRewardHeader
{
    /// <summary>Returns the counter for this kind of reward, or null if this header has none.</summary>
    Component? GetTarget(FlyingKind kind);

    /// <summary>Makes the counter keep its old number until the icons arrive.</summary>
    void Hold(FlyingKind kind);

    void Add(FlyingKind kind, int amount);

    /// <summary>Ends <see cref="Hold"/>: the counter shows the player's true amount again.</summary>
    void Settle(FlyingKind kind);
}
