namespace Game;

/// <summary>
/// How many enemies a stage gets. The first <see cref="min"/> always appear, and each further one with a probability of <see cref="chance"/>.
/// </summary>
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
