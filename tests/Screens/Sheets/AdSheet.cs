/*
 * Opens the ad card over the menu in every shape, without awaiting Show.
 */
namespace Screens;

sealed class AdSheet : Sheet
{
    public override Type Shows => typeof(AdCard);

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("an ad for an invented shop", static () => AdCard.Show().Forget()) with { Shapes = Shape.All },
    ];
}
