using System.Collections.Concurrent;
using System.Diagnostics;
using Newtonsoft.Json;

namespace Robot;

/// <summary>A process that plays one game after another, so that the JIT need not compile the code again for each game.</summary>
sealed class HostProcess : IDisposable
{
    public const string Option = "--game";

    const int KeptLines = 12;

    /// <summary>Processes that wait for their next game. They end when the robot ends.</summary>
    static readonly ConcurrentBag<HostProcess> free = [];

    readonly Process process;
    readonly Queue<string> lastErrors = new();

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

    public GameAnswer Ask(object what)
    {
        try
        {
            process.StandardInput.WriteLine(JsonConvert.SerializeObject(what));
        }
        catch (IOException)
        {
            // The process has ended; its last errors are reported below.
        }
        if (process.StandardOutput.ReadLine() is { } answer) return JsonConvert.DeserializeObject<GameAnswer>(answer)!;
        process.WaitForExit();
        lock (lastErrors)
            throw new StepFailure($"The game's process ended unexpectedly:\n{string.Join('\n', lastErrors)}");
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
        lock (lastErrors)
        {
            if (lastErrors.Count == KeptLines) lastErrors.Dequeue();
            lastErrors.Enqueue(line);
        }
    }
}
