/*
 * Open finds the popup, stores the caller's action, fills the card by Setup and puts the popup in
 * front. The popup never changes the agent itself: OnSelectButton runs the stored action, and the
 * caller does the rest. The state is passed in by the caller too, and it decides which button or
 * note the card shows.
 */
namespace Game;

/// <summary>Explains an enhancement, and lets the player choose it for the agent.</summary>
[KnownIn(SceneKind.Menu, Order = 1)]
public sealed partial class AgentEnhancementSelectPopup : DialogPopup
{
    /// <summary>
    /// UNLOCKED means that the enhancement can be chosen now, even if another one of its tier is
    /// already learnt.
    /// </summary>
    public enum State
    {
        LOCKED = 0,
        UNLOCKED = 1,

        SELECTED = 2,
    }

    /// <summary>
    /// Cleared after its first use, so a second tap while the popup is closing does not choose
    /// again.
    /// </summary>
    Action? select;

    static MenuSounds Sounds => SceneReferences.MenuSounds;

    public static void Open(AgentEnhancement enhancement, Agent agent, State state, Action onSelect)
    {
        // Without a director or popup nothing happens at all, not even the sound.
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<AgentEnhancementSelectPopup>() is not { } popup) return;
        Sounds.enhancePopup?.Play();
        popup.select = onSelect;
        popup.Setup(enhancement, agent, state);
        director.PrependPopup<AgentEnhancementSelectPopup>(hideOthers: false);
    }

    public void Setup(AgentEnhancement enhancement, Agent agent, State state)
    {
        var isUltimate = enhancement.id == EnhancementId.ULTIMATE_UNLOCK;
        labelPopupTitle.Text = LocalizedUIText.GetString(enhancement.label switch
        {
            EnhancementTierLabel.GLOBAL => "global_bonus_sameline",
            EnhancementTierLabel.ULTIMATE => "ultimate",
            _ => "passive_bonus",
        });
        labelEnhancementTitle.Text = isUltimate ? agent.GetData()!.ultimateTitle : Database.GetEnhancementData(enhancement.id).title;
        // Looks for what the agent has learnt in the same tier, and gives -1 if there is nothing.
        // For a SELECTED enhancement this could find the enhancement itself, so the hint about a
        // replacement is limited to UNLOCKED.
        var learnt = agent.GetEnhancements().FindIndex(one => one.tier == enhancement.tier);
        labelReplaces.Object.Active = state == State.UNLOCKED && learnt >= 0;
        if (labelReplaces.Object.Active)
            labelReplaces.Text = LocalizedUIText.GetString("instead_of", Database.GetEnhancementData(agent.GetEnhancements()[learnt].id).title);
        // The value loses needless zeros: 12.50 becomes 12.5, and 10.00 becomes 10.
        labelEnhancementInfo.Text = isUltimate ? EnhancementUtils.GetUltimateDescription(agent.agentId)
            : string.Format(EnhancementUtils.GetDescriptionFormat(enhancement.id), enhancement.value1.ToString("0.##"));
        icon.Icon = isUltimate ? Icon.OfUltimate(agent.agentId) : Icon.Of(enhancement.id);
        (ground.IsRound, ground.IsGlobal) = (isUltimate, enhancement.label == EnhancementTierLabel.GLOBAL);
        // The cell has its own set of states. UNLOCKED falls to the last case and looks AVAILABLE.
        ground.State = state switch
        {
            State.LOCKED => EnhancementCell.State.LOCKED,
            State.SELECTED => EnhancementCell.State.SELECTED,
            _ => EnhancementCell.State.AVAILABLE,
        };
        blockGlobal.Object.Active = ground.IsGlobal;
        buttonImprint.Object.Active = state == State.UNLOCKED;
        blockImprinted.Object.Active = state == State.SELECTED;
        blockLocked.Object.Active = state == State.LOCKED;
        blockLocked.Text = LocalizedUIText.GetString("opens_at_level", Agent.GetLevelOfTier(enhancement.tier));
    }

    public void OnSelectButton()
    {
        select?.Invoke();
        select = null;
        Sounds.imprint?.Play();
        Hide(withAnimation: true);
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
