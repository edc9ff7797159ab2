/*
 * Checks the cards that explain the player's kit: the shares of the total power, the notice about
 * a change of power, the gear card and the information about currencies. Each test starts in the
 * menu of its own game with seed 1. Wear and Carry create an item, add it to the inventory and
 * equip it with events raised, which is how the power changes under the open menu. The tests then
 * let time run and read the labels.
 */
namespace Game.Tests;

public sealed class KitCardsTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public KitCardsTests() => game.EnterMenu();

    public void Dispose() => game.Dispose();

    static UIDirector Director => SceneReferences.UIDirector!;

    static ItemController Items => ItemController.Instance!;

    /// <summary>
    /// Adding to the inventory raises no event, but equipping does, so listeners hear of the piece
    /// once it is worn.
    /// </summary>
    static ItemGear Wear(GearId id, Rarity rarity)
    {
        var gear = LootGenerator.CreateItemGear(rarity, id);
        Items.inventory.AddItemGear(gear, raise: false, save: true, sendGears: false);
        Items.equipment.EquipGear(gear, raise: true);
        return gear;
    }

    static void Carry(WeaponId id, Rarity rarity, int level)
    {
        var weapon = LootGenerator.CreateItemWeapon(rarity, id, level);
        Items.inventory.AddItemWeapon(weapon, raise: false, save: true);
        Items.equipment.EquipWeapon(weapon, Items.equipment.GetFirstEmptyWeaponSlot(), raise: true);
    }

    [Fact]
    public void TheTotalPowerIsTheSumOfWeaponsGearAndAgent()
    {
        Carry(WeaponId.AKM, Rarity.EPIC, 6);
        Carry(WeaponId.MP5, Rarity.RARE, 5);
        foreach (var id in (ReadOnlySpan<GearId>)[GearId.CAP, GearId.RIG, GearId.WATCH]) Wear(id, Rarity.RARE);
        CPExplanationPopup.Open();
        game.Run(1.5f);
        var popup = Director.GetPopup<CPExplanationPopup>()!;
        var shares = popup.Object.AllInChildren<PowerShare>();
        // Three weapons, counting the one that the player starts with, three pieces of gear and
        // one agent.
        Assert.Equal(3 + 3 + 1, shares.Count);
        // The shares have to add up exactly, without a rounding error. They are parsed as plain
        // integers, so a share label with grouped digits would fail here, while the total is shown
        // grouped.
        Assert.Equal(GameUtils.GetCombatPower(), shares.Sum(share => int.Parse(share.cp.Text)));
        Assert.Equal(GameUtils.FormatGroupedNumber(GameUtils.GetCombatPower()), popup.totalCpLabel.Text);
    }

    [Fact]
    public void AChangeOfPowerAppearsOnlyWhenNoPopupIsOpen()
    {
        var popover = Director.GetPopover<TotalCombatPowerPopover>()!;
        var before = GameUtils.GetCombatPower();
        CPExplanationPopup.Open();
        game.Run(1);
        Carry(WeaponId.AKM, Rarity.EPIC, 9);
        // The change happened under an open popup, so the notice has to wait until Escape closes
        // that popup.
        Assert.False(popover.IsVisible);
        game.Press(Key.Escape);
        game.Run(0.7f);
        // The label shows the difference from the power before the weapon was equipped. The total
        // has finished counting up only after a further 1.2 seconds.
        Assert.Equal($"+{GameUtils.FormatGroupedNumber(GameUtils.GetCombatPower() - before)}", popover.labelCombatPowerChange.Text);
        game.Run(1.2f);
        Assert.Equal(GameUtils.FormatGroupedNumber(GameUtils.GetCombatPower()), popover.labelCombatPower.Text);
        game.Run(1.5f);
        Assert.False(popover.IsVisible);

        // The second change comes while the card still counts the first one.
        Carry(WeaponId.MP5, Rarity.EPIC, 9);
        game.Run(1);
        // Measured after the first change, so the label must show the gain from the second weapon
        // alone, one frame later, and not the sum of both.
        before = GameUtils.GetCombatPower();
        Carry(WeaponId.UZI, Rarity.EPIC, 9);
        game.Frame();
        Assert.Equal($"+{GameUtils.FormatGroupedNumber(GameUtils.GetCombatPower() - before)}", popover.labelCombatPowerChange.Text);
    }

    [Fact]
    public void AnOpenGearCardCanShowAnotherPiece()
    {
        MenuGearPopup.Open(Wear(GearId.DRONE, Rarity.EPIC));
        game.Run(1);
        var popup = Director.GetPopup<MenuGearPopup>()!;
        // A piece with no bonuses that is neither owned nor worn. The card already open for the
        // drone must therefore change its title and hide both the perks and the mark for worn
        // gear.
        var plain = new ItemGear { id = GearId.CAP, uuid = "plain", bonuses = [], stats = [new() { type = GearStatType.HEALTH, roll = 1 }] };
        MenuGearPopup.Open(plain);
        game.Run(1);
        Assert.Equal((plain.GetGearData()!.title, false, false),
            (popup.previewBlock.title.Text, popup.perksBlock.Object.Active, popup.previewBlock.onDuty.Active));
        game.Press(Key.Enter);
        Assert.Equal(0, Director.GetOpenPopupCount());
        Assert.DoesNotContain(game.Log.Entries, entry => entry.Level == LogLevel.Error);
    }

    [Fact]
    public void CurrencyInfoOpensOverAnotherPopup()
    {
        CPExplanationPopup.Open();
        game.Run(1);
        foreach (var type in Enum.GetValues<LootType>())
        {
            // Rarity and part data are filled in for all types, but only weapon parts may show the
            // rarity label.
            var loot = new LootElement { type = type, rarity = Rarity.RARE,
                wpIdentifier = new() { category = WeaponCategory.SNIPER, rarity = Rarity.EPIC, type = 2 } };
            PopupCurrencyInfo.OpenFor(loot);
            game.Run(1);
            // For these three types no information may open, so the first popup stays in front and
            // there is nothing to close.
            var isExplained = type is not (LootType.AGENT or LootType.WEAPON or LootType.GEAR);
            Assert.Equal(isExplained, Director.IsPopupFirst<PopupCurrencyInfo>());
            if (!isExplained) continue;
            var info = Director.GetPopup<PopupCurrencyInfo>()!;
            Assert.Equal((loot.GetTitle(), type == LootType.WEAPON_PARTS), (info.labelTitle.Text, info.labelPartRarity.Object.ActiveInTree));
            Assert.True(Director.GetPopup<CPExplanationPopup>()!.IsVisible);
            // Escape must close only the information popup. The next type then starts with the
            // same single popup open, which the final count confirms.
            game.Press(Key.Escape);
        }
        Assert.Equal(1, Director.GetOpenPopupCount());
    }
}
