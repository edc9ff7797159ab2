namespace Robot;

/// <summary>One level of a career, with all tries.</summary>
sealed class PlayedLevel
{
    /// <summary>The player's number, which is also the seed.</summary>
    public required int Player { get; init; }

    /// <summary>The level's number in the whole campaign; 0 is the tutorial level.</summary>
    public required int Number { get; init; }
    public required string Name { get; init; }

    /// <summary>The player's combat power at the start.</summary>
    public required int Power { get; init; }

    /// <summary>The combat power that the level recommends.</summary>
    public required int Asked { get; init; }

    /// <summary>How many tries the player lost.</summary>
    public int Deaths { get; set; }

    /// <summary>Seconds of fighting, over all tries.</summary>
    public float Seconds { get; set; }

    /// <summary>The health that was lost over all tries. 1 is the agent's whole health.</summary>
    public float LivesLost { get; set; }

    /// <summary>The part of <see cref="LivesLost"/> that each kind of enemy caused.</summary>
    public Dictionary<string, float> Harm { get; } = [];

    /// <summary>The stages in which the agent fell, and its weapons there.</summary>
    public List<(int Stage, string Weapons)> FellIn { get; } = [];

    // Loot of the level, and of the chests that were opened after it.

    public int Cash { get; set; }
    public int Scrap { get; set; }
    public int Weapons { get; set; }

    /// <summary>The things that the player used for the first time or upgraded after the level.</summary>
    public List<string> News { get; } = [];

    /// <summary>What the player owns after spending the level's rewards.</summary>
    public string Belongings { get; set; } = "";

    /// <summary>Unhandled errors, and the reasons why the robot could not go on.</summary>
    public List<string> Faults { get; } = [];

    public void Hurt(float share, Actor? by)
    {
        LivesLost += share;
        var name = (by as Enemy)?.type.ToString() ?? "other things";
        Harm[name] = Harm.GetValueOrDefault(name) + share;
    }

    public void Add(LootElement loot)
    {
        if (loot.type == LootType.CASH) Cash += loot.amount;
        if (loot.type == LootType.WEAPON_SCRAP) Scrap += loot.amount;
        if (loot.type == LootType.WEAPON) Weapons++;
    }
}

/// <summary>Plays levels as people do. After each level it goes through the menu and spends its loot.</summary>
/// <param name="number">the player's number, which is also the seed</param>
/// <param name="isSpared">whether the player is healed in time and never loses</param>
sealed class CareerPlayer(Session game, int number, bool isSpared = false, bool isByTheClock = false) : IPreHitHandler
{
    /// <summary>A spared player is healed before a hit if less than this share of its health is left.</summary>
    const float Spared = 0.5f;

    /// <summary>The robot's reaction time, in seconds.</summary>
    const float Reaction = 0.2f;

    /// <summary>After this many defeats the robot reports a fault and gives up the level.</summary>
    const int Patience = 6;

    /// <summary>How many seconds the screens at the end of a run may take.</summary>
    const float LongestEnd = 60;

    static readonly What start = Button("OnPlayButton");

    /// <summary>The buttons that lead home after a run. The robot presses the first one that it can use.</summary>
    static readonly What[] waysHome = [Button("OnThanksButton"), Button("OnNoThanksButton"), Button("OnOpenButtonAd"), Button("OnLoseButton"),
        Button("OnSpinButton"), Button("OnNextButton"),
        Button("OnCloseButton", nameof(GameLoseInternalOperations)), Button("OnCloseButton", nameof(GameLoseInternalExpeditions))];

    /// <summary>In the lift of a tower, the robot spins the wheel once and refuses the second spin.</summary>
    static readonly What[] waysIn = [Button("OnSpinButton", nameof(BoostWheel)), Button("OnNoThanksButton", nameof(BoostWheel))];

    readonly Hand hand = new(game);
    readonly AtHome home = new() { IsByTheClock = isByTheClock };
    readonly Homecoming homecoming = new(game);

    static Inventory Inventory => ItemController.Instance!.inventory;

    /// <summary>Waits until the game has started. A new player starts in a level, every other player at home.</summary>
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
            if (played.Deaths < Patience) continue;
            PaperLevel.Win(home);
            StoryLevel.Select(played.Number + 1);
        }
        while (played.Number < last && Scenes.IsLoaded(GameUtils.MenuSceneName));
    }

    public IEnumerable<PlayedLevel> AnswerCalls(int after)
    {
        SkipTo(after, Account.GetOperationUnlockLevel());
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

    /// <summary>Plays one raid of each difficulty. Before a raid, the player wins levels until it has the recommended power.</summary>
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

    /// <summary>Brings the player to a level of the campaign. Then the player climbs a whole tower, with as many keycards as needed.</summary>
    public IEnumerable<PlayedLevel> Climb(int after)
    {
        SkipTo(after, Account.GetExpeditionsUnlockLevel());
        while (ExpeditionController.IsAvailable() && !ExpeditionController.IsCompleted())
        {
            var (floor, level) = (ExpeditionController.GetCurrentLevel(), ExpeditionController.GetCurrentEnemyLevel());
            yield return PlayLevel(new()
            {
                Player = number, Number = floor + 1, Name = $"Floor of {level}", Power = GameUtils.GetCombatPower(),
                Asked = EnemyStats.GetCombatPower(EnemyType.ShieldBully, level, offset: 1),
            }, static () =>
            {
                ExpeditionController.GetData().availableEntries = 1;
                ExpeditionController.LevelStart();
            });
            if (ExpeditionController.GetCurrentLevel() == floor) ExpeditionController.Test_FinishLevel();
        }
    }

    /// <summary>Brings the player to a level of the campaign. The earlier levels are calculated, not played.</summary>
    /// <param name="first">level of the campaign</param>
    /// <param name="accountLevel">the least level of the account afterwards</param>
    void SkipTo(int first, int accountLevel = 1)
    {
        TutorialFlow.ForceMainComplete();
        GameController.LoadMenuScene();
        game.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName), within: 10);
        for (var number = 1; number <= first; number++)
        {
            StoryLevel.Select(number);
            if (number < first) PaperLevel.Win(home);
        }
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        while (Account.GetLevel() < accountLevel) Account.GainXP(Account.GetCurrentGoalXP());
    }

    /// <param name="tries">after this many defeats the robot gives up</param>
    public PlayedLevel PlayLevel(int tries = Patience)
    {
        var isTutorial = TutorialFlow.IsInTutorialLevel();
        return PlayLevel(new()
        {
            Player = number, Number = isTutorial ? 0 : CampaignProgress.GetGlobalLevelIndex(),
            Name = isTutorial ? "Tutorial" : CampaignProgress.GetLevelName(),
            Power = GameUtils.GetCombatPower(), Asked = CampaignProgress.GetCurrentAreaConfig().GetRecommendedCP(CampaignProgress.GetCurrentLevel()),
        }, EnterNext, tries);
    }

    /// <summary>Plays one try of a run outside the story, such as a call.</summary>
    /// <param name="enter">leads the player from home into the run</param>
    public PlayedLevel GoOut(string name, Action enter) =>
        PlayLevel(new() { Player = number, Number = 0, Name = name, Power = GameUtils.GetCombatPower(), Asked = 0 }, enter, tries: 1);

    /// <summary>Enters the next level. While the tutorial's glove shows a button, the player presses that button.</summary>
    void EnterNext()
    {
        if (TutorialFlow.GetStep() == TutorialStep.START_GAME) hand.Press(Button("OnStartButton"));
        else GameScene.Play();
    }

    PlayedLevel PlayLevel(PlayedLevel played, Action enter, int tries = Patience)
    {
        home.News.Clear();
        home.Opened.Clear();
        try
        {
            while (played.Deaths < tries && !TryLevel(played, enter)) played.Deaths++;
            if (played.Deaths == Patience) played.Faults.Add($"The player has lost {Patience} times.");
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

    /// <returns>whether the player has won</returns>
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
        new Fighter(game, reaction: Reaction).Fight(null);
        var isWon = SceneReferences.LevelController is { runData.win: true };
        if (!isWon)
            played.FellIn.Add((SceneReferences.LevelController!.currentStage!.GetID(),
                string.Join(" + ", AtHome.Carried.ConvertAll(static weapon => weapon.weaponID))));
        played.Seconds += game.Now - began;
        ComeHome();
        played.Cash += CurrencyWallet.GetCash() - wallet.cash;
        played.Scrap += CurrencyWallet.GetTotalScrap() - scrap;
        played.Weapons += Inventory.GetWeapons().Count - owned;
        home.Look();
        home.Pass((game.Now - began) * PaperFight.Unhurried / 3600 + (isWon ? PaperLevel.FirstLookAround : PaperLevel.Again));
        // Normally the game's screens call this, but the robot spends its loot without them.
        CloudController.SetDirtyOffline(true);
        return isWon;
    }

    bool IPreHitHandler.HandlePreHit(Actor actor, HitInfo hit)
    {
        if (actor.GetHealthPercentage() < Spared) actor.Heal(actor.maxHealth, showNumber: false);
        return false;
    }

    /// <summary>In the lift of a tower, the robot must spin the wheel of boosts before the stage starts.</summary>
    void LeaveLift() => game.Until(() =>
    {
        if (Stage.startHolders.Count > 0 && Array.Find(waysIn, IsUsable) is { } way) hand.Press(way);
        return Stage.startHolders.Count == 0;
    }, within: 30);

    /// <summary>Wins the remaining stages without a fight, with their usual loot.</summary>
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

    /// <summary>Goes through the screens at the end of a run, and all popups of the menu.</summary>
    /// <returns>what was new at home</returns>
    public List<string> ComeHome()
    {
        for (var end = game.Now + LongestEnd; !Scenes.IsLoaded(GameUtils.MenuSceneName); game.Frame())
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
