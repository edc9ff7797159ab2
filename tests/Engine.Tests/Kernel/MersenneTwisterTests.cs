/*
 * Checks MersenneTwister with seed 5489 against known values.
 */
namespace Engine.Tests;

public sealed class MersenneTwisterTests
{
    [Fact]
    public void NumbersFollowThePublishedAlgorithm()
    {
        var mt = new MersenneTwister(5489);
        uint[] first = [mt.GenrandInt32(), mt.GenrandInt32(), mt.GenrandInt32()];
        Assert.Equal([3499211612u, 581869302u, 3890346734u], first);
        // Three numbers are drawn already; this skips the 4th to the 9999th.
        for (var i = 4; i < 10000; i++) mt.GenrandInt32();
        Assert.Equal(4123659995u, mt.GenrandInt32());        // the ten thousandth number
    }
}
