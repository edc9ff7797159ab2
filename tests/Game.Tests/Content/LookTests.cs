namespace Game.Tests.Content;

public sealed class LookTests
{
    /// <summary>What a place does not have it borrows from Lantern Row, and is known no more.</summary>
    [Fact]
    public void EachPlaceHasItsOwnThings() => Assert.Empty(
        from place in ContentLibrary.Game.All<PlaceLook>()
        from thing in place.besides.Concat(["Landmark", "Gate", "Fence", "Post", "Block", "Row", "SideLongObject", "Mark", "Facade_0"])
        where !GameModels.All.Has($"{place.world}.{thing}")
        select $"There is no model {place.world}.{thing}.");
}
