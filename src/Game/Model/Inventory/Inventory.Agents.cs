/*
 * Adds agents and outfits to the saved inventory and selects outfits. UnlockAgent is the main
 * path: it creates the agent, grants its cards, its default outfit and its own weapon, and raises
 * the events last, when the agent is already in the list.
 */
namespace Game;

public sealed partial class Inventory
{
    public bool HasAgent(AgentId id) => GetAgentForId(id) != null;

    public Agent? GetAgentForId(AgentId id) => Agents.Find(agent => agent.agentId == id);

    public void UnlockAgent(AgentId id, bool raise, bool isNew)
    {
        // Agents the player already has are ignored, so the cards and the weapon are not granted
        // twice.
        if (id == AgentId.UNSET || HasAgent(id)) return;
        var agent = new Agent { agentId = id, isNew = isNew };
        agent.ResetLevel();

        var rarity = GetAgentRarity(agent);
        var cards = AgentUtils.GetCardsGrantedOnUnlock(id);
        if (cards > 0)
        {
            AnalyticsEvents.SendEvent_resource_movement_agent_card(income: true, cards, rarity, "unlock agent");
            CurrencyWallet.AddAgentTags(rarity, cards, raiseEvent: true);
            CurrencyWallet.Save(raiseEvent: true);
        }

        if (agent.GetData()?.GetDefaultSkin() is { } skin)
        {
            agent.selectedSkin = skin.id;
            UnlockSkin(skin.id, raise: true);
        }
        Agents.Add(agent);
        // OrderBy is stable, so agents of equal rarity stay in the order in which they were
        // unlocked. This replaces the list, so one fetched earlier through Agents is out of date.
        data.agents = [.. Agents.OrderBy(GetAgentRarity)];
        // If the agent has a weapon of its own, this also saves the inventory, so the agent must
        // already be in data.agents.
        GiveAppropriateAgentWeapon(id, raise);
        AgentUtils.SetUnlockNotificationPending(id);
        AnalyticsEvents.SendEvent_agent_unlock(agent);
        if (!raise) return;
        OnAgentUnlocked?.Invoke(id);
        RaiseInventoryChanged();
    }

    static Rarity GetAgentRarity(Agent agent) => agent.GetData()?.rarity ?? Rarity.COMMON;

    /// <summary>Gives the player the agent's own weapon. It gets a slightly higher level than all other weapons of the player.</summary>
    public void GiveAppropriateAgentWeapon(AgentId id, bool raise)
    {
        if (Database.GetAgentForId(id)?.weapon is not { } own) return;
        // The upper bound of Range is excluded. If the player's best weapon has level 10, the new
        // one gets level 11, 12 or 13; a player without weapons gets level 1.
        var level = Weapons.Count == 0 ? 1 : Weapons.Max(weapon => weapon.itemLevel) + RandomSource.Range(1, AgentWeaponLevelsAhead + 1);
        var weapon = LootGenerator.CreateItemWeapon(own.minimumRarity, own.id, level);
        if (id == AgentId.VANGUARD) weapon.isNew = false;
        AnalyticsEvents.SendEvent_weapon_obtained(weapon, "agent");
        AddItemWeapon(weapon, raise, save: true);
    }

    public void NotifyAgentChanged(Agent agent) => RaiseInventoryChanged();

    public bool IsSkinUnlocked(SkinId id) => Skins.Contains(id);

    public bool UnlockSkin(SkinId id, bool raise)
    {
        // Returns false for an outfit the player already has, without saving or raising the event.
        if (IsSkinUnlocked(id)) return false;
        Skins.Add(id);
        Save();
        if (raise) OnSkinUnlocked?.Invoke(id);
        return true;
    }

    public void SelectSkin(AgentId agentId, SkinId skin, bool raise)
    {
        // Does nothing unless the player has both the agent and the outfit.
        if (GetAgentForId(agentId) is not { } agent || !IsSkinUnlocked(skin)) return;
        agent.selectedSkin = skin;
        Save();
        if (raise) OnSkinChanged?.Invoke(agentId, skin);
    }

    /// <summary>Gives the player's agents their default outfits. Before version 1.1.6 there were no outfits.</summary>
    public void UpdateVersion116()
    {
        foreach (var agent in Agents)
        {
            if (agent.GetData()?.GetDefaultSkin() is not { } skin) continue;
            agent.selectedSkin = skin.id;
            UnlockSkin(skin.id, raise: true);
        }
        // UnlockSkin saves only when the outfit is new, so this save is needed to keep the
        // selection for outfits that were already unlocked.
        Save();
    }
}
