using Newtonsoft.Json;

namespace Game;

/// <summary>Reads and writes the services' data files, which lie beside the saves.</summary>
static class KitFile
{
    /// <param name="complaint">the first words of the error message in the log, with a space at the end</param>
    public static T Read<T>(string name, string complaint) where T : class, new()
    {
        try
        {
            return PlainJson.Read<T>(GameProcess.Current.Data?.ReadText(name)) ?? new();
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"{complaint}{error.Message}", error);
            return new();
        }
    }

    public static void Write<T>(string name, T record) => GameProcess.Current.Data?.Write(name, PlainJson.Write(record));
}
