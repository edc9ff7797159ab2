namespace Game;

/// <summary>The background of the workshop: a rebuilt coffee machine, which moves while the player crafts.</summary>
public sealed class CoffeeMachine : Component
{
    const float Size = 0.94f, LeverDown = -75, LeverSeconds = 0.25f, Shaking = 0.035f, Turning = 1.6f, DeliverSwell = 0.07f, DeliverSeconds = 0.5f;

    static readonly Vector3 place = new(0, 0, 0.3f), vent = new(0, 2.75f, 0);

    static readonly ParticleStyle steam = new()
    {
        Kind = EffectKind.Smoke, Rate = 14, Life = new(0.9f, 1.5f), Speed = new(0.6f, 1.1f), Size = new(0.08f, 0.16f), Grows = 3, Spread = 20,
        Radius = 0.25f, Gravity = -0.4f, Color = Color.White.WithAlpha(0.55f),
    };

    public static readonly Template<CoffeeMachine> Template = new("Workshop", () =>
    {
        var root = new SceneObject("Workshop");
        var machine = root.Add<CoffeeMachine>();
        machine.body = OfficeRoof.Place(root, "Brewer", place, 180, Size);
        (machine.lever, machine.leftovers) = (machine.body.Find("lever")!, machine.body.Find("leftovers")!);
        machine.steamer = new SceneObject("Steam") { Parent = root, LocalPosition = place + vent, LocalEulerAngles = new(-90, 0, 0), Active = false };
        machine.steamer.Add<Particles>().Style = steam;
        OfficeRoof.Friend(root, "GADGET", "HandsOnHips", new(-3.75f, 0, -0.5f), 155).Object.LocalScale = new(1.15f);
        OfficeRoof.Friend(root, "SCIENTIST", "HandsFolded", new(3.1f, 0, 0.3f), 200);
        OfficeRoof.Place(root, "SHOP_UPGRADE", new(-5.1f, 0, -0.2f), 155, 1.15f);
        OfficeRoof.Place(root, "Cat", new(2.35f, 0, -1.3f), 170);
        return root;
    });

    SceneObject body = null!, lever = null!, leftovers = null!, steamer = null!;
    bool isWorking;

    /// <summary>Makes the machine shake and steam, until <see cref="Rest"/> or <see cref="Deliver"/> is called.</summary>
    public void Work()
    {
        Rest();
        isWorking = steamer.Active = true;
        lever.TurnLocalTo(new(0, 0, LeverDown), LeverSeconds).With(Ease.OutBack).RealTime();
    }

    public void Rest()
    {
        isWorking = steamer.Active = false;
        Tween.Kill(lever, body);
        lever.LocalEulerAngles = leftovers.LocalEulerAngles = default;
        body.LocalPosition = place;
        body.LocalScale = new(Size);
        body.LocalEulerAngles = new(0, 180, 0);
    }

    public void Deliver()
    {
        Rest();
        body.PunchScale(new(DeliverSwell), DeliverSeconds, swingsPerSecond: 5).RealTime();
    }

    protected override void Disabled() => Rest();

    protected override void Frame()
    {
        if (!isWorking) return;
        var now = Time.RealNow;
        body.LocalPosition = place + new Vector3(MathF.Sin(now * 47), MathF.Abs(MathF.Sin(now * 31)), 0) * Shaking;
        body.LocalEulerAngles = new(0, 180, MathF.Sin(now * 39) * Turning);
        leftovers.LocalEulerAngles = new(0, now * 400, 0);
    }
}
