/*
 * Turns a table of named page builders into scenes and gives the pages shared tools for cameras,
 * floors, lists and labels in the world. Settings wraps each builder so that the tabs are added
 * after the page's own content, and a tab loads another page by its name. To add a page, add a row
 * to the table; its name must be unique, because it is the key of the scene.
 */
using Game;

namespace Desktop;

/// <summary>Pages that show every character, model, effect, widget and sound: ./play --gallery.</summary>
public static class Gallery
{
    public const string FirstPage = "Fight";

    /// <summary>In canvas units. A narrower window hides the tabs behind a button.</summary>
    const float LeastWidthForTabs = 2600;

    public static IEnumerable<string> Pages => pages.Select(page => page.Name);

    static readonly (string Name, Action<Scene> Build)[] pages =
    [
        (FirstPage, StagedBattle.Build), ("People", PeopleGallery.Build), ("Models", ModelGallery.Build), ("Effects", EffectGallery.Build),
        ("Widgets", WidgetGallery.Build), ("Sounds", SoundGallery.Build), ("Range", TestGround.Build),
    ];

    /// <param name="seed">together with startsAt, makes every picture repeatable</param>
    public static ProcessSettings Settings(int? seed = null, DateTime? startsAt = null) => new()
    {
        Seed = seed,
        StartsAt = startsAt,
        AtStart = Quellmark.Settings().AtStart,
        Scenes = pages.ToDictionary(page => page.Name, page => (Action<Scene>)(scene =>
        {
            page.Build(scene);
            scene.Add(Tabs(page.Name));
        })),
    };

    static SceneObject Tabs(string currentPage)
    {
        // The tabs are built anew for every page, since the look of a button depends on which page
        // is current.
        var canvas = Canvas.Build("Tabs", order: 10);
        var window = WholeWindow(canvas);
        var column = window.Column(gap: 14);
        foreach (var (name, _) in pages)
        {
            var button = column.EmptyButton(name == currentPage ? ButtonLook.Plain : ButtonLook.Quiet, () => Scenes.Load(name), height: 120)
                .Rect.Sized(330, 120);
            button.Label(TextLook.Number, name);
        }
        var opener = window.SignButton(Sign.Right, () => column.Object.Active = !column.Object.Active).Rect.Pin(Align.Left, 20);
        // On a narrow window the column starts closed and sits at 160, which leaves the left edge
        // to the button that opens it.
        window.Fit(LeastWidthForTabs, wide: _ => Place(isOpen: true, left: 20), narrow: _ => Place(isOpen: false, left: 160));
        return canvas;

        void Place(bool isOpen, float left)
        {
            (column.Object.Active, opener.Object.Active) = (isOpen, !isOpen);
            column.Pin(Align.Left, left);
        }
    }

    internal static Rect WholeWindow(SceneObject canvas)
    {
        var window = canvas.Get<Rect>()!.Child("Window").Stretch();
        window.FillsWindow = true;
        return window;
    }

    internal static Rect AddList(Scene scene, float cellWidth, float cellHeight)
    {
        var canvas = Canvas.Build("Page");
        var list = WholeWindow(canvas).ScrollList();
        // The wide margin of 400 clears the tabs, which end at 20 + 330 = 350. On a narrow window
        // only the opener needs room, and an opened column covers part of the list.
        list.Rect.Fit(LeastWidthForTabs, wide: rect => rect.Stretch(400, 60, 60, 60), narrow: rect => rect.Stretch(160, 20, 60, 60));
        scene.Add(canvas);
        return list.Content!.Grid(cellWidth, cellHeight, gap: 24);
    }

    public static Camera Look(Scene scene, Vector3 at, float pitch, float fieldOfView = 35)
    {
        var camera = scene.Add(new SceneObject("Camera") { Tag = Camera.MainTag, LocalPosition = at, LocalEulerAngles = new(pitch, 0, 0) })
            .Add<Camera>();
        camera.FieldOfView = fieldOfView;
        return camera;
    }

    internal static void LayFloor(Scene scene, float width, float depth, Color color)
    {
        const float joint = 0.04f;
        var floor = new MeshBuilder();
        // Tiles are one unit apart and centered on the origin: a width of 28 gives centers from
        // -13.5 to 13.5. Their tops lie at height 0, where the pages put their objects. An odd
        // negative sum leaves a remainder of -1, so the shade test compares with 0 and not with 1.
        for (var x = -width / 2 + 0.5f; x < width / 2; x++)
            for (var z = -depth / 2 + 0.5f; z < depth / 2; z++)
                floor.Next(Matrix4x4.CreateTranslation(x, -0.05f, z), (color * ((int)MathF.Floor(x + z) % 2 == 0 ? 1 : 0.95f)).WithAlpha(0))
                    .Box(new(1 - joint, 0.1f, 1 - joint));
        // The top of this darker slab is at -0.05, so it shows through the 0.04 wide joints as
        // lines between the tiles.
        floor.Next(Matrix4x4.CreateTranslation(0, -0.1f, 0), (color * 0.5f).WithAlpha(0)).Box(new(width, 0.1f, depth));
        var drawable = scene.Add(new SceneObject("Floor")).Add<Drawable>();
        drawable.Mesh = floor.Build();
        drawable.Look.CastsShadow = false;
    }

    /// <param name="pitch">the camera's pitch in degrees, so that the text faces the camera</param>
    public static void Write(Scene scene, string text, Vector3 at, float pitch, TextLook look, float height)
    {
        // The scale turns canvas units into world units: text of the look's size comes out as tall
        // as the given height.
        var canvas = new SceneObject(text)
        {
            Layer = Visual.CanvasLayer, LocalPosition = at, LocalEulerAngles = new(pitch, 0, 0), LocalScale = new(height / look.Size),
        };
        // The Rect must be added before the label below asks for it.
        canvas.Add<Rect>().Size = new(1000, 100);
        canvas.Add<Canvas>().IsInWorld = true;
        canvas.Get<Rect>()!.Label(look, text);
        scene.Add(canvas);
    }
}
