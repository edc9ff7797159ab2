namespace Game;

/// <summary>A place where a box may stand.</summary>
public sealed class LootboxSpot : Component
{
    static readonly int[] KIND_WEIGHTS = [75, 7, 3, 15];
    static readonly LootboxKind[] KIND_CHOICES = [LootboxKind.REGULAR, LootboxKind.GEM, LootboxKind.AGENT_CARDS, LootboxKind.WEAPON_SCRAP];

    public Lootbox? createdLootbox;

    public static bool ShouldSpawnLootbox()
    {
        var level = SceneReferences.LevelController!;
        return BattleRules.Current.forceLootboxes || (level.gameMode.IsForLoot
            ? level.IsLastStage()
            : level.gameMode.PaysOnTheWay && (GameController.GetData().lootboxCooldown == 0 || TutorialFlow.IsInTutorialLevel()));
    }

    /// <param name="random">from the stage's seed, so that a repeated stage has the same box</param>
    public Lootbox Create(MersenneTwister random)
    {
        var isOperation = LootboxOperations.ShouldReplace();
        var kind = isOperation ? LootboxKind.OPERATION : ChooseKind(random);
        AnalyticsEvents.SendEvent_chest_obtained(isOperation ? "lootbox_operations" : $"lootbox_{kind}", AnalyticsEvents.GetAnalyticsContext());
        if (!isOperation && kind == LootboxKind.OPERATION) kind = LootboxKind.REGULAR;
        var box = LootboxRecipe.Build(kind);
        box.Parent = Object.Parent;
        box.Position = Object.Position;
        box.Rotation = Object.Rotation;
        return createdLootbox = box.Wake().Get<Lootbox>()!;
    }

    /// <summary>Chooses the kind of the next box. The player's first boxes come in a fixed order, all others are random.</summary>
    static LootboxKind ChooseKind(MersenneTwister random)
    {
        var order = Utils.JsonWrap<int>.FromJson(Corvane.gameConfig.lc_lootbox_order);
        var index = GameController.GetData().lootboxOrderIndex;
        var kind = index < order.Length ? (LootboxKind)order[index] : Utils.WeightedRandom([.. KIND_WEIGHTS], [.. KIND_CHOICES], random);
        return BattleRules.Current switch
        {
            { forceAgentLootboxes: true } => LootboxKind.AGENT_CARDS,
            { forceScrapLootboxes: true } => LootboxKind.WEAPON_SCRAP,
            { forceGemLootboxes: true } => LootboxKind.GEM,
            _ => kind,
        };
    }
}
