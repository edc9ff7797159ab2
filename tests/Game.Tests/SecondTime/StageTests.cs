namespace Game.Tests;

public sealed class StageTests : IDisposable
{
    static readonly string[] harmless =
    [
        ".charge",                                                      // of the ultimate: is kept from stage to stage
        ".targetPointPlace", ".invulnerableUntil",                      // of the last fall and the last dash
        ".near",                                                        // found anew before each use
        ".Body.Position", ".Body.Rotation",                             // of a weapon: follow the agent's pose
        "Range.Rotation", "Ring.Rotation", "Line.Rotation",             // of rings that turn for ever
    ];

    readonly string saves = Directory.CreateTempSubdirectory("saves").FullName;

    public static TheoryData<AgentId> Agents =>
        [.. ContentLibrary.Game.All<AgentData>().Where(static agent => agent.allowedInGame).Select(static agent => agent.id)];

    public void Dispose() => Directory.Delete(saves, recursive: true);

    static Player Player => SceneReferences.Player!;

    static Stage Stage => SceneReferences.LevelController!.currentStage!;

    /// <summary>
    /// In the first stage the agent uses the ultimate, falls, and is revived. Nothing of this may be left in the second stage, before and during the
    /// next ultimate.
    /// </summary>
    [Theory]
    [MemberData(nameof(Agents))]
    public void AStageBehindTheGateEqualsTheSameStageAfterAStart(AgentId agent)
    {
        List<Memory> used;
        using (var game = Quellmark.Start(saves, seed: 1))
        {
            TutorialFlow.ForceMainComplete();
            game.EnterMenu();
            Learn(agent);
            NewGamePreparation.PrepareNewGame(PlayType.STORY);
            // In the first stage of a level the agent is not revived.
            GameStorage.Save(new LevelController.Data { stageIndex = 1 });
            game.EnterLevel();
            Begin(game);
            UseUltimate(game);
            game.Until(static () => Player.ultimate is UltimateBase { active: false }, within: 10);
            Fall(game);
            var first = Stage;
            first.FinishStage();
            Assert.True(game.Until(() => SceneReferences.LevelController is { stageLoaded: true, currentStage: { } next } && next != first));
            used = PlayStage(game);
            game.Kill();
        }
        var (created, other) = (Resume(later: 0), Resume(later: 1.3f));
        var wrong = used.SelectMany((moment, i) => moment.Compare(created[i], other[i], slack: 0.03f))
            .Where(static old => !harmless.Any(old.Contains)).Distinct().ToList();
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    List<Memory> Resume(float later)
    {
        using var game = Quellmark.Start(saves, seed: 1);
        game.Run(later);
        game.EnterLevel();
        var seen = PlayStage(game, later);
        game.Kill();
        return seen;
    }

    static List<Memory> PlayStage(GameProcess game, float later = 0)
    {
        Begin(game);
        game.Run(2 + later);
        return [new(Stage.Object, seenOnly: true), .. UseUltimate(game)];
    }

    /// <summary>Waits until the agent has arrived, and removes the enemies: their fight would be another one each time.</summary>
    static void Begin(GameProcess game)
    {
        Assert.True(game.Until(static () => Stage.state == StageState.STARTED));
        foreach (var enemy in Stage.enemies) enemy.Object.DestroyNow();
        Stage.enemies.Clear();
        Player.SetTargetingActive(true);
    }

    static void Fall(GameProcess game)
    {
        var panel = SceneReferences.UIDirector!.GetPanel<RevivePanel>()!;
        Player.LostAllHealth();
        Assert.True(game.Until(() => panel.IsInteractable));
        game.Run(1);
        CurrencyWallet.SetGems(Corvane.gameConfig.general_revive_price);
        panel.OnReviveButtonGems();
        game.Run(8);
        Assert.True(Player.alive);
    }

    static List<Memory> UseUltimate(GameProcess game)
    {
        List<Memory> seen = [];
        Memory.RepeatChance();
        Player.ultimate!.SetCharge(1);
        for (var press = 0; press < 6; press++)
        {
            Player.ultimate.OnClick();
            game.Run(0.3f);
            seen.Add(new(Player.Object, seenOnly: true));
        }
        return seen;
    }

    static void Learn(AgentId id)
    {
        var items = ItemController.Instance!;
        items.inventory.UnlockAgent(id, raise: false, isNew: false);
        items.equipment.SetActiveAgentById(id, raise: false);
        var agent = items.equipment.GetActiveAgent()!;
        agent.level = 50;
        agent.SelectEnhancement(agent.GetData()!.enhancementTiers.FindIndex(static tier => tier.label == EnhancementTierLabel.ULTIMATE), 0);
        items.inventory.Save();
        items.equipment.Save();
    }
}
