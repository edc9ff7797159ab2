/*
 * Simulates particles in a growing array and adds each living one to the scene's drawing. Begin
 * starts a run and notes the burst as owed; LateFrame then moves the living particles, adds the
 * rate's share to the debt and spawns the whole particles in it. Once spawning has stopped and the
 * last particle has died, End acts on the object as WhenEnded says.
 */
using System.Numerics;

namespace Engine;

/// <summary>Gives off particles, such as sparks or smoke, and moves them.</summary>
public class Particles : Visual
{
    const int Most = 512;

    /// <summary>
    /// Only the first count entries are alive. The array doubles when full, from 16 up to Most.
    /// </summary>
    Particle[] living = new Particle[16];
    int count;
    float playedFor;
    /// <summary>
    /// Particles due but not yet spawned. The fraction carries over: a rate of 30 adds 0.5 in a
    /// sixtieth of a second, so one appears every second frame.
    /// </summary>
    float owed;
    /// <summary>
    /// Must not be 0, because the shifts and xors in Next would then return 0 for ever.
    /// </summary>
    uint dice = 0x9E3779B9;

    public ParticleStyle Style = new();

    /// <summary>
    /// Scales both burst and rate. The burst reads it only in Begin, so a later change affects just
    /// the rate.
    /// </summary>
    public float RateFactor = 1;

    public Color? Color;

    /// <summary>Whether particles move along with the object.</summary>
    public bool IsLocal;

    public bool PlaysOnEnable = true;

    public bool InRealTime;

    public WhenParticlesEnd WhenEnded;

    public bool IsPlaying { get; private set; }

    float Scale => Style.KeepsSize ? 1 : Object.Scale.X;

    public bool IsAlive => IsPlaying || count > 0;
    public int Count => count;

    /// <summary>
    /// Spawns the burst at once, so the object must already be in its place. Particles from an
    /// earlier run stay.
    /// </summary>
    public void Play()
    {
        Begin();
        SpawnOwed();
    }

    void Begin()
    {
        IsPlaying = true;
        playedFor = 0;
        owed = Style.Burst * RateFactor;
    }

    /// <summary>Stops adding new particles. The existing ones stay until their life ends.</summary>
    public void Stop() => IsPlaying = false;

    public void Clear() => count = 0;

    public static void MakeLocal(SceneObject root)
    {
        foreach (var particles in root.AllInChildren<Particles>(true)) particles.IsLocal = true;
    }

    protected override void Enabled()
    {
        base.Enabled();
        Clear();
        // No particles are added yet, because the caller may still move the object to its place. LateFrame adds the first ones.
        if (PlaysOnEnable) Begin();
    }

    protected override void Disabled()
    {
        base.Disabled();
        IsPlaying = false;
        Clear();
    }

    protected override void LateFrame()
    {
        var delta = InRealTime ? Time.SeenDelta : Time.Delta;
        Move(delta);
        if (IsPlaying)
        {
            playedFor += delta;
            owed += Style.Rate * RateFactor * delta;
            SpawnOwed();
            // With a rate of 0 there is only the burst, so the run ends in the frame that spawns
            // it. Otherwise Seconds = 0 goes on until Stop.
            if (Style.Seconds > 0 && playedFor >= Style.Seconds || Style.Rate == 0) IsPlaying = false;
        }
        if (!IsAlive) End();
    }

    void End()
    {
        if (WhenEnded == WhenParticlesEnd.SwitchOff) Object.Active = false;
        else if (WhenEnded == WhenParticlesEnd.Destroy) Object.Destroy();
    }

    void SpawnOwed()
    {
        for (; owed >= 1; owed--) Spawn();
    }

    void Spawn()
    {
        // SpawnOwed still counts this particle as paid, so those refused at the limit are not made
        // up later.
        if (count == Most) return;
        if (count == living.Length) Array.Resize(ref living, count * 2);
        var away = RandomDirection(Style.FromRing ? 180 : Style.Spread);
        // The tiny z keeps Normalize from dividing by zero. In the ball, the cube root spreads the
        // starts evenly through the volume: half of them lie beyond 0.79 of the radius.
        var from = Style.FromRing ? Vector3.Normalize(away with { Y = 0 } + new Vector3(0, 0, 1e-5f)) * Style.Radius
            : RandomDirection(180) * Style.Radius * MathF.Cbrt(Next());
        if (Style.FromDisc) from.Z = 0;
        // With a ring of radius 0, the tiny y makes the particles fly straight up instead of
        // giving NaN.
        var speed = (Style.FromRing ? Vector3.Normalize(from + new Vector3(0, 1e-5f, 0)) : away) * Between(Style.Speed);
        var first = Color ?? Style.Color;
        // Position and velocity are stored in the object's space or the world's. Move and Draw
        // rely on that choice, so IsLocal should not change while particles live.
        living[count++] = new()
        {
            Position = IsLocal ? from : Object.TransformPoint(from),
            Velocity = IsLocal ? speed : Vector3.Transform(speed, Object.Rotation) * Scale,
            Life = Between(Style.Life),
            Size = Between(Style.Size),
            Turn = Next() * 360,
            Seed = Next(),
            Color = Style.OrColor is { } other ? Engine.Color.Lerp(first, other, Next()) : first,
        };
    }

    void Move(float delta)
    {
        // The lower limit stops a long frame from reversing the motion: drag 5 over 0.3 seconds
        // would give -0.5.
        var kept = MathF.Max(0, 1 - Style.Drag * delta);
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref living[i];
            particle.Age += delta;
            if (particle.Age >= particle.Life)
            {
                // The last particle fills the gap. Because the loop runs backwards, that one has
                // already been moved in this pass.
                particle = living[--count];
                continue;
            }
            particle.Velocity = particle.Velocity * kept - new Vector3(0, Style.Gravity * delta, 0);
            particle.Position += particle.Velocity * delta;
            particle.Turn += Style.Spin * delta * (particle.Seed > 0.5f ? 1 : -1);
            if (Style.LandsOnFloor && particle.Position.Y < 0)
            {
                particle.Position.Y = 0;
                // Gravity pulls a landed particle below 0 again each frame, so this repeats and
                // soon stops its sliding.
                particle.Velocity = particle.Velocity with { Y = 0 } * 0.3f;
            }
        }
    }

    public override void Draw(SceneDrawing drawing)
    {
        var scale = Scale;
        for (var i = 0; i < count; i++)
        {
            ref readonly var particle = ref living[i];
            var age = particle.Age / particle.Life;
            // Grows = 2 gives 1.5 times the size at half the life; the default 0 shrinks the
            // particle to nothing.
            var size = particle.Size * scale * (1 + (Style.Grows - 1) * age);
            var position = IsLocal ? Object.TransformPoint(particle.Position) : particle.Position;
            var color = Style.EndColor is { } end ? Engine.Color.Lerp(particle.Color, end, age) : particle.Color;
            if (Style.Mesh != null)
            {
                var turn = float.DegreesToRadians(particle.Turn);
                var place = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromYawPitchRoll(turn, turn * 0.7f, particle.Seed * 6)
                    * Matrix4x4.CreateTranslation(position);
                drawing.Add(Style.Mesh, place, new() { Tint = color, CastsShadow = false });
                continue;
            }
            var velocity = IsLocal ? Object.TransformDirection(particle.Velocity) : particle.Velocity;
            // The alpha stays full for the first half of the life, then fades: at age 0.75 it is
            // halved. Long kinds trail behind the particle, against its velocity.
            drawing.Add(new EffectMark
            {
                Kind = Style.Kind, Size = size, Turn = particle.Turn, Seed = particle.Seed, Cover = Style.Cover,
                Position = Style.Kind.IsLong() ? position - velocity * Style.Stretch : position, End = position,
                Color = color.WithAlpha(color.A * MathF.Min(1, (1 - age) * 2)), Value = 4,
            });
        }
    }

    // Returns a random number from 0 to 1. It does not use the game's seeded generator, so effects cannot change what happens in the game.
    float Next()
    {
        dice ^= dice << 13;
        dice ^= dice >> 17;
        dice ^= dice << 5;
        // A float holds 24 bits exactly, so the result stays below 1.
        return (dice & 0xFFFFFF) / (float)0x1000000;
    }

    float Between(Vector2 range) => range.X + (range.Y - range.X) * Next();

    Vector3 RandomDirection(float degreesFromZ)
    {
        // An even choice of z spreads directions evenly over the sphere's cap: 180 degrees gives z
        // from -1 to 1, and 90 only the front half.
        var z = 1 - Next() * (1 - MathF.Cos(float.DegreesToRadians(degreesFromZ)));
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        var flat = MathF.Sqrt(MathF.Max(0, 1 - z * z));
        return new(flat * cos, flat * sin, z);
    }

    struct Particle
    {
        public Vector3 Position;
        public Vector3 Velocity;
        public float Age;
        public float Life;
        public float Size;
        public float Turn;
        public float Seed;
        public Color Color;
    }
}

public enum WhenParticlesEnd
{
    Nothing,
    /// <summary>Switches the object off. An object pool can then use it again.</summary>
    SwitchOff,
    Destroy,
}
