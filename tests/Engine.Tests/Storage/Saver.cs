using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>A process that saves in every frame until it is killed, and prints the number of each finished frame.</summary>
static class Saver
{
    const string FolderVariable = "ENGINE_TESTS_SAVE_INTO";

    /// <summary>After this many frames the process ends, even if no test has killed it.</summary>
    const int MostFrames = 20000;

    public static readonly string[] Keys = ["FIRST", "SECOND", "THIRD"];

    public static string RecordOf(int frame, string key) => $"{frame} {key} {new string('x', frame * 37 % 9000)}";

    public static Process Start(string folder) => Process.Start(new ProcessStartInfo(Environment.ProcessPath!)
    {
        RedirectStandardOutput = true,
        Environment = { [FolderVariable] = folder, ["DOTNET_TieredPGO"] = "0" },
    })!;

    [ModuleInitializer]
    internal static void SaveIfAsked()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder) return;
        using var game = new GameProcess(new() { DataFolder = folder });
        var frame = game.Store.GetInt("FRAME");
        for (var end = frame + MostFrames; frame < end;)
        {
            game.Store.Set("FRAME", ++frame);
            foreach (var key in Keys) game.Store.Set(key, RecordOf(frame, key));
            if (frame % 2 == 0) game.Store.Delete("ODD");
            else game.Store.Set("ODD", 1f);
            game.Frame();
            Console.WriteLine(frame);
        }
        Environment.Exit(0);
    }
}
