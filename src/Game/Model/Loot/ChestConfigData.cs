namespace Game;

/// <summary>A kind of chest, from a file of <c>content/chests</c>.</summary>
[ContentOf("chests")]
public sealed class ChestConfigData : LootConfigData
{
    [FileName] public ChestQuality chestQuality;
    [TextKey] public string title_key = "";

    /// <summary>The player may boost one of the chest's rewards.</summary>
    public bool boostable;

    [Look] public string look = "";

    /// <summary>The colour of the rays of light behind the chest. A transparent colour hides them.</summary>
    public Color beams;

    public SoundEffect? openSound;

    public string title => LocalizedUIText.GetString(title_key);
}
