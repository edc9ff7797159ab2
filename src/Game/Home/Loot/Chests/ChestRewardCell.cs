namespace Game;

/// <summary>A chest slot on the home page. New chests fly into it.</summary>
public sealed partial class ChestRewardCell : Component
{
    const float RiseSeconds = 0.35f, FlightSeconds = 0.875f;

    public enum CellState
    {
        EMPTY = 0,

        /// <summary>The slot shows a locked chest without a countdown.</summary>
        REGULAR = 1,
        UNLOCKING = 2,
        UNLOCKED = 3,

        /// <summary>The slot is empty, and locked until the player has unlocked raids.</summary>
        CELL_LOCKED = 4,
    }

    public float chestYRegular;
    public float chestYUnlocked = 30;

    public IChestShelf? owner;

    public ChestController.ChestData? data { get; private set; }

    public CellState state { get; private set; } = CellState.REGULAR;

    bool isSetUp;

    static ChestController Chests => SceneReferences.ChestController!;

    static bool AreStoryChestsOpenedAtOnce => Corvane.gameConfig.chests_instant_open_story == 1;

    bool IsArriving => data is { seen: false } && owner != null;

    public void Setup(ChestController.ChestData? chest)
    {
        data = chest is { quality: not ChestQuality.UNSET } ? chest : null;
        buttonMe.Interactable = data != null || AreStoryChestsOpenedAtOnce;
        if (data != null && Database.GetChestDataForQuality(data.quality) is { } kind) chestIcon.Icon = Icon.Of(kind.look);
        // A chest rises when its countdown ends.
        Resetup(animated: state == CellState.UNLOCKING);
        isSetUp = true;
        if (!IsArriving) return;
        stateEmpty.Object.Active = true;
        LookOf(state).Object.LocalScale = default;
        chestIcon.Object.Active = false;
    }

    public void Resetup(bool animated)
    {
        UpdateLook(animated);
        SetupTimer();
    }

    public void OpenChest()
    {
        if (data != null) Chests.OpenChest(data);
    }

    public void PushForward() => chestIcon.Object.GetOrAdd<OwnOrder>().Order = 1;

    public void ResetForward() => chestIcon.Object.GetOrAdd<OwnOrder>().Order = 0;

    public void OnClick()
    {
        switch (state)
        {
            case CellState.CELL_LOCKED:
                FloatingErrorText.Show(this, LocalizedUIText.GetString("reach_level_n", Account.GetRaidsUnlockLevel()));
                break;
            case CellState.UNLOCKED:
                OpenChest();
                break;
            case CellState.EMPTY:
                FloatingErrorText.Show(this, LocalizedUIText.GetString("acquire_chests_in_hunt"));
                break;
            default:
                owner?.OnChestClicked(this);
                break;
        }
    }

    protected override void Started() => Chests.OnChestDataChanged += ChestController_OnChestDataChanged;

    protected override void Destroyed()
    {
        if (SceneReferences.ChestController is { } chests) chests.OnChestDataChanged -= ChestController_OnChestDataChanged;
    }

    protected override void FocusChanged(bool focused)
    {
        if (focused && isSetUp) Resetup(animated: true);
    }

    protected override void Frame()
    {
        if (isSetUp && FindState() != state) Chests.LookAgain();
    }

    protected override void LaidOut()
    {
        if (IsArriving) Arrive();
    }

    void ChestController_OnChestDataChanged() => Setup(data);

    // ---- Looks

    Rect LookOf(CellState look) => look switch
    {
        CellState.REGULAR => stateRegular,
        CellState.UNLOCKING => stateUnlocking,
        CellState.UNLOCKED => stateUnlocked,
        CellState.CELL_LOCKED => stateCellLocked,
        _ => stateEmpty,
    };

    CellState FindState() => data?.GetState() switch
    {
        ChestController.ChestState.REGULAR => CellState.REGULAR,
        ChestController.ChestState.UNLOCKING => CellState.UNLOCKING,
        ChestController.ChestState.UNLOCKED => CellState.UNLOCKED,
        null when AreStoryChestsOpenedAtOnce && !Account.IsRaidsUnlocked() => CellState.CELL_LOCKED,
        _ => CellState.EMPTY,
    };

    void UpdateLook(bool animated)
    {
        state = FindState();
        Tween.Kill(chestIcon.Object);
        foreach (var look in Enum.GetValues<CellState>())
        {
            Tween.Kill(LookOf(look).Object);
            LookOf(look).Object.LocalScale = new(1);
            LookOf(look).Object.Active = look == state;
        }
        chestIcon.Object.LocalScale = new(1);
        chestIcon.Rect.AnchoredPosition = new(0, chestYRegular);
        chestIcon.Rect.Size = new(state == CellState.UNLOCKED ? OpenChestSize : ChestSize);
        chestIcon.Object.Active = data != null;
        if (state == CellState.UNLOCKED)
        {
            if (animated) chestIcon.Rect.AnchorYTo(chestYUnlocked, RiseSeconds).With(Ease.OutBack);
            else chestIcon.Rect.AnchoredPosition = new(0, chestYUnlocked);
            // A chest that was just opened stays in the cell until its popup closes.
            var isStillOwned = Chests.data.ownedChests?.Contains(data!) == true;
            if (isStillOwned && GetInParents<MenuView>() is not { IsCurrent: false }) SceneReferences.MenuSounds.chestReady?.Play();
        }
        else if (state == CellState.REGULAR) ShowWayToOpen(data!);
    }

    void ShowWayToOpen(ChestController.ChestData chest)
    {
        var canStart = Chests.CanUnlockOneChest();
        regularStateAd.Object.Active = !ChestController.IsGiftChest(chest.quality) && ChestInfoPopup.OpensForAnAd(chest);
        adSign.Object.Active = !Vip.IsActive();
        regularStateCanOpen.Object.Active = canStart && !regularStateAd.Object.Active;
        regularStateCantOpen.Object.Active = !canStart && !regularStateAd.Object.Active;
        var time = GameUtils.FormatTimeSpanShort(TimeSpan.FromSeconds(chest.timeTotal), "yellow");
        startLabel.Text = $"{LocalizedUIText.GetString("chest_takes")} {time}";
        startLabel.AtMost(MostTextWidth);
        var price = ChestController.IsGiftChest(chest.quality)
            ? LocalizedUIText.GetString("free")
            : $"{Chests.GetInstantUnlockPrice(chest, useDiscount: false)}";
        cantOpenPrice.Text = $"{price} {LocalizedUIText.GetString("open")}";
    }

    void SetupTimer()
    {
        if (state == CellState.UNLOCKING) timer.Show(data!.GetRemainingSeconds());
        else timer.StopClock();
    }

    // ---- A new chest

    void Arrive()
    {
        buttonMe.Interactable = false;
        // Saved before the flight, so that the chest never flies twice.
        data!.seen = true;
        Chests.SaveData();

        var (icon, look, sounds) = (chestIcon.Object, LookOf(state), SceneReferences.MenuSounds);
        Tween.Kill(icon);
        PushForward();
        icon.Active = true;
        icon.Position = owner!.GetWorldIconTransform().Center;
        icon.LocalScale = default;
        var from = icon.LocalPosition;
        Tween.Sequence(owner: icon)
            .Append(icon.MoveLocalAlong([new(0.225f * from.X, 0.65f * from.Y, from.Z), Vector3.Zero], FlightSeconds).With(Ease.InQuint))
            .Insert(0, icon.ScaleTo(1.5f, 0.35f).With(Ease.OutSine).AtStart(() => sounds.chestSpawnSmall?.Play()))
            .Insert(0.5f, icon.ScaleTo(1, 0.5f).With(Ease.OutBack).Then(() => sounds.chestLand?.Play()))
            .Insert(0.8f, look.ScaleTo(1, 0.25f).With(Ease.OutBack).Then(() => stateEmpty.Object.Active = false))
            .Finally(Settle);
    }

    void Settle()
    {
        if (!this.Exists()) return;
        buttonMe.Interactable = true;
        ResetForward();
    }
}
