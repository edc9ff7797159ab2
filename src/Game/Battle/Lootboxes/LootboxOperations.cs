namespace Game;

/// <summary>The box at the end of an operation. It is locked until all enemies of the stage are dead.</summary>
public sealed class LootboxOperations : Lootbox
{
    const float HighestTick = 2.5f;

    /// <summary>Returns true in an operation, where this box replaces the boxes of all other kinds.</summary>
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
