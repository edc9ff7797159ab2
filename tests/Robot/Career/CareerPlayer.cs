namespace Robot;

/// <summary>Plays levels as people do. After each level it goes through the menu and spends its loot.</summary>
/// <param name="isSpared">if true, an agent with less than half its health is healed just before each hit</param>
sealed class CareerPlayer(Session game, int number, bool isSpared = false, bool isByTheClock = false) : IPreHitHandler
{
    public const float ReactionSeconds = 0.2f;

    const float HealedBelow = 0.5f;
    const int MostDefeats = 6;
    const float LongestEndSeconds = 60;
    const float HomeHoursAfterVictory = 120 / 3600f;

    static readonly What start = Button("OnPlayButton");

    /// <summary>The buttons that lead from the end of a run to the menu. The robot presses the first one that it can use.</summary>
    static readonly What[] waysHome = [Button("OnThanksButton"), Button("OnNoThanksButton"), Button("OnOpenButtonAd"), Button("OnLoseButton"),
        Button("OnSpinButton"), Button("OnNextButton"),
        Button("OnCloseButton", nameof(GameLoseInternalOperations)), Button("OnCloseButton", nameof(GameLoseInternalExpeditions))];

    static readonly What[] waysThroughLift = [Button("OnSpinButton", nameof(BoostWheel)), Button("OnNoThanksButton", nameof(BoostWheel))];

    readonly Hand hand = new(game);
    readonly AtHome home = new() { IsByTheClock = isByTheClock };
    readonly Homecoming homecoming = new(game);

    /// <summary>If given, it plays the runs, with random keys.</summary>
    public Fumbler? Fumbler { get; init; }

    static Inventory Inventory => ItemController.Instance!.inventory;

    /// <summary>Leaves the loading screen, and waits until a level or the menu has opened. New players begin in a level.</summary>
    public void Arrive()
    {
        var isArrived = game.Until(() =>
        {
            if (IsUsable(start)) hand.Press(start);
            return (SceneReferences.LevelController != null || Scenes.IsLoaded(GameUtils.MenuSceneName)) && ServerClock.IsSynchronised;
        }, within: 30);
        if (!isArrived) throw new StepFailure($"The game does not begin.\n{Page.Describe()}");
    }

    static bool IsUsable(What way) => way.FindButtons().Exists(static button => button.Hindrance() == null);

    static What Button(string operation, string? screen = null) => new(operation, IsText: false, screen, Number: null);

    public IEnumerable<PlayedLevel> Play(int first, int last)
    {
        if (first > 1) SkipTo(first);
        PlayedLevel played;
        do
        {
            yield return played = PlayLevel();
            if (played.Deaths < MostDefeats) continue;
            PaperLevel.Win(home);
            StoryLevel.Select(played.Number + 1);
        }
        while (played.Number < last && Scenes.IsLoaded(GameUtils.MenuSceneName));
    }

    public IEnumerable<PlayedLevel> AnswerCalls(int campaignLevel)
    {
        SkipTo(campaignLevel, Account.GetOperationUnlockLevel());
        home.Gifts.AnswersCalls = false;
        GameStorage.DeleteKey(OperationController.KEY);
        OperationController.Clear();
        foreach (var call in OperationController.GetAvailableOperations())
            yield return PlayLevel(new() { Player = number, Number = (int)call.difficulty, Name = $"{call.difficulty}",
                Power = GameUtils.GetCombatPower(), Asked = call.GetRecommendedCP() }, () =>
            {
                NewGamePreparation.PrepareNewGame(PlayType.OPERATION);
                OperationController.SelectOperation(call.id!);
                OperationController.SaveData();
                SceneLoader.LoadGameScene();
            });
    }

    /// <summary>Plays several raids. If the player is too weak for the next raid, the player first wins levels of the story.</summary>
    public IEnumerable<PlayedLevel> GoOnRaids(int first, int last)
    {
        SkipTo(1);
        var level = 1;
        for (var step = first - 1; step < last; step++)
        {
            var difficulty = RaidController.GetDifficulty(step);
            for (; GameUtils.GetCombatPower() < difficulty.GetRecommendedCP() && level < StoryLevel.Count; level++)
            {
                StoryLevel.Select(level);
                PaperLevel.Win(home);
            }
            RaidController.GetData().selectedDifficultyIndex = step;
            yield return PlayLevel(new()
            {
                Player = number, Number = step + 1, Name = difficulty.GetTitle(), Power = GameUtils.GetCombatPower(),
                Asked = difficulty.GetRecommendedCP(),
            }, static () =>
            {
                NewGamePreparation.PrepareNewGame(PlayType.RAID);
                RaidController.GenerateInstance(boosted: false);
                RaidController.SaveData();
                SceneLoader.LoadGameScene();
            });
        }
    }

    /// <summary>Climbs a whole tower. Each try costs a keycard, so the player is given one before each try.</summary>
    public IEnumerable<PlayedLevel> Climb(int campaignLevel)
    {
        SkipTo(campaignLevel, Account.GetConfig().unlock_lvl_expeditions);
        while (ExpeditionController.IsAvailable() && !ExpeditionController.IsCompleted())
        {
            var (floor, level) = (ExpeditionController.GetCurrentLevel(), ExpeditionController.GetCurrentEnemyLevel());
            yield return PlayLevel(new()
            {
                Player = number, Number = floor + 1, Name = $"Enemy lv {level}", Power = GameUtils.GetCombatPower(),
                Asked = EnemyStats.GetCombatPower(EnemyType.ShieldBully, level, offset: 1),
            }, static () =>
            {
                ExpeditionController.GetData().availableEntries = 1;
                ExpeditionController.LevelStart();
            });
            if (ExpeditionController.GetCurrentLevel() == floor) ExpeditionController.Test_FinishLevel();
        }
    }

    /// <summary>Brings the player to a level of the campaign. The earlier levels are won in a quick simulation.</summary>
    void SkipTo(int campaignLevel, int leastAccountLevel = 1)
    {
        TutorialFlow.ForceMainComplete();
        GameController.LoadMenuScene();
        game.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName), within: 10);
        for (var number = 1; number <= campaignLevel; number++)
        {
            StoryLevel.Select(number);
            if (number < campaignLevel) PaperLevel.Win(home);
        }
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        while (Account.GetLevel() < leastAccountLevel) Account.GainXP(Account.GetCurrentGoalXP());
    }

    public PlayedLevel PlayLevel(int tries = MostDefeats)
    {
        var isTutorial = TutorialFlow.IsInTutorialLevel();
        return PlayLevel(new()
        {
            Player = number, Number = isTutorial ? 0 : CampaignProgress.GetGlobalLevelIndex(),
            Name = isTutorial ? "Tutorial" : CampaignProgress.GetLevelName(),
            Power = GameUtils.GetCombatPower(), Asked = CampaignProgress.GetCurrentAreaConfig().GetRecommendedCP(CampaignProgress.GetCurrentLevel()),
        }, EnterNext, tries);
    }

    /// <summary>Plays a call, a raid or a floor of the tower. The player has only one try.</summary>
    public PlayedLevel GoOut(string name, Action enter) =>
        PlayLevel(new() { Player = number, Number = 0, Name = name, Power = GameUtils.GetCombatPower(), Asked = 0 }, enter, tries: 1);

    void EnterNext()
    {
        if (TutorialFlow.GetStep() == TutorialStep.START_GAME) hand.Press(Button("OnStartButton"));
        else GameScene.Play();
    }

    PlayedLevel PlayLevel(PlayedLevel played, Action enter, int tries = MostDefeats)
    {
        home.News.Clear();
        home.Opened.Clear();
        try
        {
            while (played.Deaths < tries && !TryLevel(played, enter)) played.Deaths++;
            if (played.Deaths == MostDefeats) played.Faults.Add($"The player has lost {MostDefeats} times.");
        }
        catch (StepFailure failure)
        {
            played.Faults.Add(failure.Message);
        }
        played.Faults.AddRange(game.TakeErrors());
        played.News.AddRange(home.News);
        foreach (var loot in home.Opened) played.Add(loot);
        played.Belongings = PaperLevel.DescribeBelongings();
        return played;
    }

    bool TryLevel(PlayedLevel played, Action enter)
    {
        var (wallet, owned) = (CurrencyWallet.GetData(), Inventory.GetWeapons().Count);
        var scrap = CurrencyWallet.GetTotalScrap();
        if (!Scenes.IsLoaded(GameUtils.GameSceneName)) enter();
        if (!game.Until(static () => SceneReferences.LevelController is { stageLoaded: true }, within: 10))
            throw new StepFailure("The level does not begin.");
        LeaveLift();
        var player = SceneReferences.Player!;
        if (isSpared) player.preHitHandlers.Add(this);
        player.OnClampedDamageTaken += (damage, hit, _) => played.Hurt(damage / player.maxHealth, hit.owner);
        var began = game.Now;
        if (Fumbler != null) Fumbler.FumbleThroughRun();
        else new Fighter(game, reaction: ReactionSeconds).Fight(null);
        var isWon = SceneReferences.LevelController is { runData.win: true };
        if (!isWon && SceneReferences.LevelController?.currentStage is { } stage)
            played.FellIn.Add((stage.GetID(), string.Join(" + ", AtHome.Carried.ConvertAll(static weapon => weapon.weaponID))));
        played.Seconds += game.Now - began;
        ComeHome();
        played.Cash += CurrencyWallet.GetCash() - wallet.cash;
        played.Scrap += CurrencyWallet.GetTotalScrap() - scrap;
        played.Weapons += Inventory.GetWeapons().Count - owned;
        home.Look();
        home.Pass((game.Now - began) * PaperFight.Unhurried / 3600 + (isWon ? HomeHoursAfterVictory : PaperLevel.HomeHoursAfterDefeat));
        // The robot has spent its loot without the menu's screens, so it must send the changes to the cloud itself.
        CloudController.SetDirtyOffline(true);
        return isWon;
    }

    bool IPreHitHandler.HandlePreHit(Actor actor, HitInfo hit)
    {
        if (actor.GetHealthPercentage() < HealedBelow) actor.Heal(actor.maxHealth, showNumber: false);
        return false;
    }

    /// <summary>Spins the wheel in a tower's lift, because the stage starts only after that. Does nothing outside the tower.</summary>
    void LeaveLift() => game.Until(() =>
    {
        if (Stage.startHolders.Count > 0 && Array.Find(waysThroughLift, IsUsable) is { } way) hand.Press(way);
        return Stage.startHolders.Count == 0;
    }, within: 30);

    public void SkipRun()
    {
        for (Stage? last = null; SceneReferences.LevelController is { runData.finished: false } level; last = level.currentStage)
        {
            if (!game.Until(() => level.stageLoaded && level.currentStage != last, within: 10))
                throw new StepFailure("The next stage does not come.");
            LeaveLift();
            SceneReferences.GameController!.QuickCompleteStageWithLoot();
        }
    }

    /// <summary>Goes through the screens after a run, and all popups of the menu. Returns what was new in the menu.</summary>
    public List<string> ComeHome()
    {
        for (var end = game.Now + LongestEndSeconds; !Scenes.IsLoaded(GameUtils.MenuSceneName); game.Frame())
        {
            if (game.Now > end) throw new StepFailure($"The screens at the end of the run do not lead home.\n{Page.Describe()}");
            if (Array.Find(waysHome, IsUsable) is not { } way) continue;
            hand.Press(way);
            game.Until(() => !IsUsable(way), within: 1);
        }
        var news = homecoming.GoThrough();
        home.News.AddRange(news);
        return news;
    }
}
