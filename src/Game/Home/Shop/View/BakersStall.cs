/*
 * Builds the scene behind the shop's offers from named models, glows and words on canvases, placed
 * at fixed points under one root object. The template adds the stall first, then the keeper, the
 * goods, the flowers, the customers and the board. Place and Carry do the placing for these steps,
 * and Write puts the text on the board. The keeper's animator is kept in a field, so that Greet
 * can play its welcome after MenuViewShop has shown the scene on the roof.
 */
namespace Game;

/// <summary>The background of the shop: a baker's stall on the office roof, with customers.</summary>
public sealed class BakersStall : Component
{
    /// <summary>
    /// ChalkGap is the distance between the middles of two lines, so letters of 0.19 leave 0.05
    /// free. ChalkLean is close to the tangent of the 10-degree tilt in Write (0.176), which keeps
    /// the lines in about one leaning plane.
    /// </summary>
    const float ThingDetail = 1.3f, ChalkSize = 0.19f, ChalkGap = 0.24f, ChalkLean = 0.17f;

    /// <summary>
    /// The board and its words both start from boardPlace, so they move together.
    /// </summary>
    static readonly Vector3 keeperPlace = new(0, 0.2f, 0.5f), boardPlace = new(-2.9f, 0, -3.1f);
    static readonly Color lampLight = Color.Hex("#FFC070"), chalk = Color.Hex("#FFF4DC");

    public static readonly Template<BakersStall> Template = new("Stall", static () =>
    {
        var root = new SceneObject("Stall");
        var stall = root.Add<BakersStall>();
        // Shadows are turned off just for the drawables of these two models.
        foreach (var look in (ReadOnlySpan<string>)["Stall", "StallShelves"])
            foreach (var part in Place(root, look, default, 180).AllInChildren<Drawable>()) part.Look.CastsShadow = false;
        foreach (var x in (ReadOnlySpan<float>)[-1.3f, -0.65f, 0.65f, 1.3f])
        {
            // The glow uses the same x and height as its lantern, but lies 0.06 nearer on z. Move
            // both together.
            Place(root, "Lantern", new(x, 2.12f, -0.72f), 0);
            root.Mark(EffectKind.Glow, 0.42f, lampLight * 0.5f, new(x, 2.12f, -0.78f)).LightReach = 1.3f;
        }
        stall.AddKeeper();
        Place(root, "Bell", new(0.62f, 1.08f, -0.32f), 0, 1.1f);
        Place(root, "CounterScales", new(-0.98f, 1.08f, -0.25f), 180, 1.15f);
        Place(root, "ClosedParcel", new(1.2f, 1.08f, -0.2f), 190, 0.42f, "#5FCF9E");
        AddFlowers(root);
        AddCustomers(root);
        Place(root, "Cat", new(-2.2f, 0, -2.1f), 195, 1.05f);
        Place(root, "Board", boardPlace, 170, 0.92f);
        // The text is split at spaces and each word gets its own line, so the translation decides
        // the number of lines. The turn of -10 is half a turn from the board's 170, so change both
        // together.
        Write(root, LocalizedUIText.GetString("we_take_crumbs").Split(' '), boardPlace + new Vector3(0.015f, 0.575f, -0.09f), -10);
        return root;
    });

    /// <summary>
    /// Set by AddKeeper while the template runs, so Greet may only be called on a stall made from
    /// the template.
    /// </summary>
    Animator keeper = null!;

    void AddKeeper()
    {
        var baker = OfficeRoof.Friend(Object, "Baker", "HandsFolded", keeperPlace, 180);
        keeper = baker.Object.Add<Animator>();
        keeper.Controller = ContentLibrary.Game.Get<AnimatorController>("Keeper")!;
        Object.Mark(EffectKind.Glow, 0.02f, Color.Hex("#FFE0B0") * 0.22f, new(0, 1.7f, -0.5f)).LightReach = 1.6f;
    }

    public void Greet() => keeper.Play("Welcome", layer: 0);

    static void AddFlowers(SceneObject root)
    {
        Carry(root, "Florist", new(-3.05f, 0, -0.35f), 168, "Bouquet", "#FF7FB0", 0.62f, 0.76f);
        Place(root, "Crate", new(-4.55f, 0, -1.35f), 186, 1.15f, "#F0566A");
        Place(root, "Crate", new(-3.55f, 0, -1.3f), 174, 1.05f, "#FFC93C");
        Place(root, "Bouquet", new(-4.7f, 0, -0.65f), 0, 1.35f, "#FF7FB0");
        Place(root, "Bouquet", new(-4.15f, 0, -0.45f), 0, 1.6f, "#C98BFF");
        Place(root, "Bouquet", new(-5.15f, 0, -0.1f), 0, 1.4f, "#FFE08A");
    }

    static void AddCustomers(SceneObject root)
    {
        Carry(root, "COWBOY", new(2.85f, 0, -0.95f), 200, "ClosedParcel", "#F0566A", 0.5f, 0.86f);
        OfficeRoof.Friend(root, "WINTER", "StandUnarmed", new(4, 0, 0.2f), 196);
        Place(root, "LoadedScooter", new(3.5f, 0, -1.95f), 74, 0.92f);
    }

    static void Carry(SceneObject root, string look, Vector3 at, float facing, string held, string paint, float size, float height)
    {
        OfficeRoof.Friend(root, look, "HandsFolded", at, facing);
        // The offset is turned with the person, so the thing stays in front of them. With a facing
        // of 180, the 0.36 on z becomes -0.36.
        Place(root, held, at + Vector3.Transform(new(0, height, 0.36f), Rotations.Yaw(facing)), facing, size, paint);
    }

    static SceneObject Place(SceneObject root, string look, Vector3 at, float turn, float size = 1, string? paint = null)
    {
        // Without a paint the roof's own placing is enough. With one, the model is built here,
        // with its colour "paint" replaced.
        if (paint == null) return OfficeRoof.Place(root, look, at, turn, size);
        var model = GameModels.All.Build(look, ThingDetail, new Dictionary<string, Color?> { ["paint"] = Color.Hex(paint) });
        return GameModels.Place(root, model, at, turn, size);
    }

    static void Write(SceneObject root, string[] words, Vector3 middle, float turn)
    {
        for (var line = 0; line < words.Length; line++)
        {
            // Centres the lines around the middle, the first word on top: three words get 0.24, 0
            // and -0.24.
            var up = ChalkGap * ((words.Length - 1) / 2f - line);
            var word = new SceneObject(words[line])
            {
                Parent = root, Layer = Visual.CanvasLayer, LocalPosition = middle + new Vector3(0, up, up * ChalkLean),
                LocalEulerAngles = new(10, turn, 0), LocalScale = new(ChalkSize / 100),
            };
            // The scale of 0.19 / 100 turns these 1000 by 100 units into 1.9 by 0.19 in the scene.
            word.Add<Rect>().Size = new(1000, 100);
            word.Add<Canvas>().IsInWorld = true;
            word.Get<Rect>()!.Label(new(Typeface.Loud, 100, chalk), words[line]);
        }
    }
}
