/*
 * Shows the slices of the wheel and the rods between them. BoostWheelElement passes look, width
 * and flash on to SliceFace, which paints them, and places the icon itself; WheelSpokes is painted
 * apart from the slices. Angles start straight up and grow clockwise, so a direction is (sin, cos)
 * instead of (cos, sin).
 */
namespace Game;

/// <summary>A slice of the boost wheel, with the icon of its boost.</summary>
public sealed class BoostWheelElement : CircleElement
{
    const float IconDistance = 0.67f, IconSize = 0.37f, FlashSeconds = 0.075f;
    const int Flashes = 8;

    public SliceFace bg = null!;
    public Image icon = null!;

    public static readonly Template<BoostWheelElement> Template = Recipe.Of<BoostWheelElement>((slice, root) =>
    {
        root.Stretch();
        slice.bg = root.Cover().Object.Add<SliceFace>();
        slice.icon = root.Icon(null, 2 * BoostWheel.Radius * IconSize / 2);
    });

    public void Setup(int rarity, BoostType type)
    {
        bg.Look = BoostLook.Of(rarity);
        bg.Lit = 0;
        icon.Icon = Icon.Of(Database.Reference.boostRef.GetConfig(type).icon);
    }

    public override void SetWidth(float degrees)
    {
        base.SetWidth(degrees);
        bg.Degrees = degrees;
    }

    public override void UpdateLayout()
    {
        // The icon sits on the slice's middle line: at a width of 60 degrees that is 30 degrees,
        // or (0.5, 0.87), times 0.67 of the radius. The turn of -30 points its top outwards.
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(widthDegrees / 2));
        icon.Rect.AnchoredPosition = new Vector2(sin, cos) * BoostWheel.Radius * IconDistance;
        icon.Object.LocalEulerAngles = new(0, 0, -widthDegrees / 2);
    }

    /// <summary>
    /// Eight passes of 0.075 seconds take 0.6 seconds; the even number ends with Lit back at 0.
    /// </summary>
    public void AnimateFlashSection() =>
        Tween.Value(this, 0f, 1f, FlashSeconds, lit => bg.Lit = lit).With(Ease.Linear).BackAndForth(Flashes - 1).RealTime();
}

public sealed class SliceFace : Graphic
{
    /// <summary>
    /// A default look lets Paint run before Setup has been called.
    /// </summary>
    public BoostLook Look = BoostLook.Of(0);
    public float Degrees;

    /// <summary>How brightly the slice is lit, from 0 to 1. It goes up and down while a won slice flashes.</summary>
    public float Lit;

    public SliceFace() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var radius = BoostWheel.Radius;
        var light = Color.Lerp(Look.Light, Color.White, 0.35f * Lit);
        Ring(radius, Color.Lerp(Look.Deep, Look.Light, Lit));
        Ring(radius * 0.3f, light.WithAlpha(0.55f));
        Ring(radius * 0.06f, light);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Degrees / 2));
        // The factor 0.67 matches IconDistance, which keeps the glow behind the icon.
        painter.Glow(new Vector2(sin, cos) * radius * 0.67f, radius * float.Lerp(0.31f, 0.47f, Lit),
            Tone(Color.White.WithAlpha(float.Lerp(0.5f, 0.85f, Lit))));

        void Ring(float thick, Color color) => painter.Add(new Quad
        {
            Shape = QuadShape.Arc, Place = Matrix3x2.Identity, Size = new(radius * 2), Count = thick, Share = Degrees / 360, Top = Tone(color),
            Foot = Tone(color),
        });
    }
}

/// <summary>The rods between the slices, from the hub to the rim.</summary>
public sealed class WheelSpokes : Graphic
{
    static readonly Color rod = Color.Hex("#FFE08A"), dark = Color.Hex("#7A3708"), knobTop = Color.Hex("#FFF8DC"), knobFoot = Color.Hex("#E8A03A"),
        knobLine = Color.Hex("#A85A18");

    public int Count;

    public WheelSpokes() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        for (var i = 0; i < Count; i++)
        {
            // Spokes are spread evenly, so they meet the slice borders only while the slices are
            // equally wide. A Count of 0 draws nothing and never reaches the division.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Count);
            var way = new Vector2(sin, cos);
            painter.Line(way * 100, way * BoostWheel.Radius, 26, Tone(dark.WithAlpha(0.45f)));
            painter.Line(way * 100, way * BoostWheel.Radius, 15, Tone(rod));
            painter.Box(way * (BoostWheel.Radius - 4), new(44), Tone(knobTop), Tone(knobFoot), 22, Tone(knobLine), 5);
        }
    }
}
