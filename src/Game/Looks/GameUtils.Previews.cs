namespace Game;

public static partial class GameUtils
{
    const float NearEye = 2, PreviewFill = 0.9f, ThrowableTilt = -15;

    /// <summary>Shows a weapon as a thing, not as a picture: from its side, as large as fits, instead of what the parent held.</summary>
    public static void ShowWeaponPreview(WeaponId id, Rarity rarity, Rect parent, Rect fitRect)
    {
        parent.Object.DestroyChildren();
        if (Database.GetWeaponForId(id) is not { look.Length: > 0 } data) return;
        var weapon = WeaponLooks.Build(data.look, rarity, NearEye);
        weapon.LocalEulerAngles = new(id is >= WeaponId.Throwable_MolotovCocktail and <= WeaponId.Throwable_Grenade_Spray ? ThrowableTilt : 0, 90, 0);
        var place = new SceneObject("Preview");
        weapon.Parent = place;
        Utils.FitObjectToRectTransform(weapon, weapon, fitRect, place, out _, positionToBoundsCenter: true, PreviewFill, worldSpaceMeshBounds: true);
        place.SetLayerRecursively(Visual.CanvasLayer);
        place.Parent = parent.Object;
        place.Wake();
    }
}
