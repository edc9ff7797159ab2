namespace Game;

// Times, numbers and versions as players read them.
public static partial class GameUtils
{
    const string BuildCode = "55";

    static readonly PerProcess<Dictionary<int, string>> tenths = new();

    /// <summary>Writes the whole time in one unit: 29h for a day and five hours, 90s for a minute and a half.</summary>
    public static string FormatTimeSpanShort(TimeSpan span, string color)
    {
        var (number, unit) = span switch
        {
            { TotalDays: >= 2 } => ((int)span.TotalDays, "days"),
            { TotalHours: >= 2 } => ((int)span.TotalHours, "hours_short"),
            { TotalMinutes: >= 2 } => ((int)span.TotalMinutes, "minutes_short"),
            _ => ((int)span.TotalSeconds, "seconds_short"),
        };
        return $"<color={color}>{number}{LocalizedUIText.GetString(unit)}</color>";
    }

    /// <summary>For example 2h 40m, or 5m for less than an hour. A begun minute counts as a whole one.</summary>
    public static string FormatHoursAndMinutes(int seconds)
    {
        var (hours, minutes) = Math.DivRem((seconds + 59) / 60, 60);
        var text = $"{minutes}{LocalizedUIText.GetString("minutes_short")}";
        return hours == 0 ? text : $"{hours}{LocalizedUIText.GetString("hours_short")} {text}";
    }

    /// <summary>For example 1 234 567.</summary>
    public static string FormatGroupedNumber(int number)
    {
        var tail = "";
        for (; number > 999; number /= 1000) tail = $" {number % 1000:000}{tail}";
        return number + tail;
    }

    /// <summary>For narrow places, for example 1 234 and 12.3K.</summary>
    public static string FormatShortNumber(long number) => number > 9999 ? Utils.GetNumberExpression(number) : FormatGroupedNumber((int)number);

    /// <summary>For example 18.4% for 0.184, and .05% for 0.0005.</summary>
    public static string FormatChance(float chance) => (chance * 100).ToString(chance >= 0.001f ? "0.0" : ".00") + "%";

    public static string FormatStatValue(float value) => value < 100 ? $"{value:0.0}" : FormatGroupedNumber((int)MathF.Round(value));

    /// <summary>Returns the value with one decimal place. Caches the strings, because counters ask for the same ones again and again.</summary>
    public static string FormatTenths(float value)
    {
        var key = (int)MathF.Round(value * 10, MidpointRounding.AwayFromZero);
        if (!tenths.Value.TryGetValue(key, out var text)) tenths.Value[key] = text = $"{key / 10f:0.0}";
        return text;
    }

    public static string GetVersionText() => "v" + Corvane.buildVersion;

    public static string GetBuildCode() => BuildCode;
}
