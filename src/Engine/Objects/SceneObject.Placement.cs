/*
 * Stores the placement relative to the parent and caches the one in the world. Setters of local
 * values call MarkMoved, which drops the cache of the object and its descendants; world getters
 * call KnowPlace, which rebuilds it from the parent's, up the tree as far as needed. World setters
 * convert their value to a local one and store that. An object with a known place has only
 * ancestors with known places, so code that changes the parent must call MarkMoved, as SetParent
 * does.
 */
using System.Numerics;

namespace Engine;

// The position, rotation and scale in the world are computed only when they are needed.
public sealed partial class SceneObject
{
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;

    /// <summary>
    /// This and the next two fields are valid only while placeKnown is true, so KnowPlace must run
    /// before they are read.
    /// </summary>
    Vector3 position;
    Quaternion rotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;
    bool placeKnown;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            // Setting an equal value keeps the caches of the whole subtree.
            if (localPosition == value) return;
            localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value) return;
            localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value) return;
            localScale = value;
            MarkMoved();
        }
    }

    public Vector3 Position
    {
        get
        {
            KnowPlace();
            return position;
        }
        set => LocalPosition = parent == null ? value : parent.InverseTransformPoint(value);
    }

    public Quaternion Rotation
    {
        get
        {
            KnowPlace();
            return rotation;
        }
        // The world rotation is parent * local, so the parent's inverse goes on the left. The
        // conjugate is the inverse only for unit quaternions, hence the normalizing.
        set => LocalRotation = parent == null ? value : Quaternion.Normalize(Quaternion.Conjugate(parent.Rotation) * value);
    }

    /// <summary>The scale in the world. It is not exact for an object that is turned inside an unevenly scaled parent.</summary>
    public Vector3 Scale
    {
        get
        {
            KnowPlace();
            return scale;
        }
        // A world scale of 6 under a parent scale of 2 gives 3; an axis on which the parent's
        // scale is 0 gives 0.
        set => LocalScale = parent == null ? value : DivideOrZero(value, parent.Scale);
    }

    /// <summary>The rotation in the world, as angles around the x, y and z axes from 0 to 360 degrees.</summary>
    public Vector3 EulerAngles
    {
        get => Rotation.ToEuler();
        set => Rotation = Rotations.Euler(value);
    }

    public Vector3 LocalEulerAngles
    {
        get => localRotation.ToEuler();
        set => LocalRotation = Rotations.Euler(value);
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Matrix4x4 WorldMatrix
    {
        get
        {
            KnowPlace();
            var matrix = Matrix4x4.CreateFromQuaternion(rotation);
            // Vectors are rows here, so scaling each row applies the scale before the rotation, as
            // TransformPoint does.
            matrix.M11 *= scale.X; matrix.M12 *= scale.X; matrix.M13 *= scale.X;
            matrix.M21 *= scale.Y; matrix.M22 *= scale.Y; matrix.M23 *= scale.Y;
            matrix.M31 *= scale.Z; matrix.M32 *= scale.Z; matrix.M33 *= scale.Z;
            matrix.Translation = position;
            return matrix;
        }
    }

    /// <summary>
    /// Position must be read first, because its getter refreshes the scale and rotation fields used
    /// after it. With position (10, 0, 0), scale 2 and no rotation, the local point (1, 0, 0)
    /// becomes (12, 0, 0).
    /// </summary>
    public Vector3 TransformPoint(Vector3 local) => Position + Vector3.Transform(local * scale, rotation);

    /// <summary>
    /// Undoes the steps of TransformPoint in reverse order, so (12, 0, 0) becomes (1, 0, 0) again.
    /// Here too, reading Position refreshes the other two fields.
    /// </summary>
    public Vector3 InverseTransformPoint(Vector3 world) =>
        DivideOrZero(Vector3.Transform(world - Position, Quaternion.Conjugate(rotation)), scale);

    /// <summary>
    /// Leaves out position and scale, so the vector keeps its length.
    /// </summary>
    public Vector3 TransformDirection(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 InverseTransformDirection(Vector3 world) => Vector3.Transform(world, Quaternion.Conjugate(Rotation));

    void MarkMoved()
    {
        if (!placeKnown) return;        // the children are marked already
        placeKnown = false;
        foreach (var child in children) child.MarkMoved();
    }

    void KnowPlace()
    {
        if (placeKnown) return;
        if (parent == null) (position, rotation, scale) = (localPosition, localRotation, localScale);
        else
        {
            // This call also brings the parent's cache up to date, so it must stay ahead of the
            // two lines that read the parent's fields directly.
            position = parent.TransformPoint(localPosition);
            rotation = Quaternion.Normalize(parent.rotation * localRotation);
            scale = parent.scale * localScale;
        }
        placeKnown = true;
    }

    /// <summary>
    /// Works per axis, so that a flattened axis gives 0 instead of infinity or NaN, which would
    /// spread to the children.
    /// </summary>
    static Vector3 DivideOrZero(Vector3 value, Vector3 by) => new(
        by.X == 0 ? 0 : value.X / by.X, by.Y == 0 ? 0 : value.Y / by.Y, by.Z == 0 ? 0 : value.Z / by.Z);
}
