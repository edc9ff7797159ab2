/*
 * Holds the sound effects of the menus, one per slot, and muffles the menu music while something
 * else should stand out. SoundLibrary creates the object and fills the slots by reflection from
 * the catalogue's JSON record. The muffling methods all end in Turn, which moves one cutoff
 * setting of the shared mixer.
 */
namespace Game;

[ContentOf("catalogues/MenuSounds.json")]
public sealed class MenuSounds
{
    /// <summary>
    /// Seconds is the length of each turn, and the other two are cutoffs in Hz. Deep is the lower
    /// one, so it muffles more than Muffled.
    /// </summary>
    const float Seconds = 1, Deep = 500, Muffled = 1500;

    /// <summary>
    /// The field names are the keys of the JSON record, so their spelling must match it exactly; a
    /// key without a field stops the loading with an exception. A slot that the record leaves out
    /// stays null, so callers must expect null.
    /// </summary>
    public SoundEffect? testSound, clickMove, click, inventoryClick, clickFast, clickFastDown, defaultPopup,
        defaultPopupWhoosh, defaultPopupQuick, backButton, openInfo, swapWeaponInInfo, lockToggle, settingsOpen,
        settingsClose, invAddonClick, StartAddonClick, shopAddonClick, opsAddonCLick, lockedTile, boostCardBleep,
        boostCardInit, agentShardSelect, boostChestRewardSeq, craftInit, craftResultAppear, craftResultBlockApper,
        craftViewSelectPopup, craftValueUpdate, craftPanelOpen, craftPanelClose, countCombatPower, xpSpawn, xpCount,
        flyingGemsReach, flyingCashReach, flyingElemementSpawn, flyingRaidTicketsSpawn, flyingRaidTicketsReach,
        agentShardsSelectionOpen, worldUnlocked, episodeUnlocked, episodeLockBreak, getGemsPopup, getCashPopup,
        agentGunReceivedInfoBlock, agentUnlockedSfx, levelUpPupup, ratePupup, whatsNewPupup, operationRewardLayoutAppear, callRings,
        specialOfferPopup, specialOfferPopupHide, buy, buy2, lootBoostFill, lootBoostCheckmark, shopBoughtParticles,
        recommendedOverlay, vipPopupSeq, openAgentScreen, selectAgent, agentSelectApply, agentUpgrade, agentUpgradeCoverOpen,
        agentUpgradeCoverClose, enhancePopup, imprint, enhanceLevelUp, enhanceUltimateActivate, outfitsOpen, outfitsClose,
        outfitsSelect, outfitsClick, equipSound, UnequipSound, equipModeIn, upgradeWeapon, rankUpWeapon, compare, gearEquip,
        gearEquipAddonHead, gearEquipAddonWrist, gearEquipAddonGadget, gearEquipAddonBody, gearUnequipSound, limitBreakOpen,
        limitBreakFlyMat, limitBreakCountMat, limitLastHit, limitBreakUnderLayer, limitNoMaterials, scrapSelectItem, scrap,
        starSelect, scrapOpen, chestOpen, chestReady, chestCardAppear, chestSpecialCardAppear, chestShake, chestTrembles, chestStartTimer,
        chestLand, chestSpawnSmall, chestCountCards, chestCardHide, chestCountText, chestTimerBoost, chestPopupWhoosh,
        increaseInventorySize, decreaseInventorySize, buyInventorySize, inventoryExpandPopup, inventoryGetMorePopup,
        elitePassClaimedParticleSfx, elitePassOpen, elitePassClose, elitePassSkip, elitePassPopup, elitePassTabSwitch,
        elitePassPurchased, openExpeditions, startExpedition, expeditionsRewardFlyStart, expeditionsRewardOnReach,
        expeditionsCellUnlock, expeditionsElevate, huntCheckmark, huntOpen, huntStart, trippleOfferBuy,
        trippleOfferCellAppear, trippleOfferPopup, testSFX;

    public void MuffleMusicDeep() => Turn(Deep);

    /// <summary>
    /// Opens the same setting as UnmuffleMusic. The calls are not counted, so one opening call ends
    /// the muffling however many calls asked for it.
    /// </summary>
    public void UnmuffleMusicDeep() => Turn(Mixer.OpenCutoff);

    public void MuffleMusic() => Turn(Muffled);

    public void UnmuffleMusic() => Turn(Mixer.OpenCutoff);

    /// <summary>
    /// Only the MenuMusic group is created with this cutoff, so the music of a stage, which has its
    /// own, is not muffled.
    /// </summary>
    static void Turn(float cutoff) => GameMixer.Master.Turn(GameMixer.MenuMusicCutoff, cutoff, Seconds);
}
