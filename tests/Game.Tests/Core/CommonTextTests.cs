/*
 * Pins down how times, numbers, weapon bonuses and localized texts are written for the player. The
 * expected strings depend on the game's texts, so a GameProcess is created before each test and
 * disposed after it.
 */
namespace Game.Tests;

public sealed class CommonTextTests : IDisposable
{
    readonly GameProcess game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The long form drops the hours once it counts days. The brief form changes to a larger unit
    /// later and rounds down: 1 day 5 hours is 29h, 1:01:27 is 61m, and 90 seconds stay 90s.
    /// </summary>
    [Theory]
    [InlineData(0, 23, 59, 59, "23:59:59", "23h")]
    [InlineData(3, 4, 0, 0, "3 days", "3days")]
    [InlineData(1, 5, 0, 0, "1 day", "29h")]
    [InlineData(0, 1, 1, 27, "01:01:27", "61m")]
    [InlineData(0, 0, 1, 30, "00:01:30", "90s")]
    public void TimesAreWrittenInTwoWays(int days, int hours, int minutes, int seconds, string left, string brief)
    {
        var span = new TimeSpan(days, hours, minutes, seconds);
        Assert.Equal(left, GameUtils.FormatTimeLeft(span));
        Assert.Equal($"<color=red>{brief}</color>", GameUtils.FormatTimeSpanShort(span, "red"));
    }

    /// <summary>
    /// Negative numbers are not grouped.
    /// </summary>
    [Theory]
    [InlineData(1234567, "1 234 567")]
    [InlineData(1000, "1 000")]
    [InlineData(999, "999")]
    [InlineData(-5000, "-5000")]
    public void LongNumbersAreWrittenInGroupsOfThreeDigits(int number, string text) => Assert.Equal(text, GameUtils.FormatGroupedNumber(number));

    /// <summary>
    /// The description puts a plus before the value unless the text already has one, as for DAMAGE.
    /// The {0} stays in place for the caller to fill. MOD_POISON shows the fallback for a bonus
    /// without a text.
    /// </summary>
    [Theory]
    [InlineData(BonusType.DAMAGE, "<color=#A>+{0}%</color> damage", "<color=#A>+{0}%</color> damage")]
    [InlineData(BonusType.HEADSHOT, "<color=#A>{0}%</color> chance to kill at once", "<color=#A>+{0}%</color> chance to kill at once")]
    [InlineData(BonusType.MOD_STUNS, "<color=#A>{0} seconds</color> stun", "<color=#A>+{0} seconds</color> stun")]
    [InlineData(BonusType.MOD_CHILL, "<color=#A>{0}%</color> chill for 3 s", "<color=#A>+{0}%</color> chill for 3 s")]
    [InlineData(BonusType.MOD_POISON, "<color=#A>{0}</color> UNKNOWN MOD MOD_POISON", "<color=#A>+{0}</color> UNKNOWN MOD MOD_POISON")]
    public void BonusesAreNamedWithTheirValues(BonusType type, string text, string description)
    {
        Assert.Equal(text, GameUtils.GetWeaponAffixText(type, "#A"));
        Assert.Equal(description, GameUtils.GetWeaponAffixDescription(type, "#A"));
    }

    [Fact]
    public void ArgumentsAndLineBreaksAreInsertedIntoTexts()
    {
        Assert.Equal("One of every 7 shots is a crit", LocalizedUIText.GetString("ab_cow_boy", 7));
        // An unknown key is returned unchanged.
        Assert.Equal("no such key", LocalizedUIText.GetString("no such key"));
        // The input holds a backslash and an n, which become a real line break.
        Assert.Equal("two\nlines", LocalizedUIText.GetString("two\\nlines"));
    }
}
