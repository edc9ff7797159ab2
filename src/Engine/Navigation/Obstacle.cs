namespace Engine;

/// <summary>Keeps walkers off the ground under the object's collider.</summary>
public sealed class Obstacle : Component
{
    WalkSurface? surface;

    protected override void Enabled()
    {
        surface = Navigation.SurfaceAt(Object.Position);
        if (GetInChildren<Collider>(inactiveToo: true) is { } collider) surface?.Cut(this, Footprint.Of(collider));
    }

    protected override void Disabled() => surface?.Mend(this);
}
