namespace Game;

/// <summary>A kind of gear. Each kind has its own file in <c>content/gear</c>.</summary>
[ContentOf("gear")]
public sealed class GearData
{
    [FileName] public GearId id;

    public GearCategory category;
    [TextKey] public string titleKey = "";
    public bool obtainable = true;

    /// <summary>Whether the gear can be visible in a fight. An outfit may hide it.</summary>
    public bool instantiateVisual;

    [Look] public string look = "";

    /// <summary>Whether the gear must fit over the hair.</summary>
    public bool isHat;

    /// <summary>The template of the drone that flies beside the agent in a fight. Null if the gear is not a drone.</summary>
    [TemplateName] public string? inGameTemplate;

    public float uiScaleMultiplier = 1;

    public string title => LocalizedUIText.GetString(titleKey);

    public override string ToString() => id.ToString();
}
