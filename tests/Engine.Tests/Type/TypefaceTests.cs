/*
 * Tests letter widths, the lookup of characters and the distance field drawn for a letter, each on
 * the static typefaces without starting a game.
 */
namespace Engine.Tests;

public class TypefaceTests
{
    [Fact]
    public void LettersThatFitTogetherStandCloser()
    {
        var apart = Typeface.Loud.Width("A", 100) + Typeface.Loud.Width("V", 100);

        Assert.True(Typeface.Loud.Width("AV", 100) < apart - 3);
        Assert.Equal(Typeface.Loud.Width("AV", 100) * 2, Typeface.Loud.Width("AV", 200), 0.01f);
    }

    [Fact]
    public void EveryCharacterHasItsOwnIndexAndAnUnknownOneBecomesAQuestionMark()
    {
        for (var i = 0; i < Typeface.Characters.Length; i++)
            Assert.Equal(i, Typeface.IndexOf(Typeface.Characters[i]));
        Assert.Equal(Typeface.IndexOf('?'), Typeface.IndexOf('\u4E2D'));
    }

    [Fact]
    public void ADistanceFieldIsHighInTheStrokesAndLowElsewhere()
    {
        var o = Typeface.Count.Draw('O')!;
        // x and y are fractions of the width and height and must stay below 1, or the index runs
        // past the row or the last texel.
        int Texel(float x, float y) => o.Texels[(int)(y * o.Height) * o.Width + (int)(x * o.Width)];

        Assert.True(Texel(0.5f, 0.5f) < 100);
        Assert.InRange(Texel(0, 0.5f), 0, 20);
        Assert.Contains(o.Texels, texel => texel > 180);
        Assert.Null(Typeface.Count.Draw(' '));
    }
}
