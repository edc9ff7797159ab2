namespace Robot;

/// <summary>
/// Lets the agent fight directors (small bosses) with each trait. A trait fails if the agent loses more than half its health in most fights.
/// </summary>
static class TraitTrials
{
    const int Level = 40, Times = 9;
    const float Ahead = 7, Longest = 90;

    /// <summary>The agent gets only weapons with at least this range, in metres, so that it can shoot from outside a director's aura.</summary>
    const float LeastWeaponRange = 9;

    const float BearableLoss = 0.5f;
    const EnemyType ShortRangeDirector = EnemyType.PistolMiniBoss, LongRangeDirector = EnemyType.ArcherMiniBoss;

    public static int Run(string? only) =>
        Trials.Run(only, "trait              seconds  health lost: median      most", Enum.GetValues<AffixType>(), static trait =>
    {
        var fights = Enumerable.Range(1, Times).Select(turn => Fight(trait, turn)).OrderBy(static fight => fight.Lost).ToList();
        var (usual, worst) = (fights[Times / 2].Lost, fights[^1].Lost);
        return ($"{trait,-17}{fights.Average(static fight => fight.Seconds),9:0}{usual,21:0.00}{worst,10:0.00}",
            usual > BearableLoss ? "usually takes too much of the agent's health" : null);
    });

    static (float Seconds, float Lost) Fight(AffixType trait, int turn)
    {
        using var yard = new Yard(Level, turn, LeastWeaponRange);
        // A director that comes near would always hurt the agent with its decay aura.
        var director = yard.Bring(trait == AffixType.DecayAura ? LongRangeDirector : ShortRangeDirector, Ahead,
            trait == AffixType.None ? [] : [trait]);
        yard.Bring(EnemyType.Pistol, Ahead + 2);
        var (fighter, began) = (new Fighter(yard.Game, knowsAll: true), yard.Game.Now);
        while (director.alive && yard.Game.Now < began + Longest) fighter.Fight(0.5f);
        yard.ExpectNoFault();
        return (yard.Game.Now - began, yard.Lost);
    }
}
