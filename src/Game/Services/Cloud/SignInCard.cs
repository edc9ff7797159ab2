namespace Game;

/// <summary>Asks which player this is: a known player, or a new one.</summary>
public sealed class SignInCard : ServiceCard
{
    // MostLetters leaves room for names such as Mara-bck-2026-12-31.
    const int MostKnown = 4, MostLetters = 36;

    public TextInput nameInput = null!;
    public Button signInButton = null!;
    public Button closeButton = null!;
    public Rect known = null!;

    string? chosen;

    static readonly Template<SignInCard> template = Card<SignInCard>(static (card, face) =>
    {
        face.Title("who_plays");
        face.Text("who_plays_explanation", TextLook.Text);
        card.known = face.Column(gap: 30);
        card.nameInput = face.TextInput("your_name", 900);
        card.nameInput.MostLetters = MostLetters;
        card.signInButton = face.GoButton("sign_in", card.OnSignInButton);
        card.closeButton = face.CloseButton(card.OnCloseButton);
        card.closeButton.Object.Add<AndroidBackButton>();
    });

    /// <param name="names">the names of earlier players, the latest first</param>
    /// <returns>a name; null when the player gives none</returns>
    public static async Task<string?> Show(List<string> names)
    {
        var card = template.Build().Get<SignInCard>()!;
        foreach (var name in names.Take(MostKnown))
        {
            var button = card.known.EmptyButton(ButtonLook.Plain, () => card.Choose(name));
            button.Rect.Sized(900, 0).Label(TextLook.Button with { LeastSize = 40 }).Text = name;
        }
        card.known.Object.Active = names.Count > 0;
        var answer = card.Ask();
        card.nameInput.Begin();
        return await answer ? card.chosen : null;
    }

    public void OnSignInButton() => Choose(nameInput.Text);

    public void OnCloseButton() => End(false);

    void Choose(string name)
    {
        if (string.IsNullOrWhiteSpace(name)) return;
        chosen = name.Trim();
        End(true);
    }
}
