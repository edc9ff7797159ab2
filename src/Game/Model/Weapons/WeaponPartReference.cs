namespace Game;

/// <summary>The names of weapon parts. A name depends on category and type; the rarity is shown as a colour.</summary>
public static class WeaponPartReference
{
    /// <summary>The name in lower case, such as "folding stock".</summary>
    public static string GetTitleKey(GameUtils.WeaponPartIdentifier part)
    {
        var key = $"part_{part.category}_{part.type}".ToLowerInvariant();
        return LocalizedUIText.GetString(GameTexts.Has(key) ? key : "no_title").ToLowerInvariant();
    }
}
