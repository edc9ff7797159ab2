using System.Collections.Concurrent;

namespace Game.Tests.Online;

/// <summary>Two players use several computers in a random order. Some games crash, and changes in the shared folder arrive late.</summary>
public sealed class RandomOrdersTests
{
    const int UsualOrders = 30, Steps = 40, Shown = 3;

    [Fact(Explicit = true)]
    public void NoProgressIsLostWithoutThePlayersConsent()
    {
        var orders = Environment.GetEnvironmentVariable("ORDERS") is { } many ? int.Parse(many) : UsualOrders;
        var stories = new ConcurrentBag<string>();
        Parallel.For(0, orders, new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, seed =>
        {
            using var order = new RandomOrder(seed);
            order.Play(Steps);
            order.ComeToRest();
            if (order.IsFaulty) stories.Add(order.Story);
        });
        Assert.True(stories.IsEmpty,
            $"{stories.Count} of {orders} orders fail\n{string.Join('\n', stories.OrderBy(static story => story.Length).Take(Shown))}");
    }
}
