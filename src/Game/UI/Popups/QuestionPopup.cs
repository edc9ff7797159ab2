namespace Game;

/// <summary>
/// Asks the player a yes-or-no question. The back key, Enter and the space bar answer no. To answer yes with the keyboard, the player first
/// chooses yes with the arrow keys.
/// </summary>
public abstract class QuestionPopup : DialogPopup
{
    public Button yesButton = null!;
    public Button noButton = null!;

    public abstract void OnYesButton();

    public virtual void OnNoButton() => Hide(withAnimation: true);

    public override void ShowAnimation(bool withAnimation)
    {
        SceneReferences.MenuSounds.defaultPopup?.Play();
        base.ShowAnimation(withAnimation);
    }

    protected static Template<T> Question<T>(string titleKey, string explanationKey) where T : QuestionPopup, new() => Dialog<T>((question, card) =>
    {
        card.Title(titleKey);
        card.Text(explanationKey, TextLook.QuietText);
        var answers = card.Row(gap: 40);
        question.noButton = answers.Button("no", question.OnNoButton, ButtonLook.Quiet, height: 180);
        question.yesButton = answers.Button("yes", question.OnYesButton, ButtonLook.Pay, height: 180);
        foreach (var answer in (Button[])[question.noButton, question.yesButton]) answer.Rect.Sized(460, 0);
        question.noButton.Object.Add<AndroidBackButton>();
        question.noButton.Object.Add<GoKey>();
        question.scaleLaterObjects = [question.noButton.Rect, question.yesButton.Rect];
    });
}
