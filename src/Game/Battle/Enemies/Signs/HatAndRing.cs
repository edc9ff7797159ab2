namespace Game;

/// <summary>
/// How one of the Company leaves: the hat flies the way the shot went, the ring rolls off like a coin, and a little later a puff of dust
/// is all that is left of him.
/// </summary>
public sealed class HatAndRing : Component
{
    const float HatMass = 0.4f, HatLift = 4.2f, HatCarried = 2.6f, HatSpin = 9;
    const float RingSpeed = 3.4f, RingScatter = 50;
    const float HatStays = 3.2f, BodyStays = 3.8f;

    Actor actor = null!;
    Figure figure = null!;
    Vector3 pushed;

    protected override void Created()
    {
        actor = GetInParents<Actor>()!;
        figure = GetInChildren<Figure>()!;
        actor.OnHit += hit => pushed = hit.direction;
    }

    /// <summary>The hit that ends him is told after his death; by now it is known.</summary>
    protected override void LateFrame()
    {
        if (actor.alive || figure.IsBare || figure.Body == null) return;
        figure.IsBare = true;
        var way = pushed.WithY(0) is { } flat && flat.LengthSquared() > 0.01f ? Vector3.Normalize(flat) : actor.Object.Forward;
        foreach (var worn in figure.Body.Worn)
            if (worn.IsRing) LoseRing(figure.PlaceOf(worn), worn.Mesh, way);
            else LoseHat(figure.PlaceOf(worn), worn.Mesh, way);
        After(BodyStays, Leave);
    }

    void LoseHat(Matrix4x4 place, Mesh mesh, Vector3 way)
    {
        Matrix4x4.Decompose(place, out var scale, out var turn, out var position);
        var hat = new SceneObject("Hat") { Layer = Layers.Ragdoll, LocalScale = scale };
        var look = hat.Add<Drawable>();
        (look.Mesh, look.Look.Outline) = (mesh, 1);
        var body = hat.Add<Body>();
        (body.Mass, body.AngularDrag) = (HatMass, 1);
        var box = hat.Add<BoxCollider>();
        (box.Center, box.Size) = ((mesh.Lowest + mesh.Highest) / 2, mesh.Highest - mesh.Lowest);
        (hat.Parent, hat.Position, hat.Rotation) = (SceneReferences.Effects, position, turn);
        hat.Wake();
        body.Velocity = way * HatCarried + new Vector3(0, HatLift, 0) + RandomSource.InsideSphere * 0.8f;
        body.AngularVelocity = RandomSource.OnSphere * HatSpin;
        Tween.Sequence(hat).Wait(HatStays).Append(hat.ScaleTo(0, 0.25f).With(Ease.InBack)).Call(hat.Destroy);
    }

    void LoseRing(Matrix4x4 place, Mesh mesh, Vector3 way)
    {
        var from = Vector3.Transform((mesh.Lowest + mesh.Highest) / 2, place);
        ObjectPool.Show(RollingRing.Template, from).Get<RollingRing>()!.Roll(Vector3.Transform(way, Rotations.Yaw(RandomSource.Range(-RingScatter, RingScatter))) * RingSpeed,
            ground: actor.Object.Position.Y, size: actor.Object.Scale.Y);
    }

    void Leave()
    {
        if (actor.alive) return;
        ObjectPool.Show(ContentLibrary.Game.Template("Gone"), figure.Bone(BodyBone.Hips).Position);
        figure.Object.Active = false;
    }
}
