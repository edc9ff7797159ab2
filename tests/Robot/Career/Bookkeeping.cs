/*
 * Checks that purchases and other deals survive a sudden end of the game. Several players run in
 * parallel, each with its own folder of saves. In each round, KillDuringDeal opens the game on
 * that folder, compares the saves and the last deal with what was noted before, begins a new deal
 * and kills the game. The folder, lastDeal and expected carry the state from one round to the
 * next, so a deal is judged in the round after it.
 */
using System.Collections.Concurrent;

namespace Robot;

/// <summary>Kills the game again and again in the middle of a deal, such as a purchase. Each deal must be done completely, or not at all.</summary>
sealed class Bookkeeping : IDisposable
{
    public const int Kills = 500;

    const int Players = 4;
    /// <summary>
    /// The clock of each session is off by up to this much in either direction, so time can also
    /// run backwards between two rounds.
    /// </summary>
    const int ClockErrorHours = 40;
    const int ClockJumpMinutes = 90;
    const int SoonFrames = 90, LaterFrames = 1500;
    const int MostVisits = 10;
    const float LatePaymentSeconds = 1;

    static readonly DateTime today = new(2026, 12, 20, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Records that are written before the first round, so that the player starts at level 20 with
    /// the tutorials behind it.
    /// </summary>
    static readonly Dictionary<string, string> experiencedPlayer = new()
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
    /// <summary>
    /// Draws the deals, clocks and moments of the kills. Each player has its own seed: a seed of 3
    /// gives the four players 12 to 15.
    /// </summary>
    readonly Random random;
    (Deal Deal, Ledger Before, bool IsDone)? lastDeal;

    /// <summary>
    /// What the player owned in the last frame outside a stage. After the game is killed, the player must still own exactly this.
    /// Loot from an unfinished stage is lost.
    /// </summary>
    Ledger? expected;

    Bookkeeping(int seed)
    {
        random = new(seed);
        using var game = Quellmark.Start(folder);
        foreach (var (key, record) in experiencedPlayer) GameStorage.SetString(key, record);
        GameStorage.SetInt(RateUs.Shown, 1);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    public static IReadOnlyCollection<string> Keep(int seed)
    {
        var faults = new ConcurrentBag<string>();
        Parallel.For(0, Players, new() { MaxDegreeOfParallelism = Players }, player =>
        {
            using var books = new Bookkeeping(seed * Players + player);
            // 500 kills among 4 players are 125 each. A round in which the deal is completed or a
            // step fails does not count, so there can be more rounds than kills.
            for (var kills = 0; kills < Kills / Players;)
                if (books.KillDuringDeal()) kills++;
            books.faults.ForEach(faults.Add);
        });
        return faults;
    }

    bool KillDuringDeal()
    {
        using var game = new Session(new(folder, folder, random.Next(), 1280, 720, HasWindow: false,
            new() { DeviceTime = today.AddHours(random.Next(-ClockErrorHours, ClockErrorHours)) }));
        var isKilled = false;
        try
        {
            // Nothing is expected in the first round or after a failed step, so there is nothing
            // to compare.
            if (expected != null) CheckSaves();
            var player = new CareerPlayer(game, number: 1);
            game.Open();
            player.Arrive();
            GoHome(player);
            // Payments that the store delivers late get this time to arrive before the deal is
            // judged.
            game.Play(LatePaymentSeconds);
            CheckDeal();
            isKilled = !MakeDeal(game, player);
            lastDeal = lastDeal!.Value with { IsDone = !isKilled };
        }
        catch (StepFailure failure)
        {
            // After a failed step it is unknown what the player should own. Both are forgotten
            // together, because CheckDeal relies on expected whenever there is a last deal.
            faults.Add($"{lastDeal?.Deal.Name}: {failure.Message}");
            (lastDeal, expected) = (null, null);
        }
        faults.AddRange(game.TakeErrors());
        // A completed deal is followed by a kill too, so the next round also tests whether its
        // result was saved.
        game.Kill();
        return isKilled;
    }

    static void GoHome(CareerPlayer player)
    {
        if (SceneReferences.LevelController != null) player.SkipRun();
        player.ComeHome();
        // The limit ends the loop if the rewards can never be claimed: ten visits are made, and
        // the eleventh pass throws.
        for (var visits = 0; ExpeditionController.HasUnclaimedFloors(); visits++)
        {
            if (visits == MostVisits) throw new StepFailure($"After {MostVisits} visits to the tower, the player still lacks some of its rewards.");
            if (SceneReferences.UIDirector!.GetPanel<ExpeditionPanel>() is { IsVisible: false })
                SceneReferences.UIDirector.EnterPanel<ExpeditionPanel>();
            player.ComeHome();
        }
    }

    /// <summary>Compares the saves with <see cref="expected"/>. Must run before the first scene, which may change the saves.</summary>
    void CheckSaves()
    {
        Versioneer.Init();
        CurrencyWallet.Load();
        ItemController.Instance!.Load();
        if (Ledger.Read().Since(expected!) is { IsEmpty: false } change)
            faults.Add($"{lastDeal?.Deal.Name}: the restart changed what the player owns: {change}");
    }

    /// <summary>Reports a fault if the last deal was done only in part, or if its result was lost.</summary>
    void CheckDeal()
    {
        if (lastDeal is not var (deal, before, isDone)) return;
        // The first value is what changed up to now, the second whether something had already
        // changed in the last frame that was noted. If the price was gone by then, finding
        // everything unchanged after the restart is a fault; if the kill came before any change,
        // it is correct.
        var (change, hadBegun) = (Ledger.Read().Since(before), !expected!.Since(before).IsEmpty);
        if (!deal.IsWhole(change) && (isDone || hadBegun || !change.IsEmpty))
            faults.Add($"{deal.Name}: price or goods are wrong: {change}");
    }

    bool MakeDeal(Session game, CareerPlayer player)
    {
        var deal = Deal.Kinds[random.Next(Deal.Kinds.Length)]();
        // The player gets enough for a deal, and this is saved before the ledger is read.
        // Otherwise the kill could take the gift away, and that would look like a fault of the
        // deal.
        CurrencyWallet.Add(new() { cash = 5000, gems = 2000, raidTickets = 2, pistolParts = 100 }, raiseEvent: true);
        CurrencyWallet.Save(raiseEvent: true);
        SceneReferences.ChestController!.SaveData();
        ChangeSurroundings(game.Around);
        game.Frame();
        expected = Ledger.Read();
        // Noted before the deal begins, so that a kill at any later moment leaves something to
        // check.
        lastDeal = (deal, expected, IsDone: false);

        // If this is negative, the game is killed immediately after the deal begins, without another frame.
        var framesLeft = random.Next(-SoonFrames / 10, random.Next(2) == 0 ? SoonFrames : LaterFrames);
        game.Played += Watch;
        try
        {
            deal.Begin();
            if (framesLeft < 0) return false;
            // The result is ignored, because not each deal leads into a stage. If one was loaded,
            // GoHome leaves it.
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

        // Notes the belongings first and kills afterwards, so the last frame is included. With 2
        // frames left, two frames pass and the third one throws. The exception ends the steps of
        // the deal and is caught in MakeDeal.
        void Watch()
        {
            if (!GameStorage.IsStagePlayed) expected = Ledger.Read();
            if (framesLeft-- <= 0) throw new KilledException();
        }
    }

    /// <summary>
    /// Varies what a deal depends on: the clock jumps by up to 90 minutes either way, the game is
    /// online in two of three cases, and the store pays late in one of three.
    /// </summary>
    void ChangeSurroundings(AroundGame game)
    {
        var around = game.Now();
        around.DeviceTime = around.DeviceTime.AddMinutes(random.Next(-ClockJumpMinutes, ClockJumpMinutes));
        around.IsOnline = random.Next(3) > 0;
        around.Ads = HouseAds.Course.Pays;
        around.Store = random.Next(3) == 0 ? PlayMoneyStore.Course.Late : PlayMoneyStore.Course.Buys;
        game.Become(around);
    }

    sealed class KilledException : Exception;
}
