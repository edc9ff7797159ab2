namespace Game;

/// <summary>A coil that sends flying grenades back, and pushes away things that lie or roll near it.</summary>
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
        // A push would change the landing point that the player sees.
        if (other.GetInParents<Grenade>() is not { IsFlying: true }) Push(other);
    }

    public void Push(Collider other)
    {
        if (other.Body is not { } body || (layerMask & 1 << body.Object.Layer) == 0) return;
        var way = (other.Bounds.Center - Object.Position).WithY(0);
        // For a thing in the exact middle there is no direction in which to push.
        if (way.LengthSquared() > 0) body.AddForce(way * (force * Strength * Time.Delta / way.LengthSquared()));
    }
}
