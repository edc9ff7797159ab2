/*
 * Checks how TextBlock turns marked-up text into letters and lines. Read comes first and fills
 * Letters, each with its character, colour and size; Break then divides those letters into Lines
 * for a given width.
 */
namespace Engine.Tests;

public class LabelTests
{
    [Theory]
    [InlineData("Damage +9", "Damage +9")]
    [InlineData("Damage <color=#55FD43>+9</color>", "Damage +9")]
    [InlineData("1 <size=40>h</size> 24", "1 h 24")]
    [InlineData("2 < 3 and <unknown>", "2 < 3 and <unknown>")]
    [InlineData("", "")]
    public void MarkupIsHiddenAndEverythingElseIsShown(string text, string seen)
    {
        var block = new TextBlock();
        block.Read(text, Typeface.Count, 50);

        Assert.Equal(seen, string.Concat(block.Letters.Select(letter => letter.Letter)));
    }

    [Fact]
    public void AMarkedPartHasItsOwnColourAndSize()
    {
        var block = new TextBlock();
        block.Read("a<color=#FF0000>b<size=25>c</size></color>d", Typeface.Count, 50);

        // A null colour means that no colour tag applies. The inner size tag keeps the red around
        // it, and after both closing tags "d" is back at null and 50.
        Assert.Equal([null, new(1, 0, 0), new(1, 0, 0), null], block.Letters.Select(letter => letter.Color));
        Assert.Equal([50, 50, 25, 50], block.Letters.Select(letter => letter.Size));
    }

    [Theory]
    [InlineData("one two three", 1000, "one two three")]
    [InlineData("one two three", 230, "one two|three")]
    [InlineData("one\ntwo\n", 1000, "one|two|")]
    [InlineData("Unbelievable", 230, "Unbelie|vable")]
    public void LinesBreakAtSpacesAndInsideWordsLongerThanALine(string text, float width, string lines)
    {
        var block = new TextBlock();
        block.Read(text, Typeface.Count, 50);
        block.Break(width);

        var letters = string.Concat(block.Letters.Select(letter => letter.Letter));
        // A line is a Start and a Count into the letters. The space or newline at a break belongs
        // to neither line, and a newline at the end opens an empty last line.
        Assert.Equal(lines, string.Join('|', block.Lines.Select(line => letters.Substring(line.Start, line.Count))));
    }
}
