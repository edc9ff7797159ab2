using Newtonsoft.Json;

namespace Robot;

/// <summary>
/// Plays the game for an evening, as a person would. At the end, the file <c>books.json</c> stores what the player owns and has met.
/// The next evening fails if some of the player's things are gone, or if the player meets nothing new.
/// </summary>
sealed class Evening(Session game)
{
    sealed class Books
    {
        public Ledger? Owned { get; set; }
        public Standing? Standing { get; set; }

        /// <summary>What the player has met, such as popups and enemies.</summary>
        public HashSet<string> Known { get; init; } = [];

        public DateTime NewsAt { get; set; }
    }

    static readonly TimeSpan sameEvening = TimeSpan.FromHours(6);

    readonly string file = Path.Combine(Path.GetDirectoryName(game.DataFolder) ?? throw new StepFailure("This game has no saves."), "books.json");
    readonly List<string> faults = [], news = [];

    public void Spend(float seconds)
    {
        var books = File.Exists(file) ? JsonConvert.DeserializeObject<Books>(File.ReadAllText(file))! : new();
        using var diary = new Diary(game, game.DataFolder!);
        var player = new CareerPlayer(game, number: 1, isByTheClock: true);
        player.Arrive();
        if (books.Owned != null)
        {
            news.AddRange(player.ComeHome());
            if (Ledger.Read().Since(books.Owned) is var change && !change.OnlyGrew())
                faults.Add($"Since the last evening, things got lost or duplicated: {change}");
            if (Standing.Read() is var now && !now.Follows(books.Standing!))
                faults.Add($"At the end of the last evening the progress was {books.Standing}, and now it is {now}");
        }
        var errands = new Errands(game, player);
        var levels = new List<PlayedLevel>();
        for (var end = game.Now + seconds; game.Now < end; game.Frame())
        {
            if (Scenes.IsLoaded(GameUtils.MenuSceneName)) levels.AddRange(errands.Run(wantsOtherModes: levels is [] or [.., { Deaths: > 0 }]));
            levels.Add(player.PlayLevel(tries: 1));
        }
        if (Scenes.IsLoaded(GameUtils.MenuSceneName))
        {
            levels.AddRange(errands.Run(wantsOtherModes: false));
            errands.FollowMarks();
        }
        faults.AddRange(levels.SelectMany(static level => level.Faults.Select(fault => $"{level.Name}: {fault}")));
        faults.AddRange(errands.Faults);
        var first = FindNews(levels).Where(books.Known.Add).ToList();
        if (first.Count > 0) books.NewsAt = Clock.UtcNow;
        else if (Clock.UtcNow - books.NewsAt > sameEvening) faults.Add("There was nothing new.");
        var lost = levels.Where(static level => level.Deaths > 0).Select(static level => level.Name);
        game.Say($"{Clock.UtcNow:dddd}: {levels.Count} runs, up to level {levels.Max(static level => level.Number)}; lost: {Sum(lost)}");
        game.Say($"  done between the levels: {Sum(errands.Done)}\n  new: {string.Join(", ", first)}");
        (books.Owned, books.Standing) = (Ledger.Read(), Standing.Read());
        File.WriteAllText(file, JsonConvert.SerializeObject(books));
        if (faults.Count > 0) throw new StepFailure(string.Join('\n', faults));
    }

    /// <summary>Returns what the player has met, such as popups, weapons and enemies. Upgrades of weapons and of the agent don't count.</summary>
    IEnumerable<string> FindNews(List<PlayedLevel> levels) => news.Concat(levels.SelectMany(static level => level.News))
        .Where(static one => !one.Contains('+') && !one.StartsWith("Tilda ", StringComparison.Ordinal))
        .Concat((GameStorage.LoadOrNew<Account.Stats>().enemyKills ?? []).Select(static kill => $"the enemy {kill.type}"))
        .Append($"the world {WorldController.GetSelectedWorldType()}");

    static string Sum(IEnumerable<string> names) =>
        string.Join(", ", names.CountBy(static name => name).Select(static name => $"{name.Key} ({name.Value})").DefaultIfEmpty("nothing"));
}
