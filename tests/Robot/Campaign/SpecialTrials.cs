namespace Robot;

/// <summary>
/// Tests the enemies' special attacks. Each must hit an agent that stands still. An agent that steps aside must keep at least half its
/// health. When the enemy is frozen, its attack must stop.
/// </summary>
static class SpecialTrials
{
    const int Level = 40, Times = 6;
    const float Bearable = 0.5f;
    const float MomentStep = 0.3f, FrozenSeconds = 3;
    const float AllowedGlide = 0.4f;
    const float SentWithin = 2;

    public static int Run(string? only) =>
        Trials.Run(only, "enemy                     special attack               health the agent loses: standing still    stepping aside",
        FindSpecialists(),
        static enemy =>
        {
            var (still, aside) = (MeasureLoss(enemy.Kind, avoids: false), MeasureLoss(enemy.Kind, avoids: true));
            return ($"{enemy.Kind,-26}{enemy.Special,-27}{still,40:0.00}{aside,18:0.00}",
                still == 0 ? "never hits the agent" : aside > Bearable ? "takes too much health from an agent that avoids it" : Freeze(enemy.Kind));
        });

    /// <summary>
    /// Lists the enemies with a special attack, but no minibosses. If an ordinary enemy and its elite both have one, the elite is left out.
    /// </summary>
    static List<(EnemyType Kind, string Special)> FindSpecialists()
    {
        using var game = Quellmark.Start();
        return
        [
            .. from kind in EnemyMap.Loaded.trades.SelectMany(static trade => trade.types)
               let own = EnemyTemplates.Get(kind).Sample.Get<SpecialActiveBase>()
               let special = own ?? (Enum.IsDefined(kind + 1) ? EnemyTemplates.Get(kind + 1).Sample.Get<SpecialActiveBase>() : null)
               where special != null
               select (own != null ? kind : kind + 1, special.GetType().Name),
        ];
    }

    static float MeasureLoss(EnemyType kind, bool avoids)
    {
        using var yard = new Yard(Level, stage: Yard.OpenStage);
        var game = yard.Game;
        yard.Agent.attackModule!.timerPausers.Add(yard);
        var (stick, caution) = (new Stick(game), new Caution());
        for (var time = 0; time < Times; time++)
        {
            var special = Begin(yard, kind);
            for (var end = game.Now + 8; game.Now < end; game.Frame())
            {
                RestAfter(special);
                var push = avoids ? caution.Correct(new(), default) : default;
                if (push != default) stick.Push(push);
                else stick.Release();
            }
            stick.Release();
        }
        yard.ExpectNoFault();
        return yard.Lost / Times;
    }

    static string? Freeze(EnemyType kind)
    {
        using var yard = new Yard(Level, stage: Yard.OpenStage);
        var game = yard.Game;
        yard.Agent.attackModule!.timerPausers.Add(yard);
        for (var moment = MomentStep; ; moment += MomentStep)
        {
            var special = Begin(yard, kind);
            var soldier = special.Get<Soldier>()!;
            for (var end = game.Now + moment; game.Now < end; game.Frame()) RestAfter(special);
            if (!soldier.IsEnabled) return null;

            soldier.mods.Add(ModificationType.FROZEN, 1, FrozenSeconds);
            game.Frame();
            // Shots, throws and waves that are on their way may hurt the agent after the freeze. Other attacks must stop at once.
            var mustStopHurting = special is SpecialDash or SpecialJump or SpecialSpin or SpecialMeleeAdvance or SpecialLaser
                || special is SpecialSmash smash && moment < smash.prepareDuration + smash.damageDelay;
            var (place, lost, sent) = (soldier.Object.Position, yard.Lost, FindSent(soldier).ToHashSet());
            var sendsMore = game.Until(() => FindSent(soldier)
                .Any(thing => !sent.Contains(thing) && Vector3.Distance(thing.Position, place) < SentWithin), within: FrozenSeconds - 0.1f);
            var when = $"if frozen {moment:0.0} s after its attack began";
            if (mustStopHurting && yard.Lost > lost) return $"still hurts the agent {when}";
            if (sendsMore) return $"still shoots or throws {when}";
            if (Vector3.Distance(place, soldier.Object.Position) > AllowedGlide) return $"still moves {when}";
            if (!game.Until(() => soldier.canAct, within: 1) || !game.Until(() => RestAfter(special), within: 8)) return $"never finishes {when}";
            if (MathF.Abs(soldier.Object.Position.Y) > 0.1f) return $"does not come back to the floor {when}";
            yard.ExpectNoFault();
        }
    }

    static IEnumerable<SceneObject> FindSent(Soldier soldier) => ObjectPool.PoolParent.Children.Where(thing => thing.ActiveInTree
        && (thing.Get<WeaponDamageEntity>()?.GetOwner() ?? thing.Get<BasicProjectile>()?.GetOwner()) == soldier);

    static SpecialActiveBase Begin(Yard yard, EnemyType kind)
    {
        yard.Clear();
        var soldier = (Soldier)yard.Bring(kind, EnemyTemplates.Get(kind).Sample.Get<SpecialActiveBase>()!.distanceLimits.X + 1.5f);
        soldier.state = SoldierState.SPECIAL;
        return soldier.Get<SpecialActiveBase>()!;
    }

    /// <summary>
    /// Switches the enemy off once its special attack has ended, so that it doesn't use its usual weapon. Returns whether the enemy is off.
    /// </summary>
    static bool RestAfter(SpecialActiveBase special)
    {
        var soldier = special.Get<Soldier>()!;
        if (special.Phase == SpecialPhase.None && soldier.state != SoldierState.SPECIAL) soldier.IsEnabled = false;
        return !soldier.IsEnabled;
    }
}
