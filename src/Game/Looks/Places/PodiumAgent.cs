namespace Game;

/// <summary>Shows the active agent with outfit, gear and weapon. A menu can invite another agent instead.</summary>
public sealed class PodiumAgent : Component
{
    public UIPlayerPreview preview = null!;

    public Agent? Guest { get; private set; }

    public static UIPlayerPreview Build(SceneObject place)
    {
        var preview = place.Add<PodiumAgent>().preview = UIPlayerPreview.Build(place);
        preview.wearsGear = true;
        return preview;
    }

    protected override void Started()
    {
        Show();
        var items = ItemController.Instance!;
        items.equipment.OnEquipmentChanged += Show;
        items.inventory.OnInventoryChanged += Show;
        items.inventory.OnSkinChanged += Inventory_OnSkinChanged;
    }

    protected override void Destroyed()
    {
        if (ItemController.Instance is not { } items) return;
        items.equipment.OnEquipmentChanged -= Show;
        items.inventory.OnInventoryChanged -= Show;
        items.inventory.OnSkinChanged -= Inventory_OnSkinChanged;
    }

    void Inventory_OnSkinChanged(AgentId agent, SkinId skin) => Show();

    /// <summary>Shows this agent on the podium. Null shows the active agent again.</summary>
    public void Invite(Agent? guest)
    {
        Guest = guest;
        Show();
    }

    void Show()
    {
        // The inventory may change in the frame in which this object is destroyed.
        if (!this.Exists()) return;
        preview.Setup(Guest, loadWeapon: true);
        if ((Guest ?? ItemController.Instance!.equipment.GetActiveAgent()) is not { } shown) return;
        foreach (var friends in Object.Parent!.AllInChildren<RoofFriends>(inactiveToo: true)) friends.MakeRoomFor(shown.agentId);
    }
}
