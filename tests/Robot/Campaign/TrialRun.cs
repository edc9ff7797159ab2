/*
 * Drives one game session from loading the level to the end of the fighting, and collects
 * measurements and faults. The static Play builds the run; the private Play enters the level,
 * attaches the handlers and lets a Fighter fight. Meanwhile the game's Played event calls Look,
 * which opens and closes a StageFight for each stage and keeps the referee in step with it. The
 * referee reports back through Tell, which takes the stage and time from fight.
 */
namespace Robot;

/// <summary>
/// Plays a trial, which is one run through a level of the campaign. The robot usually knows where all enemies stand. When the
/// agent has lost more than half of its health, it is healed before the next hit.
/// </summary>
sealed class TrialRun : IPreHitHandler
{
    const float LongestStage = 240;

    const float HealsBelow = 0.5f;

    /// <summary>
    /// Each run gets the same device time, so results don't depend on the day of the test.
    /// </summary>
    static readonly DateTime someDay = new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);

    readonly Session game;
    readonly Referee referee;
    /// <summary>
    /// Null while no stage is being fought.
    /// </summary>
    StageFight? fight;

    TrialRun(Trial trial, Session game)
    {
        (Trial, this.game) = (trial, game);
        referee = new(game, Tell);
    }

    public Trial Trial { get; }

    public List<StageFight> Fights { get; } = [];

    public List<string> Faults { get; } = [];

    public static TrialRun Play(Trial trial)
    {
        using var game = new Session(new(null, "", trial.Seed, 1280, 720, HasWindow: false, new() { DeviceTime = someDay }));
        var run = new TrialRun(trial, game);
        try
        {
            run.Play();
        }
        catch (StepFailure failure)
        {
            // A failure ends the run but doesn't reach the caller, who still gets what was
            // collected until then.
            run.Tell(failure.Message);
        }
        return run;
    }

    void Play()
    {
        WorldController.SelectLevel(Trial.Level);
        EnterLevel();
        if (Trial.Weapon is { } weapon) Outfit.Wear(weapon);
        else Outfit.Wear(Trial.Level);
        // The level is entered again once the outfit is on. The handlers are added after this, so
        // that they go to the player and level controller of the second entry.
        EnterLevel();
        SceneReferences.Player!.preHitHandlers.Add(this);
        SceneReferences.Player.OnClampedDamageTaken += (damage, _, _) => fight?.Hurt(damage);
        SceneReferences.LevelController!.OnEnemyAdded += Follow;
        game.Played += Look;
        (Trial.Weapon == null ? new Fighter(game, knowsAll: true) : new(game, reaction: CareerPlayer.ReactionSeconds)).Fight(null);
        // Closes the last fight if its stage has ended since the last look.
        Look();
    }

    void EnterLevel()
    {
        TutorialFlow.ForceMainComplete();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        // Must be added before the load starts, or the scene could be loaded without its game mode
        // being replaced.
        if (Trial.Stages.Length > 0) Scenes.Loaded += ChooseStages;
        var load = Scenes.Load(GameUtils.GameSceneName);
        if (!game.Until(() => load.IsDone && SceneReferences.LevelController!.stageLoaded, within: 10))
            throw new StepFailure($"The level does not begin. {string.Join("\n", game.TakeErrors())}");
        Scenes.Loaded -= ChooseStages;
    }

    void ChooseStages(Scene _)
    {
        var level = SceneReferences.LevelController!;
        level.gameMode = new ChosenStages(level.gameMode, Trial.Stages);
    }

    void Follow(Enemy enemy)
    {
        fight?.Follow(enemy);
        referee.Follow(enemy);
    }

    void Look()
    {
        if (SceneReferences.LevelController is not { } level) return;
        // Ending comes before beginning, so a single look can close one stage and open the next.
        if (fight != null && level.currentStage is not { state: StageState.STARTED }) EndFight();
        if (fight == null && level is { stageLoaded: true, currentStage: { state: StageState.STARTED } stage })
        {
            referee.Begin(stage);
            fight = new(stage);
        }
        referee.Look();
        fight?.Look();
        // The static Play turns this into a fault. The unfinished fight isn't in Fights, but it is
        // still set, so Tell can name its stage.
        if (fight?.Seconds > LongestStage) throw new StepFailure($"After {LongestStage} s the stage still goes on, with "
            + $"{string.Join(", ", GameUtils.GetLivingEnemies().Select(static left => $"{left.type} at {left.Object.Position:0.0}"))}.\n"
            + $"The agent has {string.Join(" and ", SceneReferences.Player!.weapons.Where(static slot => !slot.IsEmpty)
                .Select(static slot => slot.weapon!.weaponID))}. {new Battlefield().Describe()}");
    }

    void EndFight()
    {
        fight!.End();
        // The fight must stay set until this call is over, so that faults found here carry its
        // stage and time.
        referee.End(fight.Seconds);
        Fights.Add(fight);
        fight = null;
    }

    bool IPreHitHandler.HandlePreHit(Actor actor, HitInfo hit)
    {
        // Healing doesn't lower the measured loss: StageFight adds up the hits, so its Damage can
        // go above 1.
        if (actor.GetHealthPercentage() < HealsBelow) actor.Heal(actor.maxHealth, showNumber: false);
        return false;
    }

    void Tell(string fault) => Faults.Add(fight == null
        ? $"level {Trial.Level}: {fault}"
        : $"level {Trial.Level}, stage {fight.Id}, after {fight.Seconds:0} s: {fault}");
}
