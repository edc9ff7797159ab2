/*
 * Builds the scene objects for the ultimates and their effects in code: the public methods of
 * UltimateRecipes make a root, add components and child objects, and return the root. With and
 * Placed do the shared part of this work for the ultimates. Where an ultimate works with child
 * objects, the recipe also puts them into the component's fields. FacesWithAgent and Folding are
 * small components that animate such an object when it is switched on.
 */
namespace Game;

/// <summary>The six ultimates and their effects. All are cyan, mint or white, so that they don't look like danger.</summary>
[Recipes]
public static class UltimateRecipes
{
    const float LineHeight = 0.05f, ClockRadius = 1.2f;

    static readonly Color pale = Color.White.WithAlpha(0.55f);

    public static SceneObject UltimateDash()
    {
        var root = new SceneObject();
        var dash = Placed<UltimateDash>(root, "HatMark", "HatCrossed");
        // UltimateDash uses these objects in Created without a null check, so the fields must be
        // filled before Created runs.
        dash.pathRenderer = Child(root, "Path").Add<Line>();
        (dash.pathRenderer.Width, dash.pathRenderer.Color) = (0.12f, SignalColors.Agency.WithAlpha(0.8f));
        dash.rangeIndicator = RangeIndicator.Build("Range", root, width: 0.07f, SignalColors.Agency.WithAlpha(0.6f));
        dash.playerLockPos = Child(root, "Lock");
        dash.legs = Child(root, "Legs").Add<DashLegs>();
        dash.altPlayerVisual = Child(root, "Runner");
        // With 0 the copy doesn't shrink away by itself; UltimateDash scales it and switches it
        // off in EndDash.
        dash.altPlayerVisual.Add<AfterImage>().seconds = 0;
        dash.trail = Child(root, "Trail", new(0, 1, 0)).Add<Trail>();
        dash.trail.Width = 0.7f;
        dash.trail.Seconds = 0.12f;
        dash.trail.Color = SignalColors.Agency.WithAlpha(0.5f);
        return root;
    }

    public static SceneObject UltimateTeleport()
    {
        var root = new SceneObject();
        Placed<UltimateTeleport>(root, "Deckchair", "DeckchairCrossed");
        return root;
    }

    public static SceneObject UltimateAbsorb() => With<UltimateAbsorb>();

    public static SceneObject UltimateToxicPool() => With<UltimateToxicPool>();

    public static SceneObject UltimatePierce() => With<UltimatePierce>();

    public static SceneObject UltimateFreezeNova()
    {
        var root = new SceneObject();
        var range = RangeIndicator.Build("Range", root, width: 0.06f, pale);
        range.Object.LocalPosition = new(0, LineHeight, 0);
        root.Add<UltimateFreezeNova>().rangeIndicator = range;
        return root;
    }

    // ---- The visible effects

    /// <summary>Marks a place that the player has chosen for an ultimate.</summary>
    public static SceneObject PlaceMark()
    {
        var root = new SceneObject();
        root.Add<FlyingModel>();
        root.Mark(EffectKind.Wave, 0.95f, SignalColors.Agency);
        root.Mark(EffectKind.GroundLight, 1.3f, SignalColors.Agency * 0.3f);
        return root;
    }

    /// <summary>The afterimage that the agent leaves behind in a dash.</summary>
    public static SceneObject LeftBehind()
    {
        var root = new SceneObject();
        // A dash places this effect 2 m above the ground.
        var light = new SceneObject("Light") { Parent = root, LocalPosition = new(0, -2, 0) };
        // The copy sits on a child because AfterImage scales its own object. Scaling the root
        // would shrink the 2 m offset too, and the copy would rise as it disappears.
        light.Add<AfterImage>();
        root.Add<EndsAfter>().seconds = 1;
        return root;
    }

    public static SceneObject Arrival()
    {
        var root = new SceneObject();
        root.Add<EndsAfter>().seconds = 1.2f;
        var ground = new SceneObject("Ground") { Parent = root };
        // The rings grow to 1.4, 2.3 and 3.2 and take 0.3, 0.46 and 0.62 s, so the wider ones end
        // later. The root lasts 1.2 s, which is longer than the rings and the particles need.
        for (var ring = 0; ring < 3; ring++)
        {
            var flash = ground.Add<Flash>();
            flash.kind = EffectKind.Wave;
            flash.from = 0.4f;
            flash.to = 1.4f + ring * 0.9f;
            flash.seconds = 0.3f + ring * 0.16f;
        }
        var cloud = ground.Add<Particles>();
        cloud.Style = new()
        {
            Kind = EffectKind.Shot, Burst = 26, Spread = 70, Speed = new(2, 7), Life = new(0.2f, 0.5f), Size = new(0.03f, 0.05f), Gravity = 9,
            Stretch = 0.05f, Cover = 0.6f,
        };
        ground.LocalEulerAngles = new(-90, 0, 0);
        return root;
    }

    /// <summary>The rings and sparks that appear where a dash ends.</summary>
    public static SceneObject HighArrival()
    {
        var root = Arrival();
        // A dash places this effect 2 m above the ground.
        root.Find("Ground")!.LocalPosition = new(0, -2, 0);
        return root;
    }

    public static SceneObject Folding()
    {
        var root = Arrival();
        // A separate child, so that Folding squeezes the model and leaves the rings at their size.
        // Here unfolds stays false, so the model folds up.
        var thing = new SceneObject("Thing") { Parent = root };
        thing.Add<FlyingModel>();
        thing.Add<Folding>();
        return root;
    }

    public static SceneObject Spill()
    {
        var root = new SceneObject();
        root.Add<SpillLook>();
        return root;
    }

    public static SceneObject Front()
    {
        var root = new SceneObject();
        // The defaults of FrontLook, 10 and 10, match those of UltimateFreezeNova. A change to one
        // needs the same change to the other.
        root.Add<FrontLook>();
        return root;
    }

    public static SceneObject Scarf()
    {
        var root = new SceneObject();
        root.Add<ScarfShell>();
        return root;
    }

    public static SceneObject StuckLetter()
    {
        var root = new SceneObject();
        root.Add<FlyingModel>();
        root.Add<StuckLetter>();
        return root;
    }

    public static SceneObject DoorOfLight()
    {
        var root = new SceneObject();
        root.Add<FlyingModel>();
        root.Add<FacesWithAgent>();
        root.Mark(EffectKind.GroundLight, 2.4f, SignalColors.Agency * 0.35f);
        root.Mark(EffectKind.Glow, 1.3f, SignalColors.Agency * 0.12f, new(0, 1.1f, 0)).LightReach = 4;
        return root;
    }

    static SceneObject Child(SceneObject parent, string name, Vector3 at = default) => new(name) { Parent = parent, LocalPosition = at };

    static SceneObject With<T>() where T : UltimateBase, new()
    {
        var root = new SceneObject();
        root.Add<T>();
        return root;
    }

    /// <summary>
    /// Builds the parts that the placed ultimates share. The clock and both looks hang under one
    /// marker, so moving the marker moves them together. The good look gets the agency colour, the
    /// bad one half-transparent white.
    /// </summary>
    static T Placed<T>(SceneObject root, string good, string bad) where T : PlacedUltimate, new()
    {
        var ultimate = root.Add<T>();
        ultimate.marker = Child(root, "Marker");
        ultimate.clock = RangeIndicator.Build<FillRangeIndicator>("Clock", ultimate.marker, width: 0.09f, pale);
        (ultimate.clock.range, ultimate.clock.Object.LocalPosition) = (ClockRadius, new(0, LineHeight, 0));
        ultimate.markerValid = Mark(ultimate.marker, good, SignalColors.Agency);
        ultimate.markerInvalid = Mark(ultimate.marker, bad, Color.White.WithAlpha(0.5f));
        return ultimate;
    }

    static SceneObject Mark(SceneObject marker, string look, Color color)
    {
        var mark = GameModels.Build(look, outline: 0);
        mark.Parent = marker;
        mark.Mark(EffectKind.Wave, 0.95f, color);
        return mark;
    }
}

/// <summary>
/// Opens from no width to full width in 0.35 s, and OutBack carries it slightly past full width on
/// the way. Each LateFrame copies the rotation of the player's visual; without a player, the object
/// keeps its last rotation.
/// </summary>
public sealed class FacesWithAgent : Component
{
    const float Opens = 0.35f;

    protected override void Enabled()
    {
        Object.LocalScale = new(0, 1, 1);
        Object.ScaleTo(1, Opens).With(Ease.OutBack);
    }

    protected override void LateFrame()
    {
        if (SceneReferences.Player is { } player) Object.Rotation = player.visual.Rotation;
    }
}

/// <summary>
/// Folds a model flat, or unfolds it, in 0.3 s, and in both cases then hides it by setting the
/// scale to 0. The direction is read when the object is enabled, so unfolds must be set before
/// that.
/// </summary>
public sealed class Folding : Component
{
    const float Seconds = 0.3f;

    public bool unfolds;

    protected override void Enabled()
    {
        Object.LocalScale = unfolds ? new(1, 0, 0.1f) : Vector3.One;
        Object.ScaleTo(unfolds ? Vector3.One : new(1, 0, 0.1f), Seconds).With(unfolds ? Ease.OutBack : Ease.InBack).PlayTime()
            .Then(() => Object.LocalScale = Vector3.Zero);
    }
}
