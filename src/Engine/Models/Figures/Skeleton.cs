/*
 * Turns a pose into positions and rotations for the figure's bones, written into a span indexed by
 * BodyBone. PlaceBody must run first: it derives hips, chest, head and legs from the root's place,
 * and returns the weapon's place. PlaceArms then reads the chest back from the span and reaches
 * for that weapon. Legs and arms both go through Limb, which bends two bones of fixed length
 * towards a target and returns the point they really reach.
 */
using System.Numerics;

namespace Engine;

/// <summary>Where a bone begins, and how it is turned. Without rotation a limb hangs down.</summary>
public readonly record struct BonePlace(Vector3 Position, Quaternion Rotation)
{
    public Vector3 Transform(Vector3 local) => Position + Vector3.Transform(local, Rotation);
}

/// <summary>Computes the places of a figure's bones from its pose, in the figure's own space.</summary>
public static class Skeleton
{
    public const int BoneCount = 19;

    /// <summary>Places all bones except the arms, and returns the weapon's place.</summary>
    public static BonePlace PlaceBody(in Pose pose, in BodyMeasures body, Span<BonePlace> bones)
    {
        var root = Root(pose);
        var hips = new BonePlace(root.Transform(pose.Hips), root.Rotation * Turn(pose.Lean * 0.4f, pose.Sway, pose.Tilt * 0.3f));
        // The chest stands straight above the hips in the root's space, so leaning turns it
        // without shifting it.
        var chest = new BonePlace(root.Transform(pose.Hips + new Vector3(0, BodyMeasures.HipsToChest, 0)),
            root.Rotation * Turn(pose.Lean, pose.Twist, pose.Tilt));
        var neck = chest.Transform(new(0, BodyMeasures.ChestToNeck, 0.01f));
        // The head turns from the root, not from the chest: with a Twist of 30 and a Look of 0 it
        // still faces ahead.
        var head = new BonePlace(neck, root.Rotation * Turn(pose.Nod + pose.Lean * 0.3f, pose.Look, pose.Slant));

        bones[(int)BodyBone.Hips] = hips;
        bones[(int)BodyBone.Spine] = new(chest.Position, Quaternion.Slerp(hips.Rotation, chest.Rotation, 0.5f));
        bones[(int)BodyBone.Chest] = chest;
        bones[(int)BodyBone.Neck] = new(neck, chest.Rotation);
        bones[(int)BodyBone.Head] = head;

        for (var side = -1; side <= 1; side += 2)
        {
            var (foot, toes) = side < 0 ? (pose.LeftFoot, pose.LeftToes) : (pose.RightFoot, pose.RightToes);
            // Feet are placed from the root but hip joints from the hips, so the hips can sway
            // while the feet stay planted.
            var ankle = root.Transform(foot with { X = foot.X * body.Wide });
            var hip = hips.Transform(new(BodyMeasures.HalfHips * side * body.Wide, -0.03f, 0));
            var outwards = Vector3.Transform(new(side, 0, 0), root.Rotation);
            var knee = Vector3.Transform(Vector3.UnitZ, root.Rotation) + outwards * 0.25f;
            var first = side < 0 ? BodyBone.LeftUpperLeg : BodyBone.RightUpperLeg;
            // side * side is 1, so both legs get the same right axis. BodyBone must keep the lower
            // leg 2 and the foot 4 places after the upper leg of the same side.
            ankle = Limb(hip, ankle, BodyMeasures.Thigh, BodyMeasures.Shin, knee, outwards * side, bones, (int)first, (int)first + 2);
            bones[(int)first + 4] = new(ankle, root.Rotation * Turn(toes, side * 10, 0));
        }
        // The position follows the chest but the rotation only the root, so a twisting chest
        // carries the weapon without turning it.
        return new(chest.Transform(pose.Weapon * new Vector3(body.Thick, 1, 0.6f + 0.4f * body.Wide)),
            root.Rotation * Turn(pose.WeaponPitch, pose.WeaponYaw, -pose.WeaponRoll));
    }

    /// <summary>Places the bones of both arms. The hands hold the weapon, so call this again when the weapon has moved.</summary>
    public static void PlaceArms(in Pose pose, in BodyMeasures body, in BonePlace weapon, Vector3 leftHandOnWeapon, Span<BonePlace> bones)
    {
        var chest = bones[(int)BodyBone.Chest];
        for (var side = -1; side <= 1; side += 2)
        {
            var (free, freedom) = side < 0 ? (pose.LeftHand, pose.LeftFree) : (pose.RightHand, pose.RightFree);
            var onWeapon = weapon.Transform(side < 0 ? leftHandOnWeapon : Vector3.Zero);
            // Freedom 0 keeps the hand on the weapon; 1 puts it at its own place in the chest's
            // space.
            var hand = Vector3.Lerp(onWeapon, chest.Transform(free * new Vector3(body.Wide, 1, 1)), freedom);
            var shoulder = chest.Transform(new(BodyMeasures.HalfShoulders * side * body.Wide, BodyMeasures.ChestToShoulder, 0));
            var outwards = Vector3.Transform(new(side, 0, 0), chest.Rotation);
            var elbow = Vector3.Transform(new(side * 0.8f, -0.9f, -0.3f), chest.Rotation);
            var first = side < 0 ? (int)BodyBone.LeftUpperArm : (int)BodyBone.RightUpperArm;
            hand = Limb(shoulder, hand, BodyMeasures.UpperArm, BodyMeasures.LowerArm, elbow, outwards * side, bones, first, first + 2);
            bones[first - 2] = new(shoulder, chest.Rotation);
            // Uses the point that Limb reached, so the hand stays joined to the forearm when the
            // grip is too far away.
            bones[first + 4] = new(hand, Quaternion.Slerp(weapon.Rotation, bones[first + 2].Rotation, freedom));
        }
    }

    // Returns the place of the whole figure. When the figure tumbles or falls, it turns round its hips.
    static BonePlace Root(in Pose pose)
    {
        var turn = Turn(pose.Tumble, 0, pose.Fall);
        var middle = pose.Hips with { X = 0, Z = 0 };
        // The offset cancels what the turn does to the middle, which therefore only rises by
        // Height.
        return new(middle + new Vector3(0, pose.Height, 0) - Vector3.Transform(middle, turn), turn);
    }

    // Places both bones of an arm or a leg, and returns the place that the hand or foot reaches.
    static Vector3 Limb(Vector3 start, Vector3 end, float upper, float lower, Vector3 bendTowards, Vector3 right,
        Span<BonePlace> bones, int first, int second)
    {
        var way = end - start;
        // Keeps the triangle of both bones possible and the divisor below above zero. Bones of 0.4
        // and 0.3 allow 0.12 to 0.696, so a limb never becomes quite straight.
        var length = Math.Clamp(way.Length(), MathF.Abs(upper - lower) + 0.02f, upper + lower - 0.004f);
        way = way.LengthSquared() < 1e-8f ? -Vector3.UnitY : Vector3.Normalize(way);
        // Law of cosines: how far along the way the joint lies. Two bones of 0.5 and a length of
        // 0.8 give 0.4, and the joint then stands 0.3 aside.
        var along = (upper * upper + length * length - lower * lower) / (2 * length);
        // Only the part square to the way may move the joint, or the bones would change length.
        var aside = bendTowards - way * Vector3.Dot(bendTowards, way);
        aside = aside.LengthSquared() < 1e-6f ? right : Vector3.Normalize(aside);
        var joint = start + way * along + aside * MathF.Sqrt(MathF.Max(0, upper * upper - along * along));
        end = start + way * length;
        bones[first] = new(start, LimbRotation(joint - start, right));
        bones[second] = new(joint, LimbRotation(end - joint, right));
        return end;
    }

    /// <summary>
    /// Builds a rotation whose -y runs along the bone and whose x stays as near to right as
    /// possible.
    /// </summary>
    static Quaternion LimbRotation(Vector3 along, Vector3 right)
    {
        var up = -Vector3.Normalize(along);
        var x = right - up * Vector3.Dot(right, up);
        // A limb that points along right leaves no usable x, so another axis square to it is
        // taken.
        x = x.LengthSquared() < 1e-5f ? Vector3.Normalize(Vector3.Cross(up, Vector3.UnitZ)) : Vector3.Normalize(x);
        var z = Vector3.Cross(x, up);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, up.X, up.Y, up.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>
    /// Angles are in degrees. Positive pitch tips the top towards +z, and the negated roll makes
    /// positive roll tip it towards +x.
    /// </summary>
    static Quaternion Turn(float pitch, float yaw, float roll) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(yaw), float.DegreesToRadians(pitch), float.DegreesToRadians(-roll));
}
