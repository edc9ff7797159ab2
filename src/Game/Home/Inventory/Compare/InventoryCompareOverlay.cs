/*
 * Compares two weapons by means of clones, so that the levels tried out are not set on the
 * player's own weapon objects. Open sets the first weapon, SetSecondary the equipped one and the
 * buttons the mode; each of them leads to Refresh, which sets the clones' levels, fills the stands
 * and raises the stronger one. The picture in the equipped weapon's slot is hidden during the
 * comparison, so SetSecondary and Hide must give it back before they forget the weapon.
 */
namespace Game;

/// <summary>Whether weapons are compared without upgrades or fully upgraded.</summary>
public enum CompareMode
{
    BASE = 0,
    MAX = 1,
}

/// <summary>Compares a weapon with an equipped one. The player chooses the equipped weapon by tapping its slot.</summary>
public sealed partial class InventoryCompareOverlay : Component
{
    public MenuViewInventory owner = null!;

    /// <summary>
    /// secondaryWeapon is the equipped object itself, because FindSlot looks for it in the cells.
    /// Refresh shows and changes only the copies. After Hide both copies are null; secondaryCopy is
    /// also null while no equipped weapon is chosen.
    /// </summary>
    ItemWeapon? secondaryWeapon, primaryCopy, secondaryCopy;
    CompareMode compareMode;

    public void Open(ItemWeapon weapon)
    {
        (primaryCopy, compareMode) = (weapon.Clone(), CompareMode.BASE);
        Object.Active = true;
        // Clears the choice of an earlier comparison and shows the hint. primaryCopy must be set
        // by now, because this call already refreshes the stands.
        SetSecondary(null);
        secondary.power.Set(0, animated: false);
        primary.Land(null);
        Refresh(animated: false);
    }

    /// <summary>Moves the picture of an equipped weapon from its slot into the comparison.</summary>
    /// <param name="weapon">null if the player has not chosen an equipped weapon yet</param>
    public void SetSecondary(ItemWeapon? weapon)
    {
        // Choosing the same weapon again would only replay its flight. Null passes, so that Open
        // can reset the view.
        if (weapon != null && weapon == secondaryWeapon) return;
        // The old slot is found through secondaryWeapon, so this has to happen before the field is
        // replaced.
        FindSlot(secondaryWeapon)?.ShowWeapon();
        (secondaryWeapon, secondaryCopy) = (weapon, weapon?.Clone());
        var slot = FindSlot(weapon);
        slot?.HideWeapon();
        infoLabel.Object.Active = weapon == null;
        secondary.Object.Active = blockButtons.Active = weapon != null;
        // Without a matching slot the position is null, and the weapon drops from above instead of
        // flying in.
        if (weapon != null) secondary.Land(slot?.Object.Position);
        Refresh(animated: weapon != null);
    }

    public void Hide()
    {
        (primaryCopy, secondaryCopy) = (null, null);
        Object.Active = false;
        FindSlot(secondaryWeapon)?.ShowWeapon();
        secondaryWeapon = null;
    }

    public void OnCloseButton() => owner.CloseCompareView();

    public void OnCompareBase() => Choose(CompareMode.BASE);

    public void OnCompareMax() => Choose(CompareMode.MAX);

    void Choose(CompareMode mode)
    {
        compareMode = mode;
        Refresh(animated: true);
    }

    void Refresh(bool animated)
    {
        if (primaryCopy == null) return;
        // A weapon on its own is shown without applying the mode to it.
        if (secondaryCopy == null)
        {
            primary.Setup(primaryCopy, animated);
            primary.ShowAlone();
            return;
        }
        var isMax = compareMode == CompareMode.MAX;
        // Everything read below depends on the level set here: 0 for BASE, and each weapon's own
        // maximum for MAX.
        foreach (var copy in (ReadOnlySpan<ItemWeapon>)[primaryCopy, secondaryCopy])
            copy.SetUpgradeLevel(isMax ? copy.GetMaxUpgradeLevel() : 0, syncBonuses: true);
        primary.Setup(primaryCopy, animated);
        baseButton.SetLook(isMax ? ButtonLook.Quiet : ButtonLook.Plain);
        maxButton.SetLook(isMax ? ButtonLook.Plain : ButtonLook.Quiet);
        secondary.Setup(secondaryCopy, animated);
        if (isMax) SetupVisuals(primaryCopy.GetUpgradePowerRating(), secondaryCopy.GetUpgradePowerRating(),
            primaryCopy.GetBonusCombatPower(), secondaryCopy.GetBonusCombatPower());
        else SetupVisuals(primaryCopy.GetBasePowerRating(), secondaryCopy.GetBasePowerRating(),
            primaryCopy.GetBonusCombatPowerWithoutLimitBreaks(), secondaryCopy.GetBonusCombatPowerWithoutLimitBreaks());
        // The height follows total combat power, not the two rows of differences, so a weapon can
        // lose one row and still stand higher. Equal totals leave both stands at the normal
        // height.
        var byTotal = primaryCopy.GetCombatPower().CompareTo(secondaryCopy.GetCombatPower());
        primary.Rise(byTotal > 0);
        secondary.Rise(byTotal < 0);
    }

    public void SetupVisuals(int powerPrimary, int powerSecondary, float bonusPrimary, float bonusSecondary)
    {
        var (weaker, stronger) = (Math.Min(powerPrimary, powerSecondary), Math.Max(powerPrimary, powerSecondary));
        // The difference is relative to the weaker weapon. Powers of 120 and 100 give (1.2 - 1) ×
        // 100 = 20, so the first weapon shows "+20.00%", or "-20.00%" if the powers are swapped. A
        // weaker power of 0 gives 0 instead of a division by zero.
        var power = weaker > 0 ? ((float)stronger / weaker - 1) * 100 : 0;
        var (byPower, byBonus) = (powerPrimary.CompareTo(powerSecondary), bonusPrimary.CompareTo(bonusSecondary));
        primary.ShowDifference(byPower, Percent(byPower, power), byBonus, Percent(byBonus, MathF.Abs(bonusPrimary - bonusSecondary)));
        // The second stand gets the opposite arrows and no text, so the numbers appear only once.
        secondary.ShowDifference(-byPower, "", -byBonus, "");
    }

    /// <summary>
    /// The difference comes without a sign, and the order supplies it: -1 and 7.5 give "-7.50%". A
    /// difference of 0 gets no sign, but its colour still follows the order.
    /// </summary>
    static string Percent(int order, float difference)
    {
        var (sign, color) = order switch
        {
            > 0 => ("+", GameUtils.ColorPalette.PositiveColor),
            < 0 => ("-", GameUtils.ColorPalette.NegativeColor),
            _ => ("", "white"),
        };
        return $"<color={color}>{(difference == 0 ? "" : sign)}{difference:0.00}%</color>";
    }

    /// <summary>
    /// Needs the equipped weapon itself, not its clone. The result is null if no weapon is given or
    /// no cell holds it, so callers must allow for that.
    /// </summary>
    EquipmentItemCell? FindSlot(ItemWeapon? weapon) => weapon == null ? null : owner.GetEquipmentCells().FirstOrDefault(cell => cell.data == weapon);
}
