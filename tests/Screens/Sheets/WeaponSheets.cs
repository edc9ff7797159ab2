/*
 * Lists the states of the weapon popup and the limit break popup, and prepares the player's
 * belongings for them. Arsenal changes the running game directly: Pay fills the wallet, and Give
 * creates a weapon and puts it into the inventory. The sheets call these first and open the popup
 * afterwards, so that it shows the new amounts. States that show the result of a button press it
 * after a delay, and the picture follows later still.
 */
namespace Screens;

static class Arsenal
{
    /// <summary>At this upgrade level, the next upgrade gives the weapon a star.</summary>
    public const int StarIsDue = 21;

    /// <summary>At this upgrade level, the next upgrade is a limit break.</summary>
    public const int LimitIsDue = 32;

    /// <summary>
    /// Creates the weapon with exactly this rarity and level, saves it in the inventory and, if it
    /// is carried, equips it in the first empty slot. The inventory and equipment calls are told
    /// not to raise events, so call this before opening the screen that shows the weapon.
    /// </summary>
    public static ItemWeapon Give(WeaponId id, Rarity rarity, int upgradeLevel, bool isCarried = true)
    {
        var items = ItemController.Instance!;
        var weapon = LootGenerator.CreateItemWeapon(rarity, id, 14);
        // The generator may return another rarity than the one requested. The bonuses are then
        // made anew to match, and this has to happen before the upgrade level is set, which syncs
        // them.
        if (weapon.rarity != rarity) weapon.ForceSetRarity(rarity, regenerateBonuses: true);
        weapon.SetUpgradeLevel(upgradeLevel, syncBonuses: true);
        weapon.isNew = false;
        items.inventory.AddItemWeapon(weapon, raise: false, save: true);
        if (isCarried) items.equipment.EquipWeapon(weapon, items.equipment.GetFirstEmptyWeaponSlot(), raise: false);
        return weapon;
    }

    public static void Pay()
    {
        LootElement.Claim(new() { type = LootType.CASH, amount = 250_000 });
        LootElement.Claim(new() { type = LootType.TOOLS, amount = 40 });
        foreach (var category in Enum.GetValues<WeaponCategory>()) CurrencyWallet.Add(category, 900, raiseEvent: false);
        foreach (var part in GameUtils.GetWeaponPartIdentifiers(WeaponCategory.UNSET, Rarity.UNSET, 0))
            CurrencyWallet.Add(part, 3, raiseEvent: false);
        // The amounts in the loops are added without events, so this one call saves them and
        // announces them together.
        CurrencyWallet.Save(raiseEvent: true);
    }
}

sealed class MenuItemPopupSheet : Sheet<MenuItemPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("can be improved", () => Open(WeaponId.MP5, Rarity.EPIC, 7)) with { Shapes = Shape.All },
        State.InMenu("costs too much", () => Open(WeaponId.Throwable_Grenade, Rarity.COMMON, 2, isRich: false)),
        State.InMenu("has seven bonuses", ShowMost),
        State.InMenu("is for sale", Sell),
        State.InMenu("is fully upgraded", () => Open(WeaponId.UZI, Rarity.COMMON, 32)) with { Shapes = [Shape.Wide] },
        State.InMenu("has just been improved", () => Press(WeaponId.MP5, Rarity.EPIC, 7), after: 1.9f) with { Shapes = [Shape.Wide] },
        State.InMenu("has won a star", () => Press(WeaponId.MP5, Rarity.EPIC, Arsenal.StarIsDue), after: 2.2f),
    ];

    static void Open(WeaponId id, Rarity rarity, int upgradeLevel, bool isRich = true)
    {
        if (isRich) Arsenal.Pay();
        MenuItemPopup.Open(Arsenal.Give(id, rarity, upgradeLevel));
    }

    /// <summary>Shows a weapon of the highest rarity, with the bonuses that have the longest texts.</summary>
    static void ShowMost()
    {
        Arsenal.Pay();
        var weapon = Arsenal.Give(WeaponId.AKM, Rarity.LEGENDARY, 64);
        var wordy = ItemController.GetConfig().weapon_bonus_configs.Select(row => row.type)
            .OrderByDescending(type => GameUtils.GetWeaponAffixText(type, "").Length).ToList();
        // Each bonus gets a different type, the longest text first. There must be at least as many
        // configured types as the weapon has bonuses, or the index runs out of range.
        for (var i = 0; i < weapon.bonuses!.Length; i++) weapon.bonuses[i].type = wordy[i];
        MenuItemPopup.Open(weapon);
    }

    /// <summary>
    /// The weapon on offer is only handed to the popup and does not enter the inventory. Its
    /// purchase callback does nothing.
    /// </summary>
    static void Sell() => MenuItemPopup.OpenForPurchase(
        LootGenerator.CreateItemWeapon(Rarity.RARE, WeaponId.M416, 9), new(PriceCurrency.GEMS, 240, static () => { }));

    static void Press(WeaponId id, Rarity rarity, int upgradeLevel)
    {
        Open(id, rarity, upgradeLevel);
        // The button is pressed 1.2 s after opening, so a picture at 1.9 s shows the popup 0.7 s
        // after the press, and one at 2.2 s shows it 1 s after. The popup is looked up only when
        // the delay has passed.
        Director.After(1.2f, () =>
        {
            // When a star is due, the rank-up button is active and takes the press. Otherwise the
            // ordinary upgrade button does.
            var bottom = Director.GetPopup<MenuItemPopup>()!.bottomVisuals;
            (bottom.rankUpButton.Object.Active ? bottom.rankUpButton : bottom.upgradeButton).Click();
        });
    }
}

sealed class MenuLimitBreakPopupSheet : Sheet<MenuLimitBreakPopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("can be paid", () => Open(isRich: true)),
        State.InMenu("lacks parts", () => Open(isRich: false)) with { Shapes = [Shape.Wide] },
        State.InMenu("the parts fly to the weapon", () => Break(), after: 2.6f) with { Shapes = [Shape.Wide] },
        State.InMenu("the limit is broken", () => Break(), after: 5),
    ];

    static void Open(bool isRich)
    {
        if (isRich) Arsenal.Pay();
        // The limit break popup is reached through the button of the weapon popup, so that one
        // must be open first.
        MenuItemPopup.Open(Arsenal.Give(WeaponId.AKM, Rarity.EPIC, Arsenal.LimitIsDue));
        Director.GetPopup<MenuItemPopup>()!.OnLimitBreakButton();
    }

    static void Break()
    {
        Open(isRich: true);
        // The popup is looked up at once and only the press is delayed, so Open must already have
        // created it. Pictures at 2.6 s and 5 s come 1.4 s and 3.8 s after the press.
        Director.After(1.2f, Director.GetPopup<MenuLimitBreakPopup>()!.OnLimitBreakButton);
    }
}
