namespace Game;

/// <summary>Shows three of the best rewards of the season's elite pass, each with its level.</summary>
public sealed class PassTopRewards : Component
{
    const float Scale = 1.3f, LevelHeight = 70;

    const int TicketSeason = 5, LastGenerousSeason = 6;

    public static readonly Template<PassTopRewards> Template = Recipe.Of<PassTopRewards>(static (rewards, root) =>
    {
        root.Sized(0, LootCell.Height * Scale + LevelHeight);
        rewards.row = root.Row(gap: 40);
    });

    Rect row = null!;

    /// <summary>Returns three rewards that the season's elite pass contains.</summary>
    /// <param name="season">the season's number, from 1</param>
    public static IReadOnlyList<LootElement> GetRewards(int season) =>
    [
        new()
        {
            type = LootType.WEAPON_PARTS, amount = season > LastGenerousSeason ? 1 : 2,
            wpIdentifier = new() { category = WeaponCategory.ASSAULT_RIFLE, rarity = Rarity.UNCOMMON, type = 1 },
        },
        new() { type = LootType.TOOLS, amount = 5 },
        season == TicketSeason ? new() { type = LootType.RAID_TICKET, amount = 16 } : new() { type = LootType.GEAR_FRAGMENTS, amount = 10 },
    ];

    /// <summary>Returns the level at which the elite pass gives this reward, counted from 0. Returns -1 if the season has no such reward.</summary>
    public static int FindLevel(PassData season, LootElement reward) => season.paidRewards.FindIndex(one => reward.type == LootType.WEAPON_PARTS
        ? (one.type, one.amount, one.rarity) == (PassRewardType.SELECT_WEAPON_PART, reward.amount, reward.wpIdentifier.rarity)
        : (one.type, one.loot.type, one.loot.amount) == (PassRewardType.LOOT, reward.type, reward.amount));

    public void Configure()
    {
        row.Object.DestroyChildrenImmediate();
        foreach (var reward in GetRewards((int)PassController.GetActivePassId() + 1))
        {
            var column = row.Column(gap: 10);
            var cell = column.Part(LootElementUICell.Template);
            cell.Rect.Sized(LootCell.Width * Scale, LootCell.Height * Scale);
            cell.Setup(reward, interactable: false);
            column.Label(TextLook.Small, LocalizedUIText.GetString("reward_of_level_n", FindLevel(PassController.GetActivePass(), reward)));
        }
    }
}
