using System.Numerics;

namespace Engine;

/// <summary>
/// Moves, turns and scales objects over time. Methods such as MoveTo use the world's coordinates.
/// Methods such as MoveLocalTo use those of the object's parent.
/// </summary>
public static class SceneObjectTweens
{
    static readonly TweenProperty<SceneObject, Vector3> Scale = new(o => o.LocalScale, (o, scale) => o.LocalScale = scale);
    static readonly TweenProperty<SceneObject, float> ScaleY = new(o => o.LocalScale.Y, (o, y) => o.LocalScale = o.LocalScale with { Y = y });
    static readonly TweenProperty<SceneObject, Vector3> Place = new(o => o.Position, (o, place) => o.Position = place);
    static readonly TweenProperty<SceneObject, Vector3> LocalPlace = new(o => o.LocalPosition, (o, place) => o.LocalPosition = place);
    static readonly TweenProperty<SceneObject, Quaternion> Turn = new(o => o.Rotation, (o, turn) => o.Rotation = turn);
    static readonly TweenProperty<SceneObject, Quaternion> LocalTurn = new(o => o.LocalRotation, (o, turn) => o.LocalRotation = turn);

    extension(SceneObject target)
    {
        public Tween ScaleTo(float scale, float seconds) => Scale.To(target, new(scale), seconds);

        public Tween ScaleTo(Vector3 scale, float seconds) => Scale.To(target, scale, seconds);

        public Tween GrowIn(float seconds, float after = 0) => target.SettleFrom(0, seconds).After(after);

        /// <summary>Sets the object's scale, then animates it back to 1, even while the game is paused. Ends the object's other tweens.</summary>
        public Tween SettleFrom(float scale, float seconds)
        {
            Tween.Kill(target);
            target.LocalScale = new(scale);
            return target.ScaleTo(1, seconds).With(Ease.OutBack).RealTime();
        }

        public Tween ScaleYTo(float scale, float seconds) => ScaleY.To(target, scale, seconds);

        public Tween PunchScale(Vector3 strength, float seconds, int swingsPerSecond = 10) =>
            Scale.Punch(target, strength, seconds, swingsPerSecond);

        public Tween MoveTo(Vector3 position, float seconds) => Place.To(target, position, seconds);

        public Tween MoveLocalTo(Vector3 position, float seconds) => LocalPlace.To(target, position, seconds);

        /// <summary>Moves the object by this vector. If several calls overlap, their vectors add up.</summary>
        public Tween MoveBy(Vector3 way, float seconds) => Place.By(target, way, seconds);

        public Tween MoveLocalBy(Vector3 way, float seconds) => LocalPlace.By(target, way, seconds);

        public Tween JumpTo(Vector3 position, float height, float seconds) => Place.JumpTo(target, position, height, seconds);

        public Tween JumpLocalTo(Vector3 position, float height, float seconds) => LocalPlace.JumpTo(target, position, height, seconds);

        /// <summary>Moves the object through all points in a smooth curve.</summary>
        public Tween MoveAlong(ReadOnlySpan<Vector3> points, float seconds) => Place.Along(target, points, seconds);

        public Tween MoveLocalAlong(ReadOnlySpan<Vector3> points, float seconds) => LocalPlace.Along(target, points, seconds);

        /// <summary>Shakes the object along the axes of its parent.</summary>
        public Tween ShakePlace(Vector3 strength, float seconds, int swingsPerSecond) =>
            LocalPlace.Shake(target, strength, seconds, swingsPerSecond);

        /// <summary>Turns the object to this rotation in the shorter direction.</summary>
        public Tween TurnTo(Quaternion rotation, float seconds) => Turn.To(target, rotation, seconds);

        /// <summary>Turns the object to these angles in the shorter direction.</summary>
        public Tween TurnLocalTo(Vector3 degrees, float seconds) => LocalTurn.To(target, Rotations.Euler(degrees), seconds);

        /// <summary>Turns the object about its own axes. The angles may be greater than 360 degrees.</summary>
        public Tween TurnBy(Vector3 degrees, float seconds) => LocalTurn.TurnBy(target, degrees, seconds);

        public Tween ShakeTurn(Vector3 degrees, float seconds) => LocalTurn.Shake(target, degrees, seconds);
    }
}
