/*
 * Lays a dimmed cover with a turning ring over a button and takes it away once a rewarded ad is
 * available. AddTo builds the cover and sets its placement; Activate then restarts the countdown
 * and checks at once. From there Frame repeats the check every half second.
 */
namespace Game;

/// <summary>Covers an ad button with a countdown while no ad is ready.</summary>
public sealed class AdFetchSpinner : Component
{
    const float CheckInterval = 0.5f, Patience = 9.99f, TurnsASecond = 0.8f, RingSize = 96;

    public Label timerText = null!;
    public Image ring = null!;

    string adId = "";
    bool adAvailable;
    float checkTimer, countdown = Patience;

    /// <param name="placement">one of <see cref="AdPlacements"/></param>
    public static AdFetchSpinner AddTo(Button button, string placement)
    {
        var cover = button.Rect.Child(nameof(AdFetchSpinner)).Stretch().Loose();
        var face = cover.Object.Add<Image>();
        (face.Color, face.Corner) = (Theme.DimTop.WithAlpha(0.7f), button.Get<ButtonFace>()!.Corner);
        var spinner = cover.Object.Add<AdFetchSpinner>();
        spinner.ring = cover.Child().Sized(RingSize, RingSize).Object.Add<Image>();
        spinner.ring.Shape = QuadShape.Arc;
        spinner.ring.Fill = ImageFill.Radial;
        spinner.ring.FillAmount = 0.75f;
        spinner.ring.Count = 12;
        spinner.ring.TakesPointer = false;
        spinner.timerText = cover.Label(TextLook.Small);
        spinner.SetAdId(placement);
        return spinner;
    }

    public void SetAdId(string placement) => adId = placement;

    /// <summary>Covers the button, unless an ad is ready.</summary>
    public void Activate()
    {
        Object.Active = true;
        (countdown, adAvailable) = (Patience, false);
        Check();
    }

    protected override void Frame()
    {
        checkTimer += Time.RealDelta;
        if (!adAvailable && checkTimer >= CheckInterval) Check();
        countdown -= Time.RealDelta;
        // Rounding up shows 9.99 as 10 and 0.3 as 1. At zero the text goes blank, but the cover
        // stays and the checks go on.
        timerText.Text = countdown > 0 ? MathF.Ceiling(countdown).ToString() : "";
        // This makes 288 degrees a second, one turn in 1.25 seconds.
        ring.Object.LocalEulerAngles = new(0, 0, -360 * TurnsASecond * Time.RealNow % 360);
    }

    void Check()
    {
        checkTimer = 0;
        adAvailable = AdsHelper.IsRewardedAvailable(adId);
        // The cover switches off its own object. Within this class only Activate brings it back,
        // even if the ad is lost again.
        if (adAvailable) Object.Active = false;
    }
}
