/*
 * Decides between a celebration and a plain entrance. TryShowUnlock shrinks the page's parts to
 * nothing, blocks input and opens the unlock popup; when that closes, the parts grow back one by
 * one and the cells unlock. EnterAsUsual sets up the page without the popup. Both ways call
 * ForgetUnlock, which stores the present episode and area so that they no longer count as new.
 */
namespace Game;

// Celebrates a new world or episode when the player comes home.
public sealed partial class MenuViewStartGame
{
    const string CrashSafetyKey = "CRASH_SAFETY_TEMPORARY";

    /// <summary>The celebration is skipped after this many failed attempts, because it may have crashed the game.</summary>
    const int MostAttempts = 3;

    const float GrowSeconds = 0.35f, PartsApart = 0.1f;

    /// <summary>True while the area that the player has just reached still looks locked.</summary>
    bool isUnlockPending;

    /// <summary>True while the celebration runs.</summary>
    bool isUnlocking;

    static WorldController.WorldProgress World => WorldController.GetSelectedWorldProgress();

    static EpisodeController.Data Episodes => EpisodeController.GetData();

    /// <summary>
    /// The saved numbers count from 1 and the controller's from 0, so episode 3 matches a saved 4.
    /// </summary>
    bool IsNewEpisode => CampaignProgress.AreEpisodesActive() && Episodes.episode + 1 != data.lastEpisodeNumber;

    bool IsNewAreaReached => CampaignProgress.AreEpisodesActive() && Episodes.area + 1 != data.lastAreaNumber;

    Rect[] GrowingParts => [worldTitleText.Rect, worldInfoBlock, lootButton.Rect, rectChests, doors, doorsLeft, startBlock];

    bool TryShowUnlock()
    {
        if (isUnlocking) return true;
        var attempts = GameStorage.GetInt(CrashSafetyKey);
        if (attempts >= MostAttempts || !World.newlyUnlocked && !IsNewEpisode || CampaignProgress.AreAllEpisodesCompleted()) return false;
        isUnlocking = true;
        isUnlockPending = IsNewEpisode;
        // Counted before the celebration starts and reset when its popup closes. A crash in
        // between leaves the count raised, and at MostAttempts the celebration is skipped.
        GameStorage.SetInt(CrashSafetyKey, attempts + 1);
        UpdateWorldData();
        foreach (var part in GrowingParts)
        {
            Tween.Kill(part.Object);
            part.Object.LocalScale = default;
        }
        worldPlate.Alpha = episodesPlate.Alpha = 0;
        SetInputBlockerEnabled(true);
        WorldUnlockPopup.Open(OnWorldUnlockPopupClosed);
        return true;
    }

    void EnterAsUsual()
    {
        // Must be read before ForgetUnlock, which saves the present area and so makes this false.
        isUnlockPending = IsNewAreaReached;
        ForgetUnlock();
        SetInputBlockerEnabled(Director.GetOpenPopupCount() > 0);
        UpdateWorldData();
        SetupChests();
        ChestController.TryOpenNewChest();
        if (isUnlockPending) PlayCurrentEpisodeAreaUnlockAnim();
    }

    void OnWorldUnlockPopupClosed()
    {
        ForgetUnlock();
        SetupChests();
        worldPlate.Alpha = episodesPlate.Alpha = 1;
        GetWorldIconTransform().PunchScale(-0.2f, GrowSeconds, 4).RealTime();
        var delay = 0f;
        foreach (var part in GrowingParts)
        {
            part.ScaleTo(1, GrowSeconds).After(delay).With(Ease.OutBack).RealTime();
            // The seven parts start 0.1 seconds apart, the last at 0.6. The delay ends at 0.7, so
            // the timer below fires at 1.05, after the last part has finished growing at 0.95.
            delay += PartsApart;
        }
        // The director's timer also runs when the player has left this page.
        Director.AfterReal(delay + GrowSeconds, () =>
        {
            isUnlocking = false;
            OnPopupQueueChanged(Director.GetOpenPopupCount());
        });
        PlayCurrentEpisodeAreaUnlockAnim();
        ChestController.TryOpenNewChest();
    }

    void ForgetUnlock()
    {
        GameStorage.SetInt(CrashSafetyKey, 0);
        if (World.newlyUnlocked)
        {
            World.newlyUnlocked = false;
            WorldController.SaveData();
        }
        // Nothing is saved when the stored numbers already match.
        if (!IsNewEpisode && !IsNewAreaReached) return;
        (data.lastEpisodeNumber, data.lastAreaNumber) = (Episodes.episode + 1, Episodes.area + 1);
        SaveData();
    }

    public void PlayCurrentEpisodeAreaUnlockAnim()
    {
        isUnlockPending = false;
        // Cells whose state has not changed ignore this call, so it can go to the whole row.
        foreach (var cell in episodeCells) cell.TryUnlock();
    }
}
