using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// How a figure holds its body at one moment. Lengths are in metres, for a body that is 1.7 m tall. Angles are in degrees.
/// X points to the figure's right, and Z points forwards.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Pose()
{
    public Vector3 Hips = new(0, 0.72f, 0);

    /// <summary>How far the chest leans forwards.</summary>
    public float Lean;

    /// <summary>How far the chest turns right. The head and the weapon still point ahead.</summary>
    public float Twist;

    /// <summary>How far the chest tilts right.</summary>
    public float Tilt;

    /// <summary>How far the hips turn right. The chest does not turn with them.</summary>
    public float Sway;

    /// <summary>How far the head turns right, nods down and tilts right.</summary>
    public float Look, Nod, Slant;

    /// <summary>The places of the ankles.</summary>
    public Vector3 LeftFoot = new(-0.13f, 0.09f, 0.03f), RightFoot = new(0.14f, 0.09f, -0.03f);

    /// <summary>How far the toes point down.</summary>
    public float LeftToes, RightToes;

    /// <summary>With 1, <see cref="Gait"/> moves the feet; with 0, they stay in this pose.</summary>
    public float Walks = 1;

    /// <summary>The place of the weapon's grip, measured from the lower end of the chest.</summary>
    public Vector3 Weapon = new(0.14f, 0.2f, 0.3f);

    /// <summary>How far the weapon points right.</summary>
    public float WeaponYaw;

    /// <summary>How far the weapon points down.</summary>
    public float WeaponPitch;

    /// <summary>How far the weapon tilts left.</summary>
    public float WeaponRoll;

    /// <summary>The places of the hands when they do not hold the weapon, measured from the lower end of the chest.</summary>
    public Vector3 LeftHand = new(-0.3f, -0.05f, 0.1f), RightHand = new(0.3f, -0.05f, 0.1f);

    /// <summary>0 for a hand on the weapon, 1 for a free hand.</summary>
    public float LeftFree, RightFree;

    /// <summary>How far the whole body turns forwards, head over heels.</summary>
    public float Tumble;

    /// <summary>How far the whole body tips over to the right.</summary>
    public float Fall;

    /// <summary>How far the whole body is raised.</summary>
    public float Height;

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
