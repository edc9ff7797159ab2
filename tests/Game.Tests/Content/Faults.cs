/*
 * Merges repeated faults and prints the rest, one per line.
 */
namespace Game.Tests.Content;

static class Faults
{
    public static void ExpectNone<T>(IEnumerable<T> faults)
    {
        var lines = string.Join('\n', faults.Distinct());
        Assert.True(lines.Length == 0, lines);
    }
}
