/*
 * Logs the key and version of each update that is registered.
 */
namespace Game;

public static class Versioneer
{
    public static void RegisterUpdate(string key, string version, Action? update) => Log.Info($"{key} has an update for {version}.");
}
