namespace Game;

/// <summary>Tells of one kind of goods where it comes from and what it is for. It lies over whatever is open, and leaves that as it was.</summary>
[KnownIn(SceneKind.Menu, Order = 1)]
public sealed partial class PopupCurrencyInfo : DialogPopup
{
    public static void OpenForCash() => Open(new() { type = LootType.CASH }, List("enemy_drops_and_salvaging"), List("weapon_upgrade"));

    public static void OpenForGems() => Open(new() { type = LootType.GEMS }, List("enemy_drops"), List("open_chests_instantly"));

    public static void OpenForTools() =>
        Open(new() { type = LootType.TOOLS }, List("elite_pass", "expeditions", "scrap_chests"), List("weapon_rank_up"));

    public static void OpenForRaidTicket() =>
        Open(new() { type = LootType.RAID_TICKET }, List("shop_and_rare_op_rw"), List("ac_raid_or_boost_rw"), leadsToRaids: Account.IsRaidsUnlocked());

    public static void OpenForGearFragmets() =>
        Open(new() { type = LootType.GEAR_FRAGMENTS }, List("operations_and_enemy_drop"), List("use_for_gear_crafting"));

    public static void OpenForWeaponChestTokens() =>
        Open(new() { type = LootType.WEAPON_CHEST_TOKENS }, List("salvaging_weapons"), List("opening_weapon_chest_in_shop"));

    public static void OpenForAgentTags(Rarity rarity) =>
        Open(new() { type = LootType.AGENT_CARDS, rarity = rarity }, List("chests", "shop", "operations"), List("leveling_up_agents"));

    public static void OpenForScrap(WeaponCategory category) => Open(new() { type = LootType.WEAPON_SCRAP, scrapType = category },
        GameUtils.GetSalvageWeaponsText(category), GameUtils.GetCategoryWeaponText(category).TrimEnd());

    public static void OpenForParts(GameUtils.WeaponPartIdentifier part) => Open(new() { type = LootType.WEAPON_PARTS, wpIdentifier = part },
        List("operations"), $"{GameUtils.GetStringForCategory(part.category)} {Say("weapon")} {Say("limit_break").ToLowerInvariant()}");

    /// <summary>For who shows goods of all kinds. What explains itself, as a weapon, has no such card.</summary>
    public static void OpenFor(LootElement loot)
    {
        switch (loot.type)
        {
            case LootType.CASH: OpenForCash(); break;
            case LootType.GEMS: OpenForGems(); break;
            case LootType.TOOLS: OpenForTools(); break;
            case LootType.RAID_TICKET: OpenForRaidTicket(); break;
            case LootType.GEAR_FRAGMENTS: OpenForGearFragmets(); break;
            case LootType.WEAPON_CHEST_TOKENS: OpenForWeaponChestTokens(); break;
            case LootType.AGENT_CARDS: OpenForAgentTags(loot.rarity); break;
            case LootType.WEAPON_SCRAP: OpenForScrap(loot.scrapType); break;
            case LootType.WEAPON_PARTS: OpenForParts(loot.wpIdentifier); break;
        }
    }

    static void Open(LootElement goods, string getFrom, string useFor, bool leadsToRaids = false)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<PopupCurrencyInfo>() is not { } info) return;
        info.Fill(goods, getFrom, useFor);
        info.buttonRaid.Object.Active = leadsToRaids;
        director.PrependPopup<PopupCurrencyInfo>(withAnimation: true, hideOthers: false);
    }

    static string List(params ReadOnlySpan<string> keys)
    {
        var list = "";
        foreach (var key in keys) list += list.Length == 0 ? Say(key) : $", {Say(key)}";
        return list;
    }

    static string Say(string key) => LocalizedUIText.GetString(key);

    void Fill(LootElement loot, string getFrom, string useFor)
    {
        var isMadeInRarities = loot.type == LootType.WEAPON_PARTS;
        goods.Look = GoodsLook.Of(loot.type)!;
        rarity.Rarity = loot.wpIdentifier.rarity;
        (goods.IsEnabled, rarity.IsEnabled) = (!isMadeInRarities, isMadeInRarities);
        icon.Icon = Icon.Of(loot);
        labelPartRarity.Rect.Parent!.Object.Active = isMadeInRarities;
        labelPartRarity.Text = GameUtils.GetRarityName(loot.wpIdentifier.rarity);
        (labelTitle.Text, labelGetFrom.Text, labelUseFor.Text) = (loot.GetTitle(), getFrom, useFor);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        SceneReferences.MenuSounds.defaultPopupWhoosh?.Play(1);
        base.ShowAnimation(withAnimation);
    }

    public void OnRaidButton()
    {
        director.CloseAllPopups(withAnimation: true);
        RaidStartPopup.Open();
    }

    public void OnHideButton() => Hide(withAnimation: true);
}
