namespace Game;

/// <summary>A piece of gear as designers write it: a file of <c>content/gear</c>, named as its <see cref="GearId"/>.</summary>
[ContentOf("gear")]
public sealed class GearData
{
    [FileName] public GearId id;

    public GearCategory category;
    [TextKey] public string titleKey = "";
    public bool obtainable = true;

    /// <summary>Shown on the agent in a fight.</summary>
    public bool instantiateVisual;

    /// <summary>Its model; the piece's rarity dresses it.</summary>
    [Look] public string look = "";

    /// <summary>What flies with the agent, for drones; others are worn as their model is.</summary>
    [TemplateName] public string? inGameTemplate;

    public float uiScaleMultiplier = 1;

    public string title => LocalizedUIText.GetString(titleKey);

    public override string ToString() => id.ToString();
}
