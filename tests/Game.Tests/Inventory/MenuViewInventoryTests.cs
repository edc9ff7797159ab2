/*
 * Plays through the inventory view as a user would, with mouse, keys or drags, and checks which
 * weapons and gear end up equipped. The constructor skips the tutorial, loads the menu, gives the
 * player three more weapons and goggles, and enters the view, so each test starts from the same
 * kit. Tests act through Tap, Drag and Choose, which end by letting the view settle or by moving
 * the focus, and then compare the carried weapons with the shared list of owned ones. One test
 * goes on into a level to compare the fight with the menu.
 */
using System.Globalization;

namespace Game.Tests;

public sealed class MenuViewInventoryTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);
    /// <summary>
    /// Index 0 is the weapon carried from the start. Indexes 1 to 3 are the AKM, the UZI and the
    /// MP5, which begin in the bag. The expected orders in the tests rely on these positions.
    /// </summary>
    readonly List<ItemWeapon?> owned = [];

    public MenuViewInventoryTests()
    {
        // Has to come before the menu is loaded, so that the menu opens with the tutorial already
        // done.
        TutorialFlow.ForceMainComplete();
        Scenes.Load(GameUtils.MenuSceneName);
        // The screen is not there at once after loading. The null-conditional access lets the
        // condition be asked before the director exists.
        Assert.True(game.Until(() => SceneReferences.UIDirector?.VisibleScreens.Any(screen => screen is MenuViewer) == true));
        owned.Add(Carried[0]!);
        foreach (var id in (ReadOnlySpan<WeaponId>)[WeaponId.AKM, WeaponId.UZI, WeaponId.MP5])
        {
            owned.Add(LootGenerator.CreateItemWeapon(Rarity.RARE, id, itemLevel: 2));
            Items.inventory.AddItemWeapon(owned[^1]!, raise: true, save: true);
        }
        Items.inventory.AddItemGear(LootGenerator.CreateItemGear(Rarity.RARE, GearId.GOGGLES), raise: true, save: true, sendGears: false);
        SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.EnterView<MenuViewInventory>(animated: false);
        game.Run(0.5f);
    }

    public void Dispose() => game.Dispose();

    static ItemController Items => ItemController.Instance!;

    static MenuViewInventory Kit => SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.GetView<MenuViewInventory>()!;

    static List<ItemWeapon?> Carried => Items.equipment.GetWeapons();

    static EquipmentItemCell Slot(int index) => Kit.GetEquipmentCells()[index];

    /// <summary>
    /// Finds the cell anew at each call, because a cell can move in the bag when weapons change.
    /// </summary>
    static SceneObject Cell(ItemWeapon? weapon) => Kit.GetCellTransformFor(weapon!)!;

    [Fact]
    public void TheMouseAloneIsEnoughToChangeTheKit()
    {
        // Double clicks stand in for single ones, so the second click must not undo or repeat what
        // the first one did. The first two weapons fill slots 1 and 2, and the last one finds no
        // free slot.
        foreach (var weapon in owned[1..])
        {
            game.DoubleClick(Cell(weapon).Get<Rect>()!);
            game.DoubleClick(Kit.menuSelectedItem.buttonEquip);
        }
        // All three slots are full, so the player must choose one for the fourth weapon.
        Assert.Equal(owned[..3], Carried);
        Assert.Equal(owned[3], Kit.GetWeaponTryingToEquip());
        game.DoubleClick(Slot(1));
        // The fourth weapon takes slot 1, the weapon that was there appears in the bag again, and
        // both the choice of a slot and the panel are closed.
        Assert.Equal([owned[0], owned[3], owned[2]], Carried);
        Assert.True(Cell(owned[1]).Active && !Kit.IsInEquipMode() && !Kit.menuSelectedItem.IsOpen());

        // A weapon can be dropped anywhere on a slot, here near its upper edge.
        Drag(Slot(0), Slot(2).Rect.ToScreen() + new Vector2(0, 110));
        // Dropping one carried weapon on another exchanges them: slots 0 and 2 swap, and slot 1
        // keeps its weapon.
        Assert.Equal([owned[2], owned[3], owned[0]], Carried);
        // This drop lands 700 to the right of the last slot, beside all of them, and must leave
        // slot 0 as it was.
        Drag(Slot(0), Slot(2).Rect.ToScreen() + new Vector2(700, 0));
        Assert.Equal(owned[2], Carried[0]);

        // The player can drag the large picture of a weapon, or the weapon's cell in the bag.
        Tap(Cell(owned[1]).Get<Rect>()!);
        Drag(Kit.menuSelectedItem.preview, Slot(2).Rect.ToScreen());
        Assert.Equal(owned[1], Carried[2]);
        Drag(Cell(owned[0]).Get<Rect>()!, Slot(2).Rect.ToScreen());
        Assert.Equal(owned[0], Carried[2]);
        // Puts the AKM back into slot 2, so the next steps start from UZI, MP5, AKM.
        Drag(Cell(owned[1]).Get<Rect>()!, Slot(2).Rect.ToScreen());

        // If the agent already carries the weapon, the two weapons change places.
        Tap(Slot(0));
        Drag(Kit.menuSelectedItem.preview, Slot(1).Rect.ToScreen());
        Assert.Equal([owned[3], owned[2], owned[1]], Carried);

        // The last weapon has to stay.
        foreach (var slot in (ReadOnlySpan<int>)[0, 1, 2]) Drag(Slot(slot), Kit.inventoryDisplay.Rect.ToScreen());
        Assert.Equal([null, null, owned[1]], Carried);
        Assert.Single(Scenes.Active.FindAll<FloatingErrorText>());
        Tap(Slot(2));
        Tap(Kit.menuSelectedItem.buttonUnequip);
        Assert.Equal(owned[1], Carried[2]);
    }

    [Fact]
    public void ADraggedWeaponHidesOnlyTheSlotBelowThePointer()
    {
        var (from, to) = (Cell(owned[1]).Get<Rect>()!.ToScreen(), Slot(1).Rect.ToScreen());
        // The pointer goes down and moves but is never released, so the check below sees the
        // picture in the middle of a drag.
        game.Point(PointerPhase.Down, from);
        for (var step = 1; step <= 5; step++) game.Point(PointerPhase.Move, Vector2.Lerp(from, to, step / 5f));
        // The picture may cover the centre of the slot under the pointer, but not the centres of
        // its neighbours, or the player could not see where else to drop it.
        Assert.Equal([false, true, false], Kit.GetEquipmentCells().Select(slot => Kit.menuSelectedItem.preview.Contains(slot.Rect.ToScreen())));
    }

    [Fact]
    public void TheKeysAloneAreEnoughToChangeTheKit()
    {
        Choose(Cell(owned[2]).Get<InventoryCell>()!);
        // The first Enter opens the panel and the second equips, so the focus must have moved to
        // the equip button in between. Half a second passes because a quick second press can be
        // ignored.
        game.Press(Key.Enter);
        Assert.True(Kit.menuSelectedItem.IsOpen());
        game.Run(0.5f);
        game.Press(Key.Enter);
        Assert.Equal([owned[0], owned[2]], Carried);

        Choose(Kit.inventoryDisplay.tabButtonGear);
        game.Press(Key.Enter);
        Choose(Kit.inventoryDisplay.GetTab<InventoryDisplayTabGear>()!.GetCells()[0]);
        game.Press(Key.Enter);
        game.Run(0.5f);
        game.Press(Key.Enter);
        Assert.Equal(GearId.GOGGLES, Items.equipment.GetEquippedGear().Single().id);

        Choose(Slot(1));
        game.Press(Key.Enter);
        // Escape closes the panel without changing the kit. The slot is then opened again to take
        // the weapon off.
        game.Press(Key.Escape);
        Assert.False(Kit.menuSelectedItem.IsOpen());
        game.Run(0.5f);
        Choose(Slot(1));
        game.Press(Key.Enter);
        game.Run(0.5f);
        // One step down from the first button of the panel reaches the one that unequips.
        game.Press(Key.Down);
        game.Press(Key.Enter);
        Assert.Equal([owned[0], null], Carried);
    }

    [Fact]
    public void ASecondWeaponOfAKindReplacesTheFirstAndTheGameSaysWhy()
    {
        // Same kind as the weapon in slot 0, but a separate item. Equipping it in slot 1 must
        // remove the first one, so just one weapon is left.
        var second = LootGenerator.CreateItemWeapon(Rarity.RARE, owned[0]!.weaponID, itemLevel: 2);
        Items.inventory.AddItemWeapon(second, raise: true, save: true);
        Kit.Equip(second, slot: 1);
        // Empty slots are filtered out, so this does not say which slot holds the weapon.
        Assert.Equal([second], Carried.Where(static weapon => weapon != null));
        Assert.EndsWith(" at a time", Assert.Single(Scenes.Active.FindAll<FloatingErrorText>()).label!.Text, StringComparison.Ordinal);
        Kit.Equip(owned[1]!, slot: 1);
        Kit.Equip(owned[2]!, slot: 2);
        // Removes the message from above, so the last check sees only what the final Equip causes.
        FloatingErrorText.Clear(Kit);
        // Without a free slot, the player had no other place in mind.
        Kit.Equip(owned[0]!, Items.equipment.GetFirstEmptyWeaponSlot());
        Assert.Equal(owned[..3], Carried);
        Assert.Empty(Scenes.Active.FindAll<FloatingErrorText>());
    }

    [Fact]
    public void WhenAllSlotsAreFullTheKeyboardFocusGoesToThem()
    {
        for (var slot = 0; slot < 3; slot++) Kit.Equip(owned[slot]!, slot);
        Choose(Cell(owned[3]).Get<InventoryCell>()!);
        game.Press(Key.Enter);
        game.Run(0.5f);
        game.Press(Key.Enter);
        game.Run(0.2f);
        // The second half of a double press of Enter must not choose the slot.
        game.Press(Key.Enter);
        Assert.Equal(owned[..3], Carried);
        // After a longer pause the same key counts as a choice, and the weapon goes to slot 0,
        // where the focus is.
        game.Run(0.5f);
        game.Press(Key.Enter);
        Assert.Equal([owned[3], owned[1], owned[2]], Carried);
    }

    /// <summary>The improved weapon moves forward in the bag, where weapons of the same rarity are sorted by power.</summary>
    [Fact]
    public void TheKeyboardFocusFollowsAnImprovedWeapon()
    {
        // Cash and parts of each weapon's category have to suffice for all the upgrades below.
        CurrencyWallet.SetCash(1_000_000);
        foreach (var weapon in owned[1..]) CurrencyWallet.Add(weapon!.GetCategory(), 1000, raiseEvent: true);
        // The weakest weapon has stronger ones of the same rarity ahead of it, so it can move when
        // its power rises.
        var weakest = owned[1..].MinBy(static weapon => weapon!.GetCombatPower())!;
        Choose(Cell(weakest).Get<InventoryCell>()!);
        var place = Cell(weakest).Get<Rect>()!.ToScreen();
        game.Press(Key.Enter);
        game.Run(0.5f);
        game.Press(Key.Down);
        game.Press(Key.Enter);
        game.Run(1);
        // Five upgrades are paid one after another with keys, each with a second to finish.
        for (var i = 0; i < 5; i++)
        {
            game.PayWithKeys();
            game.Run(1);
        }
        game.Press(Key.Escape);
        game.Run(1);
        // Without this check the next one would prove little, because the focus could be right
        // merely by staying where it was.
        Assert.NotEqual(place, Cell(weakest).Get<Rect>()!.ToScreen());
        Assert.Equal(Cell(weakest), SceneReferences.UIDirector!.Get<KeyFocus>()!.Chosen?.Object);
        // The keys must go on working from the new place: Enter opens the weapon that was
        // improved, and the second Enter equips it.
        game.Press(Key.Enter);
        game.Run(0.5f);
        game.Press(Key.Enter);
        Assert.Contains(weakest, Carried);
    }

    [Fact]
    public void WeaponsCanBeComparedWithKeysAlone()
    {
        Choose(Cell(owned[1]).Get<InventoryCell>()!);
        game.Press(Key.Enter);
        // Choose only moves the focus in this class, so each target needs its own Enter.
        Choose(Kit.menuSelectedItem.buttonInfo);
        game.Press(Key.Enter);
        game.Run(1);
        Choose(SceneReferences.UIDirector!.GetPopup<MenuItemPopup>()!.compareButton);
        game.Press(Key.Enter);
        game.Run(1);
        Assert.True(Kit.IsInComparisonMode());
        // The starting weapon in slot 0 becomes the second one of the comparison.
        Choose(Slot(0));
        game.Press(Key.Enter);
        Assert.True(Kit.compareOverlay.secondary.Object.Active);
        game.Press(Key.Escape);
        Assert.False(Kit.IsInComparisonMode());
    }

    /// <summary>Tablets cancel the touch of a palm that lies on the edge of the screen.</summary>
    [Fact]
    public void OnlyAClickBesideAWeaponsPanelClosesIt()
    {
        // A separate pointer number, so this touch is not taken for the one that the test uses for
        // clicking.
        const int palm = 2;
        Tap(Cell(owned[1]).Get<Rect>()!);
        // A point 10 from the left edge at half height, beside the panel.
        var edge = Screen.WindowLowest + new Vector2(10, Screen.Height / 2);
        foreach (var phase in (PointerPhase[])[PointerPhase.Down, PointerPhase.Cancel])
        {
            Input.Post(new PointerEvent(phase, palm, edge));
            game.Frame();
        }
        Assert.True(Kit.menuSelectedItem.IsOpen());
        // The same place with a complete press and release must close the panel, so only the
        // cancelled touch is ignored.
        game.Point(PointerPhase.Down, edge);
        game.Point(PointerPhase.Up, edge);
        Assert.False(Kit.menuSelectedItem.IsOpen());
    }

    [Fact]
    public void TheFightUsesTheWeaponsAndStatsShownInTheMenu()
    {
        // The second loadout is still locked, so the tap must leave the first one active.
        Tap(Kit.loadoutButtons[1].button);
        Assert.Equal(0, Items.equipment.ActiveLoadoutIndex());
        Corvane.gameConfig.account_unlocklvl_loadout = 1;
        // The configuration was changed behind the view's back. Raising the event makes the view
        // take notice, and the next tap succeeds.
        Items.equipment.RaiseEquipmentChanged();
        Tap(Kit.loadoutButtons[1].button);
        Assert.Equal(1, Items.equipment.ActiveLoadoutIndex());
        foreach (var weapon in owned[1..3])
        {
            Tap(Cell(weapon).Get<Rect>()!);
            Tap(Kit.menuSelectedItem.buttonEquip);
        }
        // The health value is used below as an amount to add, the damage value as a percentage.
        var (health, strength) = (Wear(GearId.CAP, GearStatType.HEALTH), Wear(GearId.RIG, GearStatType.DAMAGE));
        MenuItemPopup.Open(owned[0]!);
        var damage = ReadNumber(SceneReferences.UIDirector!.GetPopup<MenuItemPopup>()!.weaponStats.labelDamage);
        game.Press(Key.Escape);
        game.Run(1);
        // Read before the level is loaded, because the menu and its label belong to the scene that
        // is left.
        var power = Kit.labelTotalCp.Value;

        SceneLoader.LoadGameScene();
        Assert.True(game.Until(() => SceneReferences.LevelController?.stageLoaded == true));
        var player = SceneReferences.Player!;
        var agent = player.GetActiveAgent();
        // Weapons are compared by their identifiers, so it does not matter whether the fight uses
        // the same objects.
        Assert.Equal(owned[..3].Select(weapon => weapon!.uuid), player.weapons.Select(info => info.weapon!.uuid));
        Assert.Equal((agent.GetHealthAtLevel(agent.level) + health, power), (player.health, GameUtils.GetCombatPower()));
        var hit = player.weapons[0].weapon!.GetDamage();
        // Changes the damage inside the hit itself, which is why the same object is read again
        // below.
        player.improvements.ModifyDamageDealt(hit, Scenes.Active.FindAll<Enemy>()[0]);
        // The bonus of the agent and that of the gear multiply. With 100 on the card, an agent
        // bonus of 0.1 and 20% from gear, the hit is 100 * 1.1 * 1.2 = 132.
        Assert.Equal(damage * (1 + agent.GetDamageBonus()) * (1 + strength / 100), hit.damage, 0.1f);
    }

    /// <summary>Puts on a new piece of gear, and returns the number that its card shows.</summary>
    float Wear(GearId id, GearStatType stat)
    {
        // A single stat and no bonuses, so the number read from the card can only belong to this
        // stat. The identifier is made from the kind of gear, so calling this twice for one kind
        // would create two pieces with the same identifier.
        var piece = new ItemGear { id = id, uuid = $"{id}", rarity = Rarity.RARE, bonuses = [], stats = [new() { type = stat, roll = 0.7f }] };
        Items.inventory.AddItemGear(piece, raise: true, save: true, sendGears: false);
        Kit.Wear(piece);
        MenuGearPopup.Open(piece);
        game.Run(0.5f);
        var added = ReadNumber(SceneReferences.UIDirector!.GetPopup<MenuGearPopup>()!.statsBlock.GetInChildren<Label>()!);
        game.Press(Key.Escape);
        return added;
    }

    /// <summary>
    /// Cuts the signs off both ends, so "+12.5%" is read as 12.5, whatever the language of the
    /// machine.
    /// </summary>
    static float ReadNumber(Label label) => float.Parse(label.Text.Trim('+', '%'), CultureInfo.InvariantCulture);

    [Fact]
    public void TheSlotForAWeaponCanBeChosenWithADragOrAKey()
    {
        // Three weapons now fill the slots, and the last one still waits for the player to choose
        // a slot.
        foreach (var weapon in owned[1..])
        {
            Tap(Cell(weapon).Get<Rect>()!);
            Tap(Kit.menuSelectedItem.buttonEquip);
        }
        // A drop on the bag is no choice: the weapon goes on waiting, and its panel stays open.
        Drag(Kit.menuSelectedItem.preview, Kit.inventoryDisplay.Rect.ToScreen());
        Assert.True(Kit.IsInEquipMode() && Kit.menuSelectedItem.IsOpen());
        Drag(Kit.menuSelectedItem.preview, Slot(1).Rect.ToScreen());
        Assert.Equal([owned[0], owned[3], owned[2]], Carried);
        // If the cover stayed active, the bag below it could no longer be used.
        Assert.False(Kit.IsInEquipMode() || Kit.inventoryHardCover.BlocksPointer);

        Tap(Cell(owned[1]).Get<Rect>()!);
        Tap(Kit.menuSelectedItem.buttonEquip);
        // Moving carried weapons while another one waits exchanges them and gives up the waiting
        // weapon, which is why the AKM does not appear in the expected kit.
        Drag(Slot(0), Slot(2).Rect.ToScreen());
        Assert.Equal([owned[2], owned[3], owned[0]], Carried);
        Assert.False(Kit.IsInEquipMode() || Kit.inventoryHardCover.BlocksPointer);

        Choose(Cell(owned[1]).Get<InventoryCell>()!);
        game.Press(Key.Enter);
        game.Run(0.5f);
        game.Press(Key.Enter);
        // The frame begins at the weakest weapon.
        game.Run(0.5f);
        game.Press(Key.Enter);
        // The frame stood on slot 2, so the starting weapon there gives way to the AKM.
        Assert.Equal([owned[2], owned[3], owned[1]], Carried);
    }

    /// <summary>
    /// The pause after the tap lets the panel open or close before the next step looks at it.
    /// </summary>
    void Tap(Component target)
    {
        game.Tap(target);
        game.Run(0.4f);
    }

    /// <summary>
    /// Moves in five equal steps, the last exactly on the goal: from 0 to 100 they are 20, 40, 60,
    /// 80 and 100. The view thus sees a movement and not a jump.
    /// </summary>
    void Drag(Component target, Vector2 to)
    {
        var from = target.Rect.ToScreen();
        game.Point(PointerPhase.Down, from);
        for (var step = 1; step <= 5; step++) game.Point(PointerPhase.Move, Vector2.Lerp(from, to, step / 5f));
        game.Point(PointerPhase.Up, to);
        game.Run(0.4f);
    }

    /// <summary>
    /// Moves the focus with arrow keys alone and leaves pressing Enter to the caller. Targets are
    /// compared by scene object, so any component on the wanted object will do. After 30 presses
    /// the test fails with both ends of the search in its message.
    /// </summary>
    void Choose(Component target)
    {
        var focus = SceneReferences.UIDirector!.Get<KeyFocus>()!;
        for (var presses = 0; focus.Chosen?.Object != target.Object; presses++)
        {
            Assert.True(presses < 30, $"The arrow keys do not reach {target}. The focus stays on {focus.Chosen}.");
            // Without a focus there is no starting point, so the search begins with Up.
            var way = focus.Chosen == null ? Vector2.UnitY : target.Rect.ToScreen() - focus.Chosen.Rect.ToScreen();
            // Each fourth press goes along the axis with the shorter distance, which frees a focus
            // that cannot move any further along the longer one.
            var isAcross = MathF.Abs(way.X) > MathF.Abs(way.Y) == (presses % 4 != 3);
            game.Press(isAcross ? way.X > 0 ? Key.Right : Key.Left : way.Y > 0 ? Key.Up : Key.Down);
        }
    }
}
