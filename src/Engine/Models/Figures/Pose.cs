using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// How a body holds itself at one moment: where hips, feet and hands are. Arms and legs follow. Metres of a person of 1.7 m,
/// degrees, x to the figure's right, z forwards. All is relative to the place where the figure stands and the way it faces,
/// but for the hands and the weapon: these move with the chest.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Pose()
{
    /// <summary>The middle of the hips; standing straight they are 0.74 high.</summary>
    public Vector3 Hips = new(0, 0.72f, 0);

    /// <summary>How far the chest leans forwards, turns to the right and tilts to the right.</summary>
    public float Lean, Twist, Tilt;

    /// <summary>How far the hips turn to the right while the chest stays.</summary>
    public float Sway;

    /// <summary>
    /// How far the eyes look to the right and down, and how far the head leans to the side. 0 is straight ahead, also when the chest turns.
    /// </summary>
    public float Look, Nod, Slant;

    /// <summary>Ankles, and how far the toes point down.</summary>
    public Vector3 LeftFoot = new(-0.13f, 0.09f, 0.03f), RightFoot = new(0.14f, 0.09f, -0.03f);
    public float LeftToes, RightToes;

    /// <summary>1: the feet walk, see <see cref="Gait"/>. 0: they stay where this pose puts them.</summary>
    public float Walks = 1;

    /// <summary>The grip of the weapon, before the chest's middle.</summary>
    public Vector3 Weapon = new(0.14f, 0.2f, 0.3f);

    /// <summary>Where the barrel points: to the right, down, and rolled to the right. 0 is straight ahead.</summary>
    public float WeaponYaw, WeaponPitch, WeaponRoll;

    /// <summary>
    /// The places of free hands. <see cref="LeftFree"/> and <see cref="RightFree"/> say how free each hand is: 0 is on the weapon, 1 is here.
    /// </summary>
    public Vector3 LeftHand = new(-0.3f, -0.05f, 0.1f), RightHand = new(0.3f, -0.05f, 0.1f);
    public float LeftFree, RightFree;

    /// <summary>How far the whole body is turned head over heels round its hips, turned to the side, and raised into the air.</summary>
    public float Tumble, Fall, Height;

    /// <summary>Above 0 broad and low, below 0 tall and thin.</summary>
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

    /// <summary>Takes over everything above the hips from another pose.</summary>
    public void TakeUpper(in Pose other) => this = other with
    {
        Hips = Hips, Sway = Sway, LeftFoot = LeftFoot, RightFoot = RightFoot, LeftToes = LeftToes, RightToes = RightToes,
        Walks = Walks, Tumble = Tumble, Fall = Fall, Height = Height, Squash = Squash,
    };

    // All fields are floats: a pose is also a row of numbers.
    static Span<float> Values(ref Pose pose) => MemoryMarshal.Cast<Pose, float>(MemoryMarshal.CreateSpan(ref pose, 1));
}
