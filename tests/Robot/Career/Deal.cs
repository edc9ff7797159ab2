/*
 * Describes deals that must happen entirely or not at all, and how to tell whether they did. Each
 * function in Kinds first brings the game into a state where its deal can be done, then works out
 * the expected change as a Ledger, and returns a Deal holding both. Begin starts the deal through
 * the game's own popups, panels and controllers, and IsWhole later judges the change between two
 * ledgers. The ledger to compare against must be read after the function returns and before Begin,
 * because the preparation itself changes chests, weapons or experience.
 */
using static Game.LimitedOfferPopup;

namespace Robot;

/// <summary>A purchase, a craft or another deal. It must be done completely or not at all, even if the game is killed.</summary>
/// <param name="IsWhole">whether the deal was done completely, judged by what the player has gained and lost</param>
sealed record Deal(string Name, Action Begin, Func<Ledger, bool> IsWhole)
{
    /// <summary>The kinds of deals. Each function prepares a deal of its kind, but does not begin it.</summary>
    public static readonly Func<Deal>[] Kinds =
        [BuyPack, BuyPile, Craft, ImproveWeapon, ShredWeapon, OpenChest, TakeSeasonReward, SendCat, GoOnRaid, ClimbFloor];

    static ChestController Chests => SceneReferences.ChestController!;

    /// <summary>
    /// A pack without chests must change the ledger by exactly its goods and one payment. With
    /// chests, what remains after subtracting those must be more than nothing and contain no loss.
    /// For example, if a pack holds 100 gems and a chest, a gain of only the 100 gems fails,
    /// because the chest gave nothing.
    /// </summary>
    static Deal BuyPack()
    {
        var pack = Packs.ForMoney.Where(static pack => pack.Goods().Count > 0).ToList().RandomElement()!;
        var goods = pack.Goods().Where(static good => good.Chest == null).Select(static good => good.Loot).ToList();
        // The choice is made now, not in Begin, so that the item expected in the ledger is the
        // same one that the purchase hands over.
        if (pack.Choice is { } choice)
        {
            goods.Add(choice.From().ToList().RandomElement());
            choice.Pick(goods[^1]);
        }
        var bought = Ledger.Of(goods);
        bought.Add(Ledger.Payments, 1);
        // The chests in a pack contain random things. It is enough if the player gains something from them.
        return new($"buy {pack.Type}", () => Purchaser.BuyProduct(pack.Product!, static _ => { }),
            pack.Opened == null ? change => change.Since(bought).IsEmpty : change =>
            change.Since(bought) is { IsEmpty: false } chests && chests.OnlyGrew());
    }

    /// <summary>
    /// The month's purchases are reset before the price is read, so the price expected here belongs
    /// to the same state in which Begin buys.
    /// </summary>
    static Deal BuyPile()
    {
        ShopController.GetData().monthly_purchases_current = null;
        var pile = Packs.Of(OfferType.PILE_OF_TOOLS)!;
        var exchange = Ledger.Of(pile.Goods().Select(static good => good.Loot));
        // Costs go into the ledger as negative amounts, so a finished deal leaves nothing after
        // the subtraction.
        exchange.Add("gems", -ShopController.GetMonthlyOffersPrice(pile.Pile!.Value));
        return new("buy a pile of tools", () =>
        {
            LimitedOfferPopup.Open(pile.Type);
            SceneReferences.UIDirector!.GetPopup<LimitedOfferPopup>()!.popupOwner.Object.AllInChildren<LimitedOfferPack>()[0].OnBuyButton();
        }, change => change.Since(exchange).IsEmpty);
    }

    /// <summary>
    /// Expects one tool more, and the recipe's scrap and cash less. It grants neither scrap nor
    /// cash, so the player must own enough of both beforehand.
    /// </summary>
    static Deal Craft()
    {
        var recipe = Workshop.GetRecipeForId(RecipeId.WRENCH_0)!;
        var scrap = new LootElement { type = LootType.WEAPON_SCRAP, scrapType = WeaponCategory.PISTOL, amount = recipe.GetTotalRequirementAmount() };
        // The copy made by "with" carries the negative amount, while scrap itself stays positive
        // for the belt in Begin.
        var exchange = Ledger.Of([new() { type = LootType.TOOLS, amount = 1 }, scrap with { amount = -scrap.amount },
            new() { type = LootType.CASH, amount = -recipe.cashPrice }]);
        return new("craft a tool", () =>
        {
            var belt = new WorkshopFulfiller();
            belt.Setup(recipe);
            belt.Add(scrap);
            belt.Craft();
        }, change => change.Since(exchange).IsEmpty);
    }

    static Deal ImproveWeapon()
    {
        var weapon = GetSparePistol();
        // The price is read while the pistol is still at level 0, since the improvement moves it
        // to the next step.
        var price = weapon.GetStepPrice();
        var exchange = Ledger.Of([new() { type = LootType.WEAPON_SCRAP, scrapType = WeaponCategory.PISTOL, amount = -price.scrapPrice },
            new() { type = LootType.CASH, amount = -price.cashPrice }]);
        exchange.Add(Ledger.Upgrades, 1);
        return new("improve a weapon", () =>
        {
            MenuItemPopup.Open(weapon);
            SceneReferences.UIDirector!.GetPopup<MenuItemPopup>()!.OnUpgradeButton();
        }, change => change.Since(exchange).IsEmpty);
    }

    static Deal ShredWeapon()
    {
        var weapon = GetSparePistol();
        var exchange = Ledger.Of(ItemController.GetConfig().GetSalvageRewards(weapon));
        // The ledger lists a weapon under its uuid, so this demands that exactly this pistol is
        // gone and not just any weapon.
        exchange.Add($"{weapon.uuid}", -1);
        return new("shred a weapon", () =>
        {
            InventoryScrapPanel.OpenFor(weapon);
            SceneReferences.UIDirector!.GetPanel<InventoryScrapPanel>()!.OnScrapButton();
        }, change => change.Since(exchange).IsEmpty);
    }

    /// <summary>
    /// Finds or creates a common pistol that is not improved and not equipped. ImproveWeapon relies
    /// on the category, because it expects pistol scrap to be spent. A new pistol is saved at once,
    /// so it is already in the player's save when the deal begins.
    /// </summary>
    static ItemWeapon GetSparePistol()
    {
        var inventory = ItemController.Instance!.inventory;
        if (inventory.GetWeapons()
            .Find(static weapon => weapon.rarity == Rarity.COMMON && weapon.GetCategory() == WeaponCategory.PISTOL && weapon.UpgradeLevel() == 0
            && !ItemController.Instance.equipment.IsItemWeaponEquipped(weapon)) is { } spare) return spare;
        var pistol = LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.Magnum, 1);
        inventory.AddItemWeapon(pistol, raise: true, save: true);
        return pistol;
    }

    /// <summary>
    /// The list is emptied first, so the added chest is surely the one at index 0.
    /// </summary>
    static Deal OpenChest()
    {
        Chests.data.ownedChests!.Clear();
        Chests.AddChest(ChestQuality.GREEN, 5);
        var chest = Chests.data.ownedChests[0];
        var price = Chests.GetInstantUnlockPrice(chest, useDiscount: false);
        // The chest may itself contain gems, so the loss may be smaller than the price but not
        // greater. With a price of 20 and 5 gems inside, the change is -15, which passes; -25
        // would not. Nothing else may shrink, and the entry for chests must stay as it was.
        return new("open a chest for gems", () =>
        {
            ChestInfoPopup.Open(chest);
            SceneReferences.UIDirector!.GetPopup<ChestInfoPopup>()!.OnOpenNowButton();
        }, change => change["gems"] >= -price && change.OnlyGrew("gems") && change[Ledger.Chests] == 0);
    }

    static Deal TakeSeasonReward()
    {
        const int plenty = 1000;
        PassController.GainExperience(plenty);
        var rewards = PassController.GetActivePass().freeRewards;
        // Picks the first reward that is plain loot, because its gain can be foretold exactly. The
        // pass must have one, or the index would be -1. If it is at index 1 of four rewards, then
        // 0, 2 and 3 are marked as taken below.
        var level = rewards.FindIndex(static reward => reward.type == PassRewardType.LOOT);
        // One tap can take several rewards. Mark all but one as taken, so that the tap takes only that one.
        var claimed = PassController.GetClaimedFreeRewards();
        claimed.Clear();
        claimed.AddRange(Enumerable.Range(0, rewards.Count).Where(index => index != level));
        PassController.SaveData();
        var taken = Ledger.Of([rewards[level].loot]);
        taken.Add(Ledger.SeasonRewards, 1);
        return new("take a reward of the season", () =>
        {
            SceneReferences.UIDirector!.EnterPanel<PassPanel>();
            SceneReferences.UIDirector.GetPanel<PassPanel>()!.listFree.cells[level].OnClicked();
        }, change => change.Since(taken).IsEmpty);
    }

    /// <summary>Prepares an automatic raid, on which the cat goes in place of the agent.</summary>
    static Deal SendCat()
    {
        // Emptied so that earlier chests cannot take the room of the one that the raid must bring.
        // The deal is whole if one ticket is gone, one chest has come and nothing else has shrunk.
        Chests.data.ownedChests!.Clear();
        return new("send the cat on a raid", static () =>
        {
            RaidStartPopup.Open();
            var popup = SceneReferences.UIDirector!.GetPopup<RaidStartPopup>()!;
            popup.OnToggleAutoClear(on: true);
            popup.OnStartButton();
        }, static change => change["tickets"] == -1 && change[Ledger.Chests] == 1 && change.OnlyGrew("tickets"));
    }

    /// <summary>
    /// Unlike SendCat, this enters a raid that has to be played. The entry for runs must therefore
    /// end where it began, besides the lost ticket and the gained chest.
    /// </summary>
    static Deal GoOnRaid()
    {
        // A full bag would stop the raid with a question.
        const int plenty = 1000;
        ItemController.Instance!.inventory.data.slotCount = plenty;
        Chests.data.ownedChests!.Clear();
        return new("go on a raid", static () =>
        {
            RaidStartPopup.Open();
            var popup = SceneReferences.UIDirector!.GetPopup<RaidStartPopup>()!;
            popup.OnToggleBooster(on: true);
            popup.OnStartButton();
        }, static change => change["tickets"] == -1 && change[Ledger.Chests] == 1 && change[Ledger.Runs] == 0 && change.OnlyGrew("tickets"));
    }

    static Deal ClimbFloor()
    {
        ExpeditionController.RefreshExpedition();
        // A completed tower has no floor left to climb, so the player goes back to the lowest one.
        if (ExpeditionController.IsCompleted()) ExpeditionController.GetData().currentLevel = 0;
        ExpeditionController.GetData().availableEntries = ExpeditionController.GetMaxAttempts();
        // The rewards are read before the climb, because a won floor moves the current level on
        // and the lookup would then give the next floor's rewards.
        var rewards = ExpeditionController.GetLevelDataForLevel(ExpeditionController.GetCurrentLevel()).rewards!;
        // The number of chests must match exactly, but loot may exceed the floor's rewards, since
        // more can be found on the way. With one chest and 50 cash as rewards, one chest and 70
        // cash pass, while one chest and 40 cash fail.
        return new("climb a floor", ExpeditionController.LevelStart,
            change => change[Ledger.Chests] == rewards.Count(static reward => reward.type == ExpeditionRewardType.CHEST)
            && change.Since(Ledger.Of(rewards.Where(static reward => reward.type == ExpeditionRewardType.LOOT).Select(static reward => reward.loot)))
            .OnlyGrew()
            && change[Ledger.Runs] == 0);
    }
}
