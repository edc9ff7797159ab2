namespace Screens;

sealed class SignInSheet : Sheet
{
    public override Type Shows => typeof(SignInCard);

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("a new player", static () => SignInCard.Show([]).Forget()),
        State.InMenu("three known players", static () => SignInCard.Show(["Mara", "Ezekiel the Unstoppable", "Jo"]).Forget())
        with { Shapes = Shape.All },
    ];
}
