/*
 * Blocks the ground under the first collider found here while enabled, using itself as key to
 * unblock it.
 */
namespace Engine;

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
