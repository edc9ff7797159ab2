namespace Game;

/// <summary>
/// Lies over the agents' list and serves whoever stands on the podium. While it is there, list, buttons and numbers make room for it;
/// name and level stay.
/// </summary>
public abstract class AgentPanelCover : Component
{
    public MenuAgentPanel owner = null!;

    public bool IsShown => Object.Active;

    /// <summary>Told of whoever is shown, also while the cover is away.</summary>
    public abstract void Setup(Agent agent);

    public virtual void Show()
    {
        Object.Active = true;
        owner.MakeRoom(isCovered: true);
    }

    public virtual void Hide()
    {
        Object.Active = false;
        owner.MakeRoom(isCovered: false);
    }
}
