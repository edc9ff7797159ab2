namespace Game;

/// <summary>A weapon at a glance: how strong, how rare, of which level, and whether it could be better.</summary>
public sealed class UIItemWeapon : Component
{
    const float IconSize = 250, FootHeight = 153, MarkSize = 66;

    static readonly TextLook powerLook = TextLook.Number with { Size = 62, Color = Theme.Power, Outline = 0.14f };

    public RarityGround background = null!;
    public Image icon = null!;
    public RaritySigns rarityStars = null!;
    public Label combatPowerLabel = null!;
    public Label itemLevelLabel = null!;

    /// <summary>The player could pay for the next step.</summary>
    public Image upgradeIcon = null!;
    public Image lockIcon = null!;

    public static readonly Template<UIItemWeapon> Template = Recipe.Of<UIItemWeapon>((item, root) =>
    {
        root.Pin(Align.Center).Sized(LootCell.Width, LootCell.Height);
        item.background = root.Cover().Object.Add<RarityGround>();
        item.icon = root.Icon(null, IconSize);
        item.icon.Rect.AnchoredPosition = new(0, LootCell.Height * 0.09f);
        ItemFoot.AddTo(root, FootHeight);
        item.rarityStars = ItemFoot.AddSigns(root, radius: 26, bottom: 84);
        item.itemLevelLabel = root.Pair("lvl_short", TextLook.Number with { Size = 60, Color = Theme.Level });
        item.itemLevelLabel.Rect.Parent!.Pin(Align.Bottom, 0, 8);
        item.combatPowerLabel = root.Label(powerLook);
        item.combatPowerLabel.Rect.Pin(Align.TopLeft, 18, 8);
        item.upgradeIcon = Mark("Better");
        item.lockIcon = Mark("Lock");

        Image Mark(string look)
        {
            var mark = root.Icon(Icon.Of(look), MarkSize);
            mark.Rect.Pin(Align.TopRight, 10, 12);
            return mark;
        }
    });

    public ItemWeapon? Weapon { get; private set; }

    public void Setup(ItemWeapon? weapon)
    {
        if (weapon?.GetWeaponData() is not { } data) return;
        Weapon = weapon;
        background.Rarity = rarityStars.Rarity = weapon.rarity;
        rarityStars.Lit = weapon.GetLimitBreakCount();
        icon.Icon = Icon.Of(data, weapon.rarity);
        combatPowerLabel.Text = Utils.GetNumberExpression(weapon.GetCombatPower());
        itemLevelLabel.Text = $"{weapon.itemLevel}";
        lockIcon.Object.Active = weapon.locked;
        upgradeIcon.Object.Active = !weapon.locked && weapon.UpgradeLevel() != 0 && weapon.CanUpgrade() && weapon.HasUpgradeRequirements();
    }
}
