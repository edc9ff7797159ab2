namespace Engine.Tests;

/// <summary>
/// Tells whether a loop costs memory once it is warm. The first rounds may still load types or compile code, later on a busy machine
/// than on an idle one; what a loop really allocates, it allocates in every round.
/// </summary>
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
