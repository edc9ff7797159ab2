namespace Game;

/// <summary>
/// Asks whether the player wants to leave the game. The back key, Enter and the space bar answer no. To answer yes with the keyboard, the player
/// first chooses yes with the arrow keys.
/// </summary>
[KnownIn(SceneKind.Menu)]
public sealed class ExitPopup : DialogPopup
{
    public Button yesButton = null!;
    public Button noButton = null!;

    public static readonly Template<ExitPopup> Template = Dialog<ExitPopup>((question, card) =>
    {
        card.Title("exit_question");
        card.Text("exit_explanation", TextLook.QuietText);
        var answers = card.Row(gap: 40);
        question.noButton = answers.Button("no", question.OnNoButton, ButtonLook.Quiet, height: 180);
        question.yesButton = answers.Button("yes", OnYesButton, ButtonLook.Pay, height: 180);
        foreach (var answer in (Button[])[question.noButton, question.yesButton]) answer.Rect.Sized(460, 0);
        question.noButton.Object.Add<AndroidBackButton>();
        question.noButton.Object.Add<GoKey>();
        question.scaleLaterObjects = [question.noButton.Rect, question.yesButton.Rect];
    });

    public static void OnYesButton() => Application.Quit();

    public void OnNoButton() => Hide(withAnimation: true);

    public override void ShowAnimation(bool withAnimation)
    {
        SceneReferences.MenuSounds.defaultPopup?.Play();
        base.ShowAnimation(withAnimation);
    }
}
