/*
 * Opens a dialog about any of several kinds of goods. OpenFor chooses by loot type, and the
 * methods it leads to add the text about the use. They all end in the private Open, which collects
 * the sources, fills the dialog and then brings it to the front. A new loot type needs a case in
 * both GetSources and OpenFor.
 */
namespace Game;

/// <summary>Says where goods come from, and what they are for.</summary>
[KnownIn(SceneKind.Menu, Order = 1)]
public sealed partial class PopupCurrencyInfo : DialogPopup
{
    /// <summary>Returns where the player can get goods of this type. Each entry is a text key.</summary>
    public static IReadOnlyList<string> GetSources(LootType type) => type switch
    {
        LootType.CASH or LootType.GEMS or LootType.WEAPON_SCRAP => ["levels", "chests", "operations", "expeditions"],
        LootType.GEAR_FRAGMENTS => ["levels", "chests", "operations", "expeditions", "workshop"],
        LootType.TOOLS => ["levels", "chests", "operations", "expeditions", "elite_pass", "workshop"],
        LootType.AGENT_CARDS => ["levels", "chests", "operations", "expeditions", "shop"],
        LootType.AGENT_SHARDS => ["operations", "expeditions", "elite_pass"],
        LootType.WEAPON_PARTS => ["chests", "operations", "expeditions"],
        LootType.RAID_TICKET => ["operations", "expeditions", "shop"],
        LootType.WEAPON_CHEST_TOKENS => ["salvaging_weapons"],
        _ => [],
    };

    /// <summary>
    /// Makes one running text: the first source keeps its capital and the others become lower case,
    /// as in “Levels, chests, shop”. A type without sources gives an empty text.
    /// </summary>
    public static string NameSources(LootType type) =>
        string.Join(", ", GetSources(type).Select(static (key, index) => index == 0 ? Say(key) : Say(key).ToLowerInvariant()));

    public static void OpenForCash() => Open(new() { type = LootType.CASH }, Say("weapon_upgrade"));

    public static void OpenForGems() => Open(new() { type = LootType.GEMS }, Say("open_chests_instantly"));

    public static void OpenForTools() => Open(new() { type = LootType.TOOLS }, Say("weapon_rank_up"));

    public static void OpenForRaidTicket() =>
        Open(new() { type = LootType.RAID_TICKET }, Say("ac_raid_or_boost_rw"), leadsToRaids: Account.IsRaidsUnlocked());

    public static void OpenForGearFragmets() => Open(new() { type = LootType.GEAR_FRAGMENTS }, Say("use_for_gear_crafting"));

    public static void OpenForWeaponChestTokens() => Open(new() { type = LootType.WEAPON_CHEST_TOKENS }, Say("opening_weapon_chest_in_shop"));

    public static void OpenForAgentTags(Rarity rarity) => Open(new() { type = LootType.AGENT_CARDS, rarity = rarity }, Say("leveling_up_agents"));

    /// <summary>
    /// The category goes along as the scrap type, from which Open adds one more source. Nothing
    /// follows the text about the use, so spaces at its end are cut off.
    /// </summary>
    public static void OpenForScrap(WeaponCategory category) =>
        Open(new() { type = LootType.WEAPON_SCRAP, scrapType = category }, GameUtils.GetCategoryWeaponText(category).TrimEnd());

    /// <summary>
    /// The last words stand in the middle of the text, so they are put in lower case.
    /// </summary>
    public static void OpenForParts(GameUtils.WeaponPartIdentifier part) => Open(new() { type = LootType.WEAPON_PARTS, wpIdentifier = part },
        $"{GameUtils.GetStringForCategory(part.category)} {Say("weapon")} {Say("limit_break").ToLowerInvariant()}");

    /// <summary>
    /// Hands on only what the type needs, such as the rarity of agent cards or the category of
    /// scrap. Agent shards are the exception: their loot element is passed whole. A type that is
    /// not listed opens nothing.
    /// </summary>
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
            case LootType.AGENT_SHARDS: Open(loot, Say("hiring_agents")); break;
            case LootType.WEAPON_SCRAP: OpenForScrap(loot.scrapType); break;
            case LootType.WEAPON_PARTS: OpenForParts(loot.wpIdentifier); break;
        }
    }

    static void Open(LootElement goods, string useFor, bool leadsToRaids = false)
    {
        // Without a director, or without this popup in it, the call does nothing.
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<PopupCurrencyInfo>() is not { } info) return;
        var sources = NameSources(goods.type);
        // This source names the weapon category, which GetSources cannot do because it gets only
        // the type.
        if (goods.type == LootType.WEAPON_SCRAP) sources += $", {GameUtils.GetSalvageWeaponsText(goods.scrapType)}";
        // Filled before it is shown, so the player doesn't see the texts of the goods before.
        info.Fill(goods, sources, useFor);
        // Set on every opening, because the button may still be visible from an earlier one for
        // raid tickets.
        info.buttonRaid.Object.Active = leadsToRaids;
        // The other popups stay visible, so the player is back at them after closing this one.
        director.PrependPopup<PopupCurrencyInfo>(hideOthers: false);
    }

    static string Say(string key) => LocalizedUIText.GetString(key);

    void Fill(LootElement loot, string getFrom, string useFor)
    {
        var isWeaponPart = loot.type == LootType.WEAPON_PARTS;
        goods.Look = GoodsLook.Of(loot.type)!;
        // The part's rarity is read for all goods, but the ground and the pill that show it are
        // visible only for weapon parts.
        rarity.Rarity = loot.wpIdentifier.rarity;
        (goods.IsEnabled, rarity.IsEnabled) = (!isWeaponPart, isWeaponPart);
        icon.Icon = Icon.Of(loot);
        labelPartRarity.Rect.Parent!.Object.Active = isWeaponPart;
        labelPartRarity.Text = GameUtils.GetRarityName(loot.wpIdentifier.rarity);
        labelTitle.Text = loot.GetTitle();
        labelGetFrom.Text = getFrom;
        labelUseFor.Text = useFor;
    }

    public override void ShowAnimation(bool withAnimation)
    {
        // The sound plays even when the dialog appears without animation.
        SceneReferences.MenuSounds.defaultPopupWhoosh?.Play(1);
        base.ShowAnimation(withAnimation);
    }

    public void OnRaidButton()
    {
        // Closes the popups first, this one included. In the other order, the raid popup would be
        // closed with them.
        director.CloseAllPopups(withAnimation: true);
        RaidStartPopup.Open();
    }

    public void OnHideButton() => Hide(withAnimation: true);
}
