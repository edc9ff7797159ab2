/*
 * Animates a ring by hand, without a rigid body, in phases chosen by its age: it rolls for 1.15
 * seconds, wobbles for 0.95 and lies for 1.3. Frame picks the lean and the change of heading and
 * spin, then Place turns these into a pose and Fade ends it. Show the ring at its starting point
 * before calling Roll, which reads the height from there.
 */
namespace Game;

/// <summary>A ring that a defeated enemy loses, such as a miniboss's crown. It rolls away, wobbles like a coin and disappears.</summary>
public sealed class RollingRing : Component
{
    const float Radius = 0.2f, Thickness = 0.035f;
    const float Gravity = 14, Bounce = 0.45f;
    const float RollTime = 1.15f, WobbleTime = 0.95f, LieTime = 1.3f, ShrinkTime = 0.25f;
    const float SlowTurn = 70, FastTurn = 190;      // degrees a second
    const float Leaning = 10, LeaningLast = 32;     // degrees off upright
    const float SlowWobble = 420, FastWobble = 1900;

    public static readonly Template Template = new(nameof(RollingRing), static () =>
    {
        var root = GameModels.Build("CompanyRing");
        root.Add<RollingRing>();
        return root;
    });

    static readonly Color cold = new(0.42f, 0.36f, 0.4f);

    Drawable look = null!;
    float age, heading, spin, height, falls, speed, ground, size;
    int side;

    protected override void Created() => look = Get<Drawable>()!;

    /// <summary>
    /// The object comes from a pool, so what the last roll left in age, speed, tint and scale is
    /// set anew here.
    /// </summary>
    public void Roll(Vector3 velocity, float ground, float size)
    {
        (this.ground, this.size) = (ground, size);
        age = 0;
        spin = 0;
        // Starts with a small hop upwards, at 2 metres a second.
        falls = 2;
        speed = velocity.Length();
        heading = Rotations.Look(velocity).ToEuler().Y;
        height = Object.Position.Y - ground;
        side = RandomSource.Value > 0.5f ? 1 : -1;
        look.Look.Tint = Color.White;
        Object.LocalScale = new(size);
        Sounds.Find("RingRoll")?.PlayAt(Object.Position, 1);
    }

    protected override void Frame()
    {
        age += Time.Delta;
        var rolled = Math.Clamp(age / RollTime, 0, 1);
        var wobbled = Math.Clamp((age - RollTime) / WobbleTime, 0, 1);
        // The lean grows from 10 to 32 degrees while rolling and from there to 90, lying flat,
        // while wobbling. Both parts meet at 32, so there is no jump.
        var lean = wobbled > 0 ? Ease.InQuad.Evaluate(wobbled).Lerp(LeaningLast, 90) : rolled.Lerp(Leaning, LeaningLast);
        if (wobbled == 0) RollOn(rolled);
        else if (wobbled < 1) Wobble(wobbled);
        Place(lean);
        Fade();
    }

    void RollOn(float rolled)
    {
        heading += side * rolled.Lerp(SlowTurn, FastTurn) * Time.Delta;
        var pace = speed * (1 - rolled * 0.85f);
        var ahead = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(heading));
        // The new heading counts from the next frame. This frame still moves along the old one,
        // and KeepClearOfWalls then pushes the ring back out.
        if (IsWall(ahead, Radius * 2 * size, out var wall)) heading = Rotations.Look(Vector3.Reflect(ahead, wall.Normal).WithY(0)).ToEuler().Y;
        Object.Position += ahead * (pace * Time.Delta);
        KeepClearOfWalls();
        // Rolling without slipping: the angle is the distance divided by the radius. At size 1,
        // 0.2 metres make one radian, about 57 degrees.
        spin += float.RadiansToDegrees(pace * Time.Delta / (Radius * size));
    }

    /// <summary>Leaves room for the whole ring, because it soon lies flat.</summary>
    void KeepClearOfWalls()
    {
        var room = Radius * size;
        foreach (var way in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
            if (IsWall(way, room, out var wall)) Object.Position -= way * (room - wall.Distance);
    }

    /// <summary>Looks for walls and furniture near the floor, where the ring will lie.</summary>
    bool IsWall(Vector3 way, float reach, out CastHit wall) =>
        Physics.CastRay(Object.Position.WithY(ground + Radius), way, reach, out wall, Layers.EnvironmentMask, triggers: false);

    void Wobble(float wobbled)
    {
        var step = side * wobbled.Lerp(SlowWobble, FastWobble) * Time.Delta;
        heading += step;
        // Since side is 1 or -1, Place sees heading gain a step and spin * side lose the same
        // step. Near the ground the two cancel, so the tilt runs round while the ring itself
        // hardly turns.
        spin -= step * side;
    }

    void Place(float lean)
    {
        falls -= Gravity * Time.Delta;
        height += falls * Time.Delta;
        // The height of the centre when the rim touches the ground. At size 1 it is about 0.23
        // metres at a lean of 10 degrees, and 0.035 when flat.
        var rests = (Radius * MathF.Cos(float.DegreesToRadians(lean)) + Thickness) * size;
        if (height < rests)
        {
            height = rests;
            // A fall at 4 metres a second bounces up at 1.8. Falls of 1.5 or slower stop, so the
            // ring does not tremble.
            falls = falls < -1.5f ? -falls * Bounce : 0;
        }
        Object.Position = Object.Position.WithY(ground + height);
        Object.Rotation = Rotations.Yaw(heading) * Rotations.About(Vector3.UnitZ, side * (lean - 90)) * Rotations.Yaw(spin * side);
    }

    void Fade()
    {
        var after = age - RollTime - WobbleTime;
        if (after <= 0) return;
        look.Look.Tint = Color.Lerp(Color.White, cold, Math.Clamp(after / 0.4f, 0, 1));
        // Full size until 0.25 seconds before the end, then down to 0.
        Object.LocalScale = new(size * Math.Clamp((LieTime - after) / ShrinkTime, 0, 1));
        if (after >= LieTime) Object.Active = false;
    }
}
