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

    /// <summary>The time of the last shot. Until the first shot, this is the time at which the counter was created.</summary>
    public float GetLastShotTime() => lastShotTime;

    void Count()
    {
        shotCount++;
        lastShotTime = Time.Now;
    }
}
