namespace Game;

/// <summary>One reward or cost of any kind: an amount of a currency or material, an agent, a weapon or a piece of gear.</summary>
public struct LootElement
{
    /// <summary>Its name within a list of loot.</summary>
    public string? customIdentifier;

    /// <summary>A boost made more of it.</summary>
    public bool boosted;

    public LootType type;

    /// <summary>Where it came from, for analytics.</summary>
    public string? source;

    public AgentId agentId;
    public ItemWeapon? weapon;
    public ItemGear? gear;

    /// <summary>Of agent cards.</summary>
    public Rarity rarity;

    public GameUtils.WeaponPartIdentifier wpIdentifier;
    public WeaponCategory scrapType;
    public int amount;

    public readonly bool IsUnset => type == LootType.CASH && amount == 0;

    public static bool IsStackable(LootElement element) => element.type != LootType.WEAPON;

    static Inventory Inventory => SceneReferences.ItemController!.inventory;

    /// <summary>Gives it to the player. Items come without events; whoever grants a whole list raises what the screens need.</summary>
    public static void Claim(LootElement element, bool sendGears = true) => Move(element, income: true, sendGears);

    /// <summary>Takes it from the player, who is known to have it.</summary>
    public static void Remove(LootElement element, bool sendGears = true) => Move(element, income: false, sendGears);

    static void Move(LootElement element, bool income, bool sendGears)
    {
        var (amount, source) = (element.amount, element.source ?? "");
        var change = income ? amount : -amount;
        switch (element.type)
        {
            case LootType.CASH:
                if (income) Corvane.trackSoftIncome(amount, CurrencyWallet.GetCash(), source);
                else Corvane.trackSoftOutcome(amount, CurrencyWallet.GetCash(), source);
                AnalyticsEvents.SendEvent_resource_movement_cash(income, amount, source);
                CurrencyWallet.SetCash(CurrencyWallet.GetCash() + change);
                break;
            case LootType.GEMS:
                AnalyticsEvents.SendEvent_resource_movement_gems(income, amount, source);
                CurrencyWallet.SetGems(CurrencyWallet.GetGems() + change);
                break;
            case LootType.TOOLS:
                AnalyticsEvents.SendEvent_resource_movement_tools(income, amount, source);
                CurrencyWallet.SetWrenches(CurrencyWallet.GetWrenches() + change);
                break;
            case LootType.RAID_TICKET:
                AnalyticsEvents.SendEvent_resource_movement_raid_tickets(income, amount, source);
                CurrencyWallet.SetRaidTickets(CurrencyWallet.GetRaidTickets() + change);
                break;

            // These are reported when they are there: the total that goes with the event counts them.
            case LootType.GEAR_FRAGMENTS when income:
                CurrencyWallet.SetGearFragments(CurrencyWallet.GetGearFragments() + amount);
                AnalyticsEvents.SendEvent_resource_movement_gear_fragment(income, amount, source);
                break;
            case LootType.WEAPON_CHEST_TOKENS when income:
                CurrencyWallet.SetWeaponChestTokens(CurrencyWallet.GetWeaponChestTokens() + amount);
                AnalyticsEvents.SendEvent_resource_movement_weapon_chest_token(income, amount, source);
                break;
            case LootType.WEAPON_SCRAP when income:
                CurrencyWallet.Add(element.scrapType, amount, raiseEvent: true);
                AnalyticsEvents.SendEvent_resource_movement_weapon_scrap(income, amount, element.scrapType, source);
                break;

            case LootType.GEAR_FRAGMENTS:
                AnalyticsEvents.SendEvent_resource_movement_gear_fragment(income, amount, source);
                CurrencyWallet.SetGearFragments(CurrencyWallet.GetGearFragments() - amount);
                break;
            case LootType.WEAPON_SCRAP:
                AnalyticsEvents.SendEvent_resource_movement_weapon_scrap(income, amount, element.scrapType, source);
                CurrencyWallet.Add(element.scrapType, -amount, raiseEvent: true);
                break;
            case LootType.WEAPON_PARTS:
                AnalyticsEvents.SendEvent_resource_movement_weapon_part(income, amount, element.wpIdentifier, source);
                CurrencyWallet.Add(element.wpIdentifier, change, raiseEvent: true);
                break;
            case LootType.AGENT_CARDS:
                AnalyticsEvents.SendEvent_resource_movement_agent_card(income, amount, element.rarity, source);
                CurrencyWallet.AddAgentTags(element.rarity, change, raiseEvent: true);
                break;
            case LootType.AGENT_SHARDS:
                CurrencyWallet.AddAgentShards(element.agentId, change, raiseEvent: true);
                break;

            case LootType.AGENT when income:
                Inventory.UnlockAgent(element.agentId, raise: true, isNew: true);
                Inventory.Save();
                return;
            case LootType.WEAPON when income:
                AnalyticsEvents.SendEvent_weapon_obtained(element.weapon!, source);
                Inventory.AddItemWeapon(element.weapon!, raise: false, save: true);
                return;
            case LootType.WEAPON:
                Inventory.RemoveItemWeapon(element.weapon!, raise: false, save: true);
                Inventory.RaiseItemLost(element.weapon!.uuid!);
                return;
            case LootType.GEAR when income:
                AnalyticsEvents.SendEvent_resource_movement_gear(income, element.gear!, source);
                Inventory.AddItemGear(element.gear, raise: false, save: true, sendGears);
                return;
            case LootType.GEAR:
                AnalyticsEvents.SendEvent_resource_movement_gear(income, element.gear!, source);
                Inventory.RemoveItemGear(element.gear!, raise: false, save: true, sendGears);
                Inventory.RaiseItemLost(element.gear!.uuid!);
                return;

            default:
                Log.Error($"[LootElement.{(income ? nameof(Claim) : nameof(Remove))}] Unsupported loot element type {element.type}.");
                return;
        }
        CurrencyWallet.Save(raiseEvent: true);
    }

    /// <summary>Whether both are the same thing, and as much of it when amounts count.</summary>
    public readonly bool Equals(LootElement other, bool compareAmounts)
    {
        if (type != other.type || compareAmounts && amount != other.amount) return false;
        switch (type)
        {
            case LootType.CASH or LootType.GEMS or LootType.RAID_TICKET or LootType.TOOLS or LootType.GEAR_FRAGMENTS: return true;
            case LootType.AGENT or LootType.AGENT_SHARDS: return agentId == other.agentId;
            case LootType.WEAPON: return IsSameItem(weapon, other.weapon);
            case LootType.GEAR: return IsSameItem(gear, other.gear);
            case LootType.WEAPON_SCRAP: return scrapType == other.scrapType;
            case LootType.WEAPON_PARTS: return wpIdentifier == other.wpIdentifier;
            case LootType.AGENT_CARDS: return rarity == other.rarity;
            default:
                Log.Error($"[LootElement.Equals()] Unsupported type <{type}>");
                return false;
        }
    }

    /// <summary>What it is called, without its amount.</summary>
    public readonly string GetTitle() => type switch
    {
        LootType.AGENT => Database.GetAgentForId(agentId)!.title,
        LootType.AGENT_SHARDS => $"{Database.GetAgentForId(agentId)!.title} {LocalizedUIText.GetString("agent_shards")}",
        LootType.WEAPON => weapon!.GetWeaponData()!.GetWeaponTitle((int)weapon.rarity),
        LootType.GEAR => gear!.GetTitle(coloured: false),
        LootType.WEAPON_SCRAP => $"{GameUtils.GetStringForCategory(scrapType)} {LocalizedUIText.GetString("scrap")}",
        LootType.WEAPON_PARTS =>
            $"{GameUtils.GetStringForCategory(wpIdentifier.category)} {LocalizedUIText.GetString("part")} : {WeaponPartReference.GetTitleKey(wpIdentifier)}",
        LootType.AGENT_CARDS => $"{GameUtils.GetRarityName(rarity).ToUpperInvariant()} {LocalizedUIText.GetString("agent_cards")}",
        LootType.GEMS => LocalizedUIText.GetString("gems"),
        LootType.RAID_TICKET => LocalizedUIText.GetString("raid_tickets"),
        LootType.TOOLS => LocalizedUIText.GetString("tools"),
        LootType.GEAR_FRAGMENTS => LocalizedUIText.GetString("gear_fragment"),
        LootType.WEAPON_CHEST_TOKENS => LocalizedUIText.GetString("tokens"),
        _ => LocalizedUIText.GetString("cash"),
    };

    static bool IsSameItem(Item? one, Item? other) =>
        one != null && other != null && (one == other || one.uuid == other.uuid);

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
