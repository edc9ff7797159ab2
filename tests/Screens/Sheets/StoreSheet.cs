/*
 * Stages the store card by starting purchases through the store provider without awaiting them, so
 * the card stays open, waiting for an answer.
 */
namespace Screens;

sealed class StoreSheet : Sheet
{
    public override Type Shows => typeof(StoreCard);

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("asks", static () => InAppStore.Provider.Buy(ProductIds.AgentShardsPack).Forget()) with { Shapes = Shape.All },
        State.InMenu("costs too much", static () => InAppStore.Provider.Buy(ProductIds.GemOffers[1]).Forget()),
    ];
}
