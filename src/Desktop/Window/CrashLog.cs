/*
 * Records unhandled exceptions and brings them up at the next start. KeepFor registers a handler
 * that writes the log through Write. Offer later finds that file, queues it as a crash report,
 * renames it and asks the player whether to open the folder. Both must get the same folder, since
 * the file is all that links the two runs.
 */
using System.Runtime.InteropServices;
using System.Text;
using Game;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>A crash leaves a log beside the saves, and the next start offers to open its folder.</summary>
static unsafe class CrashLog
{
    /// <summary>
    /// A file of this name is a crash not yet offered. Offer renames it, so the player is asked
    /// only once.
    /// </summary>
    const string NewFile = "crash.log";
    static readonly TimeSpan loggedTime = TimeSpan.FromMinutes(1), keptTime = TimeSpan.FromDays(30);

    public static void KeepFor(GameProcess game, string folder)
    {
        // Collected in advance, so the handler needn't ask the graphics device during a crash.
        var machine = $"{RuntimeInformation.OSDescription}, {GraphicsDevice.Name}";
        AppDomain.CurrentDomain.UnhandledException += (_, end) => Write(game, machine, folder, end.ExceptionObject);
    }

    public static void Offer(GameProcess game, string folder)
    {
        DeleteOld(folder);
        var file = Path.Combine(folder, NewFile);
        if (!File.Exists(file)) return;
        // The text and time are read before the move, after which this path no longer exists.
        game.CrashReports.Enqueue((File.GetLastWriteTimeUtc(file), File.ReadAllText(file)));
        File.Move(file, Path.Combine(folder, $"crash {File.GetLastWriteTime(file):yyyy-MM-dd HH.mm.ss}.log"), overwrite: true);
        if (Ask(LocalizedUIText.GetString("notice_last_error"))) SDL_OpenURL(new Uri(folder).AbsoluteUri);
    }

    static void DeleteOld(string folder)
    {
        try
        {
            // The space in the pattern leaves out crash.log, so a crash that wasn't offered yet is
            // not deleted, however old. A missing folder ends up in the catch below.
            foreach (var file in Directory.GetFiles(folder, "crash *.log"))
                if (Clock.UtcNow - File.GetLastWriteTimeUtc(file) > keptTime) File.Delete(file);
        }
        catch (Exception undeletable) when (undeletable is IOException or UnauthorizedAccessException)
        {
            // The next start tries again.
        }
    }

    static void Write(GameProcess game, string machine, string folder, object error)
    {
        var text = new StringBuilder().AppendLine($"Version {game.Settings.Version}, seed {game.Seed}").AppendLine(machine);
        foreach (var (key, value) in game.CrashMetadata.OrderBy(entry => entry.Key, StringComparer.Ordinal)) text.AppendLine($"{key}: {value}");
        text.AppendLine();
        // Works on a copy, as other threads may still add entries.
        var entries = game.Log.Entries.ToArray();
        // The minute is counted back from the last entry, not from now, so a long silence before
        // the crash doesn't empty the log. Without entries the loop doesn't run, and entries[^1]
        // is never read.
        foreach (var entry in entries)
            if (entries[^1].At - entry.At < loggedTime) text.AppendLine($"{entry.At:HH:mm:ss} {entry.Level} {entry.Text}");
        text.AppendLine().Append(error);
        try
        {
            File.WriteAllText(Path.Combine(folder, NewFile), text.ToString());
        }
        catch (Exception unwritable) when (unwritable is IOException or UnauthorizedAccessException)
        {
            // If the file can't be written, the report at least reaches the console.
            Console.Error.WriteLine(text);
        }
    }

    static bool Ask(string question)
    {
        // SDL gets plain pointers, so the arrays stay pinned until the box is closed.
        fixed (byte* titleText = Utf8(Quellmark.Title), questionText = Utf8(question), open = Utf8(LocalizedUIText.GetString("open_the_folder")),
            play = Utf8(LocalizedUIText.GetString("play_on")))
        {
            // The Return key picks button 0, which plays on without opening the folder.
            var buttons = stackalloc SDL_MessageBoxButtonData[]
            {
                new() { buttonID = 1, text = open },
                new() { buttonID = 0, text = play, flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT },
            };
            var box = new SDL_MessageBoxData { title = titleText, message = questionText, numbuttons = 2, buttons = buttons };
            int answer;
            // If SDL can't show the box, the result is false, as if the player had declined.
            return SDL_ShowMessageBox(&box, &answer) && answer == 1;
        }

        // SDL reads C strings, which need a zero byte at the end.
        static byte[] Utf8(string text) => Encoding.UTF8.GetBytes(text + "\0");
    }
}
