using System.Globalization;

namespace Robot;

/// <summary>Checks that each weapon in the agent's hands does what its card says.</summary>
static class WeaponTrials
{
    /// <summary>At least this many clips and shots are fired.</summary>
    const int FewestClips = 2, FewestShots = 6;

    /// <summary>The distance of the target: this share of the weapon's range, but at most these metres.</summary>
    const float UsualShare = 0.6f, Farthest = 4.5f;

    /// <summary>How far time and damage may be off, as a share.</summary>
    const float Slack = 0.15f;

    /// <summary>The least share of hits.</summary>
    const float FewestHits = 0.5f;

    /// <summary>Seconds until all that was fired has landed and burnt out.</summary>
    const float BurntOut = 8;

    /// <summary>A second enemy stands within the blast, at this share of its radius.</summary>
    const float WellWithin = 0.7f;

    /// <summary>A third enemy stands this many metres outside the blast.</summary>
    const float FarBeyond = 2.5f;

    const float CoverAhead = 1.2f, TallCover = 2;

    public static int Run(string? only) => Trials.Run(only,
        "                               seconds for a clip    hits    damage of a hit     lasting damage  blast: hits on enemies   damage with\n"
        + "weapon                         measured  expected  a shot measured  expected measured  expected  radius  inside outside    2nd weapon",
        FindWeapons(), Try);

    static List<WeaponId> FindWeapons()
    {
        using var game = Quellmark.Start();
        return [.. Database.ReferenceItems.weapons.Where(static weapon => weapon.droppable || ItemController.GetAgentForWeapon(weapon) != null)
            .Select(static weapon => weapon.id).Order()];
    }

    static (string Line, string? Fault) Try(WeaponId id)
    {
        var alone = new Fired(id);
        var card = alone.Card;
        var share = new Fired(id, inCompany: true).WholeDamage / alone.WholeDamage;
        var wide = card.Blast > 0 ? new Fired(id, isWide: true) : null;
        var line = string.Create(CultureInfo.InvariantCulture, $"{id,-29}{alone.Clip,10:0.00}{alone.PromisedClip,10:0.00}{alone.Touches,8:0.00}")
            + string.Create(CultureInfo.InvariantCulture, $"{alone.Damage,9:0}{card.Damage,10:0}{alone.Aftermath,9:0}{card.Aftermath,10:0}")
            + (wide == null ? new string(' ', 24)
                : string.Create(CultureInfo.InvariantCulture, $"{wide.Card.Blast,8:0.0}{wide.Within,8:0%}{wide.Beyond,8:0%}"))
            + string.Create(CultureInfo.InvariantCulture, $"{share,14:0%}");
        return (line, true switch
        {
            _ when MathF.Abs(alone.Clip / alone.PromisedClip - 1) > Slack => "a clip does not take the expected time",
            _ when alone.Touches < alone.Bullets * FewestHits => "misses too often",
            _ when MathF.Abs(alone.Damage / card.Damage - 1) > Slack && alone.WholeDamage < card.Damage => "other damage than on the card",
            _ when MathF.Abs(alone.Aftermath - card.Aftermath) > Slack * card.Aftermath => "other lasting damage than on the card",
            _ when wide is { Within: < FewestHits } or { Beyond: > 0 } => "other radius of the blast than on the card",
            _ when share < 1 - Slack => "does less damage when the agent also fires a second weapon",
            _ => null,
        });
    }

    /// <summary>The figures that a weapon's card shows to a player.</summary>
    /// <param name="Aftermath">the damage of the puddle or fire that a shot leaves behind</param>
    /// <param name="Blast">the blast's radius; 0 without a blast</param>
    sealed record Card(float Damage, float Aftermath, float Blast)
    {
        public static Card Of(ItemWeapon weapon)
        {
            var shown = WeaponStatsVisual.Template.Create(Canvas.Build("Card").Wake());
            shown.Setup(weapon, animate: false);
            var card = new Card(Read(shown.labelDamage), Read(shown.labelExplosionDPS), Read(shown.labelExplosionRadius));
            shown.Object.Parent!.Destroy();
            return card;
        }

        static float Read(Label label) =>
            label.Object.ActiveInTree && float.TryParse(label.Text.Split(' ')[0], CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    /// <summary>Fires some clips at a standing enemy, and measures the time and the damage.</summary>
#pragma warning disable CA1001 // the yard is closed before the constructor ends
    sealed class Fired
#pragma warning restore CA1001
    {
        readonly Yard yard;
        readonly ItemWeapon weapon;
        readonly List<float> shots = [];
        readonly int clips;
        int touches, hits, within, beyond;
        float direct, lasting;

        public Fired(WeaponId id, bool inCompany = false, bool isWide = false)
        {
            using var opened = yard = new Yard(turn: 0);
            if (inCompany) yard.Arm(id == WeaponId.Berretta ? WeaponId.Silencer : WeaponId.Berretta, slot: 1);
            weapon = yard.Arm(id);
            var data = weapon.GetWeaponData()!;
            if (inCompany && data.ignoreLineOfSight) yard.PutCover(CoverAhead, TallCover);
            if (isWide)
            {
                var wide = new ItemWeapon.Bonus { type = BonusType.EXPLOSION_AREA };
                wide.SetForcedValue(100);
                weapon.bonuses = [wide];
            }
            Card = Card.Of(weapon);
            clips = Math.Max(FewestClips, FewestShots / data.ammo);
            (Bullets, PromisedClip) = (data.bullets, data.GetClipTime(withAim: data.prepareAfterReload) + data.reloadCooldown);

            var ahead = MathF.Min(data.range * UsualShare, Farthest);
            Place(new(0, 0, ahead)).OnHit += Count;
            if (Card.Blast > 0)
            {
                Place(new(Card.Blast * WellWithin, 0, ahead)).OnHit += hit => within += IsOwn(hit);
                Place(new(-Card.Blast - FarBeyond, 0, ahead)).OnHit += hit => beyond += IsOwn(hit);
            }
            yard.Agent.attackModule!.OnFire += () =>
            {
                if (yard.Agent.GetSelectedWeaponInfo()!.weapon == weapon) shots.Add(Time.Now);
            };
            if (inCompany) FireInTurns(data.ammo);
            else FireOn(data);
        }

        public Card Card { get; }

        public int Bullets { get; }

        /// <summary>Seconds from the first shot of a clip to the first shot of the next clip.</summary>
        public float PromisedClip { get; }
        public float Clip { get; private set; }

        public float Touches => (float)touches / shots.Count;

        /// <summary>The damage of a direct hit. Without direct hits, the damage of what the shot leaves on the ground.</summary>
        public float Damage => hits > 0 ? direct / hits : lasting / shots.Count;

        public float Aftermath => hits > 0 ? lasting / shots.Count : 0;

        public float WholeDamage => (direct + lasting) / shots.Count;

        /// <summary>How often the blast also hits the second enemy, which stands inside the radius.</summary>
        public float Within => (float)within / touches;

        /// <summary>How often the blast also hits the third enemy, which stands outside the radius.</summary>
        public float Beyond => (float)beyond / touches;

        int IsOwn(HitInfo hit) => hit.itemWeapon == weapon ? 1 : 0;

        void Count(HitInfo hit)
        {
            if (IsOwn(hit) == 0) return;
            touches++;
            if (hit.isDamageOverTime) lasting += hit.damage;
            else (hits, direct) = (hits + 1, direct + hit.damage);
        }

        Enemy Place(Vector3 from)
        {
            var enemy = yard.Bring(EnemyType.Pistol, from);
            enemy.health = enemy.maxHealth = 1e7f;
            enemy.IsEnabled = enemy.Get<Walker>()!.IsEnabled = false;
            return enemy;
        }

        void FireOn(WeaponData data)
        {
            var wanted = clips * data.ammo + 1;
            if (!yard.Game.Until(() => shots.Count >= wanted, within: data.aimTime + clips * PromisedClip * 2 + 5))
                throw new StepFailure($"fires {shots.Count} times instead of {wanted}");
            Clip = (shots[wanted - 1] - shots[0]) / clips;
            yard.Agent.attackModule!.timerPausers.Add(this);
            yard.Game.Play(BurntOut);
        }

        /// <summary>Fires two weapons in turns: as soon as one clip is empty, the agent goes on with the other weapon.</summary>
        void FireInTurns(int ammo)
        {
            for (var clip = 1; clip <= clips; clip++)
            {
                yard.Agent.SetupWeaponInitialStates();
                yard.Agent.SelectWeapon(0);
                if (!yard.Game.Until(() => shots.Count >= clip * ammo, within: PromisedClip * 2 + 5))
                    throw new StepFailure($"fires {shots.Count} times instead of {clip * ammo} when the agent also fires a second weapon");
                yard.Game.Play(MathF.Min(weapon.GetReloadCooldown(), BurntOut));
            }
            yard.Agent.attackModule!.timerPausers.Add(this);
            yard.Game.Play(BurntOut);
        }
    }
}
