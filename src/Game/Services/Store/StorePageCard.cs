/*
 * Lets the player choose a number of stars and hands that number back. Light keeps the choice in
 * given and redraws the card, and Show returns given once the card is closed.
 */
namespace Game;

/// <summary>The game's page in the store, where the player can rate the game.</summary>
public sealed class StorePageCard : ServiceCard
{
    const float StarSize = 190;

    public Label version = null!;
    public List<Image> stars = [];
    public Label thanks = null!;
    public Button closeButton = null!;

    static readonly Template<StorePageCard> template = Card<StorePageCard>(static (card, face) =>
    {
        face.Title("game_title");
        card.version = face.Label(TextLook.QuietText);
        var row = face.Row(gap: 8);
        // Counts from 1, so that the number each button passes to OnStar is the rating itself.
        for (var number = 1; number <= PlayMoneyStore.MostStars; number++)
        {
            var star = row.IconButton(Icon.Of("RatingStar"), look: ButtonLook.Quiet, size: StarSize);
            star.Calls(card.OnStar, number);
            card.stars.Add(star.GetInChildren<Image>()!);
        }
        card.thanks = face.Label(TextLook.Text);
        card.closeButton = face.CloseButton(card.OnCloseButton);
        card.background.Object.Add<ClickBeside>();
    });

    int given;

    /// <param name="stars">how many stars the player has given before; 0 for none</param>
    /// <returns>how many stars the player gives now; 0 for none</returns>
    public static async Task<int> Show(int stars)
    {
        var card = template.Create();
        card.version.Text = LocalizedUIText.GetString("store_version", Application.Version);
        // Also sets given, so a player who closes the card without touching a star keeps the
        // earlier rating.
        card.Light(stars);
        await card.Ask();
        return card.given;
    }

    /// <summary>
    /// The card stays open, so the player can still change the rating.
    /// </summary>
    public void OnStar(int number) => Light(number);

    /// <summary>
    /// The value has no effect, because Show ignores the answer of Ask.
    /// </summary>
    public void OnCloseButton() => End(true);

    void Light(int number)
    {
        given = number;
        // With number 3, the stars at 0 to 2 are lit and those at 3 and 4 are grey.
        for (var i = 0; i < stars.Count; i++) stars[i].Greyed = i < number ? 0 : 1;
        thanks.Text = LocalizedUIText.GetString(number == 0 ? "store_stars" : "store_thanks");
    }
}
