/*
 * Offers the same number of shards for each candidate agent and passes the chosen agent to a
 * callback. OpenPrepend resets the popup's state, draws it and then puts it in the director's
 * queue. Each tap stores the agent and redraws, which also renews the text about how close that
 * agent is to joining.
 */
namespace Game;

/// <summary>Lets the player choose the agent that gets shards.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class FragmentSelectPopup : ChoicePopup
{
    public static readonly Template<FragmentSelectPopup> Template = Choice<FragmentSelectPopup>();

    AgentId selectedAgent;
    int shardAmount;
    IReadOnlyList<AgentId> candidates = [];
    Action<AgentId>? onClaim;

    protected override bool IsDone => selectedAgent != AgentId.UNSET;

    protected override string Hint => "no_shard_selected";

    public static void OpenPrepend(int amount, IReadOnlyList<AgentId> candidates, Action<AgentId> onClaim, bool mustChoose = false)
    {
        // Without a director or popup nothing opens and onClaim is not called.
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<FragmentSelectPopup>() is not { } popup) return;
        popup.shardAmount = amount;
        popup.candidates = candidates;
        popup.onClaim = onClaim;
        // Has to be cleared before Refresh, which derives the ticks, the info text and the claim
        // button from it.
        popup.selectedAgent = AgentId.UNSET;
        popup.labelTitle.Text = LocalizedUIText.GetString(amount > 1 ? "n_selected_shard_plural" : "n_selected_shard", amount);
        popup.closeButton.Object.Active = !mustChoose;
        popup.Refresh();
        director.PrependPopup<FragmentSelectPopup>();
        SceneReferences.MenuSounds.agentShardsSelectionOpen?.Play();
    }

    void Refresh() => ShowChoices(
        [.. candidates.Select(agent => new LootElement { type = LootType.AGENT_SHARDS, agentId = agent, amount = shardAmount })],
        loot => loot.agentId == selectedAgent, Describe());

    string Describe()
    {
        if (!IsDone) return LocalizedUIText.GetString("shards_hire");
        var name = Database.GetAgentForId(selectedAgent)!.title;
        if (ItemController.Instance!.inventory.HasAgent(selectedAgent)) return LocalizedUIText.GetString("works_here", name);
        var (held, needed) = (CurrencyWallet.GetAgentShards(selectedAgent), AgentUtils.GetShardsToUnlock(selectedAgent));
        // Compares the shards held now, then those held after the claim. With 30 needed and 10
        // offered, 30 held means the agent can join already, 25 held means they can join then
        // (35), and 12 held shows 22 of 30.
        return held >= needed ? LocalizedUIText.GetString("can_join_already", name)
            : held + shardAmount >= needed ? LocalizedUIText.GetString("can_join_then", name)
            : LocalizedUIText.GetString("shards_then", name, held + shardAmount, needed);
    }

    protected override void OnCellClicked(LootElement loot)
    {
        selectedAgent = loot.agentId;
        SceneReferences.MenuSounds.agentShardSelect?.Play();
        Refresh();
    }

    protected override void Claim() => onClaim?.Invoke(selectedAgent);
}
