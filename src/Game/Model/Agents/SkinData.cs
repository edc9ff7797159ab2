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

/// <summary>An outfit: a file of <c>content/skins</c>, named as its <see cref="SkinId"/>.</summary>
[ContentOf("skins")]
public sealed class SkinData
{
    [FileName] public SkinId id;
    [TextKey] public string titleKey = "";
    public Rarity rarity;
    public bool available = true;
    public SkinUnlockType unlockType = SkinUnlockType.GEMS;
    public int unlockPrice;

    /// <summary>The pose in which menus show the agent in this outfit.</summary>
    public int poseNumber;

    /// <summary>The model of the agent in this outfit.</summary>
    [Look] public string look = "";

    /// <summary>The product's name in the store, if the outfit is sold for money.</summary>
    public string purchaseId = "";

    public override string ToString() => id.ToString();
}
