namespace Robot;

/// <summary>Measures what each ultimate achieves, by playing the same fights without and with it.</summary>
static class UltimateTrials
{
    const int CampaignLevel = 100;

    /// <summary>How many levels the enemies are above those of the agent's campaign level. Weaker enemies would fall before an ultimate is over.</summary>
    const int LevelsAbove = 12;

    /// <summary>In 120 calls there are only about 70 fights. Then an ultimate seems to help more or less than it does, by up to 4 %.</summary>
    const int Calls = 360;

    /// <summary>As long as the longest ultimate lasts.</summary>
    const float MeasuredSeconds = 8;

    const int Crowd = 5;
    const float Near = 10;

    const float LongestWait = 60;
    const float LeastAddedHarm = 0.1f;
    const float LeastPrevented = 0.5f;
    const float ThinkingSeconds = 0.35f;

    static readonly DateTime someDay = new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);

    public static int Run(string? only) => Trials.Run(only,
        "Each fight is played without the agent's ultimate, and with it.\n"
        + "                 health that enemies lose   damage to agent (1 = full health)\n"
        + "agent      fights     without        with          without        with", FindAgents(), Try);

    static List<AgentId> FindAgents()
    {
        using var game = Quellmark.Start();
        return [.. Database.ReferenceItems.agents.Where(static agent => agent.ultimate != null).Select(static agent => agent.id)];
    }

    static (string Line, string? Fault) Try(AgentId id)
    {
        var fights = Enumerable.Range(1, Calls).Select(call => (Without: Fight(id, call, isUsed: false), With: Fight(id, call, isUsed: true)))
            .Where(static fight => fight is { Without: not null, With: not null }).ToList();
        if (fights.Count == 0) return ($"{id}", "never had enough enemies around it");
        Outcome without = Average(fights.Select(static fight => fight.Without!)), with = Average(fights.Select(static fight => fight.With!));
        var isWorthIt = with.EnemyLoss >= without.EnemyLoss + LeastAddedHarm || with.AgentLoss <= without.AgentLoss * (1 - LeastPrevented);
        return ($"{id,-11}{fights.Count,6}{without.EnemyLoss,12:0%}{with.EnemyLoss,12:0%}{without.AgentLoss,17:0.00}{with.AgentLoss,12:0.00}",
            isWorthIt ? null : "changes the fight too little");
    }

    static Outcome Average(IEnumerable<Outcome> fights) =>
        new(fights.Average(static fight => fight.EnemyLoss), fights.Average(static fight => fight.AgentLoss));

    /// <summary>The health that each side lost in a fight.</summary>
    /// <param name="EnemyLoss">the share of the enemies' health, from 0 to 1</param>
    /// <param name="AgentLoss">1 is the agent's full health. The loss can be greater, because the agent is healed all the time.</param>
    sealed record Outcome(float EnemyLoss, float AgentLoss);

    static Outcome? Fight(AgentId id, int call, bool isUsed)
    {
        using var game = new Session(new(null, "", call, 1280, 720, HasWindow: false, new() { DeviceTime = someDay }));
        EnterHardestCall(game, id, call);
        var agent = SceneReferences.Player!;
        var lost = 0f;
        agent.OnClampedDamageTaken += (damage, _, _) => lost += damage / agent.maxHealth;
        game.Played += () => agent.health = agent.maxHealth;
        var fighter = new Fighter(game, knowsAll: true);
        fighter.Fight(LongestWait, IsInTheThick);
        if (!IsInTheThick()) return null;

        List<Enemy> enemies = [.. GameUtils.GetLivingEnemies()];
        var whole = enemies.Sum(static enemy => enemy.health);
        lost = 0;
        var end = Time.Now + MeasuredSeconds;
        if (isUsed) Use(game, (UltimateBase)agent.ultimate!);
        fighter.Fight(MeasuredSeconds * 2, () => Time.Now >= end);
        return new(1 - enemies.Sum(static enemy => enemy.Exists() && enemy.alive ? enemy.health : 0) / whole, lost);

        bool IsInTheThick() => GameUtils.GetLivingEnemies().Count(enemy => enemy.attackTarget == agent
            && Vector3.Distance(enemy.Object.Position, agent.Object.Position) < Near) >= Crowd;
    }

    static void EnterHardestCall(Session game, AgentId id, int turn)
    {
        TutorialFlow.ForceMainComplete();
        GameStorage.Save(new DebugUI.Data { forceHaveUltimate = true });
        game.Open();
        game.Until(static () => ServerClock.IsSynchronised, within: 10);
        GameController.LoadMenuScene();
        game.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName), within: 10);
        WorldController.SelectLevel(CampaignLevel);
        while (Account.GetLevel() < Account.GetOperationUnlockLevel()) Account.GainXP(Account.GetCurrentGoalXP());
        var beaten = WorldController.GetSelectedAreaConfig().GetEnemyLevelForLevel(WorldController.GetSelectedLevel()) + LevelsAbove;
        Account.GetStats().RecordMaxClearedEnemyLevel(beaten, PlayType.STORY);
        Account.GetStats().RecordMaxNonSkulledClearedEnemyLevel(beaten, PlayType.STORY);
        var items = ItemController.Instance!;
        if (!items.inventory.HasAgent(id)) items.inventory.UnlockAgent(id, raise: false, isNew: false);
        items.equipment.SetActiveAgentById(id, raise: false);
        Outfit.Wear(turn, static weapon => weapon.IsSingleShotCategory());
        GameStorage.DeleteKey(OperationController.KEY);
        OperationController.Clear();
        NewGamePreparation.PrepareNewGame(PlayType.OPERATION);
        OperationController.SelectOperation(OperationController.GetAvailableOperations()[^1].id!);
        OperationController.SaveData();
        SceneLoader.LoadGameScene();
        if (!game.Until(static () => SceneReferences.LevelController is { stageLoaded: true }, within: 10))
            throw new StepFailure("The call does not begin.");
    }

    /// <summary>Charges the ultimate and uses it. If it needs targets, the robot taps on one enemy after the other.</summary>
    static void Use(Session game, UltimateBase ultimate)
    {
        var place = ultimate.Object.Position;
        List<Enemy> next = [];
        ultimate.SetCharge(1);
        do
        {
            ultimate.OnClick();
            while (ultimate.GetInfoText() != null)
            {
                if (next.Count == 0) next.AddRange(GameUtils.GetLivingEnemies().Where(static enemy => IsInTheMiddle(enemy.Object.Position)));
                if (next.MinBy(enemy => Vector3.Distance(enemy.Object.Position, place)) is { } chosen) place = chosen.Object.Position;
                next.RemoveAll(enemy => enemy.Object.Position == place);
                PointAt(game, place);
            }
            game.PlayReal(ThinkingSeconds);
        }
        while (ultimate.active && ultimate.ClickableWhenActive());
    }

    /// <summary>True if the robot can tap on this place. Near the edges of the screen it could hit a button instead.</summary>
    static bool IsInTheMiddle(Vector3 place) =>
        SceneReferences.CameraController!.cam.WorldToViewport(place) is { X: > 0.2f and < 0.8f, Y: > 0.2f and < 0.8f };

    static void PointAt(Session game, Vector3 place)
    {
        var at = SceneReferences.CameraController!.cam.WorldToScreen(place);
        Input.Post(new PointerEvent(PointerPhase.Down, 0, new(at.X, at.Y)));
        game.PlayReal(ThinkingSeconds);
        Input.Post(new PointerEvent(PointerPhase.Up, 0, new(at.X, at.Y)));
        game.Frame();
    }
}
