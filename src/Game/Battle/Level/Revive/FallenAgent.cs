namespace Game;

/// <summary>Shows the fallen agent in warm light, and everything else in blue.</summary>
public sealed class FallenAgent
{
    const float EyeDistance = 9.5f, ComesNear = 0.5f, ClockRadius = 1.6f, LightReach = 4;

    /// <summary>The agent's direction in degrees: the agent looks past the camera.</summary>
    const float Facing = 222;

    /// <summary>To make room for the clock, the agent is shifted by at most this many metres.</summary>
    const float FurthestIn = 2.4f;
    const float Step = 0.3f;

    /// <summary>Enemies within this many metres are hidden, so that they cover neither the agent's face nor the clock.</summary>
    const float Alone = 2.2f;

    /// <summary>The times and distances of a revival, in seconds and metres.</summary>
    const float Leap = 0.45f, LeapHeight = 1.1f, Burst = 0.55f, BurstRadius = 9, ColoursReturn = 0.6f;

    /// <summary>The agent's own light, which keeps the agent's colours while the surroundings are blue.</summary>
    const float OwnLight = 0.4f;

    static readonly Color light = Color.Hex("#FFD9A0");

    public readonly TickRing clock;

    readonly Player player;
    readonly SceneObject root, agent;
    readonly List<Visual> hidden;
    readonly Atmosphere air = Atmosphere.Current;
    readonly CameraController? view = SceneReferences.CameraController;
    readonly Vector3 eyePlace;

    static CanvasGroup? Labels => SceneReferences.WorldCanvas?.Get<CanvasGroup>();

    public static FallenAgent Show(Player player) => new(player);

    FallenAgent(Player player)
    {
        this.player = player;
        var place = FindPlace(player.Object.Position);
        List<SceneObject> away = [player.visual];
        if (player.attackModule?.weapon is { } dropped) away.Add(dropped.Object);
        foreach (var enemy in SceneReferences.LevelController?.currentStage?.GetAllEnemies() ?? [])
            if (Vector3.Distance(enemy.Object.Position, place) < Alone) away.Add(enemy.Object);
        hidden = [.. away.SelectMany(static thing => thing.AllInChildren<Visual>()).Where(static visual => visual.IsEnabled).Distinct()];
        foreach (var visual in hidden) visual.IsEnabled = false;
        if (Labels is { } labels) labels.Alpha = 0;

        root = new("Fallen agent") { LocalPosition = place };
        agent = new("Agent") { Parent = root };
        WornGear.PutKit(OfficeRoof.Friend(agent, player.GetActiveAgent().GetSkinData()?.look ?? nameof(AgentId.VANGUARD), "Rest", default, Facing));
        LayWeapon();
        foreach (var part in agent.AllInChildren<MeshVisual>(inactiveToo: true))
            (part.Look.Glow, part.Look.Flash) = (OwnLight, light.WithAlpha(0.12f));
        root.Mark(EffectKind.GroundLight, ClockRadius * 1.5f, light.WithAlpha(0.55f), new(0, 0.02f, 0)).LightReach = LightReach;
        clock = new SceneObject("Clock") { Parent = root, LocalPosition = new(0, 0.06f, 0) }.Add<TickRing>();
        clock.Radius = ClockRadius;
        clock.Lit = SignalColors.Agency;
        clock.Out = Theme.DimTop.WithAlpha(0.8f);
        Scenes.Active.Add(root).Wake();

        Darken(1);
        if (view == null) return;
        eyePlace = view.cam.Object.LocalPosition;
        view.Shown = place;
        Tween.Complete(view.cam.Object);
        view.cam.Object.MoveLocalTo(Vector3.Normalize(eyePlace) * EyeDistance, ComesNear).With(Ease.InOutSine).RealTime();
        view.Object.MoveTo(place, ComesNear).With(Ease.InOutSine).RealTime();
    }

    static Vector3 FindPlace(Vector3 fell)
    {
        if (SceneReferences.LevelController?.currentStage?.navigation is not { } ground) return fell;
        for (var further = 0f; further <= FurthestIn; further += Step)
        {
            var place = fell + new Vector3(0, 0, further);
            if (ground.Nearest(place, Step, out _) && ground.Nearest(place - new Vector3(0, 0, ClockRadius + Step), Step, out _)) return place;
        }
        return fell;
    }

    void LayWeapon()
    {
        if (player.GetSelectedWeaponInfo() is not { IsEmpty: false, weapon: { } dropped } || dropped.GetWeaponData() is not { } data) return;
        var weapon = WeaponLooks.Build(data.look, dropped.rarity, People.NearEye);
        weapon.Parent = agent;
        weapon.LocalPosition = new(0.95f, 0.08f, -0.35f);
        weapon.LocalEulerAngles = new(0, 70, 90);
    }

    /// <param name="share">1 is the strongest blue, 0 the place's own light</param>
    void Darken(float share) => Atmosphere.Current = air with
    {
        Sun = Color.Lerp(air.Sun, Color.Hex("#7F93FF"), share), SunStrength = air.SunStrength * share.Lerp(1, 0.45f),
        Sky = Color.Lerp(air.Sky, Color.Hex("#4C5CD8"), share), SkyStrength = share.Lerp(air.SkyStrength, 0.4f),
        Ground = Color.Lerp(air.Ground, Color.Hex("#2A2F8C"), share), Tint = Color.Lerp(air.Tint, Color.Hex("#C9D2FF"), share),
    };

    /// <summary>Called when the fight is lost.</summary>
    public void StayDown()
    {
        Return();
        Atmosphere.Current = air;
        root.Destroy();
    }

    public void GetUp()
    {
        Return();
        agent.Destroy();
        Tween.Kill(player.visual);
        player.visual.Position = root.Position;
        player.visual.JumpLocalTo(Vector3.Zero, LeapHeight, Leap).With(Ease.OutQuad);
        (clock.Left, clock.Width) = (1, clock.Width * 2);
        Tween.Value(clock, 0f, 1f, Burst, share => (clock.Radius, clock.Lit) =
            (share.Lerp(ClockRadius, BurstRadius), SignalColors.Agency.WithAlpha(1 - share))).With(Ease.OutCubic).RealTime();
        Tween.Value(clock, 1f, 0f, ColoursReturn, Darken).RealTime().Then(root.Destroy);
    }

    void Return()
    {
        foreach (var visual in hidden)
            if (visual.Exists()) visual.IsEnabled = true;
        if (Labels is { } labels) labels.Alpha = 1;
        if (!view.Exists()) return;
        view.Shown = null;
        Tween.Kill(view.cam.Object, view.Object);
        view.cam.Object.MoveLocalTo(eyePlace, ComesNear).With(Ease.InOutSine);
    }
}

/// <summary>A clock that lies on the ground: ticks in a ring, which go out one by one.</summary>
public sealed class TickRing : Visual
{
    const int Ticks = 60;
    const float Gap = 0.25f;

    public float Radius = 1, Width = 0.34f;

    /// <summary>How much of the time is left, 0 to 1.</summary>
    public float Left = 1;

    public Color Lit = Color.White;
    public Color Out = Color.Black;

    public override void Draw(SceneDrawing drawing)
    {
        var half = MathF.PI * Radius / Ticks * (1 - Gap);
        for (var i = 0; i < Ticks; i++)
        {
            // Clockwise, beginning at the far side.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / Ticks);
            var way = new Vector3(sin, 0, cos);
            var color = i >= Ticks * (1 - Left) ? Lit : Out;
            drawing.AddRibbon([new(Object.Position + way * (Radius - Width / 2), half, color),
                new(Object.Position + way * (Radius + Width / 2), half, color)]);
        }
    }
}
