namespace Game;

/// <summary>One status effect on one actor.</summary>
public struct ModificationData
{
    /// <summary>When the effect was last applied, in game time.</summary>
    public float startTime;

    public float duration;

    /// <summary>Its unit depends on the type.</summary>
    public float value;

    public ModificationType mod;

    /// <summary>When the effect last did damage. Applying the effect sets this time too.</summary>
    public float userValueFloat;

    /// <summary>Tells effects of the same type apart.</summary>
    public int userValueInt;

    public readonly bool IsActive() => Time.Now - startTime < duration;

    public readonly bool HasRunFor(float seconds) => seconds < Time.Now - startTime;

    public override readonly string ToString() => $"[{mod}], start: {startTime}, duration: {duration}, value: {value}, "
        + $"userValue: {userValueFloat}, IsActive: {IsActive()}";
}
