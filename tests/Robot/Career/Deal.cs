using static Game.LimitedOfferPopup;

namespace Robot;

/// <summary>Something that takes a price and gives goods.</summary>
/// <param name="Name">for the reader</param>
/// <param name="Begin">at home; the rest may take a run</param>
/// <param name="IsWhole">whether a change is the price and the goods, both once</param>
sealed record Deal(string Name, Action Begin, Func<Ledger, bool> IsWhole)
{
    /// <summary>The kinds that there are; each looks at what is on offer now.</summary>
    public static readonly Func<Deal>[] Kinds = [BuyPack, BuyPile, Craft, OpenChest, TakeSeasonReward, SendSomebody, GoOnRaid, ClimbFloor];

    static ChestController Chests => SceneReferences.ChestController!;

    static Deal BuyPack()
    {
        var pack = Packs.ForMoney.Where(static pack => pack.Choice == null && pack.Goods().Count > 0
            && pack.Goods().All(static good => good.Chest == null && good.Loot.weapon == null)).ToList().RandomElement()!;
        var goods = Ledger.Of(pack.Goods().Select(static good => good.Loot));
        goods.Add(Ledger.Payments, 1);
        return new($"buy {pack.Type}", () => Purchaser.BuyProduct(pack.Product!, static _ => { }), change => change.Since(goods).IsEmpty);
    }

    static Deal BuyPile()
    {
        ShopController.GetData().monthly_purchases_current = null;
        var pile = Packs.Of(OfferType.PILE_OF_TOOLS)!;
        var exchange = Ledger.Of(pile.Goods().Select(static good => good.Loot));
        exchange.Add("gems", -ShopController.GetMonthlyOffersPrice(pile.Pile!.Value));
        return new("buy a pile of tools", () =>
        {
            LimitedOfferPopup.Open(pile.Type);
            SceneReferences.UIDirector!.GetPopup<LimitedOfferPopup>()!.popupOwner.Object.AllInChildren<LimitedOfferPack>()[0].OnBuyButton();
        }, change => change.Since(exchange).IsEmpty);
    }

    static Deal Craft()
    {
        var recipe = Workshop.GetRecipeForId(RecipeId.WRENCH_0)!;
        var scrap = new LootElement { type = LootType.WEAPON_SCRAP, scrapType = WeaponCategory.PISTOL, amount = recipe.GetTotalRequirementAmount() };
        var exchange = Ledger.Of([new() { type = LootType.TOOLS, amount = 1 }, scrap with { amount = -scrap.amount }, new() { type = LootType.CASH, amount = -recipe.cashPrice }]);
        return new("craft a tool", () =>
        {
            var belt = new WorkshopFulfiller();
            belt.Setup(recipe);
            belt.Add(scrap);
            belt.Craft();
        }, change => change.Since(exchange).IsEmpty);
    }

    static Deal OpenChest()
    {
        Chests.data.ownedChests!.Clear();
        Chests.AddChest(ChestQuality.GREEN, 5);
        var chest = Chests.data.ownedChests[0];
        var price = Chests.GetInstantUnlockPrice(chest, useDiscount: false);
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
        PassController.GetClaimedFreeRewards().Clear();
        PassController.SaveData();
        var rewards = PassController.GetActivePass().freeRewards;
        var level = rewards.FindIndex(static reward => reward.type == PassRewardType.LOOT);
        var taken = Ledger.Of([rewards[level].loot]);
        taken.Add(Ledger.SeasonRewards, 1);
        return new("take a reward of the season", () =>
        {
            SceneReferences.UIDirector!.EnterPanel<PassPanel>(withAnimation: true);
            SceneReferences.UIDirector.GetPanel<PassPanel>()!.listFree.cells[level].OnClicked();
        }, change => change.Since(taken).IsEmpty);
    }

    /// <summary>Somebody else raids, and brings what such a run leaves.</summary>
    static Deal SendSomebody() => new("send somebody on a raid", static () =>
    {
        RaidStartPopup.Open();
        var popup = SceneReferences.UIDirector!.GetPopup<RaidStartPopup>()!;
        popup.OnToggleAutoClear(on: true);
        popup.OnStartButton();
    }, static change => change["tickets"] == -1 && change["cash"] > 0 && change.OnlyGrew("tickets"));

    static Deal GoOnRaid()
    {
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
        if (ExpeditionController.IsCompleted()) ExpeditionController.GetData().currentLevel = 0;
        ExpeditionController.GetData().availableEntries = ExpeditionController.GetMaxAttempts();
        var rewards = ExpeditionController.GetLevelDataForLevel(ExpeditionController.GetCurrentLevel()).rewards!;
        return new("climb a floor", ExpeditionController.LevelStart, change => change[Ledger.Chests] == rewards.Count(static reward => reward.type == ExpeditionRewardType.CHEST)
            && change.Since(Ledger.Of(rewards.Where(static reward => reward.type == ExpeditionRewardType.LOOT).Select(static reward => reward.loot))).OnlyGrew()
            && change[Ledger.Runs] == 0);
    }
}
