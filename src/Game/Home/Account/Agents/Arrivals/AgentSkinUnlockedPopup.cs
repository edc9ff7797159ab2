/*
 * Presents a new outfit with the shared entrance; Open fills the popup before queueing it, because
 * the entrance reads the agent and texts when it is shown.
 */
namespace Game;

[KnownIn(SceneKind.Menu)]
public sealed class AgentSkinUnlockedPopup : AgentIntroPopup
{
    public static readonly Template<AgentSkinUnlockedPopup> Template = Stage<AgentSkinUnlockedPopup>("right", static (_, _) => { });

    public static void Open(AgentId agentId, SkinId skinId)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<AgentSkinUnlockedPopup>() is not { } popup) return;
        popup.Setup(agentId, skinId);
        director.PrependPopup<AgentSkinUnlockedPopup>();
    }

    void Setup(AgentId agentId, SkinId skinId)
    {
        // A separate agent made for display, so the selected skin of the player's own agent isn't
        // changed.
        agent = new() { agentId = agentId, selectedSkin = skinId };
        title = LocalizedUIText.GetString("new_outfit");
        subtitle = LocalizedUIText.GetString(agent.GetSkinData()!.titleKey);
    }
}
