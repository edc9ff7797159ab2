namespace Engine.Tests;

/// <summary>Checks that a loop allocates no memory after a few rounds.</summary>
static class WarmLoop
{
    const int Rounds = 8;

    public static void AllocatesNothing(Action loop)
    {
        var least = long.MaxValue;
        for (int round = 0; round < Rounds && least > 0; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            loop();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
    }
}
