namespace Game;

/// <summary>A coil that sends grenades back, and pushes other things away.</summary>
public sealed class Repulsor : Component, ITouchListener
{
    const float Strength = 1000;

    public int layerMask;
    public float force = 1;

    public void Entered(Collider other)
    {
        if (other.GetInParents<Grenade>() is { } thrown) thrown.FlyBack();
        else Push(other);
    }

    public void Stayed(Collider other)
    {
        // `Entered` has already sent a flying grenade back. A push would change where the grenade lands.
        if (other.GetInParents<Grenade>() is not { IsFlying: true }) Push(other);
    }

    public void Push(Collider other)
    {
        if (other.Body is not { } body || (layerMask & 1 << body.Object.Layer) == 0) return;
        var way = (other.Bounds.Center - Object.Position).WithY(0);
        if (way.LengthSquared() > 0) body.AddForce(way * (force * Strength * Time.Delta / way.LengthSquared()));
    }
}
