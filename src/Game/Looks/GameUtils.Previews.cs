/*
 * Shows a weapon or a piece of gear as a model inside an interface rect. Both public methods first
 * empty the parent, then build a detailed model and pass it to ShowPreview, which turns it, fits
 * it and attaches it.
 */
namespace Game;

public static partial class GameUtils
{
    /// <summary>Makes models finer in previews than in battles: their round parts get twice as many sides.</summary>
    public const float PreviewDetail = 2;

    const float PreviewFill = 0.9f;

    static readonly Vector3 fromSide = new(0, 90, 0), fromFront = new(-14, 202, 0);

    public static void ShowWeaponPreview(WeaponId id, Rarity rarity, Rect parent, Rect fitRect)
    {
        parent.Object.DestroyChildren();
        // The old preview is already gone here, so a weapon without data or look leaves the parent
        // empty.
        if (Database.GetWeaponForId(id) is not { look.Length: > 0 } data) return;
        var weapon = WeaponLooks.Build(data.look, rarity, PreviewDetail);
        // This range depends on the order of WeaponId: throwables must stay together between these
        // two values.
        ShowPreview(weapon, id is >= WeaponId.Throwable_MolotovCocktail and <= WeaponId.Throwable_Grenade_Spray ? fromFront : fromSide,
            parent, fitRect, PreviewFill);
    }

    public static void ShowGearPreview(GearData data, Rect parent, Rect fitRect)
    {
        parent.Object.DestroyChildren();
        var piece = GameModels.Build(data.look, PreviewDetail);
        piece.Add<DroneRotor>();
        ShowPreview(piece, fromFront, parent, fitRect, PreviewFill * data.uiScaleMultiplier);
    }

    static void ShowPreview(SceneObject model, Vector3 turned, Rect parent, Rect fitRect, float fill)
    {
        // Turn the model before fitting it, because the fit uses its bounds in world space.
        model.LocalEulerAngles = turned;
        var place = new SceneObject("Preview");
        model.Parent = place;
        Utils.FitObjectToRectTransform(model, model, fitRect, place, out _, positionToBoundsCenter: true, fill, worldSpaceMeshBounds: true);
        place.SetLayerRecursively(Visual.CanvasLayer);
        place.Parent = parent.Object;
        place.Wake();
    }
}
