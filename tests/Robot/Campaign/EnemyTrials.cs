namespace Robot;

/// <summary>Checks that every enemy hits an agent that stands still.</summary>
static class EnemyTrials
{
    const int Level = 10, Attacks = 40;
    const float FewestHits = 0.28f;
    const float Ahead = 4.5f, Patience = 60, Flight = 3;

    public static int Run(string? only) => Trials.Run(only,
        "enemy                       attacks  hits  hits over low cover", FindKinds(), static kind =>
    {
        var (attacks, hits, weapon) = Attack(kind, isCovered: false);
        var line = $"{kind,-26}{attacks,9}{hits,6}";
        if (IsTooFew(attacks, hits)) return (line, "hits the agent too rarely");
        // Enemies that throw explosives must also hit an agent behind low cover. The Dog Walker throws new enemies instead.
        if (weapon is not { rangedAnimationType: RangedAnimationType.Thrown, category: WeaponCategory.EXPLOSIVE, id: not WeaponId.ENEMY_MOB_ROLLER })
            return (line, null);
        var (thrown, landed, _) = Attack(kind, isCovered: true);
        return ($"{line}{landed,15} of {thrown}", IsTooFew(thrown, landed) ? "hits the agent too rarely over low cover" : null);
    });

    static bool IsTooFew(int attacks, int hits) => hits == 0 || hits < attacks * FewestHits;

    static List<EnemyType> FindKinds()
    {
        using var game = Quellmark.Start();
        return [.. Enum.GetValues<EnemyType>().Where(static kind => kind != EnemyType.None)];
    }

    static (int Attacks, int Hits, WeaponData? Weapon) Attack(EnemyType kind, bool isCovered)
    {
        using var yard = new Yard(Level);
        yard.Agent.attackModule!.timerPausers.Add(yard);
        if (isCovered) yard.PutCover(Ahead / 2);
        var enemy = yard.Bring(kind, Ahead);
        // Lets dead enemies hurt the agent: a roller robot dies just before its explosion hits.
        Corvane.gameConfig.player_invulnerable_enemies_dead = 0;
        var (attacks, hits) = (0, 0);
        enemy.attackModule?.OnFire += () => attacks++;
        yard.Agent.OnHit += _ => hits++;
        yard.Game.Until(() => attacks >= Attacks, Patience);
        yard.Game.Play(Flight);
        yard.ExpectNoFault();
        return (attacks, hits, enemy.weapon);
    }
}
