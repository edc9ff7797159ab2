using System.Globalization;

namespace Game;

/// <summary>An ad for a shop of the game's own world.</summary>
public sealed class AdCard : ServiceCard
{
    const int Shops = 6;
    const float Seconds = 4, PersonHeight = 470;

    public Label headline = null!;
    public Label line = null!;
    public Label countdown = null!;
    public Button closeButton = null!;
    public Button thanksButton = null!;

    float left = Seconds;

    static readonly Template<AdCard> template = Card<AdCard>(static (ad, card) =>
    {
        card.Text("ad_from_the_neighbours", TextLook.Small);
        card.Child().Sized(590, PersonHeight * 1.25f).Child().Pin(Align.Bottom, 0, 20).Person("COWBOY", "HandsOnHips", PersonHeight);
        ad.headline = card.Label(TextLook.ScreenTitle with { Size = 110 });
        ad.line = card.Label(TextLook.Text);
        ad.countdown = card.Label(TextLook.Number);
        ad.thanksButton = card.GoButton("ad_thanks", ad.OnThanksButton);
        ad.closeButton = card.CloseButton(ad.OnCloseButton);
        foreach (var button in (Button[])[ad.thanksButton, ad.closeButton]) button.Object.Add<AndroidBackButton>();
    });

    /// <returns>whether the ad was watched to its end</returns>
    public static Task<bool> Show()
    {
        var card = template.Create();
        var number = RandomSource.Range(1, Shops + 1);
        (card.headline.Text, card.line.Text) = (LocalizedUIText.GetString($"ad_{number}"), LocalizedUIText.GetString($"ad_{number}_line"));
        card.thanksButton.Object.Active = false;
        return card.Ask();
    }

    public void OnThanksButton() => End(true);

    public void OnCloseButton() => End(false);

    protected override void Frame()
    {
        if (left <= 0) return;
        left -= Time.RealDelta;
        countdown.Text = ((int)MathF.Ceiling(Math.Max(left, 0))).ToString(CultureInfo.InvariantCulture);
        if (left > 0) return;
        countdown.Object.Active = false;
        closeButton.Object.Active = false;
        thanksButton.Object.Active = true;
    }
}
