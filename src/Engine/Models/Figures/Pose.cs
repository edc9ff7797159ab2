using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// How a body holds itself at one moment: where hips, feet and hands are. Lengths are in metres for a person of 1.7 m, angles in degrees; x is to the
/// figure's right, z forwards. Hands and weapon are relative to the chest, everything else to the figure's place.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Pose()
{
    /// <summary>The middle of the hips. Its height is 0.74 when the figure stands straight.</summary>
    public Vector3 Hips = new(0, 0.72f, 0);

    /// <summary>How far the chest leans forwards, turns to the right and tilts to the right.</summary>
    public float Lean, Twist, Tilt;

    /// <summary>How far the hips turn to the right while the chest stays.</summary>
    public float Sway;

    /// <summary>
    /// How far the eyes look to the right and down, and how far the head leans to the side. 0 is straight ahead, even if the chest turns.
    /// </summary>
    public float Look, Nod, Slant;

    /// <summary>The places of the ankles. The next fields say how far the toes point down.</summary>
    public Vector3 LeftFoot = new(-0.13f, 0.09f, 0.03f), RightFoot = new(0.14f, 0.09f, -0.03f);
    public float LeftToes, RightToes;

    /// <summary>1 lets the feet walk: see <see cref="Gait"/>. 0 keeps the feet where this pose puts them.</summary>
    public float Walks = 1;

    /// <summary>The grip of the weapon, measured from the chest's middle.</summary>
    public Vector3 Weapon = new(0.14f, 0.2f, 0.3f);

    /// <summary>Where the barrel points: to the right, down, and rolled to the right. 0 is straight ahead.</summary>
    public float WeaponYaw, WeaponPitch, WeaponRoll;

    /// <summary>
    /// The places of free hands. <see cref="LeftFree"/> and <see cref="RightFree"/> say how free each hand is: 0 holds the weapon, 1 is fully free.
    /// </summary>
    public Vector3 LeftHand = new(-0.3f, -0.05f, 0.1f), RightHand = new(0.3f, -0.05f, 0.1f);
    public float LeftFree, RightFree;

    /// <summary>
    /// <see cref="Tumble"/> turns the body head over heels, <see cref="Fall"/> turns it to the side, <see cref="Height"/> raises it into the air.
    /// </summary>
    public float Tumble, Fall, Height;

    /// <summary>Above 0 the body is broad and low, below 0 tall and thin.</summary>
    public float Squash;

    public static Pose Lerp(in Pose from, in Pose to, float share)
    {
        var result = from;
        var target = to;
        var values = Values(ref result);
        var targets = Values(ref target);
        for (var i = 0; i < values.Length; i++) values[i] += (targets[i] - values[i]) * share;
        return result;
    }

    public void TakeUpper(in Pose other) => this = other with
    {
        Hips = Hips, Sway = Sway, LeftFoot = LeftFoot, RightFoot = RightFoot, LeftToes = LeftToes, RightToes = RightToes,
        Walks = Walks, Tumble = Tumble, Fall = Fall, Height = Height, Squash = Squash,
    };

    // Every field must consist of floats.
    static Span<float> Values(ref Pose pose) => MemoryMarshal.Cast<Pose, float>(MemoryMarshal.CreateSpan(ref pose, 1));
}
