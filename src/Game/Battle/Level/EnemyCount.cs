namespace Game;

/// <summary>
/// The first <see cref="min"/> enemies of a stage always appear. Any other enemy appears with a probability of <see cref="chance"/>.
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
