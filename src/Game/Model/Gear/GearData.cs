namespace Game;

/// <summary>The record of a kind of gear: a file of <c>content/gear</c>.</summary>
[ContentOf("gear")]
public sealed class GearData
{
    [FileName] public GearId id;

    public GearCategory category;
    [TextKey] public string titleKey = "";
    public bool obtainable = true;

    /// <summary>Whether the gear is visible in a fight.</summary>
    public bool instantiateVisual;

    [Look] public string look = "";

    /// <summary>For drones, which fly beside the agent.</summary>
    [TemplateName] public string? inGameTemplate;

    public float uiScaleMultiplier = 1;

    public string title => LocalizedUIText.GetString(titleKey);

    public override string ToString() => id.ToString();
}
