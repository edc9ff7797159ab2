/*
 * Reworks a finished LootList in place: splits or merges its elements, sorts them and numbers
 * them. Merging and splitting change positions and elements, so identifiers are best assigned
 * afterwards.
 */
namespace Game;

public sealed partial class LootList
{
    public List<LootElement> FindAllOfType(LootType type) => loot.FindAll(element => element.type == type);

    public void SplitCash(int count)
    {
        var cash = FindAllOfType(LootType.CASH).Sum(element => element.amount);
        // The old cash must go first, because AddCash puts the new piles into this same list.
        loot.RemoveAll(element => element.type == LootType.CASH);
        // Piles are equal, with the division rounded down but at least 1: 100 in 3 piles gives 33
        // each. AddCash then applies cashAddMultiplier.
        for (var pile = 0; cash > 0 && pile < count; pile++) AddCash(Math.Max(1, cash / count));
    }

    public void MergeEqualElements()
    {
        for (var first = 0; first < loot.Count; first++)
            for (var other = loot.Count - 1; other > first; other--)
            {
                // Going backwards, RemoveAt shifts only elements already compared.
                if (!loot[first].Equals(loot[other], compareAmounts: false)) continue;
                loot[first] = loot[first] with { amount = loot[first].amount + loot[other].amount };
                loot.RemoveAt(other);
            }
    }

    /// <summary>Elements with equal keys keep their order.</summary>
    public void Sort(Func<LootElement, int> key, bool ascending) =>
        loot = [.. ascending ? loot.OrderBy(key) : loot.OrderByDescending(key)];

    // ---- Identifiers

    public bool AreIdentifiersAssigned() => !loot.Exists(element => string.IsNullOrEmpty(element.customIdentifier));

    public void ResetIdentifiers()
    {
        for (var i = 0; i < loot.Count; i++) Name(i, i + 1);
    }

    /// <summary>Gives each element without an identifier a free number as its identifier.</summary>
    public void AssignIdentifiers()
    {
        // Never goes back, so numbers rise along the list: beside an existing "2", two unnamed
        // elements get 1 and 3.
        var number = 1;
        for (var i = 0; i < loot.Count; i++)
        {
            if (!string.IsNullOrEmpty(loot[i].customIdentifier)) continue;
            while (!IsIdentifierFree($"{number}", i)) number++;
            Name(i, number++);
        }
    }

    public bool IsIdentifierFree(string name, int index)
    {
        for (var i = 0; i < loot.Count; i++)
            if (i != index && loot[i].customIdentifier == name) return false;
        return true;
    }

    /// <summary>
    /// Elements are structs, so the changed copy must be stored back.
    /// </summary>
    void Name(int index, int number) => loot[index] = loot[index] with { customIdentifier = $"{number}" };
}
