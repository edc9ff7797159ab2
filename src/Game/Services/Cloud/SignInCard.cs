namespace Game;

/// <summary>Asks for the player's name. Recent players can tap their name instead of typing it.</summary>
public sealed class SignInCard : ServiceCard
{
    const int MostKnownNames = 4;

    const int MostLetters = 36;

    /// <summary>Room for the end of a backup account's name, as in "Mara-bck-2026-12-31-2".</summary>
    const int BackupLetters = 20;

    const float Width = 1040;

    public TextInput nameInput = null!;
    public Rect known = null!;

    string? chosen;

    static readonly Template<SignInCard> template = Card<SignInCard>(static (card, face) =>
    {
        face.Title("who_plays");
        face.Text("who_plays_explanation", TextLook.Text);
        card.known = face.Column(gap: 30);
        card.nameInput = face.TextInput("your_name", Width);
        card.nameInput.MostLetters = MostLetters + BackupLetters;
        face.GoButton("sign_in", card.OnSignInButton);
        face.CloseButton(card.OnCloseButton);
    });

    /// <summary>Asks for the player's name. Returns null if the player closes the card.</summary>
    /// <param name="knownNames">the latest player first</param>
    public static async Task<string?> Show(List<string> knownNames)
    {
        var card = template.Build().Get<SignInCard>()!;
        foreach (var name in knownNames.Take(MostKnownNames))
        {
            var button = card.known.EmptyButton(ButtonLook.Plain, () => card.Choose(name));
            button.Rect.Sized(Width, 0).Label(TextLook.Button with { LeastSize = 28 }).Text = name;
        }
        card.known.Object.Active = knownNames.Count > 0;
        var answer = card.Ask();
        card.nameInput.Begin();
        return await answer ? card.chosen : null;
    }

    public void OnSignInButton() => Choose(nameInput.Text);

    public void OnCloseButton() => End(false);

    void Choose(string name)
    {
        if (string.IsNullOrWhiteSpace(name))
        {
            nameInput.Begin();
            return;
        }
        chosen = name.Trim();
        if (chosen.Length > MostLetters && !CloudController.IsBackup(chosen)) chosen = chosen[..MostLetters];
        End(true);
    }
}
