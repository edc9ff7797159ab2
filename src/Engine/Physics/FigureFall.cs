/*
 * Builds a chain of bodies, capsules and joints on a figure's bones and switches it between
 * animated and falling. Add walks the parts table once and leaves the bodies kinematic and the
 * capsules disabled. GoLimp walks the same table to flip both, so it needs Add to have run. A
 * joint ties its two bodies only while neither is kinematic, so the ties hold during a fall alone.
 */
using System.Numerics;

namespace Engine;

/// <summary>Lets a figure fall like a rag doll. <see cref="Add"/> prepares the figure, and <see cref="GoLimp"/> starts or ends the fall.</summary>
public static class FigureFall
{
    /// <param name="Ends">small bones, such as a hand, that are attached to this bone during a fall</param>
    readonly record struct Part(BodyBone Bone, BodyBone Holder, float Mass, float Radius, float Length, float Swing, float Twist,
        Vector3 CentralDirection, (float, float)? Bend, BodyBone[] Ends);

    /// <summary>
    /// A holder must stand before the bones it holds, because Add looks up the holder's body while
    /// it walks the table. The hips are their own holder, which marks the root without a joint.
    /// Elbows and knees have a bend, so their swing and twist of 0 are not used.
    /// </summary>
    static readonly Part[] parts =
    [
        new(BodyBone.Hips, BodyBone.Hips, 10, 0.14f, 0.3f, 0, 0, default, null, [BodyBone.Spine]),
        new(BodyBone.Chest, BodyBone.Hips, 10, 0.18f, 0.46f, 30, 25, -Vector3.UnitY, null, [BodyBone.LeftShoulder, BodyBone.RightShoulder]),
        new(BodyBone.Head, BodyBone.Chest, 6, 0.17f, 0.34f, 35, 40, -Vector3.UnitY, null, [BodyBone.Neck]),
        Arm(BodyBone.LeftUpperArm, -1), Arm(BodyBone.RightUpperArm, 1),
        new(BodyBone.LeftLowerArm, BodyBone.LeftUpperArm, 5, 0.055f, BodyMeasures.LowerArm, 0, 0, default, (-140, 0), [BodyBone.LeftHand]),
        new(BodyBone.RightLowerArm, BodyBone.RightUpperArm, 5, 0.055f, BodyMeasures.LowerArm, 0, 0, default, (-140, 0), [BodyBone.RightHand]),
        Leg(BodyBone.LeftUpperLeg, -1), Leg(BodyBone.RightUpperLeg, 1),
        new(BodyBone.LeftLowerLeg, BodyBone.LeftUpperLeg, 6, 0.07f, BodyMeasures.Shin, 0, 0, default, (0, 140), [BodyBone.LeftFoot]),
        new(BodyBone.RightLowerLeg, BodyBone.RightUpperLeg, 6, 0.07f, BodyMeasures.Shin, 0, 0, default, (0, 140), [BodyBone.RightFoot]),
    ];

    /// <summary>
    /// The side, -1 for left and 1 for right, mirrors the central direction, so both arms share the
    /// same limits.
    /// </summary>
    static Part Arm(BodyBone bone, int side) => new(bone, BodyBone.Chest, 6, 0.06f, BodyMeasures.UpperArm, 80, 150,
        Vector3.Normalize(new(side * 0.8f, -0.7f, 0.5f)), null, []);

    static Part Leg(BodyBone bone, int side) => new(bone, BodyBone.Hips, 8, 0.09f, BodyMeasures.Thigh, 60, 25,
        Vector3.Normalize(new(side * 0.25f, -0.8f, 0.5f)), null, []);

    /// <summary>Gives the figure's bones their bodies, colliders and joints. Call this before the figure wakes.</summary>
    public static void Add(Figure figure, int layer)
    {
        // A figure without a body gets default measures. They scale only the capsule's radius, not
        // its length.
        var measures = figure.Body?.Measures ?? new();
        foreach (var part in parts)
        {
            var bone = figure.Bone(part.Bone);
            bone.Layer = layer;
            var thick = part.Bone switch
            {
                BodyBone.Head => measures.Head,
                BodyBone.Hips or BodyBone.Chest => measures.Wide,
                _ => measures.Thick,
            };
            var body = bone.Add<Body>();
            body.Mass = part.Mass;
            body.IsKinematic = true;
            body.Friction = 0.7f;
            var capsule = bone.Add<CapsuleCollider>();
            capsule.Radius = part.Radius * thick;
            // The capsule reaches half a radius past each end of the bone. For the chest, with
            // length 0.46 and radius 0.18, the height is 0.64 and the centre 0.23, so it spans
            // -0.09 to 0.55.
            capsule.Height = part.Length + part.Radius;
            capsule.IsEnabled = false;
            // The chest and the head point upwards, the limbs downwards.
            var isTrunk = part.Bone is BodyBone.Chest or BodyBone.Head;
            capsule.Center = part.Bone == BodyBone.Hips ? Vector3.Zero : new(0, isTrunk ? part.Length / 2 : -part.Length / 2, 0);
            if (part.Bone == part.Holder) continue;
            var joint = bone.Add<Joint>();
            joint.ConnectedTo = figure.Bone(part.Holder).Get<Body>();
            joint.Swing = part.Swing;
            joint.Twist = part.Twist;
            joint.CentralDirection = part.CentralDirection;
            joint.Bend = part.Bend;
        }
    }

    public static void GoLimp(Figure figure, bool isLimp, Vector3 velocity = default)
    {
        // A repeated call changes nothing, so a new velocity is ignored while the figure is
        // already limp.
        if (figure.IsLimp == isLimp) return;
        figure.IsLimp = isLimp;
        foreach (var part in parts)
        {
            var bone = figure.Bone(part.Bone);
            // The small bones have no body here, so they hang on the falling bone and return to
            // the figure's object afterwards.
            foreach (var end in part.Ends) figure.Bone(end).SetParent(isLimp ? bone : figure.Object, keepPlace: true);
            bone.Get<CapsuleCollider>()!.IsEnabled = isLimp;
            var body = bone.Get<Body>()!;
            (body.IsKinematic, body.AngularDrag) = (!isLimp, isLimp ? 2 : 0);
            if (isLimp) body.Velocity = velocity;
        }
    }
}
