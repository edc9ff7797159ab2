namespace Game;

public sealed class MinibossConfig
{
    const int NamesInARow = 3;
    const string BetweenNames = "     ";

    /// <summary>The kind of the miniboss, or None if there is no miniboss.</summary>
    public EnemyType type;

    /// <summary>Modulo the number of names for this kind of miniboss, this is the index of its name.</summary>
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
