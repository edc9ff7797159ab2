namespace Game;

/// <summary>One status effect on one actor.</summary>
public struct ModificationData
{
    /// <summary>The game time at which the effect was last applied.</summary>
    public float startTime;

    public float duration;

    /// <summary>The strength of the effect; its unit depends on the type.</summary>
    public float value;

    public ModificationType mod;

    /// <summary>The game time at which the effect last did damage, for effects that tick.</summary>
    public float userValueFloat;

    /// <summary>Tells effects of the same type apart; 0 for most effects.</summary>
    public int userValueInt;

    public readonly bool IsActive() => Time.Now - startTime < duration;

    public readonly bool HasRunFor(float seconds) => seconds < Time.Now - startTime;

    public override readonly string ToString() => $"[{mod}], start: {startTime}, duration: {duration}, value: {value}, "
        + $"userValue: {userValueFloat}, IsActive: {IsActive()}";
}
