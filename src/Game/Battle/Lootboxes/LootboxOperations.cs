namespace Game;

/// <summary>The box at the end of an operation: locked until no enemy of the stage is left.</summary>
public sealed class LootboxOperations : Lootbox
{
    const float HighestTick = 2.5f;

    /// <summary>Whether this box takes the place of all other boxes, as it does in operations.</summary>
    public static bool ShouldReplace() => SceneReferences.LevelController!.gameMode.IsForLoot;

    protected override bool IsLocked() => SceneReferences.LevelController?.currentStage is { } stage && !stage.AreAllEnemiesDead();

    protected override bool IsOpenable() => base.IsOpenable() && !IsLocked();

    protected override void ShowOpenableFX() => SceneReferences.Sounds.LootBoxBeamOperations?.Play();

    protected override void DropLoot()
    {
        SceneReferences.DropController?.CreateLootboxOperationsDrop(this);
        SceneReferences.Sounds.lootboxOpenOperations?.Play();
    }

    protected override void PlayFillSFX()
    {
        if (IsLocked())
        {
            SceneReferences.Sounds.lootboxLocked?.Play();
            return;
        }
        SceneReferences.Sounds.lootboxInitOpenOperations?.Play();
        Tick(SceneReferences.Sounds.lootboxUITickOperations, HighestTick);
    }
}
