/*
 * Holds the sounds of battles and menus in named slots, and looks up single effects by name.
 * SoundLibrary fills the slots from the catalogue's JSON record, whose keys are the field names.
 * Find does not use the slots: it asks the content library for an effect by the effect's own name.
 */
namespace Game;

/// <summary>Sounds for battles and menus. Each field is named after the moment at which its sound plays.</summary>
[ContentOf("catalogues/Sounds.json")]
public sealed class Sounds
{
    /// <summary>
    /// AnimationSound compares the text of animation events with these two names, so renaming one
    /// affects the events as well as the catalogue.
    /// </summary>
    public SoundGroup? enemyAlerted, killSuccess;

    /// <summary>
    /// A slot that the record does not mention stays null.
    /// </summary>
    public SoundEffect? clickFastDown, levelCompleteUiSound, levelLoseUiSound, defaultPopup, click, uiWeaponSelect,
        uiWeaponReloaded, cashReachPlayer, cashSpawn, cashCollision, playerHurt, playerInDanger, hitCritical,
        hitShield, stageArrive, elevatorButton, audioSettingsTest,
        completeChestApper, lootboxOpen, lootboxLocked, lootboxOpenOperations, lootboxInitOpenOperations, lootboxUITick,
        lootboxUITickOperations, lootboxUIStart, lootboxUIStop, LootBoxBeamOperations, getCashPopup, getGemsPopup,
        forceReload, reviveTimer, revive, operationTitlePopup, miniBossHeader, teleport1, teleport2, spinBatHit,
        spawnEnemies, soulReachSpawnPoint, soulFly, lootSpawnGun, lootSpawnGem, lootSpawnWrench, lootSpawnAgentCard,
        lootSpawnScrap, lootStartFlyingGun, lootStartRb, lootReachPlayerScrap, lootReachPlayerAgentCard, lootReachPlayerGun,
        lootReachWrench, healthPickup, gemPickup, healthSpawn, lootCollisionGun, lootCollisionWrench, lootCollisionPlate,
        exeptionalLootAddon, rareLootAddon, epicLootAddon, spinInit, spinReward, spinBleep, preSpinBleep, menuOpsPopup,
        gambleLayoutAppear, completionRewardsLayoutAppear, completionRewardCellOps, wheelSpinInit, wheelSpinReward,
        wheelSpinRewardPart2, showWheel, tickingBleed, modStunnedIn, modStunnedOut, playerModDamageBuffIn,
        playerModDamageBuffOut, ultimateCharged, cellShow, cellFly, cellLand;

    public static SoundEffect? Find(string? name)
    {
        // A missing name counts as no sound wanted and gives null quietly; only a name that
        // matches no effect is logged.
        if (string.IsNullOrEmpty(name)) return null;
        var effect = ContentLibrary.Game.Get<SoundEffect>(name);
        if (effect == null) Log.Warning($"There is no sound {name}.");
        return effect;
    }
}
