using System.Globalization;

namespace Robot;

/// <summary>Whether each weapon in the agent's hands does what its record promises.</summary>
static class WeaponTrials
{
    const int Clips = 2;

    /// <summary>Of its range, and never farther than there is room.</summary>
    const float UsualShare = 0.6f, Farthest = 4.5f;

    /// <summary>What may be missing of time, damage and hits.</summary>
    const float Slack = 0.15f, FewestHits = 0.5f;

    public static int Run(string? only) => Trials.Run(only, "weapon                       clip and reload  as promised   hits a shot  damage  as promised", FindWeapons(), Try);

    static List<WeaponId> FindWeapons()
    {
        using var game = Quellmark.Start();
        return [.. Database.ReferenceItems.weapons.Where(static weapon => weapon.droppable || ItemController.GetAgentForWeapon(weapon) != null)
            .Select(static weapon => weapon.id).Order()];
    }

    static (string Line, string? Fault) Try(WeaponId id)
    {
        using var yard = new Yard(turn: 0);
        var weapon = Database.ReferenceItems.weapons.Find(weapon => weapon.id == id)!;
        yard.Agent.SetTargetingActive(false);
        yard.Arm(id);
        var target = yard.Bring(EnemyType.Pistol, MathF.Min(weapon.range * UsualShare, Farthest));
        target.health = target.maxHealth = 1e7f;
        target.IsEnabled = target.Get<Walker>()!.IsEnabled = false;
        var (shots, touched, hits, damage) = (new List<float>(), 0, 0, 0f);
        yard.Agent.attackModule!.OnFire += () => shots.Add(Time.Now);
        target.OnHit += hit =>
        {
            touched++;
            if (hit.isDamageOverTime) return;
            hits++;
            damage += hit.damage;
        };
        yard.Agent.SetTargetingActive(true);

        var cycle = weapon.GetClipTime(withAim: weapon.prepareAfterReload) + weapon.reloadCooldown;
        var wanted = Clips * weapon.ammo + 1;
        if (!yard.Game.Until(() => shots.Count >= wanted, within: weapon.aimTime + Clips * cycle * 2 + 5))
            return ($"{id}", $"fires {shots.Count} times in place of {wanted}");
        var clip = (shots[wanted - 1] - shots[0]) / Clips;
        yard.Game.Play(3);
        // Some leave only a puddle or a fire, and some come apart.
        var (rate, each) = (touched / (float)shots.Count, hits == 0 ? weapon.damage : damage / hits);
        return (string.Create(CultureInfo.InvariantCulture, $"{id,-29}{clip,15:0.00}{cycle,13:0.00}{rate,14:0.00}{each,8:0}{weapon.damage,13:0}"),
            MathF.Abs(clip / cycle - 1) > Slack ? "another pace" : rate < weapon.bullets * FewestHits ? "misses"
            : MathF.Abs(each / weapon.damage - 1) > Slack && damage / shots.Count < weapon.damage ? "another damage" : null);
    }
}
