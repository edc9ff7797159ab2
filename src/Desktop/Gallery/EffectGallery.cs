/*
 * Lays out a labelled grid with one cell for each effect kind, followed by two particle clouds, a
 * trail and a line. Build runs a single counter through all of them, and Place turns that number
 * into a cell, writes the label and returns the object that receives the component. Pitch is
 * shared by the camera and the labels so that the text faces the viewer.
 */
using Game;

namespace Desktop;

static class EffectGallery
{
    const float Pitch = 49, Gap = 2.8f;
    const int Columns = 6;

    public static void Build(Scene scene)
    {
        Atmosphere.Current = PlaceLook.Of(WorldType.CITY).Atmosphere();
        Gallery.Look(scene, new(0, 14.6f, -12.4f), Pitch);
        Gallery.LayFloor(scene, 28, 22, Color.Hex("#7B84A4"));
        var number = 0;
        foreach (var kind in Enum.GetValues<EffectKind>())
        {
            // The counter moves on here, so the lines below see one more than the cell's number:
            // the first effect sits in cell 0 but gets number 1, the second color and seed 0.13.
            var effect = Place(scene, kind.ToString(), number++, kind.LiesOnGround() ? 0 : 0.8f).Add<Effect>();
            effect.Kind = kind;
            effect.Color = number % 2 == 0 ? Color.Hex("#FF6A24") : Color.Hex("#22B8FF");
            effect.Cover = 0.9f;
            effect.Seed = number * 0.13f;
            (effect.Size, effect.Length) = kind == EffectKind.Lane ? (0.4f, 1.6f) : kind.IsLong() ? (0.14f, 1.3f) : (0.9f, 1);
            effect.Value = kind switch { EffectKind.Cone => 30, EffectKind.MuzzleStar => 6, _ => 0.55f };
            if (kind == EffectKind.Glow) effect.LightReach = 3;
        }
        Cloud(scene, "Sparks", number++, new()
        {
            Rate = 60, Life = new(0.3f, 0.6f), Speed = new(2, 5), Size = new(0.04f, 0.07f), Kind = EffectKind.Shot, Spread = 60, Gravity = 6,
            Color = Color.Hex("#FFB040"), OrColor = Color.Hex("#FF5A14"), Cover = 0.6f,
        });
        Cloud(scene, "Smoke", number++, new()
        {
            Rate = 12, Life = new(1, 1.8f), Speed = new(0.5f, 0.9f), Size = new(0.2f, 0.35f), Grows = 2.4f, Kind = EffectKind.Smoke, Spread = 20,
            Spin = 30,
            Color = Color.Hex("#8890A8").WithAlpha(0.7f), EndColor = Color.Hex("#C0C8E000"),
        });
        // Circles turns at 5 radians per unit of time, so a trail of 0.6 covers 3 radians, almost
        // half the circle.
        var circling = Place(scene, "Trail", number++, 0.8f);
        circling.Add<Circles>();
        var trail = circling.Add<Trail>();
        trail.Color = SignalColors.Agency;
        trail.Seconds = 0.6f;
        trail.Width = 0.25f;
        var line = Place(scene, "Line", number, 0.8f).Add<Line>();
        line.IsLocal = true;
        line.IsClosed = true;
        line.Width = 0.08f;
        line.Color = SignalColors.Company;
        line.SetPoints(new(-0.8f, 0, -0.5f), new(0, 0, 0.8f), new(0.8f, 0, -0.5f));
    }

    static SceneObject Place(Scene scene, string name, int number, float height)
    {
        // The whole-number division picks the row. Number 7 is column 1 of row 1: x = (1 - 2.5) *
        // 2.8 = -4.2 and z = (1.3 - 1) * 2.8 = 0.84. Later rows come nearer to the camera.
        var at = new Vector3((number % Columns - (Columns - 1) / 2f) * Gap, 0, (1.3f - number / Columns) * Gap);
        Gallery.Write(scene, name, at + new Vector3(0, 0.1f, -1.15f), Pitch, TextLook.Number, 0.26f);
        return scene.Add(new SceneObject(name) { LocalPosition = at with { Y = height }, LocalEulerAngles = new(0, 60, 0) });
    }

    static void Cloud(Scene scene, string name, int number, ParticleStyle style)
    {
        var place = Place(scene, name, number, 0.2f);
        // Replaces the turn that Place gave. Positive pitch looks down, as the camera does, so -90
        // points the forward axis straight up.
        place.LocalEulerAngles = new(-90, 0, 0);
        place.Add<Particles>().Style = style;
    }

    sealed class Circles : Component
    {
        Vector3 middle;

        /// <summary>
        /// Frame overwrites the position, so the center has to be kept from before the first move.
        /// </summary>
        protected override void Started() => middle = Object.Position;

        protected override void Frame()
        {
            var (sin, cos) = MathF.SinCos(Time.Now * 5);
            Object.Position = middle + new Vector3(sin, 0, cos) * 0.7f;
        }
    }
}
