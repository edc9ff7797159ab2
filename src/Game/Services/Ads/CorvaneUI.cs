/*
 * Builds and runs the card that asks for consent to the use of personal data. ShowPopup makes a
 * card from the template, resets it and returns the task of the question. The toggle switches the
 * OK button on and off, and ClickOk grants the consent and ends the card. The terms button opens a
 * page without ending the card.
 */
namespace Game;

/// <summary>Asks whether the player's data may be used to choose ads. The loading screen waits until the player agrees.</summary>
public sealed class CorvaneUI : ServiceCard
{
    public Toggle accept = null!;
    public Button buttonOk = null!;
    public Button buttonTerms = null!;

    static readonly Template<CorvaneUI> template = Card<CorvaneUI>(static (ui, card) =>
    {
        card.Text("gdpr_popup_title", TextLook.PopupTitle);
        card.Text("gdpr_popup_text_top", TextLook.Text);
        var row = card.Row(gap: 24).Sized(0, 150).Padded(30, 0);
        row.Object.Add<WellFace>().Corner = 44;
        row.Text("gdpr_popup_button_accept", TextLook.Button.Left);
        row.Spring();
        ui.accept = row.Toggle(ui.ClickAccept);
        ui.buttonOk = card.GoButton("gdpr_popup_button_ok", ui.ClickOk);
        ui.buttonTerms = card.Button("gdpr_popup_text_bottom", ui.ClickTerms);
    });

    public static bool IsPopupShowed => Shown is CorvaneUI;

    public static Task ShowPopup()
    {
        var card = template.Create();
        card.accept.SetQuietly(false);
        // Called directly so that OK starts disabled, in step with the unticked toggle. The player
        // has to tick it first.
        card.ClickAccept(false);
        card.buttonTerms.Object.Active = Opener.CanOpen(TermsAddress);
        return card.Ask();
    }

    static string TermsAddress => Corvane.getLocalizedString("gdpr_privacy_url");

    void ClickAccept(bool accepted) => buttonOk.Interactable = accepted;

    public void ClickOk()
    {
        Corvane.grantGdprConsent();
        End(true);
    }

    public void ClickTerms()
    {
        Corvane.trackEvent("gdpr_privacy_click");
        Opener.Open(TermsAddress);
    }
}
