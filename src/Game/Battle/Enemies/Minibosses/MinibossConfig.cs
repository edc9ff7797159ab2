namespace Game;

public sealed class MinibossConfig
{
    const int NamesInARow = 3;
    const string BetweenNames = "     ";

    /// <summary>One of the kinds whose names end in MiniBoss, or None if there is no miniboss.</summary>
    public EnemyType type;

    /// <summary>The index of the miniboss's name among the names of its kind.</summary>
    public int name;

    public int breakpoints;

    public AffixType[]? affixes;

    /// <summary>The names of the traits, three in each row.</summary>
    public string GetAffixesText()
    {
        if (affixes == null) return "";
        var rows = affixes.Select(EnemyStats.GetAffixName).Chunk(NamesInARow).Select(static row => string.Join(BetweenNames, row));
        // If there are exactly three names, an empty row follows.
        return string.Join('\n', rows) + (affixes.Length == NamesInARow ? "\n" : "");
    }

    public override string ToString() => $"Type: {type}, name: {name}, affixes: {GetAffixesText()}, breakpoints: {breakpoints}";
}
