using System.Globalization;

namespace Robot;

/// <summary>
/// Lets everybody who has a special attack use it again and again on somebody who never shoots and steps out of marked ground, and on
/// somebody who stands: with the combat power that the level recommends, who reads it keeps half his health.
/// </summary>
static class SpecialTrials
{
    const int Level = 40, Times = 6;

    /// <summary>Of his health.</summary>
    const float Bearable = 0.5f;

    public static int Run(string? only) => Trials.Run(only, "kind                      special                    lives lost by who stands  and who reads it", FindSpecialists(),
        static who =>
        {
            var (stands, reads) = (Play(who.Kind, reads: false), Play(who.Kind, reads: true));
            return (string.Create(CultureInfo.InvariantCulture, $"{who.Kind,-26}{who.Special,-27}{stands,24:0.00}{reads,18:0.00}"),
                reads > Bearable ? "too much" : null);
        });

    /// <summary>Everybody once: the elite where only elites know it. Minibosses have traits and friends besides.</summary>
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

    /// <returns>the health that one attack costs, as a share of all</returns>
    static float Play(EnemyType kind, bool reads)
    {
        using var yard = new Yard(Level);
        var game = yard.Game;
        yard.Agent.attackModule!.timerPausers.Add(yard);
        var (stick, caution) = (new Stick(game), new Caution());
        for (var time = 0; time < Times; time++)
        {
            yard.Clear();
            var soldier = (Soldier)yard.Bring(kind, EnemyTemplates.Get(kind).Sample.Get<SpecialActiveBase>()!.distanceLimits.X + 1.5f);
            soldier.state = SoldierState.SPECIAL;
            var special = soldier.Get<SpecialActiveBase>()!;
            for (var end = game.Now + 8; game.Now < end; game.Frame())
            {
                // With his usual weapon he does nothing here.
                if (special.Phase == SpecialPhase.None && soldier.state != SoldierState.SPECIAL) soldier.IsEnabled = false;
                var push = reads ? caution.Correct(new(), default) : default;
                if (push != default) stick.Push(push);
                else stick.Release();
            }
            stick.Release();
        }
        return yard.Lost / Times;
    }
}
