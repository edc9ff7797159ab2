namespace Robot;

/// <summary>Plays one script. The game starts when it is first needed.</summary>
sealed class ScriptRun(Options options, string file, TextWriter output) : IDisposable
{
    readonly string folder = options.DataFolder ?? Directory.CreateTempSubdirectory("quellmark-robot-").FullName;
    readonly Surroundings around = new() { DeviceTime = DateTime.UtcNow };
    GameProgram? program;
    bool needsWindow;
    bool hasEnded;
    string computer = "";

    /// <summary>The folder with the saves. Commands that change saves use this property, because it throws while the game is running.</summary>
    public string EndedData => program == null
        ? DataFolder
        : throw new StepFailure("The game is running: put \"quit\" before this line, \"start\" after it.");

    string DataFolder => Path.Combine(folder, computer);

    /// <summary>Closes the game. The script continues as if at another computer, with other saves but the same accounts.</summary>
    public void SitDownAt(string name)
    {
        if (program != null) Quit();
        (computer, hasEnded) = (name, false);
        var shared = Directory.CreateDirectory(Path.Combine(folder, "shared")).FullName;
        StoredRecord.Read(CloudFolder.ChosenKey, shared).Store(DataFolder);
    }

    /// <returns>whether all went well</returns>
    public bool Play()
    {
        if (!TryRead(out var steps)) return false;
        var isGood = true;
        foreach (var (line, step) in steps)
        {
            try
            {
                Do(line, step);
            }
            catch (StepFailure failure)
            {
                output.WriteLine($"FAILED {line}\n    {failure.Message}");
                isGood = false;
                // A failed check changes nothing, so the script can go on.
                if (line.Text.StartsWith("expect ", StringComparison.Ordinal)) continue;
                break;
            }
        }
        return TryQuit() && isGood;
    }

    public void Start()
    {
        if (program != null) throw new StepFailure("The game is running already.");
        var pictures = options.PictureFolder ?? Path.GetDirectoryName(Path.GetFullPath(file))!;
        var start = new GameStart(DataFolder, pictures, options.Seed, options.Width, options.Height, options.HasWindow || needsWindow, around);
        program = new(start, isSeen: options.HasWindow);
        hasEnded = false;
        Take(program.First);
    }

    /// <summary>When the game next starts, it runs in a hidden window. With the option <c>--window</c>, the window is visible.</summary>
    public void NeedWindow() => needsWindow = true;

    public void Quit()
    {
        Running.Quit();
        End();
    }

    /// <summary>Ends the game without saving, as a crash would.</summary>
    public void Kill()
    {
        Running.Kill();
        End();
    }

    public void KillProcess()
    {
        Running.KillProcess();
        End();
    }

    public void Change(Action<Surroundings> change)
    {
        change(around);
        if (program != null) Take(program.Do(new(Around: around)));
    }

    public void Dispose()
    {
        program?.Dispose();
        if (options.DataFolder == null) Directory.Delete(folder, recursive: true);
    }

    GameProgram Running => program ?? throw new StepFailure("The game has ended; \"start\" begins it again.");

    /// <summary>Reads the whole script before anything is played, and reports every wrong line.</summary>
    bool TryRead(out List<(ScriptLine Line, Step Step)> steps)
    {
        steps = [];
        var isGood = true;
        try
        {
            foreach (var line in ScriptLine.ReadAll(file))
            {
                try
                {
                    steps.Add((line, Command.Read(line.Text)));
                }
                catch (ScriptFault fault)
                {
                    output.WriteLine($"WRONG {line}\n    {fault.Message}");
                    isGood = false;
                }
            }
        }
        catch (ScriptFault fault)
        {
            output.WriteLine($"WRONG {fault.Message}");
            isGood = false;
        }
        catch (IOException error)
        {
            output.WriteLine($"The script cannot be read: {error.Message}");
            isGood = false;
        }
        return isGood;
    }

    bool TryQuit()
    {
        if (program is not { IsRunning: true }) return true;
        try
        {
            Quit();
            return true;
        }
        catch (StepFailure failure)
        {
            output.WriteLine($"FAILED when the game was closed\n    {failure.Message}");
            return false;
        }
    }

    void Do(ScriptLine line, Step step)
    {
        if (step.Around != null) step.Around(this);
        else
        {
            if (program == null && !hasEnded) Start();
            Take(Running.Do(new(line.Text)));
        }
    }

    void Take(GameAnswer answer)
    {
        (around.DeviceTime, around.ServerTime) = (answer.Around.DeviceTime, answer.Around.ServerTime);
        foreach (var said in answer.Said) output.WriteLine(said);
        if (answer.HasEnded)
        {
            program!.Quit();
            End();
        }
        if (answer.Failure != null) throw new StepFailure(answer.Failure);
        if (answer.Errors.Count == 0) return;
        var errors = $"The game threw an error and did not catch it: {string.Join('\n', answer.Errors)}";
        if (options.IsStrict) throw new StepFailure(errors);
        output.WriteLine(errors);
    }

    void End()
    {
        program!.Dispose();
        program = null;
        hasEnded = true;
    }
}
