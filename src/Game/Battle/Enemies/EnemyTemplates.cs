/*
 * Turns an enemy kind into a template whose objects are ready to fight. Get keeps one template per
 * kind, and Build does the work: it loads a record, sets kind, title and size, then chooses the
 * weapon and special attacks. Machines then get a model and other enemies a figure, and the
 * measures of either feed GiveBody and GiveSigns, which add colliders, target mark, health bar and
 * alarm. The kind and the scale must be set first, because the later steps read them.
 */
namespace Game;

/// <summary>
/// Builds each kind of enemy from its record in <c>content/templates/enemies</c>. Elites and minibosses are larger and better armed.
/// Most elites have no record of their own and use that of the ordinary enemy.
/// </summary>
public static class EnemyTemplates
{
    const float ChestHeight = 1.05f;
    const float Height = 1.7f, Radius = 0.35f;
    const float TargetRingMargin = 0.4f, EliteLightSize = 1.4f, EliteLightAlpha = 0.3f;
    const float NeckHeight = 1.22f;
    const float BarAboveHat = 0.36f;
    const float AlarmAboveBar = 0.5f;
    const float CrownHeight = 0.9f;
    const float MachineChestShare = 0.6f;
    const float MostWalkerRadius = 0.9f;

    const float EliteScale = 1.25f, MinibossScale = 1.6f;

    static readonly PerProcess<Dictionary<EnemyType, Template<Enemy>>> templates = new();

    public static Template<Enemy> Get(EnemyType type)
    {
        if (templates.Value.TryGetValue(type, out var known)) return known;
        return templates.Value[type] = new(type.ToString(), () => Build(type));
    }

    static SceneObject Build(EnemyType type)
    {
        var ordinary = GetOrdinaryKind(type).ToString();
        // The first name that has a record wins: the kind's own, then the ordinary kind's, then
        // the plain soldier's. If none exists, First throws.
        var record = ((string[])[type.ToString(), ordinary, nameof(Soldier)]).First(ContentLibrary.Game.TemplateNames.Contains);
        var root = ContentLibrary.Game.Template(record).Build();
        var enemy = root.Get<Enemy>()!;
        enemy.type = type;
        // An elite gets the ordinary kind's text key, and GetTitle adds the elite wording.
        // Minibosses are left without a title, as GetTitle takes their name from the Miniboss
        // component.
        if (enemy.title.Length == 0 && !enemy.IsMiniboss()) enemy.title = "enemy_" + ordinary.ToLowerInvariant();
        // Multiplies the record's own scale, so a record with a scale of 2 gives an elite of 2.5.
        root.LocalScale *= enemy.IsMiniboss() ? MinibossScale : enemy.IsElite() ? EliteScale : 1;
        // A record of the kind's own that names a different weapon keeps it. An upgrade happens
        // only if the weapon is still the ordinary enemy's.
        if (record == ordinary || enemy.weapon == ContentLibrary.Game.Template(ordinary).Sample.Get<Enemy>()!.weapon)
        {
            if (enemy.IsMiniboss()) GiveBetterWeapon(enemy, "ENEMY_MINIBOSS_", "ENEMY_ELITE_");
            else if (enemy.IsElite()) GiveBetterWeapon(enemy, "ENEMY_ELITE_");
        }
        ChooseSpecial(enemy);
        if (root.Get<Machine>() is { } machine)
        {
            // A promoted machine without a model of its own uses the ordinary one.
            machine.Build(GameModels.All.Has(type.ToString()) ? type.ToString() : ordinary, enemy.IsElite());
            var (size, tall) = (machine.Bounds.Size, machine.Bounds.Size.Y);
            // The narrower side sets the radius, so a long machine's capsule doesn't bulge out at
            // its flanks.
            GiveBody(enemy, tall, Math.Min(size.X, size.Z) / 2, tall * MachineChestShare);
            GiveSigns(enemy, tall);
            return root;
        }
        var body = GiveFigure(enemy).Body!;
        var (height, wide) = (body.Measures.Size, body.Measures.Size * body.Measures.Wide);
        // The standard measures are stretched by the figure's own: a size of 1.1 makes the capsule
        // 1.87 high.
        GiveBody(enemy, Height * height, Radius * wide, ChestHeight * height);
        GiveSigns(enemy, (NeckHeight + body.Head.Highest.Y * body.Measures.Head) * height);
        root.Add<HatAndRing>();
        return root;
    }

    /// <summary>
    /// Keeps only the last special attack of the enemy's record. An enemy with a <see cref="MultiSpecial"/> keeps them all.
    /// Ordinary enemies also lose the special attacks that are only for elites and minibosses.
    /// </summary>
    static void ChooseSpecial(Enemy enemy)
    {
        var specials = enemy.Object.Components.OfType<SpecialActiveBase>().ToList();
        // The last special is picked before the filter below. If it is only for promoted enemies,
        // an ordinary enemy ends up with none, even if an earlier one would have been allowed.
        var known = enemy.Get<MultiSpecial>() != null ? specials : specials.TakeLast(1);
        var isPromoted = enemy.IsElite() || enemy.IsMiniboss();
        foreach (var special in specials.Except(known.Where(special => isPromoted || !special.isForPromoted)).ToList()) special.Remove();
    }

    static Figure GiveFigure(Enemy enemy)
    {
        var visual = new SceneObject("Visual") { Parent = enemy.Object };
        var body = FighterFigure.Build(enemy.type);
        body.Parent = visual;
        if (enemy.IsElite())
            body.Mark(EffectKind.GroundLight, EliteLightSize, SignalColors.Elite.WithAlpha(EliteLightAlpha)).Object.Add<DisableOnDeath>();
        var figure = body.Get<Figure>()!;
        FigureFall.Add(figure, Layers.Ragdoll);
        visual.Add<Ragdoll>();
        enemy.Object.Add<SeeThroughBody>();
        return figure;
    }

    /// <summary>
    /// The measures are in the root's local units, before its scale. The root must already have a
    /// capsule collider.
    /// </summary>
    static void GiveBody(Enemy enemy, float height, float radius, float chest)
    {
        var root = enemy.Object;
        enemy.targetPoint = new("TargetPoint") { Parent = root, LocalPosition = new(0, chest, 0) };
        enemy.hitbox = new("Hitbox") { Parent = root, Layer = Layers.Hitbox };
        var hits = enemy.hitbox.Add<CapsuleCollider>();
        hits.IsTrigger = true;
        // The hitbox and the root's own collider get the same shape. Centring it at half the
        // height puts its lower end at the root's origin.
        foreach (var capsule in (CapsuleCollider[])[hits, root.Get<CapsuleCollider>()!])
        {
            capsule.Center = new(0, height / 2, 0);
            capsule.Height = height;
            capsule.Radius = radius;
        }
        // Dividing by the scale caps the scaled radius at 0.9. At a scale of 1.6, the local limit
        // is 0.5625, so 0.8 is cut down and 0.35 stays.
        root.Get<Walker>()?.Radius = Math.Min(radius, MostWalkerRadius / root.LocalScale.Y);
        enemy.targetIndicator = BuildIndicator(root, radius + TargetRingMargin);
    }

    static void GiveSigns(Enemy enemy, float headHeight)
    {
        var root = enemy.Object;
        // The bar's offset is in world units, so the head's height is scaled here, while the crown
        // and the see-through body get the unscaled height. A head at 1.5 on an elite of scale
        // 1.25 gives 2.235.
        var barHeight = headHeight * root.LocalScale.Y + BarAboveHat;
        root.Get<SeeThroughBody>()?.height = headHeight;
        if (enemy.IsMiniboss())
        {
            root.Add<MinibossHealthbar>();
            root.Add<Crown>().headHeight = headHeight;
            // Makes room for the crown, which also lifts the alarm below.
            barHeight += CrownHeight;
        }
        else root.Add<Healthbar>().worldOffset = new(0, barHeight, 0);
        root.Add<EnemyAlarm>().height = barHeight + AlarmAboveBar;
        if (enemy is not (SimpleAgent or Boss)) root.Add<EnemyArrival>();
    }

    static void GiveBetterWeapon(Enemy enemy, params ReadOnlySpan<string> prefixes)
    {
        if (enemy.weapon?.id.ToString() is not { } own) return;
        foreach (var prefix in prefixes)
            if (ContentLibrary.Game.Get<WeaponData>(own.Replace("ENEMY_", prefix)) is { } better)
            {
                enemy.weapon = better;
                return;
            }
    }

    /// <summary>
    /// Miniboss kinds lie at a fixed distance from their ordinary kinds, so subtracting leads back.
    /// Other kinds, elites included, go through ToBaseType.
    /// </summary>
    public static EnemyType GetOrdinaryKind(EnemyType type) =>
        EnemySpot.IsMiniboss(type) ? type - EnemySpot.FirstMiniboss : EnemySpot.ToBaseType(type);

    static EnemyIndicator BuildIndicator(SceneObject root, float size)
    {
        // Starts hidden, and SetTargeted shows it when the enemy is aimed at.
        var mark = new SceneObject("Target") { Parent = root, Active = false };
        var indicator = mark.Add<EnemyIndicator>();
        // The pop animation scales the whole mark, while the rotation turns the ring beneath it,
        // so the two don't disturb each other.
        indicator.animTransform = mark;
        var ring = new SceneObject("Ring") { Parent = mark }.Add<Effect>();
        (ring.Kind, ring.Size) = (EffectKind.Circle, size);
        indicator.entries.Add(new() { meshRenderer = ring, rotationSpeed = 60 });
        return indicator;
    }
}
