namespace Robot;

/// <summary>One run of the game, in another process.</summary>
sealed class GameProgram : IDisposable
{
    readonly HostProcess process;
    bool hasEnded;

    public GameProgram(GameStart start, bool isSeen)
    {
        process = HostProcess.Take(isSeen);
        try
        {
            First = process.Ask(start);
        }
        catch
        {
            KillProcess();
            throw;
        }
    }

    public GameAnswer First { get; }

    public bool IsRunning => !hasEnded && process.IsAlive;

    public GameAnswer Do(GameOrder order) => process.Ask(order);

    public void Quit() => End(GameEnd.Quit);

    /// <summary>Ends the game without saving, as a crash would. The process itself stays alive, and can run the next game.</summary>
    public void Kill() => End(GameEnd.Kill);

    public void KillProcess()
    {
        hasEnded = true;
        process.Dispose();
    }

    public void Dispose()
    {
        if (!hasEnded) KillProcess();
    }

    void End(GameEnd end)
    {
        process.Ask(new GameOrder(End: end));
        hasEnded = true;
        process.Release();
    }
}
