using System.Globalization;

namespace Game;

/// <summary>An ad of a shop of our own world. It covers all screens and takes all input, but the game knows it as no screen.</summary>
public sealed class AdCard : Component
{
    /// <summary>Above all screens, below the loading screen.</summary>
    const int CanvasOrder = 900;

    const int Shops = 6;
    const float Seconds = 4, Size = 1180, PersonHeight = 470;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public AdCard? card;
    }

    public Label headline = null!;
    public Label line = null!;
    public Label countdown = null!;
    public Button closeButton = null!;
    public Button thanksButton = null!;

    readonly TaskCompletionSource<bool> answer = new();
    float left = Seconds;

    static readonly Template<AdCard> template = new(nameof(AdCard), static () =>
    {
        var canvas = Canvas.Build(nameof(AdCard), CanvasOrder);
        var ad = canvas.Add<AdCard>();
        var root = canvas.Get<Rect>()!;
        root.Dim(0.92f);
        var card = root.Column(gap: 50).Sized(Size, 0).Padded(60, 60);
        card.Object.Add<PanelFace>().Corner = Theme.PopupCorner;
        card.Text("ad_from_the_neighbours", TextLook.Small);
        card.Child().Sized(Size / 2, PersonHeight * 1.25f).Child().Pin(Align.Bottom, 0, 20).Person("COWBOY", "HandsOnHips", PersonHeight);
        ad.headline = card.Label(TextLook.ScreenTitle with { Size = 110 });
        ad.line = card.Label(TextLook.Text);
        ad.countdown = card.Label(TextLook.Number);
        ad.thanksButton = card.GoButton("ad_thanks", ad.OnThanksButton);
        ad.closeButton = card.CloseButton(ad.OnCloseButton);
        return canvas;
    });

    /// <summary>The ad that the player sees now.</summary>
    public static AdCard? Shown => state.Value.card;

    /// <returns>whether it was watched to its end</returns>
    public static Task<bool> Show()
    {
        Close();
        var card = template.Create();
        var number = RandomSource.Range(1, Shops + 1);
        (card.headline.Text, card.line.Text) = (LocalizedUIText.GetString($"ad_{number}"), LocalizedUIText.GetString($"ad_{number}_line"));
        card.thanksButton.Object.Active = false;
        Scenes.Keep(card.Object);
        card.Object.Wake();
        state.Value.card = card;
        return card.answer.Task;
    }

    /// <summary>Closes the ad that is shown, as if the player had.</summary>
    public static void Close() => Shown?.End(false);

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

    void End(bool watched)
    {
        state.Value.card = null;
        Object.Destroy();
        answer.TrySetResult(watched);
    }
}
