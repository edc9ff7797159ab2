/*
 * Estimates a campaign level stage by stage with formulas instead of a simulation. The fields read
 * the selected level and the agent's equipment when the object is created, so both must be ready
 * by then. Fight runs the stages until the last one or until healthLeft is used up. Each stage
 * gathers foes, turns their average health and damage into lost health and time, and claims their
 * loot. Health and Seconds carry over from stage to stage, so an object is good for one fight.
 */
namespace Robot;

/// <summary>Calculates the result of a campaign level without playing it. The constants come from 300 levels that the robot fought.</summary>
sealed class PaperFight
{
    /// <summary>
    /// The hits in a stage are n * (0.01 + 0.0285 * n^1.39 * t^1.66), for n foes that take t
    /// seconds of shooting each. With t = 1, one foe lands about 0.04 hits, but eight land about
    /// 4.2.
    /// </summary>
    const float HitsByEach = 0.01f, HitsByCrowd = 0.0285f, CrowdExponent = 2.39f, TimeExponent = 1.66f, LuckSpread = 1;

    /// <summary>A person's fight lasts this many times as long as the robot's.</summary>
    public const float Unhurried = 2.5f;

    /// <summary>
    /// A stage takes n * (0.59 * t + 1.5) * 2.5 + 2.9 seconds. Eight foes with t = 1 take about 45.
    /// </summary>
    const float ShootingShare = 0.59f, SecondsForEach = 1.5f, SecondsBetweenStages = 2.9f;
    const int MostFoes = 8;
    const int FriendsAtBreakpoint = 3;

    /// <summary>The agent's damage per second with one, two and three weapons of level 1.</summary>
    static readonly float[] damagePerSecond = [55, 78, 85];

    /// <summary>
    /// The places match the cases in OpenBox, and the last weight belongs to its default case.
    /// Change both together.
    /// </summary>
    static readonly int[] boxWeights = [75, 7, 3, 15];

    readonly EpisodeController.AreaConfig area = CampaignProgress.GetCurrentAreaConfig();
    readonly int level = CampaignProgress.GetCurrentLevel();
    readonly int power = GameUtils.GetCombatPower();
    /// <summary>
    /// Luck is drawn once and divides the cost of every stage. Its median is 1, and about two
    /// thirds of the draws lie between 0.37 and 2.7.
    /// </summary>
    readonly float damage = GetDamage(), health = GetHealth(), luck = MathF.Exp(LuckSpread * Gauss());

    /// <summary>Full health is 1. The extra 0.1 stands for the real game's rule that no single hit kills a healthy agent.</summary>
    float healthLeft = 1.1f;

    readonly record struct Foe(float Health, float Damage, int Level, bool IsElite);

    public float Seconds { get; private set; }

    public bool IsBossLevel => area.IsBossLevel(level);

    public bool Fight()
    {
        GameController.SetSavingDisabled(true);
        for (var stage = 0; stage < area.GetStageCount(level) && healthLeft > 0; stage++) FightStage(stage);
        GameController.SetSavingDisabled(false);
        return healthLeft > 0;
    }

    void FightStage(int stage)
    {
        var isBoss = IsBossLevel && stage == area.GetStageCount(level) - 1;
        var foes = isBoss ? GatherBoss(stage) : Gather(stage);
        // A boss's friends come in groups, so at most four foes count as a crowd there. All foes
        // still count in the number of hits.
        var together = isBoss ? Math.Min(foes.Count, 1 + FriendsAtBreakpoint) : foes.Count;
        // Average() throws on an empty list, so a stage needs at least one foe.
        var shootingSeconds = foes.Average(static foe => foe.Health) / damage;
        var hits = foes.Count * (HitsByEach + HitsByCrowd * MathF.Pow(together, CrowdExponent - 1) * MathF.Pow(shootingSeconds, TimeExponent));
        var cost = hits * foes.Average(static foe => foe.Damage) / health / luck;
        // The share of the stage that the agent survives, taken before the cost is subtracted.
        // With 0.5 health left and a cost of 2 it is 0.25, so two of eight foes drop loot.
        var part = Math.Min(healthLeft / cost, 1);
        healthLeft -= cost;
        Seconds += part * foes.Count * (ShootingShare * shootingSeconds + SecondsForEach) * Unhurried + SecondsBetweenStages;
        foreach (var foe in foes.Take((int)MathF.Ceiling(part * foes.Count)))
        {
            LootList.Claim(LootGenerator.RollEnemyDrop(foe.Level, foe.IsElite), saveNow: false);
            if (healthLeft < 0.75f && RandomSource.Value < Corvane.gameConfig.heal_drop_chance) healthLeft += Corvane.gameConfig.heal_amount_factor;
        }
        // Comes after the loot, so that healing found in this stage counts.
        if (healthLeft <= 0) return;
        if (isBoss) LootList.Claim(LootGenerator.GetMinibossLoot(foes[0].Level), saveNow: false);
        OpenBox(foes[0].Level);
    }

    List<Foe> Gather(int stage)
    {
        var (asked, kinds) = (area.GetEnemyCount(level, stage), area.GetEnemyTypes(level));
        var count = Math.Min(asked.min, MostFoes);
        // Each place above the minimum is filled by chance. A minimum of 5 and a chance of 0.4
        // give 5 to 8 foes, 6.2 on average.
        for (var place = count; place < MostFoes; place++) count += RandomSource.Value < asked.chance ? 1 : 0;
        // Most stages have only one place for an elite.
        return [.. Enumerable.Range(0, count)
            .Select(place => Meet(kinds.RandomElement(), stage, isElite: place == 0 && RandomSource.Value < area.GetEliteChance(level, stage)))];
    }

    List<Foe> GatherBoss(int stage)
    {
        var (boss, strength) = (area.miniboss!.type, area.GetEnemyLevel(level, stage));
        var friends = Gather(stage);
        var friendCount = Miniboss.GetBreakpointsForLevel(strength) * FriendsAtBreakpoint;
        // The boss must come first, because FightStage takes the level for the loot from foes[0].
        // The gathered friends are repeated as needed: with five gathered and six wanted, the
        // first one comes twice.
        return [new(1.25f * EnemyStats.GetHealth(boss, strength), EnemyStats.GetDamage(boss, strength), strength, IsElite: true),
            .. Enumerable.Range(0, friendCount).Select(friend => friends[friend % friends.Count])];
    }

    /// <summary>Creates an enemy of this kind. As in the game, its health and damage also depend on the agent's combat power.</summary>
    Foe Meet(EnemyType kind, int stage, bool isElite)
    {
        var strength = area.GetEnemyLevel(level, stage);
        // Uses the ordinary kind even for an elite, so this line must stay before kind++.
        var ratio = power / (float)EnemyStats.GetCombatPower(kind, strength, 0);
        // The elite form is the next value of the enum. If it has no health at this level, the
        // ordinary kind stays, but still drops loot as an elite.
        if (isElite && EnemyStats.GetHealth(kind + 1, strength) > 0) kind++;
        return new(EnemyStats.GetHealth(kind, strength) * Math.Clamp(ratio, 0.65f, 1.5f).Remap(1.5f, 0.65f, 0.75f, 1.5f),
            EnemyStats.GetDamage(kind, strength) * (ratio <= 0.8f ? 1.25f : 1), strength, isElite);
    }

    static void OpenBox(int strength)
    {
        var run = GameController.GetData();
        // A negative count asks for a new draw. After a draw of 3, three stages give nothing, the
        // fourth opens a box and leaves -1 for the next draw. The count lives in the game's run
        // data, not in this object.
        if (run.lootboxCooldown < 0) run.lootboxCooldown = RandomSource.Range(3, 8);
        if (run.lootboxCooldown-- > 0) return;
        LootList.Claim(Utils.WeightedRandomIndex(boxWeights) switch
        {
            0 => LootGenerator.GetLootboxLoot(strength + 3),
            1 => LootGenerator.GetLootboxGemsLoot(),
            2 => LootGenerator.GetLootboxAgentCardsLoot(strength),
            _ => LootGenerator.GetLootboxWeaponScrapLoot(strength),
        }, saveNow: false);
    }

    // ---- The agent's strength

    static float GetDamage()
    {
        var (items, carried) = (ItemController.Instance!, AtHome.Carried);
        var agent = items.equipment.GetActiveAgent()!;
        // The bonuses are added up, not multiplied. Each worn piece gives its rarity plus one in
        // percent, so a piece of rarity 2 gives 3.
        var share = 1 + agent.GetDamageBonus() + Learnt(EnhancementId.DAMAGE_PRC_BONUS) / 100
            + (GearStats.Where(static stat => stat.Type == GearStatType.DAMAGE).Sum(static stat => stat.Value)
                + items.equipment.GetEquippedGear().Sum(static gear => (int)gear.rarity + 1)) / 100;
        // Needs at least one carried weapon, or the index is -1. More than three weapons count as
        // three.
        return damagePerSecond[Math.Min(carried.Count, damagePerSecond.Length) - 1] * share * carried.Average(Worth);

        static float Worth(ItemWeapon weapon) => weapon.GetBaseDamage() / weapon.GetWeaponData()!.damage
            * (1 + 0.04f * weapon.bonuses!.Count(static bonus => bonus.type != BonusType.DAMAGE));
    }

    static float GetHealth()
    {
        // Resistance to only one kind of damage (melee, ranged or explosive) counts for a third of its value.
        var resistance = GearStats.Sum(static stat => stat.Type switch
        {
            GearStatType.HEALTH or GearStatType.DAMAGE => 0,
            GearStatType.DAMAGE_RESIST_ALL => stat.Value,
            _ => stat.Value / 3,
        });
        // Resistance is turned into extra health: 30 percent divides by 0.7. The cap of 60 limits
        // the gain to 2.5 times and keeps the divisor above zero.
        return (ItemController.Instance!.equipment.GetActiveAgent()!.GetHealth() + Learnt(EnhancementId.HEALTH_FLAT_BONUS)
            + GearStats.Where(static stat => stat.Type == GearStatType.HEALTH).Sum(static stat => stat.Value)) / (1 - Math.Min(resistance, 60) / 100);
    }

    static IEnumerable<(GearStatType Type, float Value)> GearStats => ItemController.Instance!.equipment.GetEquippedGear()
        .SelectMany(static gear => gear.GetStats().Select(stat => (stat.type, stat.GetValue(gear.rarity))));

    static float Learnt(EnhancementId id) => ItemController.Instance!.equipment.GetActiveAgent()!.GetEnhancements()
        .Where(one => one.id == id).Sum(static one => one.value1);

    /// <summary>
    /// The Box-Muller method makes a normally distributed number from two even draws. Because of 1
    /// - Value, a draw of 0 gives log 1 and not log 0, which is infinite.
    /// </summary>
    static float Gauss() => MathF.Sqrt(-2 * MathF.Log(1 - RandomSource.Value)) * MathF.Cos(MathF.Tau * RandomSource.Value);
}
