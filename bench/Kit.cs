/*
 * Fills the bag, saves it and loads the menu again, then times actions on the kit page and its
 * popups. Each timed round performs one action, runs one game frame and paints it, counting this
 * thread's processor time where the system offers it. Preparation between rounds is not timed.
 * First openings must be measured before the repeated ones, or the cost of building the screen
 * would be missed.
 */
using System.Numerics;

namespace Bench;

/// <summary>Measures how fast the menu's kit page reacts when the bag holds hundreds of weapons.</summary>
static class Kit
{
    const int Weapons = 300, LimitBreakLevel = 10;
    const double Goal = 8;

    public static void Run()
    {
        using var game = Quellmark.Start(seed: 1);
        TutorialFlow.ForceMainComplete();
        var inventory = Enter(game).inventory;
        WeaponId[] kinds = [WeaponId.AKM, WeaponId.UZI, WeaponId.MP5, WeaponId.M416];
        // Rarity, kind and level repeat together after 20 weapons. For example, i = 7 gives rarity
        // 3, an M416 and level 8.
        for (var i = 0; i < Weapons; i++)
            inventory.AddItemWeapon(LootGenerator.CreateItemWeapon((Rarity)(i % 5), kinds[i % kinds.Length], 1 + i % 20), raise: false, save: false);
        inventory.AddItemGear(LootGenerator.CreateItemGear(Rarity.EPIC, GearId.WATCH), raise: false, save: false, sendGears: false);
        inventory.Save();
        // The scene is loaded again after the save, and everything below must use the inventory
        // and views from this second load.
        inventory = Enter(game).inventory;
        var menu = SceneReferences.UIDirector!.GetPanel<MenuViewer>()!;
        var kit = menu.GetView<MenuViewInventory>()!;
        var painter = new CanvasPainter(new());
        game.Run(1);
        painter.Paint();

        ReportFirst("opening the kit", OpenKit);
        Report("opening the kit", OpenKit, () => { });
        var middle = kit.inventoryDisplay.scroll.View.ToScreen();
        // Each wheel step moves the list towards 0. Once it is below 0.01 it jumps back to 1, so
        // that later rounds still have something to scroll; otherwise the position is set to
        // itself.
        Report("scrolling the bag", () => Input.Post(new PointerEvent(PointerPhase.Wheel, PointerEvent.Mouse, middle, new(0, -1))),
            () => kit.inventoryDisplay.scroll.VerticalPosition = kit.inventoryDisplay.scroll.VerticalPosition < 0.01f ? 1
            : kit.inventoryDisplay.scroll.VerticalPosition);
        var bag = inventory.GetWeapons();
        Report("equipping a weapon", () => kit.Equip(bag[Random.Shared.Next(bag.Count)], 1), () => { });
        Report("selecting a weapon", () => kit.GetItemCellByIndex(Random.Shared.Next(Weapons))!.OnCellButton(), () => { });

        // Gives ids 1 to 20, with rarities running from 0 to 4 four times.
        var gear = Enumerable.Range(0, 20).Select(i => LootGenerator.CreateItemGear((Rarity)(i % 5), (GearId)(1 + i))).ToArray();
        (string Name, Action Open)[] cards =
        [
            ("opening a weapon's card", () => MenuItemPopup.Open(bag[Random.Shared.Next(bag.Count)])),
            ("opening a card of gear", () => MenuGearPopup.Open(gear[Random.Shared.Next(gear.Length)])),
            ("opening a card of scrap", () => PopupCurrencyInfo.OpenForScrap((WeaponCategory)Random.Shared.Next(6))),
            ("opening the card about power", CPExplanationPopup.Open),
            ("opening the offer of more room", () => PurchaseInventorySpacePopup.Open(ItemKind.WEAPONS)),
            ("opening the popup of a full bag", () => PopupInventoryFull.Open(null, ItemKind.WEAPONS)),
            ("comparing two weapons", () => kit.OpenCompareView(bag[Random.Shared.Next(bag.Count)])),
        ];
        foreach (var (name, open) in cards)
        {
            ReportFirst(name, open);
            Report(name, open, () =>
            {
                // Closes what the previous round opened and lets a frame pass, untimed, so that
                // each round opens its card from a closed state.
                SceneReferences.UIDirector!.CloseAllPopups(withAnimation: false);
                kit.CloseCompareView();
                game.Frame();
            });
        }

        Report("improving a weapon", () => GetCard().OnUpgradeButton(), () => OpenCard(upgradeLevel: 0));
        Report("opening the popup for a limit break", () => GetCard().OnLimitBreakButton(), () => OpenCard(LimitBreakLevel));

        static MenuItemPopup GetCard() => SceneReferences.UIDirector!.GetPopup<MenuItemPopup>()!;

        // Pressing the button can change the weapon and the money, so level and cash are set back
        // before each round. The scrap is added on top of what is left, not reset.
        void OpenCard(int upgradeLevel)
        {
            SceneReferences.UIDirector!.CloseAllPopups(withAnimation: false);
            bag[0].SetUpgradeLevel(upgradeLevel);
            CurrencyWallet.SetCash(1000);
            CurrencyWallet.Add(bag[0].GetCategory(), 100, raiseEvent: false);
            MenuItemPopup.Open(bag[0]);
        }

        void OpenKit() => menu.EnterView<MenuViewInventory>(animated: false);

        // The first opening is measured separately, because it also builds the screen.
        void ReportFirst(string what, Action act)
        {
            var worst = 0.0;
            // The action happens only in frame 0, but work it causes may fall into later frames.
            // The slowest of all 90 is therefore reported, not the first.
            for (var frame = 0; frame < 90; frame++)
            {
                var start = ThreadTime.Now;
                if (frame == 0) act();
                game.Frame();
                painter.Paint();
                worst = Math.Max(worst, ThreadTime.Now - start);
            }
            Measure.Report($"{what} for the first time, {Weapons} weapons in the bag, slowest frame", worst, Goal);
        }

        void Report(string what, Action act, Action before)
        {
            // Unlike in ReportFirst, only the frame of the action itself is timed.
            var frames = new Measure(() =>
            {
                act();
                game.Frame();
                painter.Paint();
            }, rounds: 200, warmUp: 60, before, ownTime: true);
            Measure.Report($"{what}, {Weapons} weapons in the bag, median", frames.Median, Goal);
            Measure.Report($"{what}, {Weapons} weapons in the bag, slowest", frames.Worst, Goal);
        }
    }

    /// <summary>
    /// Loads the menu and returns its controller only once the menu panel is visible. Until then
    /// the director or the panel may still be null, which the condition counts as not ready.
    /// </summary>
    static ItemController Enter(GameProcess game)
    {
        Scenes.Load(GameUtils.MenuSceneName);
        game.Run(0.5f);
        game.Until(() => SceneReferences.UIDirector?.GetPanel<MenuViewer>() is { IsVisible: true });
        return ItemController.Instance!;
    }
}
