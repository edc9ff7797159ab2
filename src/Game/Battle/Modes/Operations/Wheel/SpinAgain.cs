namespace Game;

/// <summary>The buttons under a wheel that has stopped: spin once more, or decline.</summary>
public sealed class SpinAgain : Component
{
    public const float Height = ButtonHeight + Gap + Theme.LeastButton;

    const float ButtonHeight = 154, Gap = 18, EnoughWidth = 700, FreeWidth = 960, MostTextWidth = 600;
    const float AdComes = 0.15f, EnoughComes = 0.3f, Seconds = 0.275f;

    public Button buttonAd = null!;
    public AdFetchSpinner adSpinner = null!;
    public Button buttonVip = null!;
    public Button buttonGems = null!;
    public Button buttonNoThanks = null!;

    /// <summary>Makes Enter press <see cref="buttonNoThanks"/>. If the next spin is free, Enter starts the spin instead.</summary>
    public GoKey enoughKey = null!;

    /// <summary>The screen's name in analytics.</summary>
    public string screen = "";

    /// <summary>The name of the purchase in analytics, if the player pays with gems.</summary>
    public string source = "spin_again";

    string placement = "";
    int price;

    /// <summary>Raised when the player gets another spin. The listener must turn the wheel.</summary>
    public event Action? OnAgain;
    public event Action? OnEnough;

    static readonly Template<SpinAgain> template = Recipe.Of<SpinAgain>(static (again, root) =>
    {
        root.Pin(Align.Center).Sized(0, Height);
        var row = root.Row(gap: 32).Pin(Align.Top);
        again.buttonAd = Button(again.OnAdButton, ButtonLook.Pay, "Television");
        again.buttonAd.Rect.Text("spin_again", TextLook.Button with { OutlineColor = ButtonLook.Pay.Line }).AtMost(MostTextWidth);
        again.buttonGems = Button(again.OnGemsButton, ButtonLook.Gems, "Gems");
        again.buttonGems.NeedsReading = true;
        again.buttonVip = row.Button("spin_again", again.OnVipButton, ButtonLook.Go, height: ButtonHeight);
        again.buttonVip.Rect.Sized(FreeWidth, ButtonHeight);
        again.buttonVip.Object.Add<GoKey>();
        again.buttonNoThanks = root.Button("that_will_do", again.OnNoThanksButton, ButtonLook.Quiet, height: Theme.LeastButton);
        again.buttonNoThanks.Rect.Sized(EnoughWidth, Theme.LeastButton).Pin(Align.Bottom);
        again.buttonNoThanks.Object.Add<AndroidBackButton>();
        again.enoughKey = again.buttonNoThanks.Object.Add<GoKey>();

        Button Button(Action operation, ButtonLook look, string picture)
        {
            var button = row.EmptyButton(look, operation, ButtonHeight);
            button.Rect.Icon(Icon.Of(picture), ButtonHeight * 0.66f);
            return button;
        }
    });

    /// <param name="price">in gems</param>
    public static SpinAgain AddTo(Rect root, string placement, int price)
    {
        var again = root.Part(template);
        (again.placement, again.price) = (placement, price);
        again.adSpinner = AdFetchSpinner.AddTo(again.buttonAd, placement);
        again.buttonGems.Rect.Label(TextLook.Button with { OutlineColor = ButtonLook.Gems.Line }, $"{price}");
        again.Object.Active = false;
        return again;
    }

    public void Come(float after = 0)
    {
        Object.Active = true;
        var (hasAds, isFree) = (!AdsHelper.AreVideoRewardsRemoved(), Vip.IsActive());
        SpringIn(buttonVip, hasAds && isFree, after);
        SpringIn(buttonGems, !hasAds || !isFree, after);
        SpringIn(buttonAd, hasAds && !isFree, after + AdComes);
        SpringIn(buttonNoThanks, true, after + EnoughComes);
        enoughKey.IsEnabled = !buttonVip.Object.Active;
        if (buttonAd.Object.Active) adSpinner.Activate();
        Corvane.trackRewardedOffer(placement);
    }

    static void SpringIn(Button button, bool isOffered, float after)
    {
        button.Object.Active = isOffered;
        if (isOffered) button.Object.GrowIn(Seconds, after);
    }

    void Spin()
    {
        Object.Active = false;
        OnAgain?.Invoke();
    }

    public void OnAdButton()
    {
        Corvane.trackClick(screen, "spinAgain_button");
        AdsHelper.ShowRewarded(placement, watched =>
        {
            // An ad may take a moment to appear. If the player pays gems or declines in the meantime, the ad brings no spin.
            if (watched && this.Exists() && Object.ActiveInTree) Spin();
        });
    }

    public void OnVipButton() => Spin();

    public void OnGemsButton()
    {
        Corvane.trackClick(screen, "spinAgain_button");
        var isPaid = false;
        GameController.WithSaving(() => isPaid = GemPayment.TryPay(buttonGems, price, source, staysHere: true));
        if (isPaid) Spin();
    }

    public void OnNoThanksButton()
    {
        Object.Active = false;
        OnEnough?.Invoke();
    }
}
