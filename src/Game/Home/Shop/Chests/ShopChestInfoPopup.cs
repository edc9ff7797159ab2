/*
 * Presents one shop chest and carries out its opening for gems or tokens. Open runs Setup before
 * the popup appears; Setup stores the chest, fills the contents for its kind and then chooses the
 * buttons. Each button handler checks that the player can pay and passes a payment action to
 * OpenChests, which creates the rewards, runs the payment and hands over to ChestOpenPopup. The
 * stored purchaseData steers everything: its id selects weapon or material rules, and its price
 * decides whether anything can be bought.
 */
namespace Game;

/// <summary>Shows a chest of the shop, with the chances of its rewards, and opens it.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class ShopChestInfoPopup : CardPopup
{
    /// <summary>The player can open one chest, or this many at once.</summary>
    const int Many = 10;

    /// <summary>Ten chests at once cost as much as nine single chests.</summary>
    const int ManyPaid = 9;

    /// <summary>
    /// Names the payment for ten chests and for tokens. A single chest bought for gems builds its
    /// own name from the chest's id.
    /// </summary>
    const string Source = "chest purchase";

    ShopChestOffers.ChestPurchaseData purchaseData;
    ChestController.ChestData chestData = null!;

    static int TokensNeeded => ShopController.GetConfig().weaponChestSpecialOpenTokens;

    bool IsOfWeapons => purchaseData.id == ChestQuality.SHOP_WEAPONS;

    /// <summary>
    /// OpenNoPurchase leaves the price at 0, which hides the buttons, the token bar and the gem
    /// header.
    /// </summary>
    bool IsForSale => purchaseData.price > 0;

    /// <summary>
    /// Setup has to run first, because IsForSale reads the chest it stores. A chest for sale hides
    /// the other popups, while a chest shown for a pack leaves them in place. Without a director or
    /// popup nothing happens.
    /// </summary>
    public static void Open(ShopChestOffers.ChestPurchaseData chest)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<ShopChestInfoPopup>() is not { } popup) return;
        popup.Setup(chest);
        director.PrependPopup<ShopChestInfoPopup>(hideOthers: popup.IsForSale);
    }

    /// <summary>Shows a chest that comes with a pack, without the buttons to buy it.</summary>
    public static void OpenNoPurchase(ChestQuality chest) => Open(new() { id = chest });

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        // Shows the player's gems.
        if (IsForSale) director.EnterHeader<HeaderMenuAll>(UIDirector.HeaderSide.CENTER, popover: true, withAnimation: true);
        if (withAnimation) SceneReferences.MenuSounds.chestPopupWhoosh?.Play();
    }

    // ---- Contents

    void Setup(ShopChestOffers.ChestPurchaseData chest)
    {
        // Stored first, since IsOfWeapons and IsForSale below depend on it.
        purchaseData = chest;
        // A player who has cleared no level yet counts as level 1.
        chestData = ChestController.ChestData.Create(chest.id, Math.Max(1, Account.GetMaxClearedEnemyLevel()));
        labelChestTitle.Text = Database.GetChestDataForQuality(chest.id)!.title;
        imgChestIcon.Icon = ShopChestCell.PictureOf(chest.id);
        if (IsOfWeapons) SetupWeaponChest();
        else SetupUpgradeChest();
        SetupButtons();
    }

    void SetupWeaponChest()
    {
        var (special, weights) = (ShopController.GetWeaponChestFeaturedWeapon(), ShopController.GetWeaponChestRarityWeights());
        var isWon = ShopController.IsWeaponChestFeaturedOfferCollected();
        var weapon = Database.GetWeaponForId(special.id)!;
        // The chance is the featured weight divided by the sum of all rarity weights: 5 out of 100
        // gives 0.05.
        ShowSpecials([new(Icon.Of(weapon, special.rarity), special.rarity, weapon.GetWeaponTitle((int)special.rarity), isWon)],
            ShopController.GetWeaponChestFeaturedWeight() / (float)weights.weights!.Sum());
        var levels = ShopController.GetWeaponChestLevels(chestData.difficultyLevel);
        // Only a real range, such as 3 to 5, uses the text about levels. When both ends are equal
        // the plain text is used.
        labelPossible.Text = LocalizedUIText.GetString(levels.min < levels.max ? "one_of_these_levels" : "one_of_these", levels.min, levels.max);
        // One weapon picture serves for every rarity; what differs is the rarity and its chance.
        ShowPossible(ShopController.GetWeaponChestRarities().Select(rarity =>
            new ChestPromiseCell.Promise(Icon.OfWeapon("AKM", rarity), rarity, GameUtils.FormatChance(weights.GetChance(rarity)))));
        timerOffer.Show(ShopController.GetWeaponChestOfferSecondsRemaining());
        // The counterpart is in TakeTokens, which clears the mark when the tokens left no longer
        // pay for a chest.
        if (ShopController.IsWeaponChestFree()) ShopController.SetCurrentFeaturedWeaponSeen();
    }

    void SetupUpgradeChest()
    {
        var specials = ShopController.GetAllUpgradeChestFeaturedOffers();
        var weights = ShopController.GetUpgradeChestRewardWeights();
        // Summed over all entries, including the weapon parts left out further down. With weights
        // 60, 30 and 10, where 10 is for the parts, the others still show 0.6 and 0.3.
        var total = (float)weights.Sum(static entry => entry.weight);
        // The empty title makes the cell give the title's space to the picture. Parts already won
        // stay in the list and get a tick.
        ShowSpecials([.. specials.Select(static part => new ShopChestInfoLootElementCell.Special(
            Icon.Of(part), part.wpIdentifier.rarity, "", ShopController.IsUpgradeChestFeaturedOfferCollected(part)))],
            ShopController.GetUpgradeChestFeaturedRewardWeight() / total);
        labelPossible.Text = LocalizedUIText.GetString("one_of_these");
        // Leave out the special weapon parts, because ShowSpecials has already shown them.
        ShowPossible(weights.Where(static entry => entry.id.lootElement.type != LootType.WEAPON_PARTS)
            .Select(entry => Describe(entry.id, GameUtils.FormatChance(entry.weight / total))));
        timerOffer.Show(ShopController.GetUpgradeChestOfferSecondsRemaining());
    }

    /// <summary>
    /// Only scrap shows an amount, as a range, and only weapon parts carry a rarity of their own.
    /// Everything else is shown as common.
    /// </summary>
    static ChestPromiseCell.Promise Describe(LootIdentifier material, string chance)
    {
        var scrap = ShopController.GetUpgradeChestScrapCount();
        return material.type switch
        {
            LootIdentifierType.NS_WEAPON_SCRAP => new(Icon.Of("ScrapHeap"), Rarity.COMMON, chance, $"{scrap.min} - {scrap.max}"),
            LootIdentifierType.NS_WEAPON_PART => new(Icon.OfParts(material.rarity), material.rarity, chance),
            _ => new(Icon.Of(material.lootElement), Rarity.COMMON, chance),
        };
    }

    /// <summary>
    /// Every special not yet won shows the same chance, and one already won shows none. An empty
    /// list hides the whole block.
    /// </summary>
    void ShowSpecials(List<ShopChestInfoLootElementCell.Special> specials, float chance)
    {
        blockSpecial.Object.Active = specials.Count > 0;
        specialCells.ShowCells(specials, ShopChestInfoLootElementCell.Template, (cell, special) =>
            cell.Setup(special, special.IsWon ? "" : GameUtils.FormatChance(chance), isAlone: specials.Count == 1));
    }

    void ShowPossible(IEnumerable<ChestPromiseCell.Promise> possible) =>
        possibleCells.ShowCells([.. possible], ChestPromiseCell.Template, static (cell, promise) => cell.Setup(promise));

    /// <summary>
    /// Reads the offers, chances and remaining time afresh for the same chest.
    /// </summary>
    public void OnTimerEnd() => Setup(purchaseData);

    // ---- Opening the chest

    void SetupButtons()
    {
        var tokens = CurrencyWallet.GetWeaponChestTokens();
        // Tokens only ever pay for weapon chests. When there are enough, the token button replaces
        // the single gem button and the progress bar disappears; the button for ten chests stays.
        var isForTokens = IsOfWeapons && ShopController.IsWeaponChestFree();
        (buttonOpenPaid.Rect.Parent!.Object.Active, buttonOpenSpecialWeaponChest.Rect.Parent!.Object.Active) = (!isForTokens, isForTokens);
        (blockButtons.Object.Active, blockOpenPaidSpecial.Object.Active) = (IsForSale, IsForSale && IsOfWeapons && !isForTokens);
        fillOpenPaidSpecial.FillAmount = tokens / (float)TokensNeeded;
        labelProgressOpenPaidSpecial.Text = $"{tokens}/{TokensNeeded}";
        priceOpenPaid.Show(PriceCurrency.GEMS, purchaseData.price);
        // At 100 gems a chest, ten chests cost 900.
        priceOpenX10Paid.Show(PriceCurrency.GEMS, ManyPaid * purchaseData.price);
        priceOpenSpecial.Show(Icon.Of("WeaponToken"), TokensNeeded);
    }

    /// <summary>
    /// For SHOP_WEAPONS the source becomes "shop_weapons_chest_purchase".
    /// </summary>
    public void OnOpenPaidButton() =>
        OpenForGems(buttonOpenPaid, purchaseData.price, 1, "open_x1", $"{purchaseData.id.ToString().ToLowerInvariant()}_chest_purchase");

    public void OnOpenPaidX10Button() => OpenForGems(buttonOpenX10Paid, ManyPaid * purchaseData.price, Many, "open_x10", Source);

    /// <summary>
    /// Checks the tokens again at the click, because the button only reflects the state at the last
    /// Setup.
    /// </summary>
    public void OnOpenSpecialWeaponChestButton()
    {
        if (!ShopController.IsWeaponChestFree())
            FloatingErrorText.Show(buttonOpenSpecialWeaponChest, LocalizedUIText.GetString("ne_tokens"));
        else OpenChests(1, "open_weapon_token", TakeTokens);
    }

    /// <summary>
    /// Runs as the payment step of OpenChests. Tokens beyond the price are kept: 12 with 10 needed
    /// leaves 2.
    /// </summary>
    static void TakeTokens()
    {
        AnalyticsEvents.SendEvent_resource_movement_weapon_chest_token(income: false, TokensNeeded, Source);
        CurrencyWallet.SetWeaponChestTokens(CurrencyWallet.GetWeaponChestTokens() - TokensNeeded);
        CurrencyWallet.Save(raiseEvent: true);
        // Has to follow the subtraction, so that it judges the remaining tokens. With 25 tokens
        // and a price of 10, the 15 left still pay for another chest and the mark stays.
        if (!ShopController.IsWeaponChestFree()) ShopController.SetCurrentFeaturedWeaponNotSeen();
    }

    /// <summary>
    /// Checks the gems now but passes the payment on as an action, so that nothing is taken before
    /// the rewards exist.
    /// </summary>
    void OpenForGems(Button button, int price, int count, string action, string source)
    {
        if (GemPayment.HasEnough(button, price)) OpenChests(count, action, () => GemPayment.TryPay(button, price, source));
    }

    /// <summary>Takes the payment and gives the rewards in one frame, so that both are saved together.</summary>
    void OpenChests(int count, string action, Action pay)
    {
        SendScreenEvent(action);
        var rewards = IsOfWeapons ? ShopController.GetWeaponChestRewards(chestData.difficultyLevel, count)
            : ShopController.GetUpgradeChestRewards(count);
        // Returning before pay means that no rewards cost nothing, and the popup stays open.
        if (rewards.loot.Count == 0) return;
        pay();
        AnalyticsEvents.SendEvent_chest_obtained(purchaseData.id.ToString(), "purchase");
        // The next popup must know its chest and rewards before it is shown.
        director.GetPopup<ChestOpenPopup>()!.Setup(chestData, rewards, grant: true);
        director.PrependPopup<ChestOpenPopup>();
        Hide(withAnimation: true);
    }

    /// <summary>
    /// Reports the action with the specials and their chance, worked out with the same division as
    /// in the Setup methods.
    /// </summary>
    void SendScreenEvent(string action)
    {
        if (!IsOfWeapons)
        {
            AnalyticsEvents.SendEvent_screen_chest(purchaseData.id, action, ShopController.GetUpgradeChestFeaturedOffers(),
                ShopController.GetUpgradeChestFeaturedRewardWeight() / (float)ShopController.GetUpgradeChestRewardWeights()
                .Sum(static entry => entry.weight));
            return;
        }
        var special = ShopController.GetWeaponChestFeaturedWeapon();
        // A featured weapon already won is reported as no special at all. Otherwise it is sent
        // with item level 1, whatever level the chest would give.
        LootElement[] specials = ShopController.IsWeaponChestFeaturedOfferCollected() ? []
            : [new() { type = LootType.WEAPON, weapon = new ItemWeapon { weaponID = special.id, rarity = special.rarity, itemLevel = 1 } }];
        AnalyticsEvents.SendEvent_screen_chest(purchaseData.id, action, specials,
            ShopController.GetWeaponChestFeaturedWeight() / (float)ShopController.GetWeaponChestRarityWeights().weights!.Sum());
    }

    /// <summary>
    /// Only the close button reports "close"; hiding the popup after a chest was opened does not
    /// pass through here.
    /// </summary>
    public override void OnCloseButton()
    {
        SendScreenEvent("close");
        base.OnCloseButton();
    }
}
