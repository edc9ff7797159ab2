/*
 * Shows the owned and needed number of one weapon part, and supplies the movements that the limit
 * break popup plays on it. Setup stores the part, which the click, the check and the text then
 * read.
 */
namespace Game;

/// <summary>Shows how many weapon parts of one kind a limit break costs, and how many the player has.</summary>
public sealed class LimitBreakMaterialRequirementCell : Component
{
    const float Width = 380, NameHeight = 62, SpringSeconds = 0.4f, HopSeconds = 0.2f, Hop = 40, HopScale = 1.035f;

    static readonly Ease spring = Ease.OutElastic.Swing(1, 2);

    public const float Height = LootCell.Height + NameHeight;

    public Rect visual = null!;
    public UICurrencyElement cell = null!;
    public Label nameLabel = null!;

    GameUtils.WeaponPart weaponPart;

    public static readonly Template<LimitBreakMaterialRequirementCell> Template = Recipe.Of<LimitBreakMaterialRequirementCell>((requirement, root) =>
    {
        root.Pin(Align.Center).Sized(Width, Height);
        // The hop moves this inner layer, so the place of the cell itself in the row stays as it
        // is.
        requirement.visual = root.Cover();
        requirement.cell = requirement.visual.Part(UICurrencyElement.Template);
        requirement.cell.Rect.Pin(Align.Top);
        requirement.cell.Object.Add<Button>().Calls(requirement.OnClick);
        requirement.nameLabel = requirement.visual.Label(TextLook.Small with { Size = 48, LeastSize = 28 });
        requirement.nameLabel.Get<ContentFit>()!.IsEnabled = false;
        requirement.nameLabel.Rect.Pin(Align.Bottom).Wide(12).Height = NameHeight;
    });

    public void OnClick() => PopupCurrencyInfo.OpenForParts(weaponPart.identifier);

    /// <summary>
    /// Having exactly the needed number is enough. The wallet is read at each call, so the answer
    /// can change after a payment while the text still shows the old number.
    /// </summary>
    public bool EnoughMats() => CurrencyWallet.Get(weaponPart.identifier) >= weaponPart.amount;

    public void Setup(GameUtils.WeaponPart part)
    {
        // Has to be stored before the colour is chosen, because EnoughMats reads it.
        weaponPart = part;
        cell.Setup(new() { type = LootType.WEAPON_PARTS, wpIdentifier = part.identifier, amount = part.amount });
        var color = EnoughMats() ? GameUtils.ColorPalette.PositiveColor : GameUtils.ColorPalette.UnaffordableColor;
        // With 3 owned and 5 needed this gives 3/5, and only the 3 is coloured.
        cell.amount.Text = $"<color={color}>{CurrencyWallet.Get(part.identifier)}</color>/{part.amount}";
        nameLabel.Text = $"{GameUtils.GetRarityName(part.identifier.rarity)} {WeaponPartReference.GetTitleKey(part.identifier)}";
    }

    public void Show(float delay) => Object.GrowIn(SpringSeconds, delay).With(spring);

    /// <summary>
    /// Makes a second icon at the centre of the cell's own one. It hangs under the given parent, so
    /// it can leave the cell and stays visible while the cell shrinks.
    /// </summary>
    public Rect CreateFlyableIcon(Rect parent)
    {
        var flying = parent.Icon(cell.icon.Icon, cell.icon.Rect.Width).Rect;
        flying.Object.Position = cell.icon.Rect.Center;
        return flying;
    }

    public void HighlightAnimation()
    {
        // A repeated press starts the hop again from rest, not from wherever the last one had got
        // to.
        Tween.Kill(visual);
        (visual.AnchoredPosition, visual.Object.LocalScale) = (default, new(1));
        Tween.Sequence(owner: visual)
            .Append(visual.AnchorYTo(Hop, HopSeconds).With(Ease.OutQuint)).Join(visual.ScaleTo(HopScale, HopSeconds).With(Ease.OutSine))
            .Append(visual.AnchorYTo(0, HopSeconds).With(Ease.InQuint)).Join(visual.ScaleTo(1, HopSeconds).With(Ease.InSine)).RealTime();
    }
}
