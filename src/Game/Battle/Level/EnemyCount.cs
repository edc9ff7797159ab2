namespace Game;

/// <summary>The number of enemies in a stage: at least <see cref="min"/>, and on each further spot one more with this <see cref="chance"/>.</summary>
public struct EnemyCount
{
    public int min;
    public float chance;

    public static EnemyCount Lerp(EnemyCount from, EnemyCount to, float share) => new()
    {
        min = (int)MathF.Round(float.Lerp(from.min, to.min, share)),
        chance = float.Lerp(from.chance, to.chance, share),
    };

    public override readonly string ToString() => $"[Min: {min}, chance: {chance}]";
}
