/*
 * Hands out the rewards of the floors from data.lastLevel up to the current level. For each floor,
 * ClaimFloors lets every unclaimed reward fly to the agent, passes it to Claim and then calls
 * GoUp. data.lastLevel and data.claimedRewards record the progress and are saved after each
 * change. The panel can close during a wait, so IsOpen is checked again before rewards are given
 * or the lift moves.
 */
using Reward = Game.ExpeditionData.ExpeditionRewardSingle;

namespace Game;

// What a won floor pays is fetched here, one thing after the other. Each counts as fetched in the moment in which it is the player's: whoever
// leaves in between finds the rest when he comes back.
public sealed partial class ExpeditionPanel
{
    const float BeforeFirst = 0.6f, Apart = 0.25f, AfterChest = 0.4f, FlySeconds = 0.3f, FlyHeight = 0.35f, SmallScale = 0.3f;
    const int MostNewAgents = 2, Stars = 12;

    async Task ClaimFloors()
    {
        inputBlocker.Object.Active = true;
        startButton.Object.Active = false;
        await Wait.RealSeconds(BeforeFirst);
        while (IsOpen && data.lastLevel < ExpeditionController.GetCurrentLevel())
        {
            // With claimedRewards at 1, this starts at the second reward. ToArray fixes the list
            // before the waits begin, so later changes to the cells don't disturb the loop.
            foreach (var (reward, cell) in cells[data.lastLevel].rewardsList.RewardCells.Skip(data.claimedRewards).ToArray())
            {
                await FlyTowardsPlayer(cell);
                // If the panel closed during the flight, the reward isn't counted and comes up
                // again next time.
                if (IsOpen) await Claim(reward);
                if (!IsOpen) return;
                await Wait.RealSeconds(Apart);
            }
            if (IsOpen) await GoUp();
        }
        if (!IsOpen) return;
        inputBlocker.Object.Active = false;
        if (ExpeditionController.IsCompleted()) ShowCompletePopup();
        else startButton.Object.GrowIn(ButtonSeconds);
    }

    async Task Claim(Reward reward)
    {
        switch (reward.type)
        {
            case ExpeditionRewardType.CHEST:
                AnalyticsEvents.SendEvent_chest_obtained(reward.chestId.ToString(), "expedition");
                SceneReferences.ChestController!.AddChestAsOpened(reward.chestId, ExpeditionController.GetPreviousEnemyLevel());
                ChestController.TryOpenNewChest();
                // Counted before the wait for the popup, so that leaving while it is open can't
                // bring the same chest again.
                OnClaimed();
                await Closed<ChestOpenPopup>();
                await Wait.RealSeconds(AfterChest);
                break;
            case ExpeditionRewardType.RANDOM:
                GamblePopup.OpenAppend(ExpeditionController.GetGambleRewards(data.lastLevel), OnClaimed, static () => { });
                await Closed<GamblePopup>();
                break;
            case ExpeditionRewardType.RANDOM_SHARDS:
                var agents = reward.agents ?? [];
                // The seed depends only on the reward's agents, so the same list gives the same
                // seed when the panel is opened again.
                var choice = AgentUtils.PickAgentIds(agents.Count, MostNewAgents, Utils.GenerateSeedFromList(agents.ConvertAll(static agent => (int)agent)));
                // Shards are given and counted only in the callback, so a reward without a choice
                // stays unclaimed.
                FragmentSelectPopup.OpenPrepend(reward.amount, choice, agent =>
                {
                    LootElement.Claim(new() { type = LootType.AGENT_SHARDS, agentId = agent, amount = reward.amount, source = "expedition" });
                    OnClaimed();
                }, mustChoose: true);
                await Closed<FragmentSelectPopup>();
                break;
            default:
                // It came with the victory.
                OnClaimed();
                break;
        }
    }

    /// <summary>
    /// Must run once per reward, because ClaimFloors skips as many cells as are counted here.
    /// </summary>
    void OnClaimed()
    {
        data.claimedRewards++;
        SavePanelData();
    }

    /// <summary>
    /// Also ends when the panel closes, so callers have to check IsOpen afterwards. Call it after
    /// opening the popup; with none in the queue it has nothing to wait for.
    /// </summary>
    Task Closed<T>() where T : UIPopup => Wait.Until(() => !IsOpen || !director.IsPopupInQueue<T>());

    /// <summary>It jumps off the wall, and into her hands.</summary>
    async Task FlyTowardsPlayer(Rect cell)
    {
        var thing = cell.Object.Children[0];
        var target = Canvas.Of(this)!.ToWorld(house!.AgentOnScreen);
        Sounds.expeditionsRewardFlyStart?.Play();
        // The jump and the shrinking run together, and the wait below lasts as long as both.
        thing.JumpTo(target, FlyHeight, FlySeconds).RealTime();
        thing.ScaleTo(SmallScale, FlySeconds).With(Ease.InBack).RealTime();
        await Wait.RealSeconds(FlySeconds);
        if (!IsOpen) return;
        thing.Active = false;
        stars.Object.Position = target;
        stars.Play(SignalColors.Agency, Stars, 2200);
        Sounds.expeditionsRewardOnReach?.Play();
    }

    /// <summary>The next padlock opens, and the lift takes her there.</summary>
    async Task GoUp()
    {
        (data.lastLevel, data.claimedRewards) = (data.lastLevel + 1, 0);
        // Saved before the animations, so that leaving during the ride doesn't repeat the floor.
        // The reward count starts at 0 again, or rewards of the next floor would be skipped.
        SavePanelData();
        // After the top floor there is no next cell, so the index is checked first.
        if (data.lastLevel < cells.Count && cells[data.lastLevel].Object.Active) await cells[data.lastLevel].AnimateUnlock();
        if (!IsOpen) return;
        Sounds.expeditionsElevate?.Play();
        followsAgent = true;
        await house!.Ride();
        followsAgent = false;
        if (IsOpen) SetupCells();
    }

    public void ShowCompletePopup()
    {
        popupCompleted.Object.Active = true;
        labelPopupCompletedEventEnd.Show(SecondsTillNextTower);
        // Starts at scale zero, from which the popup springs up to full size.
        popupCompletedRect.Object.LocalScale = default;
        popupCompletedRect.ScaleTo(1, 0.5f).With(Theme.Spring).RealTime();
    }
}
