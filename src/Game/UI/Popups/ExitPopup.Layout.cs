/*
 * Builds the exit question on the shared dialog card: title, explanation and a row with both
 * answers.
 */
namespace Game;

public sealed partial class ExitPopup
{
    public Button yesButton;
    public Button noButton;

    public static readonly Template<ExitPopup> Template = Dialog<ExitPopup>((exit, card) =>
    {
        card.Title("exit_question");
        card.Text("exit_explanation", TextLook.QuietText);
        var answers = card.Row(gap: 40);
        exit.noButton = answers.Button("no", exit.OnNoButton, ButtonLook.Quiet, height: 180);
        exit.yesButton = answers.Button("yes", exit.OnYesButton, ButtonLook.Pay, height: 180);
        foreach (var answer in (Button[])[exit.noButton, exit.yesButton]) answer.Rect.Sized(460, 0);
        // Sits on the no button, so it is tied to staying in the game.
        exit.noButton.Object.Add<AndroidBackButton>();
        // The order sets the timing: no springs in after 0.25 seconds, yes after 0.325.
        exit.scaleLaterObjects = [exit.noButton.Rect, exit.yesButton.Rect];
    });
}
