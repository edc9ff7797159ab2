namespace Game.Tests.Content;

static class Faults
{
    /// <summary>Tells every fault as a whole line.</summary>
    public static void ExpectNone<T>(IEnumerable<T> faults)
    {
        var lines = string.Join('\n', faults.Distinct());
        Assert.True(lines.Length == 0, lines);
    }
}
