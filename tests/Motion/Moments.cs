/*
 * Holds scripted scenes that are filmed so that a person can judge how movement, attacks, deaths
 * and effects look. All pairs each name with a script and, where needed, a weapon, an agent or a
 * ground; the script gets a Fight that is ready for use and a Film. It sets the camera, prepares
 * enemies, and then passes Film.Take the work to be filmed; only frames that run inside that work
 * can become pictures. Scripts do not put back camera settings, attack pausers or held keys, so
 * they are not made to follow one another in the same fight.
 */
namespace Motion;

/// <summary>A staged moment of a fight, to be filmed.</summary>
sealed record Moment(string Name, Action<Fight, Film> Play, WeaponId Weapon = WeaponId.Invalid, AgentId Agent = AgentId.VANGUARD,
    Ground? Ground = null);

static class Moments
{
    /// <summary>
    /// Kinds filmed at close range by Strike. Bring casts to Soldier, so a kind that is something
    /// else would throw here. This list and the others must stand above All, because static
    /// initialisers run from top to bottom and All reads them at once.
    /// </summary>
    static readonly EnemyType[] strikers =
    [
        EnemyType.Bat, EnemyType.Katana, EnemyType.Scimitar, EnemyType.Knife, EnemyType.Boxer, EnemyType.Lumberjack, EnemyType.Sumo,
        EnemyType.Tentacles, EnemyType.FrankMonster, EnemyType.MutantScientist,
    ];

    /// <summary>
    /// One weapon for each class. The names become names of moments, while ShowClasses and Reload
    /// go through the weapons in this order.
    /// </summary>
    static readonly (string Name, WeaponId Weapon)[] weapons =
    [
        ("pistol", WeaponId.Berretta), ("rifle", WeaponId.M416), ("shotgun", WeaponId.Shredder), ("lmg", WeaponId.LMG),
        ("sniper", WeaponId.SpringfieldM14), ("pair", WeaponId.Tec9), ("launcher", WeaponId.GBE), ("grenade", WeaponId.Throwable_Grenade),
    ];

    /// <summary>
    /// Weapons filmed by ShowBlast, each against the same two standing enemies, so that their
    /// effects can be compared.
    /// </summary>
    static readonly (string Name, WeaponId Weapon)[] blasts =
    [
        ("gas fire", WeaponId.Throwable_MolotovCocktail), ("frost", WeaponId.Throwable_Grenade_IceSphere),
        ("lunch", WeaponId.Throwable_Grenade_Toxic), ("three sparks", WeaponId.Throwable_Grenade_SciFi),
        ("bad line", WeaponId.Throwable_Grenade_ElectroTubes), ("spray", WeaponId.Throwable_Grenade_Spray),
        ("fridge", WeaponId.BioGun), ("hot desk", WeaponId.Plasma),
    ];

    /// <summary>
    /// Kinds filmed by Aim, which keeps the camera on the enemy and not on the agent. Like the
    /// strikers, they must be Soldiers.
    /// </summary>
    static readonly EnemyType[] shooters =
        [EnemyType.Pistol, EnemyType.Shotgun, EnemyType.Sniper, EnemyType.HelmetLMG, EnemyType.Grenadier, EnemyType.RocketLauncher];

    /// <summary>Kinds of enemies that together use every type of special attack.</summary>
    static readonly EnemyType[] specialists =
    [
        EnemyType.ScientistGirl, EnemyType.Knife, EnemyType.Sumo, EnemyType.OfficeRifle, EnemyType.HelmetLMG, EnemyType.Katana, EnemyType.Bat,
        EnemyType.Boxer, EnemyType.RocketLauncher, EnemyType.BatElectric, EnemyType.ForestHunter, EnemyType.GrenadierElite,
        EnemyType.CasinoSniperElite,
        EnemyType.OfficeEngineer,
    ];

    /// <summary>
    /// Filmed by Work, which uses Summon and so also takes enemies that are not Soldiers.
    /// </summary>
    static readonly EnemyType[] machines =
        [EnemyType.Turret, EnemyType.OrbTurret, EnemyType.RocketTurret, EnemyType.MinigunTurret, EnemyType.EngineerCaseTurret, EnemyType.MobRoller];

    /// <summary>
    /// Kinds whose walk is filmed from the side by Come.
    /// </summary>
    static readonly EnemyType[] walkers = [EnemyType.Pistol, EnemyType.Bat, EnemyType.Sumo];

    /// <summary>
    /// Names must stay distinct. Kinds that appear in several lists are kept apart by endings: Bat
    /// gives "Bat", "Bat comes" and "Bat special". Some names differ only in case, such as "pistol"
    /// for the agent's weapon and "Pistol" for the enemy, so a comparison has to respect case.
    /// </summary>
    public static IReadOnlyList<Moment> All { get; } =
    [
        new("run", Run), new("run with a rifle", Run, WeaponId.M416), new("turn", Turn),
        .. weapons.Select(one => new Moment(one.Name, Shoot, one.Weapon)),
        .. strikers.Select(kind => new Moment(kind.ToString(), (fight, film) => Strike(fight, film, kind))),
        .. shooters.Select(kind => new Moment(kind.ToString(), (fight, film) => Aim(fight, film, kind))),
        .. walkers.Select(kind => new Moment($"{kind} comes", (fight, film) => Come(fight, film, kind))),
        .. specialists.Select(kind => new Moment($"{kind} special", (fight, film) => ShowSpecial(fight, film, kind))),
        new("special poses", SpecialPoses),
        new("classes", ShowClasses), new("reload", Reload), new("hits", Hits), new("stun", Stun), new("deaths", Deaths), new("defeat", Lose),
        new("revive", Revive), new("switch", Switch), new("poses", Poses), new("gear", Gear), new("gate", LeaveStage),
        new("coil", ThrowAtCoil, Ground: Ground.Coil), new("plate", StandOnPlate, Ground: Ground.Plate),
        new("bolts stick", StickBolts, WeaponId.Crossbow), new("enemy hazards", ShowTheirHazards), new("enemy shots", ShowTheirShots),
        new("large fires", StandInFires),
        .. blasts.Select(one => new Moment(one.Name, ShowBlast, one.Weapon)),
        .. machines.Select(kind => new Moment(kind.ToString(), (fight, film) => Work(fight, film, kind))),
        .. (new[] { EnemyType.KatanaMiniBoss, EnemyType.SumoMiniBoss, EnemyType.RocketLauncherMiniBoss, EnemyType.ForestHunterMiniBoss,
            EnemyType.MolotovMiniBoss })
            .Select(kind => new Moment($"{kind} special", (fight, film) => ShowSpecial(fight, film, kind))),
        new("everybody", ShowAllKinds), new("traits", ShowTraits),
        new("entrances", Enter), new("great ball", (fight, film) => Work(fight, film, EnemyType.RollerRobbotMiniBoss)),
        new("Open House", Ultimate), new("Round Trip", Ultimate, Agent: AgentId.COWBOY), new("Spillage", Ultimate, Agent: AgentId.SCIENTIST),
        new("Cold Front", Ultimate, Agent: AgentId.WINTER), new("Back in a Minute", Ultimate, Agent: AgentId.GADGET),
        new("Return to Sender", Ultimate, Agent: AgentId.NINJA),
    ];

    static void Run(Fight fight, Film film)
    {
        // The agent runs to the right, so a camera that looks to the far side shows the stride
        // from the side.
        film.Yaw = 0;
        // The place is passed as a function because it is asked for again at each picture, which
        // lets the camera follow the agent. Every third frame is taken, starting with the first.
        film.Take(fight, () => fight.Agent.Object.Position, 3, () =>
        {
            fight.Hold(Key.D);
            fight.Run(0.8f);
            fight.Hold(Key.None);
            fight.Run(0.6f);
        });
    }

    /// <summary>
    /// Goes straight from right to left without a pause, so that the reversal itself is on film,
    /// and then shows the stop.
    /// </summary>
    static void Turn(Fight fight, Film film) => film.Take(fight, () => fight.Agent.Object.Position, 3, () =>
    {
        fight.Hold(Key.D);
        fight.Run(0.5f);
        fight.Hold(Key.A);
        fight.Run(0.5f);
        fight.Hold(Key.None);
        fight.Run(0.3f);
    });

    /// <summary>Films how the agent turns round and shoots at an enemy behind it.</summary>
    static void Shoot(Fight fight, Film film)
    {
        // Placed to the left while the agent runs to the right, so the enemy is behind it when the
        // key is released.
        fight.Bring(EnemyType.Pistol, new(-2, 0, 0));
        fight.Hold(Key.D);
        fight.Run(0.4f);
        // The run-up is over before filming starts. The key is released inside the work, so the
        // first pictures show the agent still at speed.
        film.Take(fight, () => fight.Agent.Object.Position, 3, () =>
        {
            fight.Hold(Key.None);
            fight.Run(1.6f);
        });
    }

    /// <summary>Films shots with a weapon of each class. A viewer should recognise each class without looking at the weapon bar.</summary>
    static void ShowClasses(Fight fight, Film film)
    {
        film.IsWide = true;
        fight.Agent.Teleport(fight.Agent.Object.Position + new Vector3(2, 0, 2.5f), continuous: false);
        // Stays alive through the whole list thanks to its immortal health, so each weapon has the
        // same target.
        fight.Bring(EnemyType.Pistol, new(2.8f, 0, 1));
        fight.Agent.SetTargetingActive(true);
        foreach (var (_, weapon) in weapons)
        {
            fight.Give(weapon);
            fight.Run(1);
            fight.Agent.SetupWeaponInitialStates();
            // Starts the film when the weapon is firing and not while the agent still aims. After
            // five seconds it goes on in any case.
            fight.Until(() => fight.Agent.attackModule!.state == AttackModule.State.Shooting);
            // At 60 frames a second, 0.6 seconds are 36 frames, and every ninth gives four
            // pictures for each weapon.
            film.Take(fight, () => fight.Agent.Object.Position, 9, () => fight.Run(0.6f));
        }
    }

    static void Reload(Fight fight, Film film)
    {
        film.Yaw = 140;
        foreach (var (_, weapon) in weapons)
        {
            fight.Give(weapon);
            fight.Run(0.5f);
            // Leaves one round, so that the reload starts from a weapon that is not full.
            fight.Agent.GetSelectedWeaponInfo()!.ammo = 1;
            film.Take(fight, () => fight.Agent.Object.Position, 12, () =>
            {
                fight.Agent.StartReloadingCurrentWeapon();
                fight.Run(2.7f);
            });
        }
    }

    static void Strike(Fight fight, Film film, EnemyType kind)
    {
        var striker = fight.Bring(kind, new(0, 0, 1.6f), isAwake: true);
        striker.SetAttackTarget(fight.Agent);
        // Skips the approach, so that the film opens with the wind-up of the blow.
        fight.Until(() => striker.attackModule!.state == AttackModule.State.Aiming);
        // The camera looks at the midpoint between the two, which keeps both in the picture even
        // when the hit pushes the agent back.
        film.Take(fight, () => (fight.Agent.Object.Position + striker.Object.Position) / 2, 3, () => fight.Run(1.8f));
    }

    static void Aim(Fight fight, Film film, EnemyType kind)
    {
        // Seen from the opposite side to the usual 50 degrees, with the camera on the shooter.
        film.Yaw = -60;
        var shooter = fight.Bring(kind, new(0, 0, 3.4f), isAwake: true);
        shooter.SetAttackTarget(fight.Agent);
        film.Take(fight, () => shooter.Object.Position, 5, () => fight.Run(2.8f));
    }

    static void ShowSpecial(Fight fight, Film film, EnemyType kind)
    {
        film.IsWide = true;
        fight.Agent.Teleport(fight.Agent.Object.Position + new Vector3(2.8f, 0, 3), continuous: false);
        fight.Run(1);
        // Pauses the agent's attack timer, so that its own shots do not disturb the scene. The
        // film serves only as the object that holds the pause; other moments pass the fight or an
        // enemy.
        fight.Agent.attackModule!.timerPausers.Add(film);
        var special = fight.BringSpecialist(kind);
        // The film ends with the attack, or after seven seconds. Until tests before its first
        // frame, so this relies on BringSpecialist having run the frame in which the attack
        // begins. The middle may be default because wide pictures do not use it.
        film.Take(fight, () => default, 12, () => fight.Until(() => special.Phase == SpecialPhase.None, within: 7));
    }

    static void SpecialPoses(Fight fight, Film film)
    {
        film.Yaw = -40;
        fight.Agent.attackModule!.timerPausers.Add(film);
        foreach (var kind in specialists)
        {
            var special = fight.BringSpecialist(kind);
            // Follows the enemy for a fixed time, whatever the phase of its attack. At 60 frames a
            // second, 2.95 seconds are 177 frames, which gives ten pictures for each kind.
            film.Take(fight, () => special.Object.Position, 18, () => fight.Run(2.95f));
            // Removes the enemy before the next kind is brought, so that one enemy at a time is in
            // the picture.
            special.Object.DestroyNow();
        }
    }

    static void Work(Fight fight, Film film, EnemyType kind)
    {
        film.IsWide = true;
        var machine = fight.Summon(kind, new(0.5f, 0, 4.5f));
        // Keeps the agent from destroying or disturbing the machine while it shows its attacks.
        fight.Agent.attackModule!.timerPausers.Add(fight);
        machine.SetAttackTarget(fight.Agent);
        film.Take(fight, () => machine.Object.Position, 22, () =>
        {
            fight.Run(5.4f);
            // Summon gave the machine 1e7 health, so 1e8 damage destroys it in one hit. The last
            // 1.2 seconds show how it breaks.
            machine.Hit(new() { damage = 1e8f, owner = fight.Agent, direction = Vector3.UnitZ });
            fight.Run(1.2f);
        });
    }

    /// <summary>Takes pictures of all kinds of enemies beside each other. No two kinds should look alike.</summary>
    static void ShowAllKinds(Fight fight, Film film)
    {
        const int rows = 2;
        film.IsWide = true;
        foreach (var areLarge in (bool[])[false, true])
        {
            // Ordinary kinds stand seven in a row and minibosses five, with more room between
            // them. Two rows make one picture, so a chunk holds 14 or 10 kinds, and the last one
            // may hold fewer.
            var (inARow, apart) = areLarge ? (5, 2.7f) : (7, 1.9f);
            foreach (var kinds in Enum.GetValues<EnemyType>().Where(kind => kind != EnemyType.None && EnemySpot.IsMiniboss(kind) == areLarge)
                .Chunk(inARow * rows))
            {
                for (var i = 0; i < kinds.Length; i++)
                {
                    // Fills the rows from left to right around the agent's X. With seven in a row,
                    // index 0 stands at -5.7 and index 6 at 5.7, both 1.6 metres ahead; index 7
                    // starts the second row, 1.6 + 2.6 = 4.2 metres ahead.
                    var shown = fight.Summon(kinds[i], new((i % inARow - inARow / 2) * apart, 0, 1.6f + i / inARow * (apart + 0.7f)));
                    shown.IsEnabled = false;
                    // Summon turns each enemy towards the agent, which would set those at the
                    // sides at an angle. Here they all face the same way, back towards the agent's
                    // side.
                    shown.Object.EulerAngles = new(0, 180, 0);
                }
                fight.Run(0.6f);
                // Exactly one frame at an interval of 1, so each group gives one picture.
                film.Take(fight, () => default, 1, () => fight.Run(GameProcess.UsualFrame));
                fight.Clear();
            }
        }
    }

    static void ShowTraits(Fight fight, Film film)
    {
        film.Distance = 8;
        fight.Agent.attackModule!.timerPausers.Add(fight);
        foreach (var trait in Enum.GetValues<AffixType>().Where(static trait => trait != AffixType.None))
        {
            // The same kind each time, so that the trait is the only difference between the
            // pictures. The kind must be a miniboss, because Summon applies traits to no other.
            var director = fight.Summon(EnemyType.BatMiniBoss, new(1.5f, 0, 3), traits: trait);
            director.IsEnabled = false;
            // Two directions 180 degrees apart show the enemy from both sides, with one picture
            // each.
            foreach (var yaw in (float[])[20, 200])
            {
                film.Yaw = yaw;
                // Gives effects time to appear before the single frame is taken.
                fight.Run(0.8f);
                film.Take(fight, () => director.Object.Position + new Vector3(0, 0.9f, 0), 1, () => fight.Run(GameProcess.UsualFrame));
            }
            fight.Clear();
        }
    }

    /// <summary>
    /// Plays the entrance of each miniboss kind in turn. Being disabled, the boss does not start to
    /// fight, so the entrance is what moves it. At 60 frames a second, 2.2 seconds at an interval
    /// of 19 give seven pictures for each.
    /// </summary>
    static void Enter(Fight fight, Film film)
    {
        (film.Yaw, film.Distance) = (20, 8.5f);
        foreach (var kind in Enum.GetValues<EnemyType>().Where(EnemySpot.IsMiniboss))
        {
            var boss = fight.Summon(kind, new(0, 0, 5));
            boss.IsEnabled = false;
            boss.Get<Entrance>()!.Play();
            film.Take(fight, () => boss.Object.Position + new Vector3(0, 0.7f, 0), 19, () => fight.Run(2.2f));
            fight.Clear();
        }
    }

    static void Come(Fight fight, Film film, EnemyType kind)
    {
        film.Yaw = 0;
        var walker = fight.Bring(kind, new(-4, 0, 1), isAwake: true);
        // Done after the walker is placed, because its place counts from the agent. The agent
        // steps back one metre, so the walker passes two metres ahead of it and not one.
        fight.Agent.Object.Position += new Vector3(0, 0, -1);
        walker.Object.EulerAngles = new(0, 90, 0);
        film.Take(fight, () => walker.Object.Position, 4, () =>
        {
            fight.Run(0.1f);
            // Takes the enemy out of its current behaviour before it gets a destination, so that
            // it walks past instead of acting on its own plan.
            walker.state = SoldierState.NONE;
            // Seven metres to the right from about -4, so the walk ends near 3 and crosses in
            // front of the agent.
            walker.SetDestination(walker.Object.Position + new Vector3(7, 0, 0));
            fight.Run(2.2f);
        });
    }

    static void Lose(Fight fight, Film film)
    {
        var shooter = fight.Bring(EnemyType.Shotgun, new(0, 0, 3));
        fight.Run(0.5f);
        film.Take(fight, () => fight.Agent.Object.Position, 6, () =>
        {
            var way = -Vector3.UnitZ;
            // Must stay directly before the hit, with no frame between them: Frame refills the
            // health, and the 10 damage would then no longer be sure to kill.
            fight.Agent.health = 1;
            fight.Agent.Hit(new() { damage = 10, owner = shooter, direction = way, pushForce = way, ragdollPushForce = way * 14 });
            fight.Run(3.4f);
        });
    }

    static void Revive(Fight fight, Film film)
    {
        fight.Bring(EnemyType.Shotgun, new(0, 0, 3));
        // Lowered and hit without a frame between, as in Lose, because Frame would refill the
        // health. The fall itself is not filmed.
        fight.Agent.health = 1;
        fight.Agent.Hit(new() { damage = 10, direction = -Vector3.UnitZ, ragdollPushForce = -Vector3.UnitZ * 14 });
        fight.Run(1.2f);
        film.Take(fight, () => fight.Agent.Object.Position, 4, () =>
        {
            // A few frames of the agent on the ground come first, so that the film shows where the
            // revival starts.
            fight.Run(0.1f);
            fight.Agent.Revive();
            fight.Run(1.6f);
        });
    }

    static void Stun(Fight fight, Film film)
    {
        film.Yaw = -60;
        var stunned = fight.Bring(EnemyType.Shotgun, new(0, 0, 3.4f), isAwake: true);
        stunned.SetAttackTarget(fight.Agent);
        // Lets the enemy begin to aim, so that the film shows the stun breaking into an action.
        fight.Run(0.8f);
        film.Take(fight, () => stunned.Object.Position, 6, () =>
        {
            stunned.mods.Add(ModificationType.STUNNED, 1, 1.5f, fight.Agent);
            fight.Run(2);
        });
    }

    static void Switch(Fight fight, Film film)
    {
        film.Yaw = 140;
        // Every second frame is taken, because a weapon change is quick. The first 0.05 seconds
        // show the old weapon, and the second change then starts from the rifle.
        film.Take(fight, () => fight.Agent.Object.Position, 2, () =>
        {
            fight.Run(0.05f);
            fight.Give(WeaponId.M416);
            fight.Run(0.4f);
            fight.Give(WeaponId.Magnum);
            fight.Run(0.4f);
        });
    }

    static void Gear(Fight fight, Film film)
    {
        film.Yaw = 150;
        foreach (var gear in ContentLibrary.Game.All<GearData>())
        {
            // Loads the stage again for each piece, which replaces the agent. The camera function
            // below therefore reads fight.Agent at each picture and must not keep an older one.
            fight.Wear(gear);
            // At 60 frames a second, 0.9 seconds are 54 frames, fewer than the interval of 60, so
            // each piece of gear gives one picture, of the first frame.
            film.Take(fight, () => fight.Agent.Object.Position, 60, () => fight.Run(0.9f));
        }
    }

    static void Poses(Fight fight, Film film)
    {
        film.Yaw = 160;
        // Names of animator states, which must match the agent's animator. SpecialA_1 runs for two
        // seconds with a picture every ninth frame and the others for 0.9 seconds with every
        // fourth, so each gives 14 pictures.
        foreach (var state in (string[])["Roll Blends", "Ultimate", "SpecialA_1", "SpecialA_2", "SpecialB_2", "Victory", "Reload Showcase"])
            film.Take(fight, () => fight.Agent.Object.Position, state == "SpecialA_1" ? 9 : 4, () =>
            {
                fight.AgentFigure.Animator!.Play(state);
                fight.Run(state == "SpecialA_1" ? 2 : 0.9f);
            });
    }

    static void Ultimate(Fight fight, Film film)
    {
        film.IsWide = true;
        fight.Agent.Teleport(fight.Agent.Object.Position + new Vector3(2, 0, 6), continuous: false);
        fight.Run(1);
        // Read once, after the teleport has settled. The taps below count from this place even if
        // the ultimate moves the agent.
        var start = fight.Agent.Object.Position;
        foreach (var place in (Vector3[])[new(-3, 0, 3.5f), new(0, 0, 5), new(3, 0, 4), new(5, 0, 1.5f), new(0.6f, 0, 7)])
        {
            // Not immortal, so that the ultimate can be seen to kill. Being awake, they also
            // attack the agent, whose health is refilled after each frame.
            var shooter = fight.Bring(EnemyType.Pistol, place, isAwake: true, isImmortal: false);
            shooter.SetAttackTarget(fight.Agent);
        }
        // A full charge, so that the click works without first earning it in the fight.
        fight.Agent.ultimate!.SetCharge(1);
        film.Take(fight, () => start, 12, () =>
        {
            fight.Run(0.4f);
            fight.Agent.ultimate.OnClick();
            fight.Run(0.6f);
            // This type waits for the player to choose places, so five points are tapped one after
            // another. Each tap takes 0.3 seconds and one more frame.
            if (fight.Agent.ultimate is PlacedUltimate)
                foreach (var point in (Vector3[])[new(-4, 0, 3.5f), new(3.5f, 0, 5), new(0, 0, 2), new(5, 0, 1), new(1, 0, 0)])
                    fight.PointAt(start + point, held: 0.3f);
            // The remaining time depends on the type: 1.4 seconds for the freeze nova, 2.2 after
            // the five taps of a placed ultimate, and 5 for the rest.
            fight.Run(fight.Agent.ultimate is UltimateFreezeNova ? 1.4f : fight.Agent.ultimate is PlacedUltimate ? 2.2f : 5);
        });
    }

    static void LeaveStage(Fight fight, Film film)
    {
        film.IsWide = true;
        // The constructor of Fight has emptied the stage, so one enemy is brought for
        // KillAllEnemies to act on before the exit opens.
        fight.Bring(EnemyType.Pistol, new(3, 0, 3), isImmortal: false);
        fight.Stage.KillAllEnemies();
        fight.Until(fight.Stage.IsFinishOpen);
        var exit = fight.Stage.GetFinish()!.Object;
        // Five metres back along the direction of the exit, so that the run with W leads through
        // it on film.
        fight.Agent.Teleport(exit.Position - exit.Forward * 5, continuous: false);
        fight.Run(1.5f);
        fight.Hold(Key.W);
        film.Take(fight, () => exit.Position, 10, () => fight.Run(5));
    }

    static void Hits(Fight fight, Film film)
    {
        var struck = fight.Bring(EnemyType.Pistol, new(0, 0, 3));
        // The same enemy is struck from four directions, with a film of 0.4 seconds for each. Its
        // immortal health lets it outlive them all.
        foreach (var way in (Vector3[])[Vector3.UnitZ, -Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitX])
            film.Take(fight, () => struck.Object.Position, 3, () =>
            {
                struck.Hit(new() { damage = 1, direction = way, pushForce = way * 3 });
                fight.Run(0.4f);
            });
    }

    static void Deaths(Fight fight, Film film)
    {
        // The forces 12 and 31 are those that MeasureFall uses for the pistol and the shotgun. The
        // heavier kind gets the weaker one for comparison.
        foreach (var (kind, force) in ((EnemyType, float)[])[(EnemyType.Pistol, 12), (EnemyType.Pistol, 31), (EnemyType.HelmetLMG, 12)])
        {
            var fallen = fight.Bring(kind, new(0, 0, 2), isImmortal: false);
            // Kept from before the hit, so the camera stands still and the length of the throw can
            // be seen. The view is centred one metre further on, where the body goes.
            var place = fallen.Object.Position;
            film.Take(fight, () => place + new Vector3(0, 0, 1), 4, () =>
            {
                fallen.Hit(new() { damage = 1e6f, direction = Vector3.UnitZ, pushForce = Vector3.UnitZ, ragdollPushForce = Vector3.UnitZ * force });
                fight.Run(1.2f);
            });
            fallen.Object.DestroyNow();
        }
    }

    static void ShowBlast(Fight fight, Film film)
    {
        film.IsWide = true;
        fight.Bring(EnemyType.Pistol, new(1, 0, 5));
        fight.Bring(EnemyType.Bat, new(2.2f, 0, 5.5f));
        // Lets the agent pick a target and attack by itself during the four seconds of film.
        fight.Agent.SetTargetingActive(true);
        film.Take(fight, () => default, 30, () => fight.Run(4));
    }

    static void ThrowAtCoil(Fight fight, Film film)
    {
        film.IsWide = true;
        // Awake and seven metres ahead, so that it throws by itself at the agent, who stands
        // still.
        var thrower = fight.Bring(EnemyType.Grenadier, new(0, 0, 7), isAwake: true);
        thrower.SetAttackTarget(fight.Agent);
        film.Take(fight, () => default, 20, () => fight.Run(5));
    }

    static void StandOnPlate(Fight fight, Film film)
    {
        film.IsWide = true;
        film.Take(fight, () => default, 12, () =>
        {
            // A short press is enough, as the agent starts in front of the plate. The key is then
            // released, so that it stays there while the door reacts.
            fight.Hold(Key.W);
            fight.Run(0.25f);
            fight.Hold(Key.None);
            fight.Run(1.2f);
        });
    }

    static void StickBolts(Fight fight, Film film)
    {
        film.Yaw = -60;
        var struck = fight.Bring(EnemyType.Pistol, new(0, 0, 3));
        fight.Agent.SetTargetingActive(true);
        // First the bolts gather in the living enemy, then the second film shows them on the
        // falling body. Both go onto the same sheet.
        film.Take(fight, () => struck.Object.Position, 30, () => fight.Run(4));
        film.Take(fight, () => struck.Object.Position, 10, () =>
        {
            // More than the 1e7 health of an immortal enemy, so this one hit kills it.
            struck.Hit(new() { damage = 1e9f, direction = Vector3.UnitZ, ragdollPushForce = Vector3.UnitZ * 12 });
            fight.Run(0.8f);
        });
    }

    static void ShowTheirHazards(Fight fight, Film film)
    {
        film.IsWide = true;
        var (owner, weapon) = BringOwner(fight);
        // Turns an offset from the agent into a place on the stage. It reads the agent's position
        // anew at each call.
        Vector3 At(float x, float z) => fight.Agent.Object.Position + new Vector3(x, 0, z);
        // The hazards are made inside the work, so that their first frames are on film too.
        film.Take(fight, () => default, 15, () =>
        {
            Show("CompanyPuddle", At(-3, 2)).Get<DamagingZone>()!.Setup(owner, 1, At(-3, 2));
            Show("CompanyBlaze", At(0, 3.5f)).Get<WeaponDamagingZone>()!.Setup(owner, weapon, At(0, 3.5f), 0);
            var ray = Show("CompanyRay", At(2.5f, 0)).Get<DamagingLine>()!;
            ray.Object.Rotation = Rotations.Yaw(20);
            ray.Setup(owner, 1, At(2.5f, 0) + Vector3.UnitY);
            Show("CompanyColumn", At(3, 6)).Get<VerticalBeam>()!.Setup(owner, weapon, At(3, 6), 0);
            var lane = Show("DangerLane", At(5, -1)).Get<DangerLane>()!;
            (lane.length, lane.width) = (7, 2);
            lane.Begin(2);
            var sector = Show("DangerSector", At(-5, -2)).Get<DangerSector>()!;
            sector.radius = 5;
            sector.Begin(2);
            // Three zaps leave the same place, one straight back along -Z and the others turned 30
            // degrees to either side.
            for (var angle = -30; angle <= 30; angle += 30)
                Show("CompanyZap", At(-1, 7)).Get<WanderingZap>()!.Setup(owner, At(-1, 7), Vector3.Transform(-Vector3.UnitZ, Rotations.Yaw(angle)));
            fight.Run(3);
        });
    }

    /// <summary>Takes pictures of people in large fires. The fires should not hide them.</summary>
    static void StandInFires(Fight fight, Film film)
    {
        film.IsWide = true;
        var (owner, weapon) = BringOwner(fight);
        // Sets the five enemies at uneven depths: x of -4, -2, 0, 2 and 4 gives 3, 2, 3, 4 and 3
        // metres. The remainder keeps the sign of x, which is why -2 comes nearer and 2 goes
        // further.
        foreach (var x in (float[])[-4, -2, 0, 2, 4]) fight.Bring(EnemyType.Pistol, new(x, 0, 3 + x % 4 / 2));
        film.Take(fight, () => default, 30, () =>
        {
            foreach (var x in (float[])[-3, 0, 3])
            {
                var place = fight.Agent.Object.Position + new Vector3(x, 0, 3);
                Show("CompanyWildfire", place).Get<WeaponDamagingZone>()!.Setup(owner, weapon, place, 0);
            }
            fight.Run(2);
        });
    }

    static void ShowTheirShots(Fight fight, Film film)
    {
        film.IsWide = true;
        var (owner, weapon) = BringOwner(fight);
        // Set by hand, because the owner is not awake and does not look for a target.
        owner.attackTarget = fight.Agent;
        var muzzle = owner.targetPoint.Position;
        film.Take(fight, () => default, 12, () =>
        {
            var aim = fight.Agent.targetPoint.Position;
            // Shown 0.3 seconds apart, so that the kinds can be told from one another in the
            // pictures.
            foreach (var name in (string[])["CompanyHopper", "CompanyVolley", "CompanyBouncer", "CompanyFireball"])
            {
                Show(name, muzzle).Get<WeaponDamageEntity>()!.Setup(owner, weapon, aim, 0);
                fight.Run(0.3f);
            }
            // Six rockets start together and get six different places: X of -3, 0 and 3, each with
            // Z of -1 and 2. Index 4 gives 4 % 3 * 3 - 3 = 0 and 4 / 3 * 3 - 1 = 2.
            for (var i = 0; i < 6; i++)
                Show("CompanySkyRocket", muzzle).Get<WeaponDamageEntity>()!.Setup(owner, weapon, new(i % 3 * 3 - 3, 0, i / 3 * 3 - 1), 0);
            foreach (var name in (string[])["CompanySeeker", "CompanyLiveSpark", "CompanyLiveSpark", "CompanyLiveSpark"])
                Show(name, muzzle).Get<BasicProjectile>()!.Setup(owner, 1, aim);
            fight.Run(1.2f);
        });
    }

    /// <summary>
    /// Hazards and shots need an owner and a weapon for their Setup. This enemy lends both but is
    /// not awake, so what is on film comes from the script and not from its own attacks. The
    /// agent's attack timer is paused as well.
    /// </summary>
    static (Soldier Owner, WeaponInfo Weapon) BringOwner(Fight fight)
    {
        var owner = fight.Bring(EnemyType.Pistol, new(0, 0, 7.5f));
        fight.Agent.attackModule!.timerPausers.Add(owner);
        return (owner, owner.attackModule!.weaponInfo!);
    }

    /// <summary>
    /// Takes an instance of the named template from the pool. The caller must still call Setup or
    /// Begin on its component, which gives it an owner, a direction or a duration.
    /// </summary>
    static SceneObject Show(string template, Vector3 place) => ObjectPool.Show(ContentLibrary.Game.Template(template), place);
}
