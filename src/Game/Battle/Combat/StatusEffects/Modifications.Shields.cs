namespace Game;

// Temporary shields. Their sum is cached, because health bars read it in every frame.
public sealed partial class Modifications
{
    const float LongestCache = 10;
    // A used-up shield gets an end time that lies this many seconds in the past. Without this margin, rounding could keep the shield active.
    const float SpentMargin = 0.25f;

    float? cachedTotalShield;
    float totalShieldCacheExpirationTime;

    /// <summary>Lets the shields take the damage before the health does. The rest stays in <paramref name="change"/>.</summary>
    /// <param name="change">the change of the health; negative for damage</param>
    public void AbsorbDamage(ref float change)
    {
        for (int i = 0; i < modData.Count && change < 0; i++)
        {
            var shield = modData[i];
            if (!IsShield(shield.mod) || !shield.IsActive()) continue;
            shield.value += change;
            change = Math.Min(0, shield.value);
            if (shield.value <= 0) shield.duration = Time.Now - shield.startTime - SpentMargin;
            modData[i] = shield;
            ForgetTotalShield();
        }
    }

    public float GetShieldTotal()
    {
        if (cachedTotalShield is { } known && Time.Now < totalShieldCacheExpirationTime) return known;
        var total = 0f;
        totalShieldCacheExpirationTime = Time.Now + LongestCache;
        foreach (var data in modData)
        {
            if (!IsShield(data.mod) || !data.IsActive()) continue;
            total += data.value;
            totalShieldCacheExpirationTime = Math.Min(totalShieldCacheExpirationTime, data.startTime + data.duration);
        }
        cachedTotalShield = total;
        return total;
    }

    void ForgetTotalShield() => cachedTotalShield = null;

    static bool IsShield(ModificationType type) => type is ModificationType.SHIELD or ModificationType.SHIELD_WITH_IDENTIFIER;
}
