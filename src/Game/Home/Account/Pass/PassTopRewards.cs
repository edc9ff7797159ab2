namespace Game;

/// <summary>Shows three of the best rewards of the season's elite pass.</summary>
public sealed class PassTopRewards : Component
{
    const float Scale = 1.3f;

    const int TicketSeason = 5, LastGenerousSeason = 6;

    public static readonly Template<PassTopRewards> Template = Recipe.Of<PassTopRewards>(static (rewards, root) =>
    {
        root.Sized(0, LootCell.Height * Scale);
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

    public void Configure() =>
        row.ShowCells(GetRewards((int)PassController.GetActivePassId() + 1), LootElementUICell.Template, static (cell, reward) =>
    {
        cell.Rect.Sized(LootCell.Width * Scale, LootCell.Height * Scale);
        cell.Setup(reward, interactable: false);
    });
}
