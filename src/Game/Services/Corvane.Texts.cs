namespace Game;

/// <summary>The publisher's kit: configuration, texts, ads and reports.</summary>
public static partial class Corvane
{
    /// <summary>The text of a key with its arguments in the places {1} upwards.</summary>
    public static string getLocalizedString(string key, params ReadOnlySpan<object?> arguments)
    {
        var text = GameTexts.Find(key);
        for (var i = 0; i < arguments.Length; i++)
            text = text.Replace($"{{{i + 1}}}", FormattableString.Invariant($"{arguments[i]}"));
        return text;
    }
}
