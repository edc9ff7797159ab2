/*
 * Pins down the random helpers: seeds made from lists, shuffles, weighted choices and drawing from
 * a list. Where a test passes its own generator, the result must repeat exactly; where it passes
 * none, the test checks what holds for any draw, or counts thousands of draws against a tolerance.
 */
namespace Game.Tests;

public sealed class RandomChoiceTests : IDisposable
{
    readonly GameProcess game = new(new() { Seed = 3 });

    public void Dispose() => game.Dispose();

    [Fact]
    public void ASeedMadeFromAListAlwaysGivesTheSameRandomNumbers()
    {
        var seed = Utils.GenerateSeedFromList([3, 5]);
        Assert.Equal(148, seed);
        Assert.Equal(18, Utils.GenerateSeedFromList([]));
        var mt = new MersenneTwister(seed);
        // The expected numbers include 6, so the upper bound can be drawn too. Any change to the
        // seed or to the order of draws breaks this list.
        Assert.Equal([4, 4, 6, 4, 6], Enumerable.Range(0, 5).Select(_ => Utils.RandomRange(mt, 1, 6)));
        Assert.Equal(1, Utils.RandomRange(mt, 1, 1));
    }

    [Fact]
    public void ASeededShuffleRepeatsItselfAndKeepsItsElements()
    {
        // Each call shuffles a fresh array with a fresh generator, so one shuffle can't influence
        // the next.
        int[] Shuffled(int seed) => Enumerable.Range(0, 50).ToArray().ShuffleInPlace(new MersenneTwister(seed));
        Assert.Equal(Shuffled(7), Shuffled(7));
        Assert.NotEqual(Shuffled(7), Shuffled(8));
        Assert.Equal(Enumerable.Range(0, 50), Shuffled(7).Order());
    }

    [Fact]
    public void RandomNumbersStayBelowOne()
    {
        // The first random number of this seed is 4294967279 / 4294967296. Converted to a float, it would be rounded up to 1.
        const int seed = 14784396;
        Assert.True(Utils.RandomExclusive(new(seed)) < 1);
        // An index made from a number that reached 1 would lie past the end of the array.
        Assert.Equal([1, 2], new[] { 1, 2 }.ShuffleInPlace(new(seed)));
    }

    [Theory]
    [InlineData(new[] { 0, 0, 5 }, "C")]
    [InlineData(new[] { 0, 0, 0 }, "C")]
    [InlineData(new[] { 0, 3, 0 }, "B")]
    public void AnOutcomeOfWeightZeroIsChosenOnlyIfAllWeightsAreZero(int[] weights, string expected)
    {
        string[] outcomes = ["A", "B", "C"];
        // Two of the four overloads get no generator, so one lucky draw would prove little; the
        // other two get a new seed in each round.
        for (var i = 0; i < 20; i++)
        {
            Assert.Equal(expected, Utils.WeightedRandom(weights, outcomes));
            Assert.Equal(expected, Utils.WeightedRandom(weights.ToList(), outcomes.ToList()));
            Assert.Equal(expected, Utils.WeightedRandom(weights.ToList(), outcomes.ToList(), new Random(i)));
            Assert.Equal(expected, Utils.WeightedRandom(weights.ToList(), outcomes.ToList(), new MersenneTwister(i)));
        }
    }

    [Fact]
    public void WeightsDecideHowOftenAnOutcomeIsChosen()
    {
        var outcomes = new List<string> { "A", "B", "C" };
        var counts = Enumerable.Range(0, 4000).Select(_ => Utils.WeightedRandom([1, 3], outcomes)).CountBy(outcome => outcome).ToDictionary();
        // Weight 1 of 1 + 3 should win a quarter of 4000 draws, about 1000.
        Assert.InRange(counts["A"], 900, 1100);
        Assert.Equal(4000, counts["A"] + counts["B"]);
        // The first call removes the surplus C from the caller's own list and logs it. The other
        // 3999 calls find equal sizes, which is why the log holds a single entry.
        Assert.Equal(["A", "B"], outcomes);
        Assert.Single(game.Log.Entries, entry => entry.Text == "WeightedRandom() : weights and outcomes are different sizes.");

        var places = Enumerable.Range(0, 4000).Select(_ => Utils.WeightedRandomIndex([1, 0, 3])).CountBy(place => place).ToDictionary();
        Assert.InRange(places[0], 900, 1100);
        Assert.False(places.ContainsKey(1));
        Assert.Equal(0, Utils.WeightedRandomIndex([]));
        // With float weights that are all zero the first outcome wins, whereas the whole-number
        // overloads above fall back to the last.
        Assert.Equal("first", Utils.WeightedRandom([0f, 0], ["first", "second"]));
    }

    [Fact]
    public void TakeRandomCanLeaveOneElementInTheList()
    {
        var list = new List<int> { 7 };
        Assert.Equal(7, list.TakeRandom(keepLast: true));
        Assert.Equal(7, list.TakeRandom(keepLast: false));
        Assert.Empty(list);
        // An empty list gives the default of its element type, 0 or null, and doesn't throw.
        Assert.Equal(0, list.RandomElement());
        Assert.Null(new List<string>().RandomElement(new MersenneTwister(1)));
        Assert.Equal(Enumerable.Range(0, 9), Enumerable.Range(0, 9).Shuffle().Order());
        Assert.Equal(3, Enumerable.Range(0, 9).TakeRandom(3).Distinct().Count());
    }
}
