namespace Game;

/// <summary>Shows the chest that the player has won. If no slot is free, the player must open the chest now or lose it.</summary>
public sealed partial class WonChest : Component
{
    const float BlockComes = 0.15f, NameComes = 0.5f, OpenComes = 1;

    /// <summary>The widths of the cells for cash and weapons. Other contents of the chest are not shown.</summary>
    static readonly float[] contentWidths = [600, 260];

    const float LeaveWidth = 380;

    const float BlockSeconds = 0.35f, ButtonSeconds = 0.25f, NameSeconds = 0.3f;
    const int LeastSecondsForAd = 11;

    public ChestController.ChestData data { get; private set; } = null!;

    string placement = "", source = "", discountedSource = "";

    /// <summary>The gems that the button asks for. They stay the same even if the discount ends while the player decides.</summary>
    int price;
    bool isDiscounted;

    /// <summary>Raised when the player has chosen to open the chest now, and has paid if necessary. The listener must then open the chest.</summary>
    public event Action? OnOpened;

    static ChestController Chests => SceneReferences.ChestController!;

    /// <summary>Whether there was a free slot for the chest.</summary>
    public bool IsReceived { get; private set; }

    /// <summary>
    /// Sets the text and the look of the button that closes the screen. If the player loses the chest, the button says "Leave it". As long as
    /// the chest can be opened, Escape does nothing, Enter presses the button that opens it, and this button is small and stands below the
    /// chest's right edge: a click out of habit must not leave the chest behind. Call this after <see cref="Appear"/>.
    /// </summary>
    /// <param name="button">stands alone in a row that is as wide as the chest</param>
    /// <param name="usual">the key of the text that the button shows otherwise</param>
    /// <param name="width">the width of the button otherwise</param>
    /// <param name="chest">null if the player has won no chest</param>
    public static void ShowWayOn(Button button, string usual, float width, WonChest? chest)
    {
        var isLost = chest is { IsReceived: false };
        button.GetInChildren<Label>(inactiveToo: true)!.Text = LocalizedUIText.GetString(isLost ? "leave_it" : usual);
        button.SetLook(isLost ? ButtonLook.Quiet : ButtonLook.Go);
        var givesUpChest = isLost && chest!.Ways.Any(static way => way.Object.Active);
        button.Rect.Sized(givesUpChest ? LeaveWidth : width, button.Rect.Height)
            .Anchor(givesUpChest ? 1 : 0.5f, 0.5f).AnchoredPosition = new(givesUpChest ? -LeaveWidth / 2 : 0, 0);
        button.NeedsReading = givesUpChest;
        button.Get<GoKey>()!.IsEnabled = !givesUpChest;
        if (button.Get<AndroidBackButton>() is { } back) back.ignoresKey = givesUpChest;
    }

    Button[] Ways => [buttonOpenNow, buttonOpenNowAd, buttonOpenNowVip];

    /// <summary>True if all slots are full, and the player can open the chest for free as a VIP. The screen then has no button to close it.</summary>
    public bool IsOpenedForNothing => !IsReceived && buttonOpenNowVip.Object.Active;

    /// <summary>Prepares the picture, name and contents of this chest. They stay hidden until <see cref="Appear"/> is called.</summary>
    public void Show(ChestController.ChestData chest, bool isReceived)
    {
        (data, IsReceived) = (chest, isReceived);
        Object.Active = false;
        var config = Database.GetChestDataForQuality(chest.quality);
        chestIconImage.Icon = config == null ? null : Icon.Of(config.look);
        chestIconImage.Greyed = isReceived ? 0 : 1;
        chestName.Text = config?.title ?? "";
        chestLevel.Text = $"{chest.difficultyLevel}";
        chestLevel.Rect.Parent!.Object.Active = isReceived;
        chestNotReceivedWarn.Object.Active = !isReceived;
        foreach (var way in Ways) way.Object.Active = false;
        if (config?.GetLevelData(chest.difficultyLevel) is not { } content) return;
        chestContents.ShowCells(ChestInfoPopup.ListContents(content).Zip(contentWidths).ToList(), ChestContentLine.Template, static (line, shown) =>
        {
            line.Rect.Sized(shown.Second, OpenHeight);
            line.Setup(shown.First);
        });
    }

    public void Appear(bool canBeOpened = true)
    {
        Object.Active = true;
        Object.GrowIn(BlockSeconds, BlockComes);
        AfterReal(BlockComes, static () => SceneReferences.Sounds.completeChestApper?.Play());
        var open = canBeOpened ? ChooseOpenButton() : null;
        chestWaits.Object.Active = chestContents.Object.Active = IsReceived && open == null;
        if (open != null)
        {
            open.Object.Active = true;
            openKey.IsEnabled = IsOpenedForNothing;
            open.Object.GrowIn(ButtonSeconds, OpenComes);
        }
        chestName.AtMost(chestTitleBlock.Width);
        chestTitleBlock.Object.GrowIn(NameSeconds, NameComes);
    }

    Button? ChooseOpenButton()
    {
        var left = data.GetRemainingSeconds();
        var isWorthAnAd = !AdsHelper.AreVideoRewardsRemoved() && left >= LeastSecondsForAd && left <= ChestController.GetChestAdSkipSeconds();
        if (isWorthAnAd && Vip.IsActive()) return buttonOpenNowVip;
        if (IsReceived) return null;
        if (isWorthAnAd)
        {
            if (!AdsHelper.IsRewardedAvailable(placement)) return null;
            Corvane.trackRewardedOffer(placement);
            openNowSpinner.Activate();
            return buttonOpenNowAd;
        }
        var usual = Chests.GetInstantUnlockPrice(data, useDiscount: false);
        price = Chests.GetInstantUnlockPrice(data, useDiscount: true);
        isDiscounted = price < usual;
        chestOpenPrice.Text = price == 0 ? LocalizedUIText.GetString("free")
            : isDiscounted ? $"<color=#8FDCFF>{usual} ›</color> {price}" : $"{price}";
        return buttonOpenNow;
    }

    public void OnInfoButton() => ChestInfoPopup.OpenGameplay(data, showBest: false);

    public void OnOpenNowButton()
    {
        if (!GemPayment.TryPay(buttonOpenNow, price, isDiscounted ? discountedSource : source, staysHere: true)) return;
        Marrowind.SendEvent("chest_open_instant_win", data.GetAnalyticsContext().Json());
        Open(isDiscounted ? "gems_discount" : "gems");
    }

    public void OnOpenButtonAd() => AdsHelper.ShowRewarded(placement, watched =>
    {
        if (watched && this.Exists()) Open("ad");
    });

    public void OnOpenButtonVip()
    {
        if (IsReceived) Chests.RemoveChest(data);
        Open("ad");
    }

    void Open(string paidBy)
    {
        AnalyticsEvents.SendEvent_chest_obtained(data.quality.ToString(), paidBy);
        OnOpened?.Invoke();
    }
}
