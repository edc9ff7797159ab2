namespace Game;

/// <summary>
/// Shows whom the player sends next, in his outfit and gear, his first weapon in hand: on the office's podium, and after a victory.
/// </summary>
public sealed class PodiumAgent : Component
{
    const float Detail = 1.5f;

    /// <summary>How he stands there.</summary>
    public string clip = "Proud";
    public bool repeatsClip;

    Figure? figure;
    (string, string?, Rarity, string) shown;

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

    void Show()
    {
        var equipment = SceneReferences.ItemController!.equipment;
        var look = equipment.GetActiveAgent()?.GetSkinData()?.look ?? nameof(AgentId.VANGUARD);
        var weapon = equipment.GetWeapons().Find(weapon => weapon != null);
        var gear = equipment.GetEquippedGear().ConvertAll(static piece => piece.GetGearData()!);
        var now = (look, weapon?.GetWeaponData()?.look, weapon?.GetRarity() ?? Rarity.COMMON, string.Join(' ', gear));
        if (now == shown) return;

        shown = now;
        figure?.Object.Destroy();
        figure = OfficeRoof.Friend(Object, look, clip, default, 0);
        if (repeatsClip) figure.Object.Add<RepeatsClip>();
        if (now.Item2 is { } held) WeaponLooks.Build(held, now.Item3, Detail).Parent = figure.WeaponBone;
        foreach (var piece in gear) WornGear.Put(piece, figure, Detail);
        figure.Object.Wake();
        figure.Object.PunchScale(new(0.05f, -0.07f, 0.05f), 0.5f, 4);
    }
}
