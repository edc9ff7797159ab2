using System.Collections.Concurrent;

namespace Robot;

/// <summary>
/// Kills the game in the middle of a deal, again and again on the same saves, with a wrong clock and a broken network.
/// Each deal must be done completely, or not at all.
/// </summary>
sealed class Bookkeeping : IDisposable
{
    public const int Kills = 500;

    const int Players = 4;

    /// <summary>Hours by which the clock may be wrong at a start.</summary>
    const int WrongAtStart = 40;

    /// <summary>Minutes by which the clock may jump before a deal.</summary>
    const int Jump = 90;

    /// <summary>The game is killed within <c>Soon</c> or <c>Later</c> frames, chosen at random.</summary>
    const int Soon = 90, Later = 1500;

    /// <summary>After this many visits to the tower, the player must have all its rewards.</summary>
    const int MostVisits = 10;

    /// <summary>Seconds within which a late payment must give its goods.</summary>
    const float LatePayment = 1;

    static readonly DateTime today = new(2026, 12, 20, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>The records of a player after the tutorial, with everything open.</summary>
    static readonly Dictionary<string, string> experienced = new()
    {
        [TutorialFlow.KEY] = """{"step":"UPGRADE_COMPLETE"}""",
        ["POPUPS_SHOWN_DATA_STORE"] = $$"""{"{{UpgradeTutorialPopup.Claimed}}":1,"{{ScrapTutorialPopup.Shown}}":1}""",
        [Account.KEY] = """{"level":20}""",
        [XpChangedReactor.KEY] = """{"level":20,"lastLevelUpClaimed":20}""",
        [Account.STATS_KEY] = """{"playType":[{"playType":0,"maxClearedEnemyLevel":8,"maxNonSkulledClearedEnemyLevel":8}]}""",
        [WorldController.KEY] = """{"progress":[{"completed":true}]}""",
    };

    readonly string folder = Directory.CreateTempSubdirectory("quellmark-books-").FullName;
    readonly List<string> faults = [];
    readonly Random random;

    /// <summary>The last deal, what the player had before it, and whether the deal ended before the game was killed.</summary>
    (Deal Deal, Ledger Before, bool IsDone)? last;

    /// <summary>What the player had when the last game was killed, without the loot of an unfinished stage.</summary>
    Ledger? kept;

    Bookkeeping(int seed)
    {
        random = new(seed);
        using var game = Quellmark.Start(folder);
        foreach (var (key, record) in experienced) GameStorage.SetString(key, record);
        GameStorage.SetInt(RateUs.Shown, 1);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <param name="players">a seed: another number gives other players</param>
    /// <returns>the things that are missing, or that the player has twice</returns>
    public static IReadOnlyCollection<string> Keep(int players)
    {
        var faults = new ConcurrentBag<string>();
        Parallel.For(0, Players, new() { MaxDegreeOfParallelism = Players }, player =>
        {
            using var books = new Bookkeeping(players * Players + player);
            for (var kills = 0; kills < Kills / Players;)
                if (books.Live()) kills++;
            books.faults.ForEach(faults.Add);
        });
        return faults;
    }

    /// <returns>whether the game was killed in the middle of a deal</returns>
    bool Live()
    {
        using var game = new Session(new(folder, folder, random.Next(), 1280, 720, HasWindow: false,
            new() { DeviceTime = today.AddHours(random.Next(-WrongAtStart, WrongAtStart)) }));
        var isKilled = false;
        try
        {
            if (kept != null) CheckKept();
            var player = new CareerPlayer(game, number: 1);
            game.Open();
            player.Arrive();
            GoHome(player);
            game.Play(LatePayment);
            CheckDeal();
            isKilled = !MakeDeal(game, player);
            last = last!.Value with { IsDone = !isKilled };
        }
        catch (StepFailure failure)
        {
            faults.Add($"{last?.Deal.Name}: {failure.Message}");
            (last, kept) = (null, null);
        }
        faults.AddRange(game.TakeErrors());
        game.Kill();
        return isKilled;
    }

    /// <summary>Finishes an interrupted run, and fetches the rewards of the tower's floors.</summary>
    static void GoHome(CareerPlayer player)
    {
        if (SceneReferences.LevelController != null) player.SkipRun();
        player.ComeHome();
        for (var visits = 0; ExpeditionController.HasUnclaimedFloors(); visits++)
        {
            if (visits == MostVisits) throw new StepFailure("The tower still owes rewards for its floors.");
            if (SceneReferences.UIDirector!.GetPanel<ExpeditionPanel>() is { IsVisible: false })
                SceneReferences.UIDirector.EnterPanel<ExpeditionPanel>(withAnimation: true);
            player.ComeHome();
        }
    }

    /// <summary>Compares the saves with <see cref="kept"/>. Call this before the first scene, because that scene may change the saves.</summary>
    void CheckKept()
    {
        Versioneer.Init();
        CurrencyWallet.Load();
        ItemController.Instance!.Load();
        if (Ledger.Read().Since(kept!) is { IsEmpty: false } change)
            faults.Add($"{last?.Deal.Name}: the next start found other things than were saved: {change}");
    }

    /// <summary>A deal that ended, or whose price was paid, must have given its goods by now.</summary>
    void CheckDeal()
    {
        if (last is not var (deal, before, isDone)) return;
        var (change, hadBegun) = (Ledger.Read().Since(before), !kept!.Since(before).IsEmpty);
        if (!deal.IsWhole(change) && (isDone || hadBegun || !change.IsEmpty))
            faults.Add($"{deal.Name}: price or goods are wrong: {change}");
    }

    /// <returns>whether the deal ended before the game was killed</returns>
    bool MakeDeal(Session game, CareerPlayer player)
    {
        var deal = Deal.Kinds[random.Next(Deal.Kinds.Length)]();
        CurrencyWallet.Add(new() { cash = 5000, gems = 2000, raidTickets = 2, pistolParts = 100 }, raiseEvent: true);
        CurrencyWallet.Save(raiseEvent: true);
        SceneReferences.ChestController!.SaveData();
        ChangeSurroundings(game.Around);
        game.Frame();
        kept = Ledger.Read();
        last = (deal, kept, IsDone: false);

        // The number of frames until the game is killed. A negative number kills it before the next frame.
        var left = random.Next(-Soon / 10, random.Next(2) == 0 ? Soon : Later);
        game.Played += Watch;
        try
        {
            deal.Begin();
            if (left < 0) return false;
            game.Until(static () => SceneReferences.LevelController is { stageLoaded: true }, within: 2);
            GoHome(player);
            return true;
        }
        catch (KilledException)
        {
            return false;
        }
        finally
        {
            game.Played -= Watch;
        }

        void Watch()
        {
            if (!GameStorage.IsStagePlayed) kept = Ledger.Read();
            if (left-- <= 0) throw new KilledException();
        }
    }

    void ChangeSurroundings(AroundGame game)
    {
        var around = game.Now();
        around.DeviceTime = around.DeviceTime.AddMinutes(random.Next(-Jump, Jump));
        around.IsOnline = random.Next(3) > 0;
        around.Ads = HouseAds.Course.Pays;
        around.Store = random.Next(3) == 0 ? PlayMoneyStore.Course.Late : PlayMoneyStore.Course.Buys;
        game.Become(around);
    }

    sealed class KilledException : Exception;
}
