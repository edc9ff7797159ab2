using System.Globalization;
using System.Text;
using Newtonsoft.Json;

namespace Robot;

/// <summary>The player's progress in the saves.</summary>
/// <param name="Story">the progress through the worlds of the story, as a number that grows with every won level</param>
sealed record Standing(int Story, int AccountLevel, long Experience, int Chests, int Weapons, int Kills, string Wallet)
{
    public static Standing Read()
    {
        var (story, account, stats) = (GameStorage.LoadOrNew<WorldController.Data>(), GameStorage.LoadOrNew<Account.Data>(),
            GameStorage.LoadOrNew<Account.Stats>());
        var chests = GameStorage.LoadOrNew<ChestController.Data>().chestsOpened ?? [];
        return new((story.progress ?? []).Sum(Count), account.level, account.xp, chests.Sum(static kind => kind.number),
            (stats.weaponsSeenOfRarity ?? []).Sum(static seen => seen.amount), (stats.enemyKills ?? []).Sum(static kill => kill.amount),
            GameStorage.Serialize(GameStorage.LoadOrNew<CurrencyData>()));
    }

    static int Count(WorldController.WorldProgress world) => (world.completed ? 10000 : 0) + world.area * 100 + world.level;

    /// <summary>
    /// Returns false if progress was lost, or if the wallet has less of anything without new progress. It may have more, because the reward of a
    /// new level comes a moment after the level.
    /// </summary>
    public bool Follows(Standing before) => Story >= before.Story && Chests >= before.Chests && Weapons >= before.Weapons && Kills >= before.Kills
        && (AccountLevel, Experience).CompareTo((before.AccountLevel, before.Experience)) >= 0
        && (this with { Wallet = before.Wallet } != before || Money.Since(before.Money).OnlyGrew());

    Ledger Money => Ledger.Of(GameStorage.Deserialize<CurrencyData>(Wallet));
}

/// <summary>The log of a played game. It can be read even after the game is killed.</summary>
sealed class Diary : IDisposable
{
    public const string File = "diary.txt";

    /// <summary>Begins each line about the player's progress.</summary>
    public const string Stands = "stands ";

    /// <summary>Begins each line about an error.</summary>
    public const string Errs = "errs ";

    /// <summary>Begins each line about a long frame.</summary>
    public const string Works = "works ";

    /// <summary>Begins each line about the memory in use.</summary>
    public const string Holds = "holds ";

    const double LongFrameMilliseconds = 25;
    const int FramesBetweenLooks = 30;

    readonly Session game;
    readonly FileStream lines;
    Standing? last;

    public Diary(Session game, string folder)
    {
        this.game = game;
        lines = new(Path.Combine(folder, File), FileMode.Append, FileAccess.Write, FileShare.Read, bufferSize: 0);
        GameProcess.Current.Log.Written += Hear;
        game.Played += Look;
        WriteStanding();
    }

    public void Dispose()
    {
        game.Played -= Look;
        GameProcess.Current.Log.Written -= Hear;
        lines.Dispose();
    }

    /// <summary>Writes how much memory the game uses, and the name of the selected world.</summary>
    public void WriteMemory()
    {
        WriteStanding();
        Write(string.Create(CultureInfo.InvariantCulture,
            $"{Holds}{GC.GetTotalMemory(forceFullCollection: true) / 1048576.0:0.0} {WorldController.GetSelectedWorldType()}"));
    }

    void Hear(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) Write($"{Errs}{entry.Text} {entry.Error}");
    }

    void Look()
    {
        if (game.Stats.Worked > LongFrameMilliseconds)
            Write(string.Create(CultureInfo.InvariantCulture, $"{Works}{game.Stats.Worked:0.0} {game.Now:0.0} {Page.DescribeScreens()}"));
        if (Time.FrameCount % FramesBetweenLooks == 0) WriteStanding();
    }

    void WriteStanding()
    {
        if (Standing.Read() is var now && now == last) return;
        last = now;
        Write(Stands + JsonConvert.SerializeObject(now));
    }

    void Write(string line) => lines.Write(Encoding.UTF8.GetBytes(line.ReplaceLineEndings(" ") + '\n'));
}
