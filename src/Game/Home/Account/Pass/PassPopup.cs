/*
 * Sells the elite pass and shows what it contains for the active season. Open fills the popup
 * through Prepare, which sets up the season card, title, top rewards and price, and only then
 * hands it to the director. The price is also refreshed while the popup is enabled, whenever the
 * store finishes initialising. A successful purchase closes the popup and leads to the pass panel,
 * where the locks drop.
 */
namespace Game;

/// <summary>Explains and sells the elite pass.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class PassPopup : DialogPopup
{
    internal const float ButtonHeight = 210;

    public SeasonCard seasonCard = null!;
    public Label labelTitle = null!;
    public PassTopRewards topRewards = null!;
    public Button purchaseButton = null!;
    public Label labelPrice = null!;

    public static readonly Template<PassPopup> Template = Dialog<PassPopup>(static (popup, card) =>
    {
        popup.seasonCard = AddHead(card);
        // If the season ends while the popup exists, all its contents are read again, so card,
        // title and rewards stay on the same season.
        popup.seasonCard.OnSeasonOver += popup.Prepare;
        card.Text("elite_pass_word", TextLook.Text);
        popup.labelTitle = card.Label(TextLook.QuietText);
        popup.topRewards = card.Part(PassTopRewards.Template);
        popup.purchaseButton = card.GoButton("go_elite", popup.OnPurchaseButton);
        popup.purchaseButton.Pays();
        popup.purchaseButton.Rect.Sized(Theme.PopupWidth - 200, ButtonHeight);
        popup.labelPrice = popup.purchaseButton.Rect.Label(TextLook.BigNumber);
        PurseLine.AddTo(card, TextLook.QuietText);
        card.CloseButton(popup.OnCloseButton);
        popup.scaleLaterObjects = [popup.topRewards.Rect, popup.purchaseButton.Rect];
    }, Theme.PopupWidth);

    /// <summary>
    /// Leaves a margin of 64 on both sides of the popup's width.
    /// </summary>
    internal static SeasonCard AddHead(Rect card)
    {
        var head = card.Part(SeasonCard.Template);
        head.Rect.Pin(Align.Top).Sized(Theme.PopupWidth - 2 * 64, SeasonCard.Height);
        return head;
    }

    public static void Open()
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<PassPopup>() is not { } popup) return;
        popup.Prepare();
        director.PrependPopup<PassPopup>();
        SceneReferences.MenuSounds.elitePassPopup?.Play();
    }

    void Prepare()
    {
        seasonCard.Setup();
        labelTitle.Text = LocalizedUIText.GetString("n_top_rewards", PassController.GetSeasonIndex());
        topRewards.Configure();
        RefreshPrice();
    }

    /// <summary>
    /// The store may become ready after Open has set the price. Disabled must remove the same
    /// handler, because a static event would otherwise keep calling this popup.
    /// </summary>
    protected override void Enabled() => Purchaser.OnPurchaserInitialized += RefreshPrice;

    protected override void Disabled() => Purchaser.OnPurchaserInitialized -= RefreshPrice;

    void RefreshPrice()
    {
        labelPrice.Text = Purchaser.GetPrice(ProductIds.ElitePass);
        purchaseButton.SetLook(InAppStore.Provider.CanPay(ProductIds.ElitePass) ? ButtonLook.Go : ButtonLook.Off);
    }

    public void OnPurchaseButton() => Purchaser.BuyProduct(ProductIds.ElitePass, OnPurchaseFinished);

    void OnPurchaseFinished(bool success)
    {
        // A failed purchase leaves the popup open, so the player can try again.
        if (!success) return;
        Marrowind.SendEvent("Elite pass purchases", $"on level: {CampaignProgress.GetGlobalLevelIndex()}");
        Hide(withAnimation: true);
        director.EnterPanel<PassPanel>();
        director.GetPanel<PassPanel>()!.DropLocks();
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
