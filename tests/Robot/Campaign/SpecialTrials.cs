using System.Globalization;

namespace Robot;

/// <summary>
/// Tests the special attacks of enemies, on an agent that stands still and on an agent that steps aside. A frozen enemy must pause its
/// attack.
/// </summary>
static class SpecialTrials
{
    const int Level = 40, Times = 6;

    /// <summary>How much health an average attack may cost an agent that steps aside; 1 is full health.</summary>
    const float Bearable = 0.5f;

    /// <summary>In seconds.</summary>
    const float BetweenMoments = 0.3f, Frost = 3;

    /// <summary>Metres that a frozen enemy may still glide.</summary>
    const float Glide = 0.4f;

    /// <summary>No new shot or throw may appear within this many metres of a frozen enemy.</summary>
    const float Beside = 2;

    public static int Run(string? only) =>
        Trials.Run(only, "enemy                     special attack                 lives lost if the agent stands still       steps aside",
        FindSpecialists(),
        static enemy =>
        {
            var (stands, reads) = (Play(enemy.Kind, reads: false), Play(enemy.Kind, reads: true));
            return (string.Create(CultureInfo.InvariantCulture, $"{enemy.Kind,-26}{enemy.Special,-27}{stands,40:0.00}{reads,18:0.00}"),
                stands == 0 ? "never hits the agent" : reads > Bearable ? "takes too much health from an agent that avoids it" : Freeze(enemy.Kind));
        });

    /// <summary>
    /// The enemies with a special attack. An elite is listed only if the ordinary enemy lacks the attack. Minibosses are left out, because
    /// they also have traits and call enemies.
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

    /// <returns>the share of the agent's health that one attack costs</returns>
    static float Play(EnemyType kind, bool reads)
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
                var push = reads ? caution.Correct(new(), default) : default;
                if (push != default) stick.Push(push);
                else stick.Release();
            }
            stick.Release();
        }
        yard.ExpectNoFault();
        return yard.Lost / Times;
    }

    /// <returns>the first fault, or null</returns>
    static string? Freeze(EnemyType kind)
    {
        using var yard = new Yard(Level, stage: Yard.OpenStage);
        var game = yard.Game;
        yard.Agent.attackModule!.timerPausers.Add(yard);
        for (var moment = BetweenMoments; ; moment += BetweenMoments)
        {
            var special = Begin(yard, kind);
            var soldier = special.Get<Soldier>()!;
            for (var end = game.Now + moment; game.Now < end; game.Frame()) RestAfter(special);
            if (!soldier.IsEnabled) return null;

            soldier.mods.Add(ModificationType.FROZEN, 1, Frost);
            game.Frame();
            // Shots and throws that are already in the air still hit.
            var strikesItself = special is SpecialDash or SpecialJump or SpecialSpin or SpecialMeleeAdvance or SpecialLaser
                || special is SpecialSmash smash && moment < smash.prepareDuration + smash.damageDelay;
            var (place, lost, sent) = (soldier.Object.Position, yard.Lost, FindSent(soldier).ToHashSet());
            var sendsMore = game.Until(() => FindSent(soldier)
                .Any(thing => !sent.Contains(thing) && Vector3.Distance(thing.Position, place) < Beside), within: Frost - 0.1f);
            var when = string.Create(CultureInfo.InvariantCulture, $"if frozen {moment:0.0} s after its attack began");
            if (strikesItself && yard.Lost > lost) return $"still hurts the agent {when}";
            if (sendsMore) return $"still shoots or throws {when}";
            if (Vector3.Distance(place, soldier.Object.Position) > Glide) return $"still moves {when}";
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

    /// <summary>Switches the soldier off after its special attack, because its usual weapon is not tried here.</summary>
    static bool RestAfter(SpecialActiveBase special)
    {
        var soldier = special.Get<Soldier>()!;
        if (special.Phase == SpecialPhase.None && soldier.state != SoldierState.SPECIAL) soldier.IsEnabled = false;
        return !soldier.IsEnabled;
    }
}
