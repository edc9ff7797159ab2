using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A value that tweens can change. Declare it once, and start its tweens from it:
/// <code>
/// static readonly TweenProperty&lt;CanvasGroup, float&gt; Alpha = new(group =&gt; group.Alpha, (group, alpha) =&gt; group.Alpha = alpha);
/// Alpha.To(group, 0, seconds: 1);
/// </code>
/// </summary>
public sealed class TweenProperty<TOwner, TValue>(Func<TOwner, TValue> read, Action<TOwner, TValue> write) : TweenProperty(typeof(TValue))
    where TOwner : class
    where TValue : unmanaged
{
    /// <summary>Moves the property to <paramref name="value"/>. A rotation turns the shorter way.</summary>
    public Tween To(TOwner owner, TValue value, float seconds) => Start(owner, seconds, TweenWay.Straight, Pack(value));

    /// <summary>
    /// Adds <paramref name="change"/> to the property, little by little. The changes of several tweens add up.
    /// For rotations use <see cref="TurnBy"/>.
    /// </summary>
    public Tween By(TOwner owner, TValue change, float seconds) => Start(owner, seconds, TweenWay.Change, Pack(change));

    /// <summary>Turns a rotation about its own axes. The angles may be greater than 360 degrees.</summary>
    public Tween TurnBy(TOwner owner, Vector3 degrees, float seconds) => Start(owner, seconds, TweenWay.Change, new(degrees, 0));

    /// <summary>Moves the property to <paramref name="value"/> in an arc that rises along the y axis.</summary>
    public Tween JumpTo(TOwner owner, TValue value, float height, float seconds)
    {
        var tween = Start(owner, seconds, TweenWay.Jump, Pack(value));
        tween.State.Course.Height = height;
        return tween;
    }

    /// <summary>Moves the property along a smooth curve through all <paramref name="points"/>.</summary>
    public Tween Along(TOwner owner, ReadOnlySpan<TValue> points, float seconds)
    {
        var tween = Start(owner, seconds, TweenWay.Curve, Pack(points[^1]));
        foreach (var point in points) tween.State.Course.Points.Add(Pack(point));
        return tween;
    }

    /// <summary>Swings the value in random directions.</summary>
    /// <param name="strength">in degrees if the value is a rotation</param>
    public Tween Shake(TOwner owner, Vector3 strength, float seconds, int swingsPerSecond = 10)
    {
        var tween = Start(owner, seconds, TweenWay.Swings, default).With(Ease.Linear);
        tween.State.Course.Shake(strength, Math.Max(2, (int)(swingsPerSecond * seconds)));
        return tween;
    }

    /// <summary>Pushes the value once, and lets it swing until it rests.</summary>
    /// <param name="strength">in degrees if the value is a rotation</param>
    public Tween Punch(TOwner owner, Vector3 strength, float seconds, int swingsPerSecond = 10)
    {
        var tween = Start(owner, seconds, TweenWay.Swings, default).With(Ease.Linear);
        tween.State.Course.Punch(strength, Math.Max(2, (int)(swingsPerSecond * seconds)));
        return tween;
    }

    internal Tween Between(TOwner target, object? owner, TValue from, TValue to, float seconds)
    {
        var tween = Start(target, seconds, TweenWay.Straight, Pack(to)).OwnedBy(owner);
        tween.State.StartFrom(Pack(from));
        return tween;
    }

    Tween Start(TOwner owner, float seconds, TweenWay way, Vector4 to)
    {
        var state = TweenRunner.Current.New(owner, seconds);
        state.Change(this, owner);
        state.Course.Lead(way, to, IsRotation);
        return new(state);
    }

    internal override Vector4 Read(object target) => Pack(read(Unsafe.As<TOwner>(target)));

    internal override void Write(object target, Vector4 value) => write(Unsafe.As<TOwner>(target), Unpack(value));

    static Vector4 Pack(TValue value)
    {
        var packed = Vector4.Zero;
        Unsafe.WriteUnaligned(ref Unsafe.As<Vector4, byte>(ref packed), value);
        return packed;
    }

    static TValue Unpack(Vector4 packed) => Unsafe.ReadUnaligned<TValue>(ref Unsafe.As<Vector4, byte>(ref packed));
}

/// <summary>Any <see cref="TweenProperty{TOwner, TValue}"/>. Its values are packed into four numbers.</summary>
public abstract class TweenProperty
{
    static readonly Type[] movable = [typeof(float), typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion), typeof(Color)];

    private protected TweenProperty(Type value)
    {
        if (!movable.Contains(value))
            throw new NotSupportedException($"Tweens move {string.Join(", ", movable.Select(type => type.Name))}, not {value.Name}.");
        IsRotation = value == typeof(Quaternion);
    }

    internal bool IsRotation { get; }

    internal abstract Vector4 Read(object target);

    internal abstract void Write(object target, Vector4 value);

    /// <summary>Replaces the change that one tween has made so far. The changes made by other tweens remain.</summary>
    internal void Replace(object target, Vector4 oldChange, Vector4 newChange)
    {
        var value = Read(target);
        if (!IsRotation) Write(target, value + newChange - oldChange);
        else Write(target, Quaternion.Normalize(value.AsQuaternion() * Quaternion.Conjugate(Turn(oldChange)) * Turn(newChange)).AsVector4());
    }

    static Quaternion Turn(Vector4 degrees) => Rotations.Euler(degrees.AsVector3());
}
