/*
 * Builds a one-page help dialog from a fixed list of subjects and adds a button for writing to
 * support. The template fills the card and keeps that button in a field, which Show needs in order
 * to set its visibility before the base class shows the popup.
 */
namespace Game;

/// <summary>Explains the game to new players, on one page.</summary>
[KnownIn(SceneKind.Menu | SceneKind.Game)]
public sealed class HelpPopup : DialogPopup
{
    /// <summary>
    /// Each key names two texts: help_power is the title and help_power_text the message, so a new
    /// subject needs both.
    /// </summary>
    static readonly IReadOnlyList<(string Icon, string Key)> subjects =
    [
        ("Home", "help_shooting"), ("Enhancement_PISTOL_AMMO", "help_reloading"), ("Skull", "help_ground"),
        ("Ultimate_VANGUARD", "help_ultimate"), ("Better", "help_power"), ("SILVER", "help_boxes"),
    ];

    public Button supportButton = null!;

    public static readonly Template<HelpPopup> Template = Dialog<HelpPopup>(static (popup, card) =>
    {
        card.Title("help");
        var page = card.Column(gap: 18).Filled();
        foreach (var (icon, key) in subjects)
            page.Part(NewsItem.Template).Setup(new()
            {
                icon = icon, title = LocalizedUIText.GetString(key), message = LocalizedUIText.GetString(key + "_text"),
            });
        popup.supportButton = card.Button("help_write", look: ButtonLook.Quiet);
        popup.supportButton.Calls(popup.supportButton.Object.Add<SupportButton>().OnClick);
        card.CloseButton(popup.OnCloseButton);
    }, Theme.PopupWidth);

    public override void Show(bool withAnimation)
    {
        // An empty support address hides the button.
        supportButton.Object.Active = Corvane.gameConfig.support_email.Length > 0;
        base.Show(withAnimation);
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
