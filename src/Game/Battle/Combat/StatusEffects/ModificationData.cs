namespace Game;

/// <summary>One status effect on one actor.</summary>
public struct ModificationData
{
    /// <summary>When the effect was last applied, in game time.</summary>
    public float startTime;

    public float duration;

    /// <summary>The strength of the effect. <see cref="ModificationType"/> tells the unit for each type.</summary>
    public float value;

    public ModificationType mod;

    /// <summary>The time when the effect was last applied or last did damage, whichever is later.</summary>
    public float userValueFloat;

    /// <summary>An optional identifier, which tells effects of the same type apart.</summary>
    public int userValueInt;

    public readonly bool IsActive() => Time.Now - startTime < duration;

    public readonly bool HasRunFor(float seconds) => seconds < Time.Now - startTime;

    public override readonly string ToString() => $"[{mod}], start: {startTime}, duration: {duration}, value: {value}, "
        + $"userValue: {userValueFloat}, IsActive: {IsActive()}";
}
