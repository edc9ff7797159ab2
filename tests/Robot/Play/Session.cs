using Microsoft.Data.Sqlite;

namespace Robot;

/// <summary>The game that the robot plays. In a window the game runs at normal speed, and without a window as fast as possible.</summary>
sealed class Session : IDisposable
{
    const int FramesOfFirstScreen = 3;

    readonly GameProcess game;
    readonly LiveWindow? window;
    readonly GameStart start;
    readonly List<string> said = [], errors = [];
    readonly List<Film> films = [];
    readonly List<Recording> recordings = [];
    PictureTaker? pictures;
    SqliteConnection? otherWriter;

    public Session(GameStart start)
    {
        this.start = start;
        game = new(Quellmark.Settings(start.DataFolder, start.Seed, start.Around.DeviceTime) with { Language = start.Around.Language });
        game.Log.Written += Hear;
        Around = new(this);
        if (start.HasWindow) window = TryOpenWindow();
        if (window == null) Screen.Resize(start.Width, start.Height);
    }

    public event Action? Played;

    /// <summary>The folder with the game's saves, or null if the game saves nothing.</summary>
    public string? DataFolder => start.DataFolder;

    public AroundGame Around { get; }

    public FrameStats Stats { get; } = new();

    public bool HasEnded => game.HasEnded || window is { IsOpen: false };

    /// <summary>A clock in seconds. It keeps running while the game is paused.</summary>
    public float Now { get; private set; }

    public void Open()
    {
        Scenes.Load(GameUtils.FirstSceneName);
        for (var frames = 0; frames < FramesOfFirstScreen; frames++) Frame();
    }

    public void Frame()
    {
        if (HasEnded) throw new StepFailure("The game has ended.");
        Stats.Begin();
        if (window != null) window.Frame();
        else game.Frame();
        Stats.End();
        films.RemoveAll(film => film.Watch(this));
        recordings.RemoveAll(recording => recording.Watch(this));
        if (!game.HasEnded) Now += Time.Scale > 0 ? Time.Delta : Time.RealDelta;
        Played?.Invoke();
    }

    public void Resize(int width, int height)
    {
        if (window != null) throw new StepFailure("The size of a real window can't be changed.");
        Screen.Resize(width, height);
        pictures?.Resize(width, height);
        Frame();
    }

    /// <summary>Stops the game for some seconds, as when the player drags its window. One long frame follows.</summary>
    public void StandStill(float seconds)
    {
        if (window == null)
        {
            game.Frame(seconds);
            return;
        }
#pragma warning disable RS0030 // the game's thread must really wait
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
#pragma warning restore RS0030
        Frame();
    }

    /// <summary>The player uses another window for some seconds.</summary>
    public void LookAway(float seconds)
    {
        Input.ReleaseAll();
        Application.SetFocus(false);
        PlayReal(seconds);
        Application.SetFocus(true);
        Frame();
    }

    /// <summary>True stops the game from saving, as if the disk were full. False lets the game save again.</summary>
    public void FillDisk(bool isFull)
    {
        otherWriter?.Dispose();
        otherWriter = null;
        if (!isFull) return;
        otherWriter = new($"Data Source={Path.Combine(DataFolder ?? throw new StepFailure("This game saves nothing."), "save.db")};Pooling=False");
        otherWriter.Open();
        otherWriter.BeginTransaction();
    }

    public void Play(float seconds) => Until(static () => false, seconds);

    /// <summary>Like <see cref="Play"/>, but slow motion does not make the wait longer.</summary>
    public void PlayReal(float seconds)
    {
        for (var end = Time.RealNow + seconds; !HasEnded && Time.RealNow < end;) Frame();
    }

    /// <summary>Plays until the condition is true. Returns false if the time or the game ends first.</summary>
    public bool Until(Func<bool> holds, float within)
    {
        for (var end = Now + within; !holds();)
        {
            if (Now >= end || HasEnded) return false;
            var before = Now;
            Frame();
            if (!CloudFolder.IsAwaited) continue;
            // Without a window the game's time runs fast, but the cloud needs real time, and on a busy machine much. So this time doesn't count.
            end += Now - before;
#pragma warning disable RS0030 // the cloud must really get time
            Thread.Sleep(1);
#pragma warning restore RS0030
        }
        return true;
    }

    public void Say(string text) => said.Add(text);

    public void SavePicture(string name)
    {
        var picture = TakePicture();
        Png.Save(PathOf(name), picture.Width, picture.Height, picture.Dots);
    }

    public void Film(string name, float seconds, float interval) => films.Add(new(PathOf(name), Now, seconds, interval));

    public void Record(string name, float seconds) => recordings.Add(new(PathOf(name, ".wav"), seconds));

    /// <summary>Adds an action of the robot to the text file of each running recording.</summary>
    public void Happen(string what) => recordings.ForEach(recording => recording.Note(what));

    /// <summary>Each pixel has four bytes. The lowest row comes first.</summary>
    public (int Width, int Height, byte[] Dots) TakePicture()
    {
        var dots = window?.TakePicture() ?? Pictures.Take();
        return ((int)Screen.Pixels.X, (int)Screen.Pixels.Y, dots);
    }

    public int CountDrawCalls()
    {
        if (window != null) return window.DrawCalls;
        Pictures.Draw();
        return Pictures.DrawCalls;
    }

    public List<string> TakeSaid() => Take(said);

    public List<string> TakeErrors() => Take(errors);

    /// <summary>Ends the game as if the system had killed its process: nothing more is saved.</summary>
    public void Kill() => game.Kill();

    /// <summary>Ends the game as if the player had closed its window. The game can first upload its last changes to the cloud.</summary>
    public void Quit()
    {
        for (Application.Quit(); !game.HasEnded; game.Frame())
        {
#pragma warning disable RS0030 // the game's thread must really wait
            if (CloudController.IsDirtyOffline()) Thread.Sleep(TimeSpan.FromSeconds(GameProcess.UsualFrame));
#pragma warning restore RS0030
        }
    }

    public void Dispose()
    {
        foreach (var film in films) film.Save();
        foreach (var recording in recordings) recording.Dispose();
        otherWriter?.Dispose();
        game.Dispose();
        pictures?.Dispose();
        window?.Dispose();
    }

    string PathOf(string file, string kind = ".png") => Path.Combine(start.PictureFolder, Path.HasExtension(file) ? file : file + kind);

    PictureTaker Pictures => pictures ??= new((int)Screen.Pixels.X, (int)Screen.Pixels.Y);

    LiveWindow? TryOpenWindow()
    {
        try
        {
            return new(start.Width, start.Height, game);
        }
        catch (WindowException missing)
        {
            Say($"Played without a window. {missing.Message}");
            return null;
        }
    }

    static List<string> Take(List<string> from)
    {
        List<string> taken = [.. from];
        from.Clear();
        return taken;
    }

    /// <summary>Collects the errors that the game's code did not catch. In the log they begin with a name in brackets, such as "[Task]".</summary>
    void Hear(LogEntry entry)
    {
        if (entry is { Level: LogLevel.Error, Error: not null } && entry.Text.StartsWith('['))
            errors.Add($"{entry.Text}\n{entry.Error}");
    }
}
