namespace Screens;

sealed class StoreSheet : Sheet
{
    public override Type Shows => typeof(StoreCard);

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("asks", static () => StoreCard.Show(StoreCatalogue.Find(ProductIds.GemOffers[1])!).Forget()) with { Shapes = Shape.All },
    ];
}
