/*
 * Draws a weapon's picture with its power, level, rarity and upgrade state in a cell of fixed
 * size. Template builds the parts once and Setup refills them for one weapon after another, so
 * whatever is changed for one weapon has to be set again for the next. ShowProgress handles what
 * depends on upgrades and places the lock last, because its position depends on the upgrade mark.
 */
namespace Game;

/// <summary>A weapon's picture, with its power, rarity and level.</summary>
public sealed class UIItemWeapon : Component
{
    const float IconSize = 262, FootHeight = 118, MarkSize = 58, MarkEdge = 10, MarkTop = 12;

    /// <summary>
    /// From this item level on, the foot row of an upgraded weapon shrinks to HighLevelScale,
    /// because a level of three digits shares the row with the progress number.
    /// </summary>
    const int HighLevel = 100;
    const float HighLevelScale = 0.85f;

    const float Edge = 20;

    static readonly TextLook powerLook = TextLook.Number with { Size = 50, LeastSize = 38, Color = Theme.Power, Outline = 0.14f, Align = Align.Left };
    static readonly TextLook progressLook = TextLook.Number with { Size = 40, Color = Theme.Better, Outline = 0.16f };

    public RarityGround background = null!;
    public Image icon = null!;
    public RaritySigns rarityStars = null!;
    public Label combatPowerLabel = null!;

    public Rect foot = null!;
    public Label itemLevelLabel = null!;

    /// <summary>Shows how many regular upgrades the weapon has had since its last limit break.</summary>
    public Label progressLabel = null!;
    public RankStars rank = null!;

    /// <summary>Shown if the player can pay for the next upgrade. Hidden at upgrade level 0.</summary>
    public Image upgradeIcon = null!;
    public Image lockIcon = null!;

    public static readonly Template<UIItemWeapon> Template = Recipe.Of<UIItemWeapon>((item, root) =>
    {
        root.Pin(Align.Center).Sized(LootCell.Width, LootCell.Height);
        item.background = root.Cover().Object.Add<RarityGround>();
        item.icon = root.Icon(null, IconSize);
        item.icon.Rect.AnchoredPosition = new(0, LootCell.Height * 0.1f);
        ItemFoot.AddTo(root, FootHeight);
        item.rarityStars = ItemFoot.AddSigns(root, radius: 19, bottom: 66);
        item.foot = root.Row(gap: 12).Pin(Align.Bottom, 0, 8);
        item.itemLevelLabel = item.foot.Pair("lvl_short", TextLook.Number with { Size = 50, Color = Theme.Level });
        item.progressLabel = item.foot.Label(progressLook);
        item.rank = root.Child().Pin(Align.BottomRight, Edge, 106).Object.Add<RankStars>();
        item.rank.Radius = 15;
        item.combatPowerLabel = root.Label(powerLook);
        item.combatPowerLabel.Get<ContentFit>()!.IsEnabled = false;
        // The width is 266 - 20 - 58 - 2 × 10 = 168, so the label ends at 188, 10 units before the
        // marks begin at 198.
        item.combatPowerLabel.Rect.Sized(LootCell.Width - Edge - MarkSize - 2 * MarkEdge, 64).Pin(Align.TopLeft, Edge, 8);
        item.upgradeIcon = Mark("Better");
        item.lockIcon = Mark("Lock");

        // Both marks start in the same corner. ShowProgress moves the lock down when both are
        // shown.
        Image Mark(string look)
        {
            var mark = root.Icon(Icon.Of(look), MarkSize);
            mark.Rect.Pin(Align.TopRight, MarkEdge, MarkTop);
            return mark;
        }
    });

    public void Setup(ItemWeapon? weapon)
    {
        // A weapon that is null or has no data leaves the earlier contents in place.
        if (weapon?.GetWeaponData() is not { } data) return;
        background.Rarity = rarityStars.Rarity = weapon.rarity;
        rarityStars.Lit = weapon.GetLimitBreakCount();
        icon.Icon = Icon.Of(data, weapon.rarity);
        combatPowerLabel.Text = GameUtils.FormatShortNumber(weapon.GetCombatPower());
        itemLevelLabel.Text = $"{weapon.itemLevel}";
        lockIcon.Object.Active = weapon.locked;
        ShowProgress(weapon);
    }

    void ShowProgress(ItemWeapon weapon)
    {
        // At upgrade level 0 the progress number and the upgrade mark are hidden, and the foot
        // keeps its full size at any item level.
        var isUpgraded = weapon.UpgradeLevel() != 0;
        progressLabel.Object.Active = isUpgraded;
        progressLabel.Text = $"+{weapon.GetRegularLevel()}";
        foot.Object.LocalScale = new(isUpgraded && weapon.itemLevel >= HighLevel ? HighLevelScale : 1);
        (rank.Count, rank.Reached) = (weapon.GetLimitBreakCount(), weapon.GetRank());
        // The preferred width is read only after the new count is set. The height is 2 × 15 = 30.
        rank.Rect.Sized(rank.PreferredWidth, 2 * rank.Radius);
        upgradeIcon.Icon = Icon.Of(weapon.GetNextUpgradeType() switch
        {
            UpgradeType.RANK => "BetterRank",
            UpgradeType.LIMIT_BREAK => "BetterLimit",
            _ => "Better",
        });
        upgradeIcon.Object.Active = isUpgraded && weapon.CanUpgrade() && weapon.HasUpgradeRequirements();
        // Reads the state set just above, so the order matters. With the upgrade mark shown, the
        // lock sits at 12 + 58 = 70 from the top, directly below it; otherwise it takes the corner
        // at 12.
        lockIcon.Rect.Pin(Align.TopRight, MarkEdge, upgradeIcon.Object.Active ? MarkTop + MarkSize : MarkTop);
    }
}
