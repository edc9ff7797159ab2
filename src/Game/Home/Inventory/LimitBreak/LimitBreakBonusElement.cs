/*
 * Fills one cell of a bonus list, first with the gain that the next limit break would bring and
 * later with the gain that it did bring. Setup has to run before AnimateLockedIn, which subtracts
 * the bonus stored there.
 */
namespace Game;

/// <summary>Shows how much a limit break adds to one of the weapon's bonuses.</summary>
public sealed class LimitBreakBonusElement : Component
{
    const float CoverSeconds = 0.12f, UncoverSeconds = 0.3f;

    public BonusLine bonusLabel = null!;
    public Image ground = null!;

    ItemWeapon.Bonus before;

    public static readonly Template<LimitBreakBonusElement> Template = Recipe.Of<LimitBreakBonusElement>((element, root) =>
    {
        root.Object.Add<WellFace>().Corner = Theme.CellCorner;
        element.ground = root.Cover(5).Ground(Theme.DoneFoot.WithAlpha(0), Theme.CellCorner - 5);
        element.bonusLabel = BonusLine.AddTo(root);
    });

    public void Setup(ItemWeapon.Bonus bonus)
    {
        // Stops a fold that is still running, which would otherwise go on to overwrite the scale,
        // ground and text set here.
        Tween.Kill(Object);
        (Object.LocalScale, ground.Color) = (new(1), ground.Color.WithAlpha(0));
        before = bonus;
        Write(bonus.GetNextLimitBreakValue(), GameUtils.ColorPalette.PositiveColor);
    }

    /// <summary>Shows the amount that the limit break has added.</summary>
    public void AnimateLockedIn(float delay, ItemWeapon.Bonus now) => Tween.Sequence(owner: Object).After(delay)
        .Append(Object.ScaleYTo(0, CoverSeconds).With(Ease.InQuad))
        .Call(() =>
        {
            // Runs when the cell is folded to zero height, so the swap of ground and text is not
            // seen. A bonus that went from 12 to 15 is written as 3.
            ground.Color = ground.Color.WithAlpha(1);
            Write(now.GetValue() - before.GetValue(), GameUtils.ColorPalette.HighlightColor);
        })
        .Append(Object.ScaleYTo(1, UncoverSeconds).With(Ease.OutBack)).RealTime();

    void Write(float value, string color) => bonusLabel.Write(GameUtils.GetWeaponAffixDescription(before.type, color), before.type, value);
}
