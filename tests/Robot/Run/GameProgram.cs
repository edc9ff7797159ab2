using System.Diagnostics;
using Newtonsoft.Json;

namespace Robot;

/// <summary>The process in which the game runs, seen from outside: takes orders and gives answers, a line of JSON each.</summary>
sealed class GameProgram : IDisposable
{
    /// <summary>The option with which this program is the game's process.</summary>
    public const string Option = "--game";

    const int LastWords = 12;

    readonly Process process;
    readonly Queue<string> complaints = new();

    /// <param name="start">how the game begins</param>
    /// <param name="isSeen">whether its window, if it has one, stands on the screen</param>
    public GameProgram(GameStart start, bool isSeen)
    {
        var own = Environment.ProcessPath!;
        var isHosted = Path.GetFileNameWithoutExtension(own) == "dotnet";
        var begin = new ProcessStartInfo(own, isHosted ? [typeof(GameProgram).Assembly.Location, Option] : [Option])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, UseShellExecute = false,
        };
        if (!isSeen) begin.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        process = Process.Start(begin)!;
        process.ErrorDataReceived += (_, line) => Remember(line.Data);
        process.BeginErrorReadLine();
        process.StandardInput.WriteLine(JsonConvert.SerializeObject(start));
        First = Read();
    }

    /// <summary>What the game answered to its start.</summary>
    public GameAnswer First { get; }

    public GameAnswer Do(GameOrder order)
    {
        process.StandardInput.WriteLine(JsonConvert.SerializeObject(order));
        return Read();
    }

    /// <summary>Ends the game as a player does who closes its window.</summary>
    public void Quit()
    {
        process.StandardInput.Close();
        process.WaitForExit();
    }

    /// <summary>The system ends the process; nothing in it runs any more.</summary>
    public void Kill()
    {
        process.Kill(entireProcessTree: true);
        process.WaitForExit();
    }

    public void Dispose()
    {
        if (!process.HasExited) Kill();
        process.Dispose();
    }

    GameAnswer Read()
    {
        if (process.StandardOutput.ReadLine() is { } answer) return JsonConvert.DeserializeObject<GameAnswer>(answer)!;
        process.WaitForExit();
        lock (complaints)
            throw new StepFailure($"The game's process ended against its will:\n{string.Join('\n', complaints)}");
    }

    void Remember(string? line)
    {
        if (line == null) return;
        lock (complaints)
        {
            if (complaints.Count == LastWords) complaints.Dequeue();
            complaints.Enqueue(line);
        }
    }
}
