namespace Game;

public static class WeaponPartReference
{
    /// <summary>Returns the part's translated name in lower case, such as "folding stock".</summary>
    public static string GetTitleKey(GameUtils.WeaponPartIdentifier part)
    {
        var key = $"part_{part.category}_{part.type}".ToLowerInvariant();
        return LocalizedUIText.GetString(GameTexts.Has(key) ? key : "no_title").ToLowerInvariant();
    }
}
