namespace Game;

/// <summary>
/// Breaks a fighter into flying pieces when it dies. For machines this happens a moment later, when <see cref="Machine"/> calls
/// <see cref="Explode"/>.
/// </summary>
[AddOn]
public sealed class ObjectExploder : Component
{
    const float PieceMass = 10;
    const float MaxSpin = 10;
    const float Shake = 0.5f;

    public Template? explosionFx;

    public Template? explosionPartFx;
    public float explosionPartChance = 0.5f;

    /// <summary>
    /// How fast the pieces fly upwards, in metres a second. For machines, <see cref="Machine"/> sets this speed instead.
    /// </summary>
    public float verticalForce = 5;

    /// <summary>How fast the pieces fly apart, in metres a second.</summary>
    public float horizontalForce = 4;

    public string[] disableObjects = [];

    protected override void Started()
    {
        if (Get<Machine>() == null && GetInParents<Actor>() is { } actor) actor.OnDied += () => Explode(Vector3.UnitY * verticalForce);
    }

    public void Explode(Vector3 commonVelocity)
    {
        foreach (var name in disableObjects) Object.FindDeep(name)?.Active = false;
        foreach (var piece in Object.AllInChildren<Drawable>())
        {
            if (piece.Mesh is not { } mesh || piece.GetInParents<Weapon>() != null || piece.GetInParents<BodyPart>() != null) continue;
            piece.Object.Layer = Layers.Piece;
            var box = piece.Object.GetOrAdd<BoxCollider>();
            box.Center = Bounds.Of(mesh).Center;
            box.Size = Bounds.Of(mesh).Size;
            box.IsTrigger = false;
            box.IsEnabled = true;
            var body = piece.Object.GetOrAdd<Body>();
            (body.Mass, body.IsKinematic) = (PieceMass, false);
            body.Velocity = commonVelocity + RandomSource.InsideSphere * horizontalForce;
            body.AngularVelocity = RandomSource.InsideSphere * MaxSpin;
            if (explosionPartFx == null || RandomSource.Value > explosionPartChance) continue;
            var smoke = ObjectPool.Show(explosionPartFx, piece.Object.Position);
            smoke.SetParent(piece.Object, keepPlace: true);
        }
        var middle = GetInParents<Actor>()?.targetPoint.Position ?? Object.Position;
        if (explosionFx != null) ObjectPool.Show(explosionFx, middle + explosionFx.Sample.LocalPosition);
        SceneReferences.CameraController?.Shake(Shake);
    }
}
