namespace Screens;

/// <summary>The card of an ad.</summary>
sealed class AdSheet : Sheet
{
    public override Type Shows => typeof(AdCard);

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("plays", static () => AdCard.Show().Forget(), after: 1.5f) with { Shapes = Shape.All },
        State.InMenu("is over", static () => AdCard.Show().Forget(), after: 5),
    ];
}
