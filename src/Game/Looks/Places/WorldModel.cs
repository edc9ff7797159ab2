namespace Game;

/// <summary>A small model of a world on a round table, with some of the world's enemies.</summary>
public sealed class WorldModel : Component
{
    /// <summary>How many degrees the model is tilted, so that the player sees it from above.</summary>
    const float SeenFromAbove = 24;
    const float Turned = 205;

    /// <summary>How many metres of the world fit into the width of the picture.</summary>
    const float Across = 7;

    /// <summary>How many metres the ground lies below the middle of the picture.</summary>
    const float GroundDepth = 1.1f;

    /// <summary>The radius of the table, and how far its top lies below the ground, in metres of the world.</summary>
    const float TableRadius = 3.84f, TableTop = -0.5f;

    /// <summary>How far the foot of the table lies below the middle of the picture, and how wide its shadow is, as shares of the width.</summary>
    const float TableFoot = 0.65f, ShadowWidth = 0.6f;

    /// <summary>The scale of the people. They are smaller than usual, because the houses are small.</summary>
    const float PersonSize = 0.72f;
    const float PersonDetail = 0.7f;

    static readonly (Vector3 At, float Facing, string Pose)[] places =
        [(new(-1.5f, 0, 2.3f), -25, "HandsOnHips"), (new(0.2f, 0, 2.5f), 5, "HandsFolded"), (new(2.3f, 0, 1.2f), 40, "StandUnarmed")];

    readonly List<MeshVisual> parts = [];

    /// <summary>How dark the world is, from 0 to 1. At 1 it is a dark shape without details.</summary>
    public float Darkness
    {
        set
        {
            foreach (var part in parts) part.Look.Flash = Theme.WellFoot.WithAlpha(value);
        }
    }

    /// <param name="people">the enemies that can stand on the model; machines are left out</param>
    public void Setup(WorldType world, float size, IEnumerable<EnemyType> people)
    {
        Object.DestroyChildrenImmediate();
        parts.Clear();
        this.Rect.Child().Pin(Align.Center, 0, -TableFoot * size).GroundShadow(ShadowWidth * size);
        var metre = size / Across;
        var plate = new SceneObject(world.ToString())
        {
            Parent = Object, LocalScale = new(metre), LocalPosition = new(0, -GroundDepth * metre, -size),
            LocalRotation = Rotations.Euler(-SeenFromAbove, 0, 0) * Rotations.Yaw(Turned),
        };
        foreach (var part in Icon.Of(world).Parts)
        {
            var thing = new SceneObject("Piece") { Parent = plate }.Add<Drawable>();
            (thing.Mesh, thing.Look.Outline) = (part.Mesh, 1);
        }
        foreach (var (kind, (at, facing, pose)) in people.Where(IsPerson).Zip(places))
        {
            // The size is set on the parent, because the figure overwrites its own scale.
            var place = new SceneObject("Place") { Parent = plate, LocalPosition = at, LocalScale = new(PersonSize) };
            People.DressFor(world, OfficeRoof.Friend(place, kind.ToString(), pose, default, facing, PersonDetail));
        }
        parts.AddRange(plate.AllInChildren<MeshVisual>());
        var table = GameModels.Build("WorldTable", detail: 1.3f);
        (table.Parent, table.LocalPosition, table.LocalScale) = (plate, new(0, TableTop, 0), new(TableRadius));
        plate.SetLayerRecursively(Visual.CanvasLayer);
        plate.Wake();
    }

    static bool IsPerson(EnemyType kind) => GameModels.All.Has(kind.ToString()) && GameModels.Get(kind.ToString()).Parts.ContainsKey("head");
}
