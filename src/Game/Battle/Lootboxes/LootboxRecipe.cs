/*
 * Assembles a box in code: the model for its kind, a metal body with a collider, and the box
 * component with its beam, ring and lid. Build fills the Lootbox fields that Created, Frame and
 * OpenLid use, so these must be set before the box starts to run.
 */
namespace Game;

public static class LootboxRecipe
{
    static readonly Vector3 shell = new(1.1f, 0.8f, 0.8f);

    public static SceneObject Build(LootboxKind kind)
    {
        var root = GameModels.Build(LookOf(kind));
        root.Layer = Layers.Environment;
        // The centre lies at half the shell's height, 0.4, so the bottom of the collider is level
        // with the model's origin.
        var collider = root.Add<BoxCollider>();
        (collider.Center, collider.Size) = (new(0, shell.Y / 2, 0), shell);
        root.Add<Obstacle>();
        root.Add<WorldReplaceable>().category = SurfaceType.Metal;
        Lootbox box = kind == LootboxKind.OPERATION ? root.Add<LootboxOperations>() : root.Add<Lootbox>();
        box.kind = kind;
        box.beams = root.Add<LootboxBeam>();
        box.beams.color = ColorOf(kind);
        box.ring = root.Add<LootboxRing>();
        box.ring.color = ColorOf(kind);
        // The model needs a part named "lid", which LootboxLid turns when the box opens.
        box.lid = root.Find("lid")!.Add<LootboxLid>();
        return root;
    }

    public static string LookOf(LootboxKind kind) => kind switch
    {
        LootboxKind.OPERATION => OpeartionElementReference.GetLootbox(OperationController.GetCurrentOperation().difficulty),
        LootboxKind.GEM => "LootboxGems",
        LootboxKind.AGENT_CARDS => "LootboxAgentCards",
        LootboxKind.WEAPON_SCRAP => "LootboxWeaponScrap",
        _ => "Lootbox",
    };

    static Color ColorOf(LootboxKind kind) => kind switch
    {
        LootboxKind.GEM => SignalColors.Agency,
        LootboxKind.AGENT_CARDS => Color.Hex("#6FA8FF"),
        LootboxKind.WEAPON_SCRAP => Color.Hex("#DCE4F4"),
        _ => Color.Hex("#FFD86A"),
    };
}
