namespace Game;

public sealed partial class GameController
{
    const int SecondsOfAnHour = 3600;
    const float SpareLifeAfter = 2, BeforeRevivePanel = 1, BeforeLoss = 1;

    /// <summary>In the first stage of a level, a revival is usually offered only after the player has killed this many enemies.</summary>
    const int LeastKillsToRevive = 3;

    public static int GetReviveAdResetInterval() => Math.Max(Corvane.gameConfig.timers_revive_ad_reset, 1) * SecondsOfAnHour;

    /// <summary>
    /// Returns how many more revivals the player can get by watching ads. A VIP gets these revivals without ads.
    /// When none is left, the player cannot buy a revival with gems either. After some hours, the number is reset.
    /// </summary>
    public static int GetRevivesLeft()
    {
        var run = GetData();
        // GetTimestamp returns -1 while the server's time is unknown.
        var now = Utils.GetTimestamp();
        if (now < 0 && run.adRevivesLastStamp != 0) return run.adRevivesLeft;
        if (now < 0) run.adRevivesLastStamp = Utils.GetTimestampOffline();
        else if (!Utils.TestResetTimestampSequential(ref run.adRevivesLastStamp, GetReviveAdResetInterval(), now)) return run.adRevivesLeft;
        run.adRevivesLeft = Math.Max(Corvane.gameConfig.general_ad_revive_count, 0);
        SaveData();
        return run.adRevivesLeft;
    }

    static bool HasExtraLife() => GetData().extraLivesUsed < (SceneReferences.Player?.improvements.GetExtraLives() ?? 0);

    static bool IsReviveAllowed() => Level.gameMode.MayReviveAtOnce || Level.IsMinibossStage() || Level.data.stageIndex > 0
        || Level.currentStage!.enemies.Count(static enemy => !enemy.alive) >= LeastKillsToRevive;

    void LevelController_OnStageFailed()
    {
        GetData().playerWasAlive = false;
        SaveData();
        if (HasExtraLife()) AfterReal(SpareLifeAfter, () => RevivePlayer(byAd: false));
        else StageFailedFinalize(BattleRules.Current.infiniteRevives || !GetData().revived && IsReviveAllowed(), immediate: false);
    }

    public void StageFailedFinalize(bool offerRevive, bool immediate)
    {
        if (offerRevive)
        {
            if (immediate) Enter<RevivePanel>();
            else After(BeforeRevivePanel, Enter<RevivePanel>);
            return;
        }
        SetSavingDisabled(false);
        GetData().inProgress = false;
        OnLevelFailedFinal?.Invoke();
        SaveData();
        if (immediate) ShowLoss();
        else After(BeforeLoss, ShowLoss);
    }

    /// <param name="byAd">true if the player has watched an ad, or is a VIP and needs none</param>
    public void RevivePlayer(bool byAd)
    {
        var run = GetData();
        if (byAd) run.adRevivesLeft--;
        if (HasExtraLife()) run.extraLivesUsed++;
        else run.revived = true;
        run.playerWasAlive = true;
        SceneReferences.Player!.Revive();
        Level.OnRevive();
        SceneReferences.Audio?.MuffleDip(150, 0.15f, 4);
        SceneReferences.Sounds.revive?.Play();
        Level.PlayerRevived();
        SaveData();
    }
}
