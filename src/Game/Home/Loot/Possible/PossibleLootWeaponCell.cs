/*
 * Draws one weapon of the possible loot grid as an icon on a ground coloured by rarity, with
 * rarity signs below. Template builds the parts once, Setup gives them a weapon and a rarity, and
 * OnClick uses both to fill a popover.
 */
namespace Game;

/// <summary>Shows a weapon that the player can find in a level, in the highest rarity that can drop there. A tap shows the weapon's name.</summary>
public sealed class PossibleLootWeaponCell : Component
{
    public const float Size = 246;

    const float IconSize = 220;

    public RarityGround background = null!;
    public Image icon = null!;
    public RaritySigns stars = null!;

    /// <summary>
    /// Empty until Setup runs, which must happen before the cell can be tapped.
    /// </summary>
    WeaponData weapon = null!;

    public static readonly Template<PossibleLootWeaponCell> Template = Recipe.Of<PossibleLootWeaponCell>((cell, root) =>
    {
        root.Sized(Size, Size);
        root.Object.Add<Button>().Calls(cell.OnClick);
        root.Object.Add<UIButtonScaleAnim>();
        cell.background = root.Cover().Object.Add<RarityGround>();
        cell.icon = root.Icon(null, IconSize);
        // Moves the icon up by about 17 units, to leave room for the signs at the bottom edge.
        cell.icon.Rect.AnchoredPosition = new(0, Size * 0.07f);
        cell.stars = root.Child().Sized(Size, 44).Pin(Align.Bottom, 0, 14).Object.Add<RaritySigns>();
        cell.stars.Radius = 22;
    });

    public void Setup(WeaponData shown, Rarity rarity)
    {
        weapon = shown;
        background.Rarity = stars.Rarity = rarity;
        icon.Icon = Icon.Of(weapon, rarity);
    }

    /// <summary>
    /// The rarity isn't stored separately but read back from the background. Without a popover, a
    /// tap does nothing.
    /// </summary>
    public void OnClick() => Popover.Instance?.ShowBeside(this.Rect, bubble =>
    {
        bubble.Label(TextLook.Number, weapon.GetWeaponTitle((int)background.Rarity));
        bubble.Label(TextLook.QuietText, GameUtils.GetStringForCategory(weapon.category));
    });
}
