/*
 * Shows the consent popup, first as it asks and then with the switch on; ShowPopup isn't awaited,
 * as it may last until the player answers.
 */
namespace Screens;

sealed class ConsentSheet : Sheet
{
    public override Type Shows => typeof(CorvaneUI);

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("asks", static () => CorvaneUI.ShowPopup().Forget()) with { Shapes = Shape.All },
        State.InMenu("the player agrees", static () =>
        {
            CorvaneUI.ShowPopup().Forget();
            var card = (CorvaneUI)ServiceCard.Shown!;
            card.buttonTerms.Object.Active = true;
            card.accept.IsOn = true;
        }),
    ];
}
