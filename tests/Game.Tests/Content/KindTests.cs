/*
 * Checks that the enemy map names ordinary enemies once and that enemy kinds have the data they
 * need. The test starts a game, takes the ordinary kinds from the map, derives elites and
 * minibosses from the enum, and passes them to FindFaults, which yields one message per lack.
 */
namespace Game.Tests.Content;

public sealed class KindTests
{
    /// <summary>No stage places these kinds of enemies: other enemies call them.</summary>
    static readonly EnemyType[] CalledByOthers = [EnemyType.RollerRobot];

    [Fact]
    public void EveryEnemyIsCompleteAndListedOnce()
    {
        using var game = Quellmark.Start();
        var map = EnemyMap.Loaded;
        var ordinary = map.trades.SelectMany(static trade => trade.types).ToList();
        // CountBy yields pairs of kind and count, so a kind listed twice is printed with the
        // number 2.
        Faults.ExpectNone(ordinary.CountBy(static kind => kind).Where(static kind => kind.Value > 1));
        Faults.ExpectNone(Enum.GetValues<EnemyType>()
            .Where(kind => kind != EnemyType.None && !EnemySpot.IsElite(kind) && !EnemySpot.IsMiniboss(kind) && !ordinary.Contains(kind)
                && !CalledByOthers.Contains(kind))
            .Select(static kind => $"{kind} is missing from catalogues/enemy-map.json."));
        // Relies on an elite having the enum value directly after its ordinary kind. IsDefined
        // drops the sums that name no kind.
        var elites = ordinary.Select(static kind => kind + 1).Where(Enum.IsDefined);
        var minibosses = Enum.GetValues<EnemyType>().Where(static kind => EnemySpot.IsMiniboss(kind));
        Faults.ExpectNone(ordinary.Concat(elites).Concat(minibosses).SelectMany(FindFaults));
    }

    static IEnumerable<string> FindFaults(EnemyType kind)
    {
        var enemy = EnemyTemplates.Get(kind).Sample;
        // Elites and minibosses may share the ordinary model, so it is accepted when they have
        // none of their own.
        var ordinary = kind.ToString().Replace("Elite", "").Replace("MiniBoss", "");
        if (!GameModels.All.Has(kind.ToString()) && !GameModels.All.Has(ordinary)) yield return $"{kind} has no model.";
        if (enemy.weapon == null) yield return $"{kind} has no weapon.";
        // Zero damage is allowed, zero health is not.
        if (EnemyStats.GetHealth(kind, 1) <= 0 || EnemyStats.GetDamage(kind, 1) < 0) yield return $"{kind} has no row in enemy_base_data.";
        // Minibosses have numbered names: a count of 2 asks for the endings _0 and _1.
        var names = enemy.IsMiniboss()
            ? Enumerable.Range(0, EnemyStats.GetMinibossNameCount(kind)).Select(name => $"mbn_{kind.ToString().ToLowerInvariant()}_{name}")
            : [enemy.title];
        foreach (var name in names)
            if (!GameTexts.Has(name)) yield return $"{kind} has no text {name}.";
        if (enemy is Soldier && (enemy.IsElite() || enemy.IsMiniboss()) && enemy.Get<SpecialActiveBase>() == null)
            yield return $"{kind} has no special attack.";
    }
}
