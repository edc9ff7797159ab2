/*
 * Strips a dead actor's figure of what it wears and carries. The hit handler keeps the latest
 * push, and the first late frame after death uses it as the direction for the loose things. Rings
 * go to the pooled RollingRing, other things become new objects that fly off, and Leave later
 * hides the figure.
 */
namespace Game;

/// <summary>When an enemy dies, the things that it wears and carries fly off. Some seconds later its body vanishes.</summary>
public sealed class HatAndRing : Component
{
    const float RingSpeed = 3.4f, RingScatter = 50;
    const float BodyStays = 3.8f;

    Actor actor = null!;
    Figure figure = null!;
    Vector3 pushed;

    public SceneObject Hips => figure.Bone(BodyBone.Hips);

    protected override void Created()
    {
        actor = GetInParents<Actor>()!;
        figure = GetInChildren<Figure>()!;
        actor.OnHit += hit => pushed = hit.direction;
    }

    /// <summary>Runs late in the frame, when the direction of the last hit is known.</summary>
    protected override void LateFrame()
    {
        // IsBare also serves as the mark that this has been done, so the things are thrown off
        // once.
        if (actor.alive || figure.IsBare || figure.Body == null) return;
        figure.IsBare = true;
        // A push that is almost vertical has no usable direction, and normalizing a zero vector
        // would give NaN. A push of (0, -1, 0) therefore falls back to the actor's forward.
        var way = pushed.WithY(0) is { } flat && flat.LengthSquared() > 0.01f ? Vector3.Normalize(flat) : actor.Object.Forward;
        foreach (var worn in figure.Body.Worn)
            if (worn.IsRing) LoseRing(figure.PlaceOf(worn), worn.Mesh, way);
            else Lose(figure.PlaceOf(worn), worn.Mesh, way);
        if (figure.Body.InLeftHand is { } carried) Lose(figure.PlaceOfCarried, carried, way);
        After(BodyStays, Leave);
    }

    static void Lose(Matrix4x4 place, Mesh mesh, Vector3 way)
    {
        Matrix4x4.Decompose(place, out var scale, out var turn, out var position);
        var lost = new SceneObject("Lost") { LocalScale = scale, Position = position, Rotation = turn };
        var look = lost.Add<Drawable>();
        (look.Mesh, look.Look.Outline) = (mesh, 1);
        BodyPart.FlyOff(lost.Wake(), way);
    }

    void LoseRing(Matrix4x4 place, Mesh mesh, Vector3 way)
    {
        // Starts the roll from the middle of the mesh, which need not be at the origin of its
        // place.
        var from = Vector3.Transform((mesh.Lowest + mesh.Highest) / 2, place);
        ObjectPool.Show(RollingRing.Template, from)
            .Get<RollingRing>()!.Roll(Vector3.Transform(way, Rotations.Yaw(RandomSource.Range(-RingScatter, RingScatter))) * RingSpeed,
            ground: actor.Object.Position.Y, size: actor.Object.Scale.Y);
    }

    /// <summary>Lets the dead body vanish now.</summary>
    public void Leave()
    {
        // Leave can be called early as well as by the timer. The second call finds the figure
        // switched off and shows no second effect.
        if (actor.alive || !figure.Object.Active) return;
        ObjectPool.Show(ContentLibrary.Game.Template("Gone"), Hips.Position);
        figure.Object.Active = false;
    }
}
