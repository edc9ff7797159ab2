namespace Game;

/// <summary>A reward or cost: an agent, a weapon, a piece of gear, or an amount of a currency or material.</summary>
public partial struct LootElement
{
    /// <summary>Identifies this element within its list of loot.</summary>
    public string? customIdentifier;

    public bool boosted;

    public LootType type;

    public string? source;

    public AgentId agentId;
    public ItemWeapon? weapon;
    public ItemGear? gear;

    /// <summary>The rarity of agent cards. Other types of loot don't use it.</summary>
    public Rarity rarity;

    public GameUtils.WeaponPartIdentifier wpIdentifier;
    public WeaponCategory scrapType;
    public int amount;

    public static bool IsStackable(LootElement element) => element.type != LootType.WEAPON;

    /// <summary>Gives the loot to the player. For weapons and gear this does not raise <see cref="Inventory.OnInventoryChanged"/>.</summary>
    public static void Claim(LootElement element, bool sendGears = true) =>
        Move(element, LootKind.Of(element.type)?.Give, nameof(Claim), sendGears);

    /// <summary>Takes the loot from the player. The caller must make sure that the player has it.</summary>
    public static void Remove(LootElement element, bool sendGears = true) =>
        Move(element, LootKind.Of(element.type)?.Take, nameof(Remove), sendGears);

    static void Move(LootElement element, Action<LootElement>? move, string name, bool sendGears)
    {
        if (move == null) Log.Error($"[LootElement.{name}] Unsupported loot element type {element.type}.");
        else move(element);
        if (sendGears && element.type == LootType.GEAR) AnalyticsEvents.SendEvent_gears();
    }

    public readonly bool Equals(LootElement other, bool compareAmounts)
    {
        if (type != other.type || compareAmounts && amount != other.amount) return false;
        if (LootKind.Of(type)?.IsSame is { } isSame) return isSame(this, other);
        Log.Error($"[LootElement.Equals()] Unsupported type <{type}>");
        return false;
    }

    public readonly string GetTitle() => LootKind.Of(type)!.Title(this);

    public override readonly string ToString() => type switch
    {
        LootType.AGENT => $"[ChestReward : {type}  = ({agentId} : {amount})]",
        LootType.WEAPON_SCRAP => $"[ChestReward : {type}  = ({scrapType} : {amount})]",
        LootType.WEAPON_PARTS => $"[ChestReward : {type}  = ({wpIdentifier} : {amount})]",
        LootType.AGENT_CARDS => $"[ChestReward : {type}  = ({rarity} : {amount})]",
        LootType.WEAPON => $"[ChestReward : {type}  = ({weapon?.weaponID ?? WeaponId.Invalid})]",
        _ => $"[ChestReward : {type} = {amount}]",
    };
}
