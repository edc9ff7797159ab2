namespace Game;

public sealed class ShotCounter
{
    int shotCount;
    float lastShotTime = Time.Now;

    public ShotCounter(Actor owner)
    {
        if (owner.attackModule is { } module) module.OnFire += Count;
    }

    public int GetShotCount() => shotCount;

    /// <summary>The time of the last shot; before the first one, the time at which counting began.</summary>
    public float GetLastShotTime() => lastShotTime;

    void Count()
    {
        shotCount++;
        lastShotTime = Time.Now;
    }
}
