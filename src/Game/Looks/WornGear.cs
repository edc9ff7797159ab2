namespace Game;

/// <summary>Gear on somebody's body: head pieces sit on the head, clothes round the trunk, the rest on the left wrist.</summary>
public static class WornGear
{
    /// <summary>Hats sit over hair, clothes over what he wears anyway; things for the wrist are made to be looked at from near by.</summary>
    const float OverHair = 1.08f, OverClothes = 1.06f, OnWrist = 0.4f;

    public static void Put(GearData gear, Figure figure)
    {
        var (bone, size) = gear.category switch
        {
            GearCategory.HEAD => (BodyBone.Head, OverHair),
            GearCategory.BODY => (BodyBone.Chest, OverClothes),
            _ => (BodyBone.LeftHand, OnWrist),
        };
        var worn = GameModels.Build(gear.look);
        if (worn.Find("sleeves") is { } sleeves) sleeves.Active = false;
        (worn.Parent, worn.LocalScale) = (figure.Bone(bone), new(size));
        worn.Wake();
    }
}
