using System.Collections.Concurrent;
using System.Diagnostics;
using Newtonsoft.Json;

namespace Robot;

/// <summary>A process that plays games for the robot, one after the other. The first game is slower, because its code must be compiled.</summary>
sealed class HostProcess : IDisposable
{
    public const string Option = "--game";

    const int LastWords = 12;

    /// <summary>Processes that wait for another game. They end with this program.</summary>
    static readonly ConcurrentBag<HostProcess> free = [];

    readonly Process process;
    readonly Queue<string> complaints = new();

    HostProcess(bool isSeen)
    {
        var own = Environment.ProcessPath!;
        var isHosted = Path.GetFileNameWithoutExtension(own) == "dotnet";
        var begin = new ProcessStartInfo(own, isHosted ? [typeof(HostProcess).Assembly.Location, Option] : [Option])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, UseShellExecute = false,
        };
        if (!isSeen) begin.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        process = Process.Start(begin)!;
        process.ErrorDataReceived += (_, line) => Remember(line.Data);
        process.BeginErrorReadLine();
    }

    public bool IsAlive => !process.HasExited;

    public static HostProcess Take(bool isSeen) => !isSeen && free.TryTake(out var waiting) ? waiting : new(isSeen);

    public void Release() => free.Add(this);

    /// <summary>If the process has ended, throws an error with its last output.</summary>
    public GameAnswer Ask(object what)
    {
        try
        {
            process.StandardInput.WriteLine(JsonConvert.SerializeObject(what));
        }
        catch (IOException)
        {
            // The last output of the process can still be read.
        }
        if (process.StandardOutput.ReadLine() is { } answer) return JsonConvert.DeserializeObject<GameAnswer>(answer)!;
        process.WaitForExit();
        lock (complaints)
            throw new StepFailure($"The game's process ended unexpectedly:\n{string.Join('\n', complaints)}");
    }

    public void Dispose()
    {
        process.Kill(entireProcessTree: true);
        process.WaitForExit();
        process.Dispose();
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
