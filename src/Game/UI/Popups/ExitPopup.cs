namespace Game;

[KnownIn(SceneKind.Menu)]
public sealed class ExitPopup : QuestionPopup
{
    public static readonly Template<ExitPopup> Template = Question<ExitPopup>("exit_question", "exit_explanation");

    public override void OnYesButton() => Application.Quit();
}
