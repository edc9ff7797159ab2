/*
 * Fires each weapon at enemies that stand still, and compares the measured times, hits and damage
 * with the weapon's card. For one weapon, Try builds up to three Firing objects: one alone, one
 * beside a second weapon, and one with a wider blast if the card shows a blast. A Firing does its
 * whole experiment in its constructor: it opens a yard, reads the card, places enemies, fires and
 * closes the yard. Event handlers fill its counters meanwhile, and Try then reads the averages
 * that its properties form from them.
 */
using System.Globalization;

namespace Robot;

/// <summary>Lets the agent fire each weapon, and checks that the weapon does what its card says.</summary>
static class WeaponTrials
{
    /// <summary>
    /// The larger result wins, after a whole-number division: a clip of 1 shot gives 6 / 1 = 6
    /// clips, and a clip of 4 shots gives 6 / 4 = 1, so 2 clips are fired.
    /// </summary>
    const int FewestClips = 2, FewestShots = 6;
    const float ShareOfRange = 0.6f, MostDistance = 4.5f;
    const float AllowedError = 0.15f;
    const float LeastHitShare = 0.5f;
    /// <summary>
    /// Play goes on for this long after the last shot, so that bullets in flight and damage over
    /// time are still counted.
    /// </summary>
    const float BurnOutSeconds = 8;
    const float InsideShare = 0.7f;
    const float OutsideMetres = 2.5f;

    const float CoverAhead = 1.2f, TallCover = 2;

    public static int Run(string? only) => Trials.Run(only,
        "weapon                         | seconds for a clip | hits/shot | damage of a hit    | lasting damage     | blast  | enemies hit\n"
        + "                               | measured  expected |           | measured  expected | measured  expected | radius | inside  outside",
        FindWeapons(), Try);

    public static List<WeaponId> FindWeapons()
    {
        // The database is read while this game is open. The list is filled before the method
        // returns and closes it.
        using var game = Quellmark.Start();
        return [.. Database.ReferenceItems.weapons.Where(static weapon => weapon.droppable || ItemController.GetAgentForWeapon(weapon) != null)
            .Select(static weapon => weapon.id).Order()];
    }

    static (string Line, string? Fault) Try(WeaponId id)
    {
        var alone = new Firing(id);
        var card = alone.Card;
        // Both sides are damage per shot, so different numbers of shots do not matter: 80 beside a
        // second weapon and 100 alone give 0.8, which is less than 1 - 0.15 and thus a fault.
        var share = new Firing(id, hasSecondWeapon: true).WholeDamage / alone.WholeDamage;
        var wide = card.BlastRadius > 0 ? new Firing(id, hasWiderBlast: true) : null;
        var line = $"{id,-30} | {alone.Clip,8:0.00}  {alone.PromisedClip,8:0.00}"
            + $" | {alone.Touches,9:0.00} | {alone.Damage,8:0}  {card.Damage,8:0}"
            + $" | {alone.LastingDamage,8:0}  {card.LastingDamage,8:0}"
            + (wide == null ? ""
                : $" | {wide.Card.BlastRadius,6:0.0} | {wide.HitsInside,6:0%}  {wide.HitsOutside,7:0%}");
        // The first arm that matches decides, so the order matters: a weapon without a hit is
        // reported as missing before its share, a division by zero, is looked at. Small hits pass
        // if the whole shot reaches the card: two hits of 60 against a card of 100 make 120.
        // Lasting damage is compared by a product because the card may show 0; then any lasting
        // damage is a fault.
        return (line, true switch
        {
            _ when MathF.Abs(alone.Clip / alone.PromisedClip - 1) > AllowedError => "a clip does not take the expected time",
            _ when alone.Touches < alone.Bullets * LeastHitShare => "misses too often",
            _ when MathF.Abs(alone.Damage / card.Damage - 1) > AllowedError && alone.WholeDamage < card.Damage => "other damage than on the card",
            _ when MathF.Abs(alone.LastingDamage - card.LastingDamage) > AllowedError * card.LastingDamage => "other lasting damage than on the card",
            _ when wide is { HitsInside: < LeastHitShare } or { HitsOutside: > 0 } => "other radius of the blast than on the card",
            _ when share < 1 - AllowedError => $"does only {share:0%} of its damage when the agent also fires a second weapon",
            _ => null,
        });
    }

    sealed record Card(float Damage, float LastingDamage, float BlastRadius)
    {
        /// <summary>
        /// Takes the figures from the labels of the card that is shown, not from the weapon's data,
        /// so a card with wrong text is noticed too.
        /// </summary>
        public static Card Of(ItemWeapon weapon)
        {
            var shown = WeaponStatsVisual.Template.Create(Canvas.Build("Card").Wake());
            shown.Setup(weapon, animate: false);
            var card = new Card(Read(shown.labelDamage), Read(shown.labelExplosionDPS), Read(shown.labelExplosionRadius));
            shown.Object.Parent!.Destroy();
            return card;
        }

        /// <summary>
        /// Parses the text before the first space, so "3.5 m" gives 3.5. A hidden label or a text
        /// without a number gives 0; for the radius this means that no blast is tested.
        /// </summary>
        static float Read(Label label) =>
            label.Object.ActiveInTree && float.TryParse(label.Text.Split(' ')[0], CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    /// <summary>Fires some clips at an enemy and measures the result.</summary>
#pragma warning disable CA1001 // the yard is closed before the constructor ends
    sealed class Firing
#pragma warning restore CA1001
    {
        readonly Yard yard;
        readonly ItemWeapon weapon;
        readonly List<float> shots = [];
        readonly int clips;
        /// <summary>
        /// The first counter includes the hits of damage over time, the second has just the direct
        /// ones. Both refer to the enemy in the middle.
        /// </summary>
        int touches, hits, hitsInside, hitsOutside;
        float direct, lasting;

        public Firing(WeaponId id, bool hasSecondWeapon = false, bool hasWiderBlast = false)
        {
            // With turn 0 the yard selects no weapons of its own. It is closed when the
            // constructor ends, so nothing may use it afterwards.
            using var opened = yard = new Yard(turn: 0);
            if (hasSecondWeapon) yard.Arm(id == WeaponId.Berretta ? WeaponId.Silencer : WeaponId.Berretta, slot: 1);
            weapon = yard.Arm(id);
            var data = weapon.GetWeaponData()!;
            if (hasSecondWeapon && data.ignoreLineOfSight) yard.PutCover(CoverAhead, TallCover);
            if (hasWiderBlast)
            {
                // The bonus must be set before the card is read, because the radius on the card
                // decides where the enemies at the sides stand.
                var wide = new ItemWeapon.Bonus { type = BonusType.EXPLOSION_AREA };
                wide.SetForcedValue(100);
                weapon.bonuses = [wide];
            }
            Card = Card.Of(weapon);
            clips = Math.Max(FewestClips, FewestShots / data.ammo);
            (Bullets, PromisedClip) = (data.bullets, data.GetClipTime(withAim: data.prepareAfterReload) + data.reloadCooldown);

            // A range of 5 gives 3 metres, and a range of 10 gives 4.5 instead of 6.
            var ahead = MathF.Min(data.range * ShareOfRange, MostDistance);
            Place(new(0, 0, ahead)).OnHit += Count;
            if (Card.BlastRadius > 0)
            {
                // Both stand beside the enemy in the middle, at the same distance ahead. With a
                // radius of 3, one is 2.1 metres to the right and must be hit; the other is 5.5
                // metres to the left and must not be.
                Place(new(Card.BlastRadius * InsideShare, 0, ahead)).OnHit += hit => hitsInside += IsOwn(hit);
                Place(new(-Card.BlastRadius - OutsideMetres, 0, ahead)).OnHit += hit => hitsOutside += IsOwn(hit);
            }
            // The event also comes for the second weapon, whose shots would spoil the averages.
            yard.Agent.attackModule!.OnFire += () =>
            {
                if (yard.Agent.GetSelectedWeaponInfo()!.weapon == weapon) shots.Add(Time.Now);
            };
            if (hasSecondWeapon) FireInTurns(data.ammo);
            else FireOn(data);
        }

        public Card Card { get; }

        public int Bullets { get; }

        /// <summary>The expected seconds from the first shot of a clip to the first shot of the next clip.</summary>
        public float PromisedClip { get; }

        /// <summary>The measured seconds from the first shot of a clip to the first shot of the next clip.</summary>
        public float Clip { get; private set; }

        public float Touches => (float)touches / shots.Count;

        /// <summary>The average damage of a direct hit. For a weapon that does only damage over time, this is the average damage of a shot.</summary>
        public float Damage => hits > 0 ? direct / hits : lasting / shots.Count;

        /// <summary>
        /// It is 0 if there was no direct hit, because Damage then already reports the lasting
        /// damage.
        /// </summary>
        public float LastingDamage => hits > 0 ? lasting / shots.Count : 0;

        public float WholeDamage => (direct + lasting) / shots.Count;

        public float HitsInside => (float)hitsInside / touches;

        public float HitsOutside => (float)hitsOutside / touches;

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
            // So much health outlasts the firing, and without its own behaviour and its walker the
            // enemy stays at the measured distance.
            enemy.health = enemy.maxHealth = 1e7f;
            enemy.IsEnabled = enemy.Get<Walker>()!.IsEnabled = false;
            return enemy;
        }

        void FireOn(WeaponData data)
        {
            // The extra shot opens the clip after the last one, so the span holds whole clips with
            // their reloads: 2 clips of 6 need 13 shots, and the time between the first and the
            // 13th is divided by 2.
            var wanted = clips * data.ammo + 1;
            if (!yard.Game.Until(() => shots.Count >= wanted, within: data.aimTime + clips * PromisedClip * 2 + 5))
                throw new StepFailure($"fires {shots.Count} times instead of {wanted}");
            Clip = (shots[wanted - 1] - shots[0]) / clips;
            // Holds back further shots, so that the number of shots stays fixed while the rest of
            // the damage arrives.
            yard.Agent.attackModule!.timerPausers.Add(this);
            yard.Game.Play(BurnOutSeconds);
        }

        /// <summary>Fires several clips. While the weapon reloads, the agent fires the second weapon.</summary>
        void FireInTurns(int ammo)
        {
            // Each turn starts from fresh weapon states with the tested weapon in hand. The shots
            // are counted over all turns, so turn 3 with 6 shots per clip waits for 18.
            for (var clip = 1; clip <= clips; clip++)
            {
                yard.Agent.SetupWeaponInitialStates();
                yard.Agent.SelectWeapon(0);
                if (!yard.Game.Until(() => shots.Count >= clip * ammo, within: PromisedClip * 2 + 5))
                    throw new StepFailure($"fires {shots.Count} times instead of {clip * ammo} when the agent also fires a second weapon");
                yard.Game.Play(MathF.Min(weapon.GetReloadCooldown(), BurnOutSeconds));
            }
            yard.Agent.attackModule!.timerPausers.Add(this);
            yard.Game.Play(BurnOutSeconds);
        }
    }
}
