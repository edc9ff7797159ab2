namespace Game;

public enum SkinUnlockType
{
    DEFAULT = -1,
    UNSET = 0,
    GEMS = 1,
    REAL_MONEY = 2,
    CASH = 3,
    VIP = 4,
}

/// <summary>An outfit of an agent.</summary>
[ContentOf("skins")]
public sealed class SkinData
{
    [FileName] public SkinId id;
    [TextKey] public string titleKey = "";
    public Rarity rarity;
    public bool available = true;
    public SkinUnlockType unlockType = SkinUnlockType.GEMS;
    public int unlockPrice;

    /// <summary>The agent's pose in menus.</summary>
    public int poseNumber;

    [Look] public string look = "";

    /// <summary>The store's product, if the outfit is sold for money.</summary>
    public string purchaseId = "";

    public override string ToString() => id.ToString();
}
