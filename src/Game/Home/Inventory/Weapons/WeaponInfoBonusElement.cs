/*
 * Draws one bonus as text over a bar that shows how good its roll is. Setup writes a value at
 * once, while UpdateVisual counts from the previous bonus to the new one and lets the text swell.
 * Both store the bonus through Show before Write runs, because Write takes the bonus type from
 * Data.
 */
namespace Game;

/// <summary>A bonus of a weapon. The better its roll, the more of the background is filled; a perfect roll is gold.</summary>
public sealed class WeaponInfoBonusElement : Component
{
    const float LeastFill = 0.05f, CountSeconds = 1, Corner = 36, Swell = 1.025f, SwellSeconds = 0.25f, SwellStays = 0.45f, CalmSeconds = 0.3f;

    public BonusLine bonusLabel = null!;
    public Image progressFill = null!;

    public static readonly Template<WeaponInfoBonusElement> Template = Recipe.Of<WeaponInfoBonusElement>((element, root) =>
    {
        root.Object.Add<WellFace>().Corner = Corner;
        element.progressFill = root.Cover(5).Object.Add<Image>();
        element.progressFill.Fill = ImageFill.Horizontal;
        element.progressFill.Corner = Corner - 5;
        element.progressFill.TakesPointer = false;
        element.bonusLabel = BonusLine.AddTo(root);
    });

    public ItemWeapon.Bonus Data { get; private set; }

    public void Setup(ItemWeapon.Bonus bonus)
    {
        // Stops a count or a swelling left over from UpdateVisual, which would otherwise overwrite
        // the text and the scale set here.
        Tween.Kill(bonusLabel, bonusLabel.Object);
        bonusLabel.Object.LocalScale = new(1);
        Show(bonus);
        Write(bonus.GetValue());
    }

    public void UpdateVisual(ItemWeapon.Bonus bonus, float delay)
    {
        // Read before Show replaces Data, or both ends of the count would be the new value.
        var (from, to) = (Data.GetValue(), bonus.GetValue());
        Tween.Kill(bonusLabel, bonusLabel.Object);
        Show(bonus);
        Tween.Value(owner: bonusLabel, from, to, CountSeconds, Write).After(delay).RealTime();
        // The text grows for 0.25 s, stays for 0.45 s and shrinks for 0.3 s, so the swelling ends
        // together with the count of 1 s.
        Tween.Sequence(owner: bonusLabel.Object).Append(bonusLabel.Object.ScaleTo(Swell, SwellSeconds).With(Ease.OutBack)).Wait(SwellStays)
            .Append(bonusLabel.Object.ScaleTo(1, CalmSeconds).With(Ease.OutQuad)).After(delay).RealTime();
    }

    void Show(ItemWeapon.Bonus bonus)
    {
        Data = bonus;
        var look = bonus.IsPerfectRoll() ? new(Theme.UpgradeTop, Theme.UpgradeFoot) : RarityLook.Of(bonus.weaponRarity);
        (progressFill.Color, progressFill.Foot) = (look.Light.WithAlpha(0.55f), look.Deep.WithAlpha(0.75f));
        var (least, most) = (bonus.GetMinValue(), bonus.GetMaxValue());
        // In a range from 10 to 20, a value of 15 fills 0.5 of the bar, and 10 fills 0.05 instead
        // of nothing. A range without width also gives 0.05, which avoids a division by zero.
        progressFill.FillAmount = most > least ? Math.Clamp((bonus.GetValue() - least) / (most - least), LeastFill, 1) : LeastFill;
    }

    void Write(float value) => bonusLabel.Write(GameUtils.GetWeaponAffixText(Data.type, GameUtils.ColorPalette.HighlightColor), Data.type, value);
}
