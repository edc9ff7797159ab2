namespace Game;

/// <summary>Puts gear such as hats, clothes and watches on figures. Drones are gear too, and are placed beside the head.</summary>
public static class WornGear
{
    // The scale of gear on the head, on the chest and on the wrist, and of drones.
    const float OverHair = 1.08f, OverClothes = 1.06f, OnWrist = 0.4f, Hovering = 0.7f;

    /// <summary>Drones hover before one shoulder, where they are clear of the widest hat.</summary>
    static readonly Vector3 beforeShoulder = new(-0.56f, 1.72f, 0.45f);

    /// <summary>Whether the gear is visible on the agent. Hats and clothes are not shown over an outfit that the player has chosen.</summary>
    public static bool IsSeen(GearData gear, Agent wearer) =>
        gear.category is not (GearCategory.HEAD or GearCategory.BODY) || wearer.GetSkinData() == wearer.GetData()?.GetDefaultSkin();

    /// <summary>The kit's gear that is visible on this agent. Only the active agent wears the kit, also while it tries on an outfit.</summary>
    public static List<GearData> OfKit(Equipment equipment, Agent? wearer) => wearer != null && wearer.agentId == equipment.GetActiveAgent()?.agentId
        ? equipment.GetEquippedGear().ConvertAll(static piece => piece.GetGearData()!).FindAll(piece => IsSeen(piece, wearer)) : [];

    /// <summary>Puts the active agent's visible gear on the figure. The gear's models are detailed enough for a close view.</summary>
    public static List<SceneObject> PutKit(Figure figure) => ItemController.Instance is { } items
        ? OfKit(items.equipment, items.equipment.GetActiveAgent()).ConvertAll(piece => Put(piece, figure, People.NearEye).Wake()) : [];

    public static SceneObject Put(GearData gear, Figure figure, float detail = 1)
    {
        var body = figure.Body!;
        var (larger, higher) = gear.isHat ? body.Hat : (body.Measures.Head, 0);
        var (parent, size) = gear.category switch
        {
            GearCategory.HEAD => (figure.Bone(BodyBone.Head), new Vector3(OverHair * larger)),
            GearCategory.BODY => (figure.Bone(BodyBone.Chest), new Vector3(body.Clothes, 1, body.Clothes) * OverClothes),
            GearCategory.WRIST => (figure.Bone(BodyBone.LeftHand), new(OnWrist)),
            _ => (figure.Object, new(Hovering)),
        };
        // On the wrist a watch is closed; its picture shows it open.
        var worn = GameModels.Build(gear.category == GearCategory.WRIST ? $"{gear.look}.Worn" : gear.look, detail);
        (worn.Parent, worn.LocalScale, worn.LocalPosition) = (parent, size, new(0, higher, 0));
        // The gear's sleeves are hidden, because they would not move with the figure's arms.
        if (worn.Find("sleeves") is { } sleeves) sleeves.Active = false;
        if (gear.category != GearCategory.GADGET) return worn;
        worn.LocalPosition = beforeShoulder;
        worn.Add<DroneRotor>();
        return worn;
    }
}
