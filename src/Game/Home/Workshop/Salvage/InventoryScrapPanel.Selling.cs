/*
 * Carries out the shredding of the chosen weapons. `OnScrapButton` refuses an empty choice, asks
 * for confirmation if needed, and then lets `ScrapItems` do the exchange. That method checks the
 * gems, starts the effects, books the rewards and the price, removes the weapons, and at last
 * rebuilds the list. The order matters, because the rebuild also replaces the rewards that the
 * earlier steps read.
 */
namespace Game;

public sealed partial class InventoryScrapPanel
{
    const float GrowSeconds = 0.25f;

    struct AnalyticsContext
    {
        public int levelIndex;
        public ItemWeapon.AnalyticsContext[] items;
    }

    public void OnScrapButton()
    {
        if (rewardList.GetRewards().IsEmpty()) FloatingErrorText.Show(scrapButton, LocalizedUIText.GetString("select_items_to_salvage"));
        else if (ScrapAreYouSure.ShouldShow(itemCells, rewardList)) ScrapAreYouSure.Open(itemCells, rewardList, ScrapItems);
        else ScrapItems();
    }

    /// <summary>Removes the chosen weapons and gives the rewards in the same frame, so that both are saved together.</summary>
    void ScrapItems()
    {
        var (rewards, price) = (rewardList.GetRewards(), new CurrencyData { gems = rewardList.GetPrice() });
        if (rewards.IsEmpty()) return;
        // Checked before the rewards are added, so only gems the player already has count. Exactly
        // the price is enough. On a refusal nothing is taken, and the cells that cost gems hop.
        if (CurrencyWallet.GetGems() < price.gems)
        {
            GotoShopPopup.Refuse(scrapButton, PriceCurrency.GEMS, "ne_gems_to_keep");
            foreach (var cell in rewardList.Cells.Where(static cell => cell.IsPurchased)) cell.Hop();
            return;
        }
        // The player has found the shredder, and needs no explanation of it.
        if (!PopupShowCounter.WasShown(ScrapTutorialPopup.Shown)) PopupShowCounter.Increment(ScrapTutorialPopup.Shown);
        Sounds.scrap?.Play();
        // Has to run before the cells are refreshed, because the rewards fly from cells that
        // `UpdateReward` then sets up anew.
        var flightSeconds = ShowShredding(rewards);

        if (rewards.cash > 0) Corvane.trackSoftIncome(rewards.cash, CurrencyWallet.GetCash(), Source);
        AnalyticsEvents.SendEvent_resource_movement_currencies(income: true, rewards, Source);
        CurrencyWallet.Add(rewards, raiseEvent: true);
        AnalyticsEvents.SendEvent_resource_movement_currencies(income: false, price, Source);
        CurrencyWallet.Remove(price, raiseEvent: true);
        CurrencyWallet.Save(raiseEvent: true);
        RemoveSelected();
        CloudController.SetDirtyOffline(true);

        RefreshCells();
        // Ends in `UpdateReward`, which stops any animation of `salvagedResources`. So the
        // animation below must start after this call.
        SelectCategory(selectedCategory);
        // `salvagedResources` is the text that asks the player to choose weapons. It appears after the rewards have flown away.
        salvagedResources.Object.GrowIn(GrowSeconds, flightSeconds);
    }

    void RemoveSelected()
    {
        var (inventory, gone) = (Items.inventory, Selected.Select(static cell => cell.Weapon).ToList());
        Marrowind.SendEvent("salvage_item", PlainJson.Write(new AnalyticsContext
        {
            levelIndex = CampaignProgress.GetGlobalLevelIndex(), items = [.. gone.Select(static weapon => weapon.GetAnalyticsContext())],
        }));
        foreach (var weapon in gone)
        {
            // The weapon is gone, so the back button must not open its card.
            if (weapon == openAfterClose) openAfterClose = null;
            AnalyticsEvents.SendEvent_weapon_salvaged(weapon, ItemController.GetConfig().GetSalvageRewards(weapon).cash);
            // Saving and the general event wait until after the loop. Three weapons cause three
            // events for lost items, but one save and one change of the inventory.
            inventory.RemoveItemWeapon(weapon, raise: false, save: false);
            inventory.RaiseItemLost(weapon.uuid!);
        }
        inventory.Save();
        inventory.RaiseInventoryChanged();
    }

    /// <summary>
    /// Starts the effects and returns how many seconds the rewards fly. Coins appear only if one of
    /// the reward cells is for cash.
    /// </summary>
    float ShowShredding(CurrencyData rewards)
    {
        shredder?.Gulp();
        if (rewardList.Cells.FirstOrDefault(static cell => cell.Reward.type == LootType.CASH) is { } cash)
            FlyingUIElement.SpawnRectTransform(FlyingKind.CASH, rewards.cash, cash.Rect, maxCoins: 12);
        return rewardList.FlyTo(exitButton.Rect);
    }
}
