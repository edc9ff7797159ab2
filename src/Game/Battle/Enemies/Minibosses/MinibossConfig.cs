namespace Game;

public sealed class MinibossConfig
{
    const int NamesInARow = 3;
    const string BetweenNames = "     ";

    /// <summary>The kind of the miniboss, or None if there is no miniboss.</summary>
    public EnemyType type;

    /// <summary>A number that <see cref="EnemyStats.GetMinibossName"/> turns into the miniboss's name.</summary>
    public int name;

    public int breakpoints;

    public AffixType[]? affixes;

    public string GetAffixesText()
    {
        if (affixes == null) return "";
        var rows = affixes.Select(EnemyStats.GetAffixName).Chunk(NamesInARow).Select(static row => string.Join(BetweenNames, row));
        return string.Join('\n', rows) + (affixes.Length == NamesInARow ? "\n" : "");
    }

    public override string ToString() => $"Type: {type}, name: {name}, affixes: {GetAffixesText()}, breakpoints: {breakpoints}";
}
