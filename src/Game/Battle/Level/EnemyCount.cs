namespace Game;

/// <summary>Decides how many of a stage's possible enemies appear.</summary>
public struct EnemyCount
{
    public int min;

    /// <summary>Once the stage has <see cref="min"/> enemies, each further enemy appears with this probability, from 0 to 1.</summary>
    public float chance;

    public static EnemyCount Lerp(EnemyCount from, EnemyCount to, float share) => new()
    {
        min = (int)MathF.Round(float.Lerp(from.min, to.min, share)),
        chance = float.Lerp(from.chance, to.chance, share),
    };

    public override readonly string ToString() => $"[Min: {min}, chance: {chance}]";
}
