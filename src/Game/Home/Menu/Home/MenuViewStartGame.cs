namespace Game;

/// <summary>The home page: the progress in the campaign, the player's chests, and the button to the next level.</summary>
[KnownIn(SceneKind.Menu, Order = 3)]
public sealed partial class MenuViewStartGame : MenuView, IChestShelf
{
    public const string KEY = "MENU_VIEW_START_GAME_DATA";

    [StoredAs(KEY)]
    public struct Data
    {
        /// <summary>True from the moment the player enters the kit until the weapons' "new" marks are removed.</summary>
        public bool clearNew;

        /// <summary>The last episode that this page has celebrated. The first episode has the number 1.</summary>
        public int lastEpisodeNumber;

        /// <summary>The last area that this page has celebrated. The first area has the number 1.</summary>
        public int lastAreaNumber;
    }

    public Data data;

    public List<ChestRewardCell> chestCells = [];

    bool chestsDirty;
    bool hasShownMessage;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>Whether the menu has been loaded since the game was started.</summary>
        public bool wasLoaded;

        /// <summary>The key of the message that last told the player about something new, such as the shop.</summary>
        public string? lastOpening;
    }

    public event Action? OnChestsSetup;

    public override MenuTile.MenuTileType Tile => MenuTile.MenuTileType.START_GAME;

    public override string TilePicture => "Home";

    public override string TileName => "home";

    static UIDirector Director => SceneReferences.UIDirector!;

    /// <summary>Whether popups tell the player something new. A chest that the player opens is no news: a lesson can follow it.</summary>
    static bool HasNews => Director.GetOpenPopupCount() > (Director.IsPopupFirst<ChestOpenPopup>() ? 1 : 0);

    public override void Setup()
    {
        base.Setup();
        data = GameStorage.LoadOrNew<Data>();
        Director.OnPopupQueueUpdate += OnPopupQueueChanged;
        SceneReferences.ChestController!.OnChestDataChanged += OnChestDataChanged;
        Marrowind.SendEvent("time_played", TimeSpan.FromSeconds(Runner.GetTotalTimePlayed()).ToString(@"dd\.hh\:mm\:ss", null));
    }

    protected override void Destroyed()
    {
        if (SceneReferences.ChestController is { } chests) chests.OnChestDataChanged -= OnChestDataChanged;
    }

    public void SaveData() => GameStorage.Save(data);

    public override void OnEntered()
    {
        Corvane.trackScreen("lobby");
        Runner.UpdateTotalTimePlayed();
        if (!TryShowUnlock()) EnterAsUsual();
        if (UpgradeTutorialPopup.ShouldShow && !HasNews) Director.AppendPopup<UpgradeTutorialPopup>();
        if (ScrapTutorialPopup.ShouldShow() && !HasNews) Director.AppendPopup<ScrapTutorialPopup>();
        hasShownMessage = hasShownMessage || PlayerMessages.ShowNext(Director);
        PointToWhatIsNew().Forget();
    }

    async Task PointToWhatIsNew()
    {
        await Wait.Until(() => !this.Exists() || !Director.IsEarning);
        if (!this.Exists() || hasShownMessage || !IsCurrent || Director.GetOpenPopupCount() > 0
            || TutorialFlow.IsLeading() || !ServerClock.IsSynchronised) return;
        if (CloudController.TakeOrigin() is { } computer)
        {
            hasShownMessage = true;
            FloatingErrorText.Tell(startButton, LocalizedUIText.GetString("goes_on_from", computer));
            return;
        }
        // The heights are chosen so that no message covers the start button, the agent's face or the player's power.
        List<(string Key, Component Where, float Above)> opened = [];
        if (ShopController.IsShopUnlocked() && !ShopPackOffers.WereSeen)
            opened.Add(("shop_is_open", Director.GetPanel<MenuViewer>()!.tileLayout.GetTile(MenuTile.MenuTileType.SHOP)!,
                MenuTileLayout.Height * 0.62f));
        if (PassController.IsPassAvailable() && PassController.IsPassNew())
            opened.Add(PassController.WereRewardsLeft() ? ("rewards_were_left", startButton, StartHeight * 0.8f)
                : ("season_is_on", passButton, -DoorSize * 0.68f));
        if (opened.Count == 0) return;
        // If both the shop and the season are new, the game announces one of them now and the other next time.
        var (key, where, above) = opened[Math.Max(opened.FindIndex(static one => one.Key != state.Value.lastOpening), 0)];
        (hasShownMessage, state.Value.lastOpening) = (true, key);
        var message = FloatingErrorText.Tell(where, LocalizedUIText.GetString(key));
        message.PositionAbove(where.Rect, above);
        message.SetMoveBy(0);
    }

    // ---- The progress in the campaign

    public void UpdateWorldData()
    {
        var (isEpisode, isOver) = (CampaignProgress.AreEpisodesActive(), CampaignProgress.IsCampaignCompleted());
        worldIconImage.Rect.Parent!.Object.Active = !isEpisode;
        episodesBlock.Object.Active = isEpisode && !isOver;
        lootButton.Object.Active = !isOver;
        startBlock.Object.Active = !isOver || Account.IsRaidsUnlocked();
        worldInfoBlock.Object.Active = !isOver || DebugMenuUI.GetData().showLevelSelectButtons;
        episodesCompletedBlock.Object.Active = isOver;
        newsButton.Object.Active = Account.IsRaidsUnlocked();
        raidButton.Object.Active = Account.IsRaidsUnlocked() && !isOver;
        if (isEpisode) SetupEpisode();
        else
        {
            worldTitleText.Text = WorldController.GetWorldName(WorldController.GetSelectedWorldType());
            worldIconImage.Icon = Icon.Of(WorldController.GetSelectedWorldType());
        }
        nextLevel.Text = isOver ? LocalizedUIText.GetString("raid") : CampaignProgress.GetLevelName();
        lootIcon.Icon = MenuPossibleLootPopup.GetWeapons(CampaignProgress.GetCurrentLevelEnemyLevel()) is [var latest, ..] ? Icon.Of(latest) : null;
        PlaceBar();
        regularMode.Setup();
    }

    void SetupEpisode()
    {
        if (CampaignProgress.AreAllEpisodesCompleted())
        {
            worldTitleText.Text = LocalizedUIText.GetString("all_episodes_completed");
            return;
        }
        worldTitleText.Text = WorldController.GetWorldName(EpisodeController.GetAreaConfig().type);
        for (var area = 0; area < episodeCells.Count; area++) episodeCells[area].Setup(area, isUnlockPending);
    }

    public Rect GetWorldIconTransform() => CampaignProgress.AreEpisodesActive() ? episodesBlock : worldIconImage.Rect;

    // ---- Chests

    public void SetupChests()
    {
        chestsDirty = false;
        if (SceneReferences.ChestController!.data.ownedChests is not { } owned) return;
        var places = Enumerable.Range(0, ChestController.ChestSlots).Select(owned.ElementAtOrDefault).ToList();
        rewardCellParent.ShowCells(places, ChestRewardCell.Template, (cell, chest) =>
        {
            cell.owner = this;
            cell.Setup(chest);
        });
        chestCells = rewardCellParent.Object.AllInChildren<ChestRewardCell>();
        OnChestsSetup?.Invoke();
    }

    public void OnChestClicked(ChestRewardCell cell) => ChestInfoPopup.Open(cell.data!);

    void OnChestDataChanged()
    {
        if (Director.GetOpenPopupCount() == 0 && !inputBlocker.Active) SetupChests();
        else chestsDirty = true;
    }

    void OnPopupQueueChanged(int count)
    {
        if (!Object.ActiveInTree || isUnlocking) return;
        SetInputBlockerEnabled(count > 0);
        if (count > 0)
        {
            // A chest that is still flying to its slot would cover the popup.
            chestCells.ForEach(static cell => cell.ResetForward());
            return;
        }
        // The player may have improved a weapon on its card.
        regularMode.SetupRecommendedPower();
        if (chestsDirty) SetupChests();
    }

    // ---- Buttons

    public void OnStartButton()
    {
        if (CampaignProgress.IsCampaignCompleted())
        {
            OnRaidButton();
            return;
        }
        if (!ItemController.Instance!.inventory.IsFull(ItemKind.WEAPONS) || !PopupInventoryFull.Open(StartGame, ItemKind.WEAPONS)) StartGame();
    }

    public void StartGame()
    {
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        TryClearNewItems();
        SceneLoader.LoadGameScene();
    }

    public void OnButtonLevelInfo() => MenuPossibleLootPopup.OpenForRegular();

    public void OnNewsButton() => Director.PrependPopup<NewsPopup>();

    public void OnRaidButton() => RaidStartPopup.Open();

    public void OnSettingsButton() => Director.PrependPopup<SettingsPopup>();

    public void TryClearNewItems()
    {
        if (!data.clearNew) return;
        data.clearNew = false;
        SaveData();
        var inventory = ItemController.Instance!.inventory;
        if (!inventory.AnyNewWeapons()) return;
        foreach (var weapon in inventory.GetWeapons()) weapon.isNew = false;
        inventory.Save();
        inventory.RaiseInventoryChanged();
    }

    public void SetInputBlockerEnabled(bool isEnabled) => inputBlocker.Active = isEnabled;
}
