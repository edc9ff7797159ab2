/*
 * Stages the picture shown while the player decides about a revival, and takes it down again. The
 * constructor hides what is in the way, puts copies of the agent and weapon under one root, turns
 * the light blue and moves the camera in. While the picture stands, its owner writes the remaining
 * share of the time to clock.Left. It ends with StayDown or GetUp, which both go through
 * RestoreView: StayDown removes the root at once, GetUp only after the colours have come back.
 */
namespace Game;

/// <summary>
/// The picture behind the <see cref="RevivePanel"/>: the fallen agent sits in warm light. A ring on the ground around the agent shows how
/// much time is left to revive the agent. Everything else turns blue. The agent and its drone are copies. The player's own, bullets, fires, the
/// marks of coming attacks, and everything that stands in or before the ring are hidden.
/// </summary>
public sealed class FallenAgent
{
    const float CameraDistance = 9.5f, CameraSeconds = 0.5f, ClockRadius = 1.6f, LightReach = 4;
    const float Facing = 222;
    const float HidesWithin = 2.2f, EnemyHeight = 1.9f;
    const float LeapSeconds = 0.45f, LeapHeight = 1.1f, BurstSeconds = 0.55f, BurstRadius = 9, ColoursReturnSeconds = 0.6f;
    const float AgentGlow = 0.4f;

    static readonly Color light = Color.Hex("#FFD9A0");

    /// <summary>Where the drone hovers.</summary>
    static readonly Vector3 besideAgent = new(-1, 0.5f, 0);

    public readonly TickRing clock;

    readonly Player player;
    readonly SceneObject root, agent;
    readonly List<Visual> hidden;
    readonly Atmosphere airBefore = Atmosphere.Current;
    readonly CameraController? view = SceneReferences.CameraController;
    readonly Vector3 cameraBefore;

    static CanvasGroup? Labels => SceneReferences.WorldCanvas?.Get<CanvasGroup>();

    public static FallenAgent Show(Player player) => new(player);

    FallenAgent(Player player)
    {
        this.player = player;
        var place = player.Object.Position;
        List<SceneObject> toHide = [.. player.GetModels(), .. All<GroundMark>(), .. All<DamageEntity>(), .. All<EnemyIndicator>(), .. All<ScanOrb>()];
        if (player.attackModule?.weapon is { } dropped) toHide.Add(dropped.Object);
        // An enemy's head hides the ground behind the enemy.
        var behind = view == null ? default : -view.cam.Object.LocalPosition / view.cam.Object.LocalPosition.Y * EnemyHeight;
        var stage = SceneReferences.LevelController?.currentStage;
        if (stage?.GetFinish() is { } exit && IsNear(exit.Object.Position)) toHide.Add(exit.Object);
        // An enemy away from the ring can still cover it on screen, so a second test uses the spot
        // where the sight line over its head meets the ground. With the camera at local (0, 10,
        // -5), behind is (0, -1.9, 0.95). An enemy of scale 1 standing 3 towards the camera is
        // outside 2.2, but 3 - 0.95 = 2.05 is inside, so it is hidden.
        foreach (var enemy in stage?.GetAllEnemies() ?? [])
            if (IsNear(enemy.Object.Position) || IsNear(enemy.Object.Position + behind * enemy.Object.Scale.Y)) toHide.Add(enemy.Object);
        if (view != null && SceneReferences.SeeThrough is { } things)
            toHide.AddRange(things.FindOver(place, ClockRadius, place + Vector3.Normalize(view.cam.Object.LocalPosition) * CameraDistance));
        // Only visuals that are enabled now are listed, so RestoreView doesn't switch on any that
        // were off before. One visual can be reached through several objects, hence Distinct.
        hidden = [.. toHide.SelectMany(static thing => thing.AllInChildren<Visual>()).Where(static visual => visual.IsEnabled).Distinct()];
        foreach (var visual in hidden) visual.IsEnabled = false;
        // Smoke and flashes would stand still over the agent.
        foreach (var effect in Scenes.Active.FindAll<EndsAfter>()) effect.Object.Active = false;
        if (Labels is { } labels) labels.Alpha = 0;

        root = new("Fallen agent") { LocalPosition = place };
        agent = new("Agent") { Parent = root };
        WornGear.PutKit(OfficeRoof.Friend(agent, player.GetActiveAgent().GetSkinData()?.look ?? nameof(AgentId.VANGUARD), "Rest", default, Facing));
        if (agent.GetInChildren<DroneRotor>(inactiveToo: true) is { } drone) drone.Object.Position = place + besideAgent;
        LayWeapon();
        // Comes after LayWeapon, because the weapon is a child of the agent and gets the same glow
        // here.
        foreach (var part in agent.AllInChildren<MeshVisual>(inactiveToo: true))
            (part.Look.Glow, part.Look.Flash) = (AgentGlow, light.WithAlpha(0.12f));
        root.Mark(EffectKind.GroundLight, ClockRadius * 1.5f, light.WithAlpha(0.55f), new(0, 0.02f, 0)).LightReach = LightReach;
        clock = new SceneObject("Clock") { Parent = root, LocalPosition = new(0, 0.1f, 0) }.Add<TickRing>();
        clock.Radius = ClockRadius;
        clock.Lit = SignalColors.Agency;
        clock.Out = Theme.DimTop.WithAlpha(0.8f);
        Scenes.Active.Add(root).Wake();

        TurnBlue(1);
        if (view == null) return;
        // A camera tween still under way is completed first, so that cameraBefore holds its end
        // position and not a point on the way.
        Tween.Complete(view.cam.Object);
        cameraBefore = view.cam.Object.LocalPosition;
        view.EndVisit();
        view.Shown = place;
        // Keeps the camera's direction and changes only its distance. Both moves run in real time,
        // because RevivePanel pauses the game before it calls Show.
        view.cam.Object.MoveLocalTo(Vector3.Normalize(cameraBefore) * CameraDistance, CameraSeconds).With(Ease.InOutSine).RealTime();
        view.Object.MoveTo(place, CameraSeconds).With(Ease.InOutSine).RealTime();

        static IEnumerable<SceneObject> All<T>() where T : Component => Scenes.Active.FindAll<T>().Select(static one => one.Object);

        bool IsNear(Vector3 thing) => Vector2.Distance(thing.ToXZ(), place.ToXZ()) < HidesWithin;
    }

    void LayWeapon()
    {
        if (player.GetSelectedWeaponInfo() is not { IsEmpty: false, weapon: { } dropped } || dropped.GetWeaponData() is not { } data) return;
        var weapon = WeaponLooks.Build(data.look, dropped.rarity, People.NearEye);
        weapon.Parent = agent;
        weapon.LocalPosition = new(0.95f, 0.08f, -0.35f);
        weapon.LocalEulerAngles = new(0, 70, 90);
    }

    /// <summary>
    /// Mixes from airBefore and not from the present air, so repeated calls don't add up. Share 0
    /// gives airBefore back, share 1 the full blue. At 0.5 the sun keeps 0.725 of its strength,
    /// halfway between 1 and 0.45.
    /// </summary>
    void TurnBlue(float share) => Atmosphere.Current = airBefore with
    {
        Sun = Color.Lerp(airBefore.Sun, Color.Hex("#7F93FF"), share), SunStrength = airBefore.SunStrength * share.Lerp(1, 0.45f),
        Sky = Color.Lerp(airBefore.Sky, Color.Hex("#4C5CD8"), share), SkyStrength = share.Lerp(airBefore.SkyStrength, 0.4f),
        Ground = Color.Lerp(airBefore.Ground, Color.Hex("#2A2F8C"), share), Tint = Color.Lerp(airBefore.Tint, Color.Hex("#C9D2FF"), share),
    };

    public void StayDown()
    {
        RestoreView();
        Atmosphere.Current = airBefore;
        root.Destroy();
    }

    public void GetUp()
    {
        RestoreView();
        agent.Destroy();
        Tween.Kill(player.visual);
        // The real agent starts where the copy sat and leaps to its own local zero, so it lands
        // wherever the player object is.
        player.visual.Position = root.Position;
        player.visual.JumpLocalTo(Vector3.Zero, LeapHeight, LeapSeconds).With(Ease.OutQuad);
        (clock.Left, clock.Width) = (1, clock.Width * 2);
        Tween.Value(clock, 0f, 1f, BurstSeconds, share => (clock.Radius, clock.Lit) =
            (share.Lerp(ClockRadius, BurstRadius), SignalColors.Agency.WithAlpha(1 - share))).With(Ease.OutCubic).RealTime();
        // Destroying the root also removes the ring. The colours therefore need at least as long
        // as the burst, 0.6 against 0.55 seconds, or the ring would vanish before it has faded.
        Tween.Value(clock, 1f, 0f, ColoursReturnSeconds, TurnBlue).RealTime().Then(root.Destroy);
    }

    void RestoreView()
    {
        foreach (var visual in hidden)
            if (visual.Exists()) visual.IsEnabled = true;
        if (Labels is { } labels) labels.Alpha = 1;
        if (!view.Exists()) return;
        view.Shown = null;
        // The tweens must stop before the offset is measured, or the relative move would not end
        // at cameraBefore.
        Tween.Kill(view.cam.Object, view.Object);
        view.cam.Object.MoveLocalBy(cameraBefore - view.cam.Object.LocalPosition, CameraSeconds).With(Ease.InOutSine);
    }
}

/// <summary>A clock on the ground: a ring of short lines, which turn dark one by one.</summary>
public sealed class TickRing : Visual
{
    const int Ticks = 60;
    const float Gap = 0.25f;

    public float Radius = 1, Width = 0.34f;

    /// <summary>The remaining share of the time.</summary>
    public float Left = 1;

    public Color Lit = Color.White;
    public Color Out = Color.Black;

    public override void Draw(SceneDrawing drawing)
    {
        // Half the breadth of a line. At radius 1.6 each line has 0.168 of the circle's length,
        // Gap leaves it 0.126, and half of that is 0.063.
        var half = MathF.PI * Radius / Ticks * (1 - Gap);
        for (var i = 0; i < Ticks; i++)
        {
            // The first line is on the side away from the camera. The others follow clockwise.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / Ticks);
            var way = new Vector3(sin, 0, cos);
            var color = i >= Ticks * (1 - Left) ? Lit : Out;
            drawing.AddRibbon([new(Object.Position + way * (Radius - Width / 2), half, color),
                new(Object.Position + way * (Radius + Width / 2), half, color)]);
        }
    }
}
