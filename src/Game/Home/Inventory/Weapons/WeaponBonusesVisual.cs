/*
 * Shows a weapon's bonus rows below the combat power that they add, and hides itself when the
 * weapon has none. A plain Setup fills the rows at once. An animated one adds and removes no rows:
 * it counts the existing ones to their new values, so a plain Setup has to come first.
 */
namespace Game;

/// <summary>The bonuses of a weapon, and how much power they add to it.</summary>
public sealed class WeaponBonusesVisual : Component
{
    const float HeadHeight = 62, CountSeconds = 1, CountAfter = 0.15f, FirstAfter = 0.2f, Apart = 0.2f;

    public Label labelAttributePower = null!;
    public BonusList list = null!;

    float lastAttributePower;

    public static readonly Template<WeaponBonusesVisual> Template = Recipe.Of<WeaponBonusesVisual>((bonuses, root) =>
    {
        root.Pin(Align.Center);
        var column = root.Object.Add<ColumnLayout>();
        (column.Gap, column.Fills) = (6, true);
        bonuses.labelAttributePower = root.Label(TextLook.Small with { Size = 54 });
        bonuses.labelAttributePower.Rect.Sized(0, HeadHeight);
        bonuses.list = root.Part(BonusList.Template);
    });

    public void Setup(ItemWeapon weapon, bool animate)
    {
        var bonuses = weapon.bonuses ?? [];
        Object.Active = bonuses.Length > 0;
        ShowPower(weapon.GetBonusCombatPower(), animate);
        if (!animate)
        {
            list.Show(bonuses, WeaponInfoBonusElement.Template, static (cell, bonus) => cell.Setup(bonus));
            return;
        }
        var place = 0;
        // Rows are matched to the new bonuses by type, and a row without a match keeps its old
        // value. The place grows only on a match, so the matched rows start after 0.2, 0.4 and 0.6
        // seconds, with no gap for a skipped one.
        foreach (var element in list.GetCells<WeaponInfoBonusElement>())
            if (Array.FindIndex(bonuses, bonus => bonus.type == element.Data.type) is >= 0 and var found)
                element.UpdateVisual(bonuses[found], FirstAfter + Apart * place++);
    }

    void ShowPower(float power, bool animate)
    {
        Tween.Kill(this);
        if (animate) Tween.Value(owner: this, lastAttributePower, power, CountSeconds, WritePower).After(CountAfter).RealTime();
        else WritePower(power);
    }

    void WritePower(float power)
    {
        // Stored at each step of the count, so that a later count starts from the number on screen
        // even if this one was interrupted.
        lastAttributePower = power;
        labelAttributePower.Text =
            $"{LocalizedUIText.GetString("attribute_power")} <color={GameUtils.ColorPalette.HighlightColor}>+{power:0.0}%</color>";
    }
}
