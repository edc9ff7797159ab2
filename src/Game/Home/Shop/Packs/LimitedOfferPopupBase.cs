namespace Game;

/// <summary>The content of a pack's popup.</summary>
public abstract class LimitedOfferPopupBase : Component
{
    protected const float WideWindow = 1740;

    public Label title = null!;
    public TimeLeft timer = null!;

    /// <summary>Called after a purchase.</summary>
    public Action? OnBuy;
    public Action? OnClose;

    /// <summary>Whether the popup flies to its button on the home page when it closes. After a purchase it does not.</summary>
    public bool specialClose;

    public Pack Pack { get; private set; } = null!;

    public virtual void Setup(Pack pack)
    {
        Pack = pack;
        title.Text = pack.Title;
        timer.Object.Active = pack.Offer != null;
        Refresh();
        InitPrice();
    }

    /// <summary>Marks the offer as seen and shows how much time is left.</summary>
    public virtual void ShowAnimation()
    {
        if (Pack.Offer?.Invoke() is not { } offer) return;
        offer.SetSeen();
        timer.Show(offer.GetSecondsRemaining());
    }

    protected abstract void Refresh();

    protected abstract void InitPrice();

    protected void AddTime(Rect root)
    {
        timer = root.TimeLeft(72);
        timer.OnTimeUp += OnCloseButton;
    }

    protected override void Enabled() => Purchaser.OnPurchaserInitialized += InitPrice;

    protected override void Disabled() => Purchaser.OnPurchaserInitialized -= InitPrice;

    public void OnCloseButton() => OnClose?.Invoke();
}
