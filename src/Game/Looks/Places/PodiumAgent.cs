namespace Game;

/// <summary>
/// Keeps a preview true to the agent that the player sends next, in outfit and gear, weapon in hand: on the office's podium, and after a
/// victory.
/// </summary>
public sealed class PodiumAgent : Component
{
    public UIPlayerPreview preview = null!;

    /// <summary>The agent that is shown in place of the next one to go.</summary>
    public Agent? Guest { get; private set; }

    /// <summary>The agent stands on an object, which is still asleep.</summary>
    public static UIPlayerPreview Build(SceneObject place)
    {
        var preview = place.Add<PodiumAgent>().preview = UIPlayerPreview.Build(place);
        preview.wearsGear = true;
        return preview;
    }

    protected override void Started()
    {
        Show();
        var items = SceneReferences.ItemController!;
        items.equipment.OnEquipmentChanged += Show;
        items.inventory.OnInventoryChanged += Show;
    }

    protected override void Destroyed()
    {
        if (SceneReferences.ItemController is not { } items) return;
        items.equipment.OnEquipmentChanged -= Show;
        items.inventory.OnInventoryChanged -= Show;
    }

    /// <summary>Shows this agent in place of the active one; null shows the active one again.</summary>
    public void Invite(Agent? guest)
    {
        Guest = guest;
        Show();
    }

    void Show()
    {
        // The inventory may change in the frame in which this screen goes.
        if (!this.Exists()) return;
        preview.Setup(Guest, loadWeapon: true);
        if ((Guest ?? SceneReferences.ItemController!.equipment.GetActiveAgent()) is { } shown)
            SceneReferences.RoofFriends?.MakeRoomFor(shown.agentId);
    }
}
