/*
 * Shows a card with a neighbour and the text of an advert, and gives the caller a task to wait on.
 * Show builds a new card from the template, fills in the next advert and returns the task from
 * Ask; the button ends the card with true.
 */
namespace Game;

/// <summary>An ad for an invented shop, which the player can close immediately.</summary>
public sealed class AdCard : ServiceCard
{
    /// <summary>
    /// Each number needs its own pair of texts, so raising this calls for new ones too.
    /// </summary>
    const int Shops = 6;
    const float PersonHeight = 520;

    static readonly string[] neighbours = ["Baker", "Florist", "Paperboy"];

    public Rect neighbour = null!;
    public Label headline = null!;
    public Label line = null!;
    public Button thanksButton = null!;

    static readonly Template<AdCard> template = Card<AdCard>(static (ad, card) =>
    {
        card.Text("ad_from_the_neighbours", TextLook.Small);
        ad.neighbour = card.Child().Sized(590, PersonHeight * 1.15f).Child().Pin(Align.Bottom, 0, 30);
        ad.headline = card.Label(TextLook.ScreenTitle with { Size = 110 });
        ad.line = card.Label(TextLook.Text);
        ad.thanksButton = card.Button("ad_thanks", ad.OnThanksButton, ButtonLook.Go, height: 170);
        ad.thanksButton.Object.Add<GoKey>();
        ad.thanksButton.Object.Add<AndroidBackButton>();
    });

    /// <returns>whether the player has seen the ad</returns>
    public static Task<bool> Show()
    {
        var card = template.Build().Get<AdCard>()!;
        var number = VariedTexts.Next("ad", Shops);
        // The remainder spreads six adverts over three neighbours: number 4 gives 4 % 3 = 1, the
        // Florist, beside the texts ad_4 and ad_4_line.
        card.neighbour.Person(neighbours[number % neighbours.Length], "HandsOnHips", PersonHeight);
        (card.headline.Text, card.line.Text) = (LocalizedUIText.GetString($"ad_{number}"), LocalizedUIText.GetString($"ad_{number}_line"));
        return card.Ask();
    }

    public void OnThanksButton() => End(true);
}
