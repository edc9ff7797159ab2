namespace Game;

public sealed class ShotCounter
{
    int shotCount;
    float lastShotTime = Time.Now;

    public int GetShotCount() => shotCount;

    /// <summary>The time of the last shot. Until the first shot, this is the time at which the counter was created.</summary>
    public float GetLastShotTime() => lastShotTime;

    /// <summary>Call this after the bullets have been fired, because they ask for the time of the shot before their own.</summary>
    public void Count()
    {
        shotCount++;
        lastShotTime = Time.Now;
    }
}
