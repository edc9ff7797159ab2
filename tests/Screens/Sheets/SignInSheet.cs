/*
 * Stages the sign-in card without known names and with a name long enough to test the layout.
 */
namespace Screens;

sealed class SignInSheet : Sheet
{
    public override Type Shows => typeof(SignInCard);

    const string LongestName = "Ezekiel the Unstoppable of Nine Bell-bck-2026-12-31-2";

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("a new player", static () => SignInCard.Show([]).Forget()),
        State.InMenu("the longest name", static () =>
        {
            // The card must be shown first, because the next line reaches it through
            // ServiceCard.Shown.
            SignInCard.Show(["Mara", LongestName, "Jo"]).Forget();
            ((SignInCard)ServiceCard.Shown!).nameInput.Text = LongestName;
        }) with { Shapes = Shape.All },
    ];
}
