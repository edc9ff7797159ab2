namespace Game;

/// <summary>A piece of gear as designers write it: a file of <c>content/gear</c>, named as its <see cref="GearId"/>.</summary>
[ContentOf("gear")]
public sealed class GearData
{
    [FileName] public GearId id;

    public GearCategory category;
    [TextKey] public string titleKey = "";
    public bool obtainable = true;

    /// <summary>Whether the gear is shown on the agent in a fight.</summary>
    public bool instantiateVisual;

    /// <summary>The name of the gear's model.</summary>
    [Look] public string look = "";

    /// <summary>For drones: the template of the object that flies with the agent. Other gear is shown by its model.</summary>
    [TemplateName] public string? inGameTemplate;

    public float uiScaleMultiplier = 1;

    public string title => LocalizedUIText.GetString(titleKey);

    public override string ToString() => id.ToString();
}
