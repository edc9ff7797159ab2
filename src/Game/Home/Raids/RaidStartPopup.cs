/*
 * Runs the raid popup: it shows the selected difficulty, keeps the two paid options and starts the
 * raid. The selected index lives in RaidController's data, while the options are fields here that
 * follow the toggles. Changing the difficulty goes through Select, which redraws everything, and
 * changing an option redraws the parts that the handler names. OnStartButton checks the tickets,
 * then either collects loot through AutoClear or loads the game scene through StartRaid. Hide
 * resets both options, so code that needs them must read them first.
 */
namespace Game;

/// <summary>Lets the player choose a raid's difficulty, and pay tickets for better chests or an automatic run.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class RaidStartPopup : DialogPopup
{
    const float BarSeconds = 0.35f;

    /// <summary>
    /// The order sets the places on the card. AddChests, InitChestValues and OnClickChest share its
    /// index.
    /// </summary>
    static readonly ChestQuality[] chests = [ChestQuality.SILVER, ChestQuality.GREEN, ChestQuality.RED, ChestQuality.PURPLE];

    /// <summary>
    /// Set by the toggles' handlers. To change an option from code, set the toggle, or the card and
    /// the price will disagree.
    /// </summary>
    bool boosterOn;
    bool autoClearOn;

    static RaidController.Data Raids => RaidController.GetData();

    static MenuSounds Sounds => SceneReferences.MenuSounds;

    /// <summary>
    /// Does nothing without a director. The difficulty is selected before the popup is queued, so
    /// that Show already finds the right one.
    /// </summary>
    public static void Open()
    {
        if (SceneReferences.UIDirector is not { } director) return;
        if (director.GetPanel<MenuViewer>() is { IsVisible: false }) director.EnterPanel<MenuViewer>();
        RaidController.CheckAutoSelectDifficulty();
        director.PrependPopup<RaidStartPopup>();
    }

    /// <summary>
    /// Gives 0, 1 or 2 tickets, one for each option that is on.
    /// </summary>
    public int GetTicketCost() => (boosterOn ? 1 : 0) + (autoClearOn ? 1 : 0);

    /// <summary>Builds the figures of the guards, the popup's slowest part. The menu calls this early, so that the popup opens quickly.</summary>
    public void Prepare() => guards.Show(Raids.selectedDifficultyIndex, from: 0);

    public override void Show(bool withAnimation)
    {
        Corvane.trackScreen("hunt");
        base.Show(withAnimation);
        // Repeats the early call from the menu, because the selected difficulty may have changed
        // since then.
        Prepare();
        UpdateRaidDisplay(animated: false);
    }

    public override void Hide(bool withAnimation)
    {
        base.Hide(withAnimation);
        // Setting the toggles runs their handlers, which clear boosterOn and autoClearOn, so the
        // next opening starts without a cost.
        toggleBooster.IsOn = toggleAuto.IsOn = false;
    }

    public override void EnterView()
    {
        base.EnterView();
        director.ExitAllHeaders(withAnimation: true);
        // Reads the tickets again, since their number may have changed while the player was
        // elsewhere.
        UpdatePriceDisplay();
    }

    public override void ShowAnimation(bool withAnimation)
    {
        base.ShowAnimation(withAnimation);
        if (withAnimation) Sounds.huntOpen?.Play();
    }

    // ---- The content

    void UpdateRaidDisplay(bool animated)
    {
        var difficulty = RaidController.GetSelectedDifficultyConfig();
        raidBlockBg.Look = GetLook(difficulty.type);
        raidTitle.Text = difficulty.GetTitle();
        raidTitle.Outline = GetLine(difficulty.type);
        var power = difficulty.GetRecommendedCP();
        // The last argument is the player's power as a share of the recommended one: 900 against
        // 1200 gives 0.75. The cast keeps the fraction.
        RecommendedPower.Show(raidRecommendedCp, skull, power, GameUtils.GetCombatPower() / (float)power);
        ShowArrow(buttonLeft, Raids.selectedDifficultyIndex > 0);
        ShowArrow(buttonRight, CanSelectNextDifficulty());
        labelCashDropChance.Set(ToPercent(RaidController.GetBonusMultiplierCash(difficulty.MaxLevel, boosterOn)), animated);
        labelGunDropChance.Set(ToPercent(RaidController.GetBonusMultiplierGuns(difficulty.MaxLevel, boosterOn)), animated);
        UpdatePriceDisplay();
        InitChestValues(animated);

        // Rounds down, so that the card does not promise more than the raid gives: 0.358 becomes
        // 35.
        static int ToPercent(float share) => (int)MathF.Floor(share * 100);
    }

    static bool CanSelectNextDifficulty()
    {
        var next = Raids.selectedDifficultyIndex + 1;
        // The range check comes first, so that the last difficulty does not ask about one beyond
        // the end. The debug setting opens locked difficulties but cannot pass the end.
        return next < RaidController.GetConfig().difficulties.Length
            && (RaidController.IsDifficultyUnlocked(next) || DebugMenuUI.GetData().showLevelSelectButtons);
    }

    void UpdatePriceDisplay()
    {
        labelTicketCount.Text = $"{CurrencyWallet.GetRaidTickets()}";
        paidBlockRaid.Object.Active = GetTicketCost() > 0;
        labelPriceRaid.Text = $"{GetTicketCost()}";
        startButton.GetInChildren<Label>()!.Text = LocalizedUIText.GetString(autoClearOn ? "off_you_go" : "go_in");
        startButton.Pays(isFree: GetTicketCost() == 0);
        // With a cost of 2 and 1 ticket the button looks off, yet it can still be pressed, and
        // OnStartButton then explains what is missing.
        startButton.SetLook(GetTicketCost() > CurrencyWallet.GetRaidTickets() ? ButtonLook.Off : ButtonLook.Go);
    }

    void InitChestValues(bool animated)
    {
        chestFrame.IsBoosted = boosterOn;
        var hasRoom = SceneReferences.ChestController!.CanGetChest();
        labelChestLevel.Text = hasRoom ? LocalizedUIText.GetString("chest_level_n", RaidController.GetSelectedDifficultyConfig().MaxLevel)
            : LocalizedUIText.GetString("no_room_for_chests");
        labelChestLevel.Color = hasRoom ? Color.White : Theme.Worse;
        var weights = RaidController.GetChestWeights(boosterOn);
        var total = (float)weights.Sum(static entry => entry.Weight);
        // Adds up all entries of one quality and divides by the total. Weights of 50, 30 and 20
        // give 0.5, 0.3 and 0.2, and a quality without entries gives 0 and a grey icon. The total
        // is a float, which prevents whole-number division.
        var shares = Array.ConvertAll(chests, quality => weights.Where(entry => entry.Quality == quality).Sum(static entry => entry.Weight) / total);
        for (var i = 0; i < chests.Length; i++)
        {
            // Each chance is rounded on its own, so the four may not add up to exactly 100.
            labelChances[i].Set((int)MathF.Round(shares[i] * 100), animated);
            chestIcons[i].Greyed = shares[i] > 0 ? 0 : 1;
        }
        // A running animation would overwrite the new sizes, so it is stopped in both cases.
        Tween.Kill(bar);
        if (animated) bar.DOSizes(shares, BarSeconds).With(Ease.InOutSine).RealTime();
        else bar.SetSizes(shares);
    }

    // ---- Choosing

    public void OnButtonLeft()
    {
        if (Raids.selectedDifficultyIndex > 0) Select(-1);
    }

    public void OnButtonRight()
    {
        if (CanSelectNextDifficulty()) Select(1);
        else FloatingErrorText.Show(buttonRight, LocalizedUIText.GetString(
            Raids.selectedDifficultyIndex < RaidController.GetConfig().difficulties.Length - 1 ? "complete_current_progress" : "more_raids_soon"));
    }

    /// <summary>
    /// Takes -1 or 1 and trusts the callers to have checked the range. The index must change first,
    /// because the guards and the display read it.
    /// </summary>
    void Select(int step)
    {
        Raids.selectedDifficultyIndex += step;
        guards.Show(Raids.selectedDifficultyIndex, step);
        UpdateRaidDisplay(animated: true);
    }

    public void OnToggleBooster(bool on)
    {
        // Must come first, because the price and the chest chances are worked out from this field.
        boosterOn = on;
        ChangeOption();
        InitChestValues(animated: true);
    }

    public void OnToggleAutoClear(bool on)
    {
        autoClearOn = on;
        ChangeOption();
    }

    void ChangeOption()
    {
        // Hide also changes the toggles, after the base class has hidden the popup. The check
        // limits the sound to a popup that is in the queue.
        if (IsInQueue) Sounds.huntCheckmark?.Play();
        UpdatePriceDisplay();
    }

    public void OnClickChest(int index) => ChestInfoPopup.OpenGameplay(
        ChestController.ChestData.Create(chests[index], RaidController.GetSelectedDifficultyConfig().MaxLevel), showBest: true);

    public void OnInfoButton() => MenuPossibleLootPopup.OpenForRaid();

    public void OnCloseButton()
    {
        Sounds.backButton?.Play();
        Hide(withAnimation: true);
    }

    // ---- Going in

    public void OnStartButton()
    {
        // Records the first time that the player goes for a difficulty other than the recommended
        // one. This comes before the ticket check, so it counts even if the raid cannot be paid.
        if (!Raids.hasPlayerChangedDifficulty && Raids.selectedDifficultyIndex != RaidController.GetRecommendedDifficulty())
        {
            Raids.hasPlayerChangedDifficulty = true;
            RaidController.SaveData();
        }
        // Remember these values, because Hide switches the booster and the automatic run off.
        var (cost, boosted) = (GetTicketCost(), boosterOn);
        if (cost > CurrencyWallet.GetRaidTickets())
        {
            FloatingErrorText.Show(startButton, LocalizedUIText.GetString("ne_tickets"));
            return;
        }
        if (autoClearOn)
        {
            Pay(cost);
            AutoClear();
        }
        else if (ItemController.Instance!.inventory.IsFull(ItemKind.WEAPONS) && PopupInventoryFull.Open(PayAndStart, ItemKind.WEAPONS))
            Hide(withAnimation: true);
        else PayAndStart();

        // May run later, called by the popup about a full inventory. The tickets are taken here
        // and not before, so a raid that does not start costs nothing.
        void PayAndStart()
        {
            Pay(cost);
            StartRaid(boosted);
        }
    }

    /// <summary>
    /// Does not check the balance, so the caller must have compared the cost with the tickets.
    /// </summary>
    void Pay(int cost)
    {
        AnalyticsEvents.SendEvent_resource_movement_raid_tickets(income: false, cost, "raid start");
        CurrencyWallet.SetRaidTickets(CurrencyWallet.GetRaidTickets() - cost);
        CurrencyWallet.Save(raiseEvent: true);
        UpdatePriceDisplay();
    }

    void StartRaid(bool boosted)
    {
        NewGamePreparation.PrepareNewGame(PlayType.RAID);
        // The raid is generated and saved before the scene loads. The booster comes as a
        // parameter, because Hide may have cleared the field by now.
        RaidController.GenerateInstance(boosted);
        RaidController.SaveData();
        director.GetPanel<MenuViewer>()?.GetView<MenuViewStartGame>()?.TryClearNewItems();
        Sounds.huntStart?.Play();
        SceneLoader.LoadGameScene();
        CountRaid();
        Marrowind.SendEvent("hunt started", $"tickets left: {CurrencyWallet.GetRaidTickets()}, boosted: {boosted}");
    }

    /// <summary>Gives the loot without a fight.</summary>
    void AutoClear()
    {
        GameController.GetData().playType = PlayType.RAID;
        // The loot is made before Hide, which would clear boosterOn and lose the paid booster.
        var loot = RaidController.GetAutoClearLootForSelectedDifficulty(boosterOn);
        Sounds.huntStart?.Play();
        ReportAutoClear();
        // Checks for room before the loot is added. Without room for a chest the popup stays open.
        if (SceneReferences.ChestController!.CanGetChest()) Hide(withAnimation: true);
        DropController.AddDropCollectionToInventory(loot);
        LootReceivedPopup.OpenWithAnimation(loot);
        CountRaid();
        CloudController.SetDirtyOffline(true);
        Marrowind.SendEvent("hunt autocompleted", $"tickets left: {CurrencyWallet.GetRaidTickets()}");
    }

    static void ReportAutoClear()
    {
        // Describes the equipped weapons for the report. OfType skips empty slots and other kinds
        // of items.
        var weapons = ItemController.Instance!.equipment.GetWeapons().OfType<ItemWeapon>().Select(static weapon =>
        {
            var entry = new LevelController.TrackingData.Loadout();
            entry.Describe(weapon);
            return entry;
        });
        AnalyticsEvents.SendEvent_level_finish_info_Raid(new() { loadout = [.. weapons] }, completed: 1, revives: 0,
            $"raid:{RaidController.Describe(RaidController.GetSelectedDifficultyConfig())}", byTicket: true);
    }

    /// <summary>
    /// Both ways of doing a raid call this, so raids cleared automatically count as entered too.
    /// </summary>
    static void CountRaid()
    {
        Account.GetStats().raidsEntered++;
        Account.SaveStats();
    }
}
