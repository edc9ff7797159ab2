/*
 * Builds a gear picture of fixed size in Template and fills it in Setup. InventoryGearCell uses
 * Setup as its draw delegate, so one instance is refilled for one item after another.
 */
namespace Game;

/// <summary>Shows a piece of gear, its rarity and the combat power that it adds.</summary>
public sealed class UIItemGear : Component
{
    const float IconSize = 208;

    public RarityGround background = null!;
    public Image gearIcon = null!;
    public RaritySigns rarityStars = null!;
    public Label labelCombatPower = null!;

    public static readonly Template<UIItemGear> Template = Recipe.Of<UIItemGear>((item, root) =>
    {
        root.Pin(Align.Center).Sized(LootCell.Width, LootCell.Height);
        item.background = root.Cover().Object.Add<RarityGround>();
        item.gearIcon = root.Icon(null, IconSize);
        item.gearIcon.Rect.AnchoredPosition = new(0, LootCell.Height * 0.12f);
        // Later children cover earlier ones, so the foot goes over the icon but under the signs
        // and the number.
        ItemFoot.AddTo(root, height: 120);
        item.rarityStars = ItemFoot.AddSigns(root, radius: 20, bottom: 72);
        item.labelCombatPower = root.Label(TextLook.Number with { Size = 58, Color = Theme.Power, Outline = 0.14f });
        item.labelCombatPower.Rect.Pin(Align.Bottom, 0, 6);
    });

    public void Setup(ItemGear? gear)
    {
        // Gear that is null or has no data leaves the earlier contents in place.
        if (gear?.GetGearData() is not { } data) return;
        background.Rarity = rarityStars.Rarity = gear.rarity;
        gearIcon.Icon = Icon.Of(data.look);
        // The value is already in percent: 12.34 is written as "+12.3%".
        labelCombatPower.Text = $"+{gear.GetCpMultiplier():0.0}%";
    }
}
