/*
 * Passes events, crash details and requests for device reports to the Android side of the game.
 * The reports go through Tell, which names the native method to call. Tell and setCrashlyticsParam
 * do nothing until IsOpen is true, and what they are given before that is not kept for later.
 */
using System.Text;

namespace Game;

// Reports to outside services.
public static partial class CorvaneEvents
{
    public static void logFirebaseEvent(string name, string text) => Tell("trackFirebaseEvent", name, text);

    public static void logFirebaseEventWithValue(string name, float value) => Tell("trackFirebaseEventWithValue", name, value);

    public static void logFacebookEvent(string name, string text) => Tell("trackFacebookEvent", name, text);

    /// <summary>
    /// A missing value is sent as 0, so the receiver can't tell the two apart.
    /// </summary>
    public static void trackFullFacebookEvent(string name, float? value, Dictionary<string, object>? parameters) =>
        Tell("trackFullFacebookEvent", name, value ?? 0, ConvertDictionaryToJSPN(parameters));

    public static void trackAvailableMemory() => Tell("trackAvailableMemory");

    public static void trackSDKVersions() => Tell("trackSDKVersions");

    public static void trackFirebaseId() => Tell("trackFirebaseId");

    /// <summary>Adds a value to the logs of later crashes.</summary>
    public static void setCrashlyticsParam(string key, string value)
    {
        if (IsOpen) CrashMetadata.Set(key, value);
    }

    static void Tell(string method, params ReadOnlySpan<object> arguments)
    {
        if (IsOpen) AndroidNativeBridge.Native.Tell(method, arguments);
    }

    /// <summary>
    /// Writes each entry as key, value and kind, and closes it with a separator, the last one too.
    /// The key "coins" with the int 3 becomes "coins%|%3%|%int}&amp;%&amp;{". A null or empty
    /// dictionary gives an empty text.
    /// </summary>
    static string ConvertDictionaryToJSPN(Dictionary<string, object>? parameters)
    {
        var text = new StringBuilder();
        try
        {
            foreach (var (key, value) in parameters ?? [])
            {
                // Both int and long are marked "int", and float and double "float". Types not
                // listed here are written as JSON, while a null value throws and ends the loop.
                var (written, kind) = value switch
                {
                    string => (value, "string"),
                    bool => (value, "bool"),
                    int or long => (value, "int"),
                    float or double => (value, "float"),
                    null => throw new ArgumentNullException(key),
                    _ => (PlainJson.Write(value), "json"),
                };
                text.Append($"{key}%|%{written}%|%{kind}}}&%&{{");
            }
        }
        catch (Exception error)
        {
            CorvaneLog.log($"ConvertDictionaryToJSPN:{error.Message}");
        }
        // After an exception, this still holds the entries that were finished before it.
        return text.ToString();
    }
}
