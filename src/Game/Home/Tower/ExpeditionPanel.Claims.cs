/*
 * Hands out the rewards of floors won since the player last fetched any. ClaimFloors moves
 * data.lastLevel up to the controller's current level: each reward flies to the agent and goes
 * through Claim, then GoUp takes the agent to the next floor. OnClaimed saves after each reward
 * and GoUp after each floor, so a later visit resumes at the same place. The panel can close or
 * get a new tower during a wait, which is why IsStillIn is asked again before going on.
 */
using Reward = Game.ExpeditionData.ExpeditionRewardSingle;

namespace Game;

// The rewards of won floors fly to the agent one after the other. If the player leaves, the rest waits for the next visit.
public sealed partial class ExpeditionPanel
{
    const float BeforeFirst = 0.6f, Apart = 0.25f, AfterChest = 0.4f, FlySeconds = 0.3f, FlyHeight = 0.35f, SmallScale = 0.3f;
    const int Stars = 12;

    /// <summary>Whether the panel is open and still shows this tower. Each refresh of the panel builds a new tower.</summary>
    bool IsStillIn(TowerHouse tower) => this.Exists() && house == tower;

    async Task ClaimFloors(TowerHouse tower)
    {
        // Input stays blocked across all floors and is released only when the last won floor is
        // done.
        inputBlocker.Object.Active = true;
        startButton.Object.Active = false;
        // The player can leave only after the rewards have reached the agent.
        exitButton.Object.LocalScale = default;
        await Wait.RealSeconds(BeforeFirst);
        // With lastLevel 2 and a current level of 4, floors 2 and 3 are handed out and lastLevel
        // ends at 4.
        while (IsStillIn(tower) && data.lastLevel < ExpeditionController.GetCurrentLevel())
        {
            // With claimedRewards at 1, the second reward is the first to fly. The copy is needed
            // because the list can be cleared and refilled during the waits, which would break a
            // running enumeration.
            foreach (var (reward, cell) in cells[data.lastLevel].rewardsList.RewardCells.Skip(data.claimedRewards).ToArray())
            {
                await AllPopupsClosed(tower);
                if (IsStillIn(tower)) await FlyTowardsPlayer(cell, tower);
                // A popup that was closed without a choice is opened again.
                for (var before = data.claimedRewards; IsStillIn(tower) && data.claimedRewards == before;)
                {
                    // Only OnClaimed raises claimedRewards, so an unchanged count means that the
                    // reward is still open and is offered again.
                    await Claim(reward, tower);
                    await Wait.RealSeconds(Apart);
                    await AllPopupsClosed(tower);
                }
                if (!IsStillIn(tower)) return;
            }
            if (IsStillIn(tower)) await GoUp(tower);
        }
        if (!IsStillIn(tower)) return;
        inputBlocker.Object.Active = false;
        exitButton.Object.GrowIn(ButtonSeconds);
        // A completed tower comes first, even if its time is up. Otherwise an expired tower is
        // refreshed, and only one that still runs gets its start button.
        if (ExpeditionController.IsCompleted()) ShowCompletePopup();
        else if (ExpeditionController.GetSecondsLeft() <= 0) Refresh();
        else startButton.Object.GrowIn(ButtonSeconds);
    }

    /// <summary>
    /// Also ends when the tower is gone, so that no wait hangs; callers have to ask IsStillIn
    /// afterwards.
    /// </summary>
    Task AllPopupsClosed(TowerHouse tower) => Wait.Until(() => !IsStillIn(tower) || director.GetOpenPopupCount() == 0);

    /// <summary>
    /// Starts one reward and returns once its popup has closed. OnClaimed is called directly for
    /// chests and rewards without a popup, but by the popup's callback for wheels and shards, so
    /// these may return unclaimed.
    /// </summary>
    async Task Claim(Reward reward, TowerHouse tower)
    {
        switch (reward.type)
        {
            case ExpeditionRewardType.CHEST:
                AnalyticsEvents.SendEvent_chest_obtained(reward.chestId.ToString(), "expedition");
                SceneReferences.ChestController!.AddChestAsOpened(reward.chestId, ExpeditionController.GetPreviousEnemyLevel());
                ChestController.TryOpenNewChest();
                // Counted before the wait, as the chest has already been added: leaving while it
                // opens must not grant it again.
                OnClaimed();
                await Closed<ChestOpenPopup>(tower);
                await Wait.RealSeconds(AfterChest);
                break;
            case ExpeditionRewardType.RANDOM:
                // The prizes are drawn once and saved before the wheel opens, so a wheel that was
                // left unspun comes back with the same prizes.
                if (data.prizes is not { Count: > 0 }) data.prizes = ExpeditionController.GetGambleRewards(data.lastLevel);
                SavePanelData();
                GamblePopup.OpenAppend(data.prizes, OnClaimed, static () => { });
                await Closed<GamblePopup>(tower);
                break;
            case ExpeditionRewardType.RANDOM_SHARDS:
                FragmentSelectPopup.OpenPrepend(reward.amount, AgentUtils.PickAgentIds(reward.agents ?? []), agent =>
                {
                    // Shards are granted only now, because the agent is not known before the
                    // player's choice.
                    LootElement.Claim(new() { type = LootType.AGENT_SHARDS, agentId = agent, amount = reward.amount, source = "expedition" });
                    OnClaimed();
                }, mustChoose: true);
                await Closed<FragmentSelectPopup>(tower);
                break;
            default:
                // The player already got this reward when the floor was won.
                OnClaimed();
                break;
        }
    }

    void OnClaimed()
    {
        data.claimedRewards++;
        // Cleared so that the next wheel draws its own prizes.
        data.prizes = null;
        SavePanelData();
        CloudController.SetDirtyOffline(true);
    }

    /// <summary>
    /// The popup must already be queued when this is called, otherwise there is nothing to wait
    /// for.
    /// </summary>
    Task Closed<T>(TowerHouse tower) where T : UIPopup => Wait.Until(() => !IsStillIn(tower) || !director.IsPopupInQueue<T>());

    /// <summary>
    /// Moves the content out of its place, and the place stays behind to hold the row together. The
    /// target is taken once, before the flight, and the stars burst at the same point.
    /// </summary>
    async Task FlyTowardsPlayer(Rect cell, TowerHouse tower)
    {
        var thing = cell.Object.Children[0];
        var target = Canvas.Of(this)!.ToWorld(tower.AgentOnScreen);
        Sounds.expeditionsRewardFlyStart?.Play();
        thing.JumpTo(target, FlyHeight, FlySeconds).RealTime();
        thing.ScaleTo(SmallScale, FlySeconds).With(Ease.InBack).RealTime();
        await Wait.RealSeconds(FlySeconds);
        if (!IsStillIn(tower)) return;
        thing.Active = false;
        stars.Object.Position = target;
        stars.Play(SignalColors.Agency, Stars, 2200);
        Sounds.expeditionsRewardOnReach?.Play();
    }

    async Task GoUp(TowerHouse tower)
    {
        (data.lastLevel, data.claimedRewards) = (data.lastLevel + 1, 0);
        // Saved before the animation, so a player who leaves during the ride continues on the new
        // floor.
        SavePanelData();
        // Above the last floor there is no cell to unlock, and an inactive one is skipped.
        if (data.lastLevel < cells.Count && cells[data.lastLevel].Object.Active) await cells[data.lastLevel].AnimateUnlock();
        if (!IsStillIn(tower)) return;
        Sounds.expeditionsElevate?.Play();
        followsAgent = true;
        await tower.Ride();
        if (!IsStillIn(tower)) return;
        followsAgent = false;
        // Redraws the floors for the new lastLevel, which also resets the padlock that was just
        // animated.
        SetupCells();
    }

    public void ShowCompletePopup()
    {
        ShowTitle(false);
        popupCompleted.Object.Active = true;
        var seconds = ExpeditionController.GetSecondsLeft();
        labelPopupCompletedEventEnd.Rect.Parent!.Object.Active = seconds > 0;
        labelPopupCompletedEventEnd.Show(seconds);
        // Starts at nothing, so that the popup springs up to full size within half a second.
        popupCompletedRect.Object.LocalScale = default;
        popupCompletedRect.ScaleTo(1, 0.5f).With(Theme.Spring).RealTime();
    }
}
