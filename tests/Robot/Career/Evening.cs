using Newtonsoft.Json;

namespace Robot;

/// <summary>
/// An evening with the game: first everything is there that the last one left, then the player fetches what has come meanwhile, and plays.
/// The books lie beside the folders of the computers, so that an evening at another one goes on with them.
/// </summary>
sealed class Evening(Session game)
{
    /// <summary>What the last evening left.</summary>
    sealed class Books
    {
        public Ledger? Owned { get; set; }
        public Standing? Standing { get; set; }

        /// <summary>Every popup, button, mark and weapon that the player has met.</summary>
        public HashSet<string> Known { get; init; } = [];
    }

    readonly string file = Path.Combine(Path.GetDirectoryName(game.DataFolder) ?? throw new StepFailure("This game keeps nothing."), "books.json");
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
            if (Ledger.Read().Since(books.Owned) is var change && !change.OnlyGrew()) faults.Add($"Since the last evening: {change}");
            if (Standing.Read() is var now && !now.Follows(books.Standing!)) faults.Add($"The last evening left {books.Standing}, and this one found {now}");
        }
        var errands = new Errands(game, player);
        var levels = new List<PlayedLevel>();
        for (var end = game.Now + seconds; game.Now < end; game.Frame())
        {
            if (Scenes.IsLoaded(GameUtils.MenuSceneName)) levels.AddRange(errands.Run(wantsOthers: levels is [] or [.., { Deaths: > 0 }]));
            levels.Add(player.PlayLevel(tries: 1));
        }
        if (Scenes.IsLoaded(GameUtils.MenuSceneName))
        {
            levels.AddRange(errands.Run(wantsOthers: false));
            errands.FollowMarks();
        }
        foreach (var level in levels)
        {
            news.AddRange(level.News);
            faults.AddRange(level.Faults.Select(fault => $"{level.Name}: {fault}"));
        }
        faults.AddRange(errands.Faults);
        var first = news.Where(static one => !one.Contains('+')).Where(books.Known.Add).ToList();
        if (first.Count == 0) faults.Add("There was nothing new.");
        var story = levels.Where(static level => level.Number > 0).ToList();
        game.Say($"""
            {Clock.UtcNow:dddd}: {levels.Count} runs, from level {story[0].Number} to {story[^1].Number}; lost {string.Join(", ", levels.Where(static level => level.Deaths > 0).CountBy(static level => level.Number > 0 ? $"level {level.Number}" : level.Name).Select(static lost => $"{lost.Key} {lost.Value} times"))}
              fetched {string.Join(", ", errands.Done.CountBy(static one => one).Select(static one => $"{one.Value} {one.Key}"))}
              new: {string.Join(", ", first)}
            """);
        (books.Owned, books.Standing) = (Ledger.Read(), Standing.Read());
        File.WriteAllText(file, JsonConvert.SerializeObject(books));
        if (faults.Count > 0) throw new StepFailure(string.Join('\n', faults));
    }
}
