namespace Game;

/// <summary>A reward of the season pass: scrap for a class of weapons that the player chooses.</summary>
public sealed class PassRewardCellSelectWeaponScrap : PassRewardCell
{
    public static readonly Template<PassRewardCellSelectWeaponScrap> Template = Cell<PassRewardCellSelectWeaponScrap>();

    protected override PassRewardType Type => PassRewardType.SELECT_SCRAP;
    protected override Icon Picture => Icon.Of("ScrapHeap");
    protected override string Words => LocalizedUIText.GetString("pick_n", reward.amount);
    protected override GoodsLook Look => GoodsLook.Scrap;

    protected override void OnAttemptClaim() => ScrapSelectPopup.Open(reward.amount,
        category => Claim(new LootElement { type = LootType.WEAPON_SCRAP, scrapType = category, amount = reward.amount }));
}

/// <summary>A reward of the season pass: weapon parts that the player chooses. All have the same rarity.</summary>
public sealed class PassRewardCellSelectWeaponPart : PassRewardCell
{
    public static readonly Template<PassRewardCellSelectWeaponPart> Template = Cell<PassRewardCellSelectWeaponPart>();

    protected override PassRewardType Type => PassRewardType.SELECT_WEAPON_PART;

    protected override Icon Picture => Icon.OfParts(reward.rarity);

    protected override string Words => LocalizedUIText.GetString(reward.amount < 2 ? "selected_part" : "selected_part_plural", reward.amount);

    protected override GoodsLook Look => new(RarityLook.Of(reward.rarity).Light, RarityLook.Of(reward.rarity).Deep);

    protected override void OnAttemptClaim() => WeaponPartSelectPopup.Open(reward.amount, reward.rarity,
        parts => Claim([.. parts.Select(static part => new LootElement { type = LootType.WEAPON_PARTS, wpIdentifier = part, amount = 1 })]));
}

/// <summary>A reward of the season pass: shards for an agent that the player chooses.</summary>
public sealed class PassRewardCellSelectFragment : PassRewardCell
{
    public static readonly Template<PassRewardCellSelectFragment> Template = Cell<PassRewardCellSelectFragment>();

    protected override PassRewardType Type => PassRewardType.SELECT_SHARDS;
    protected override Icon Picture => Icon.Of("AgentShard");
    protected override string Words => LocalizedUIText.GetString("pick_n", reward.amount);
    protected override GoodsLook Look => GoodsLook.Cards;

    protected override void OnAttemptClaim() => FragmentSelectPopup.OpenPrepend(reward.amount, AgentUtils.PickAgentIds(reward.agents),
        agent => Claim(new LootElement { type = LootType.AGENT_SHARDS, agentId = agent, amount = reward.amount }));
}
