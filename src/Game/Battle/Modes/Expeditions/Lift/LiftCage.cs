/*
 * Builds a small 3D scene with its own camera and moves its props to suit the window. Open creates
 * the root, fills it through Build and only then wakes it, because Enabled calls PlaceAside, which
 * needs the objects Build made. BoostWheel holds the returned cage, calls PullLever when a spin
 * starts and Cheer when it ends, and calls Close to destroy the scene.
 */
namespace Game;

/// <summary>
/// The inside of the tower's lift, which is visible behind the <see cref="BoostWheel"/>.
/// The agent stands on one side of the wheel, and a lever on the other.
/// </summary>
public sealed class LiftCage : Component
{
    const float Feet = 0.86f, Height = 0.56f, Tile = 0.8f, Depth = -0.1f;

    const float MostFromMiddle = 2.35f, LeastFromMiddle = 1.75f, CanvasUnitsPerMetre = 650, CanvasUnitsToEdge = 400;

    const float LeverDown = -62, PullSeconds = 0.22f, BackSeconds = 0.7f, HandReach = 75;

    static readonly Color lamp = Color.Hex("#FFC070");

    static Atmosphere Air => OfficeRoof.Dusk with
    {
        SunDirection = new(-0.5f, 0.7f, -0.9f), SunStrength = 1.12f, Sun = Color.Hex("#FFE6C4"), Sky = Color.Hex("#9C8CFF"),
    };

    Figure agent = null!;
    SceneObject agentPlace = null!, lever = null!, leverPlace = null!, dial = null!, cat = null!;

    public static LiftCage Open(int floor, int floors)
    {
        var root = new SceneObject("Lift cage");
        PlaceBeside.Make(root, Air);
        var eye = PortraitView.Build(PlaceBeside.Origin, Feet, Height);
        (eye.Parent, eye.Tag) = (root, Camera.MainTag);
        var cage = root.Add<LiftCage>();
        // Share of the way up, from 0 to 1: index 3 of 11 floors gives 3 / 10 = 0.3. The lower
        // bound of 1 avoids dividing by zero when there is a single floor.
        cage.Build(root, floor / Math.Max(floors - 1f, 1));
        Scenes.Active.Add(root).Wake();
        return cage;
    }

    public void Close() => Object.Destroy();

    public void PullLever()
    {
        agent.Clip = "Salute";
        // Stops the repeat that an earlier Cheer may have started, so the salute can hold at half
        // its clip.
        agent.Object.Get<RepeatsClip>()!.IsEnabled = false;
        agent.ClipShare = 0.5f;
        Tween.Sequence(owner: lever).Append(lever.TurnLocalTo(new(0, 0, LeverDown), PullSeconds).With(Ease.InQuad))
            .Append(lever.TurnLocalTo(default, BackSeconds).With(Ease.OutBack)).RealTime();
    }

    public void Cheer()
    {
        agent.Clip = "Cheer";
        agent.Object.Get<RepeatsClip>()!.IsEnabled = true;
    }

    void Build(SceneObject root, float way)
    {
        for (var i = -3; i <= 3; i++) OfficeRoof.Place(root, "LiftWall", new(i * 2, 0, 1.6f), 180);
        var floor = root.Add<Drawable>();
        floor.Mesh = LayFloor();
        floor.Look.Outline = 0;
        floor.Look.CastsShadow = false;

        var look = ItemController.Instance?.equipment.GetActiveAgent()?.GetSkinData()?.look ?? nameof(AgentId.VANGUARD);
        agentPlace = new("Agent") { Parent = root };
        agent = OfficeRoof.Friend(agentPlace, look, "StandUnarmed", default, 155);
        agent.Object.Add<RepeatsClip>().IsEnabled = false;
        WornGear.PutKit(agent);
        agentPlace.Mark(EffectKind.AgentRing, 0.75f, SignalColors.Agency, new(0, 0.02f, 0));
        leverPlace = OfficeRoof.Place(root, "LiftLever", default, 190, 1.1f);
        lever = leverPlace.Find("lever")!;
        cat = OfficeRoof.Place(root, "Cat", default, 210, 1.1f);
        dial = OfficeRoof.Place(root, "LiftDial", default, 180, 0.6f);
        // The hand goes from -75 to 75 degrees; a share of 0.3 gives -30.
        dial.Find("hand")!.LocalEulerAngles = new(0, 0, float.Lerp(-HandReach, HandReach, way));
        foreach (var x in (ReadOnlySpan<float>)[-2.4f, 2.62f]) root.Mark(EffectKind.Glow, 1.6f, lamp * 0.13f, new(x, 2.5f, 0.2f)).LightReach = 3.5f;
    }

    protected override void Enabled()
    {
        Screen.Resized += PlaceAside;
        PlaceAside();
    }

    /// <summary>
    /// Screen.Resized outlives the cage, so the handler has to come off, or it would go on moving
    /// destroyed objects.
    /// </summary>
    protected override void Disabled() => Screen.Resized -= PlaceAside;

    void PlaceAside()
    {
        // Free space beside the panel, in metres: a window 3200 wide gives (1600 - 400) / 650 =
        // 1.85, which is used as it is; 2400 gives 1.23 and is raised to 1.75. The cat needs 2.35,
        // so a width of about 3855.
        var free = (Screen.WindowSize.X / 2 - CanvasUnitsToEdge) / CanvasUnitsPerMetre;
        var fromMiddle = Math.Clamp(free, LeastFromMiddle, MostFromMiddle);
        agentPlace.LocalPosition = new(-fromMiddle, 0.03f, Depth);
        leverPlace.LocalPosition = new(fromMiddle, 0, 0.3f);
        dial.LocalPosition = new(fromMiddle + 0.25f, 2.72f, 1.4f);
        cat.LocalPosition = new(fromMiddle + 0.55f, 0, -0.4f);
        cat.Active = free >= MostFromMiddle;
    }

    static Mesh LayFloor()
    {
        var tiles = new MeshBuilder();
        // An odd negative sum leaves -1, not 1, so comparing with 0 keeps the chequered pattern
        // right on both sides of the middle.
        for (var x = -8; x <= 8; x++)
            for (var z = -8; z <= 3; z++)
                tiles.Next(Matrix4x4.CreateTranslation(x * Tile, 0, z * Tile), Color.Hex((x + z) % 2 == 0 ? "#6A4AA0" : "#8A6AC4").WithAlpha(0))
                    .Slab(Tile, Tile, 0.02f);
        return tiles.Build();
    }
}
