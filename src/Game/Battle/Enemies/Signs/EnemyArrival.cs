namespace Game;

/// <summary>
/// Brings an enemy into the stage: a hoop flies in and opens on the ground, and the enemy climbs out.
/// Until then the enemy can be hit, but does not act.
/// </summary>
public sealed class EnemyArrival : Component
{
    const float MostDelay = 0.3f;
    const float Flight = 0.32f, Opening = 0.16f, Climb = 0.42f, Closing = 0.22f;
    const float FlightHeight = 3.2f, FlightAside = 1.6f, FlightSpin = 900;
    const float OpenScale = 2.9f, LightSize = 0.35f, Depth = 2.5f;

    static readonly Template hoop = new("ArrivalHoop", static () =>
    {
        var root = GameModels.Build("CompanyHoop");
        root.Mark(EffectKind.GroundLight, LightSize, SignalColors.Company.WithAlpha(0.25f));
        return root;
    });

    Enemy enemy = null!;
    SceneObject body = null!;
    SceneObject? ring;
    Vector3 from;
    float age;
    bool isHeld;

    public bool HasStood { get; private set; }

    protected override void Created()
    {
        enemy = Get<Enemy>()!;
        body = Object.Find("Visual")!;
        age = -RandomSource.Range(0, MostDelay);
        // A dead enemy must not lie below the floor.
        enemy.OnDied += () => Lift(0);
    }

    public void SkipFlight() => age = Flight;

    protected override void Started()
    {
        if (SceneReferences.LevelController?.currentStage == null)
        {
            Remove();
            return;
        }
        Lift(-Depth);
        if (Get<Healthbar>() is { } bar) bar.IsEnabled = false;
        // The enemy is switched off until it stands. A miniboss is switched off by StageStart instead, during its introduction.
        isHeld = enemy.IsEnabled && !enemy.IsMiniboss();
        if (isHeld) enemy.IsEnabled = false;
        // A miniboss comes without the random delay, because the player is waiting for it.
        if (enemy.IsMiniboss()) age = 0;
    }

    protected override void Frame()
    {
        if (SceneReferences.LevelController?.currentStage is not { state: not (StageState.UNSET or StageState.PREPARED) }) return;
        if (!enemy.alive)
        {
            Arrive();
            return;
        }
        age += Time.Delta;
        if (age >= 0) ring ??= Call();
        if (ring == null) return;
        PlaceRing();
        var climbed = Math.Clamp((age - Flight - Opening) / Climb, 0, 1);
        Lift(climbed == 0 ? -Depth : Ease.OutBack.Evaluate(climbed).Lerp(-Depth, 0));
        if (climbed >= 1) Stand();
        if (age >= Flight + Opening + Climb + Closing) Arrive();
    }

    protected override void Destroyed()
    {
        if (ring.Exists()) ring.Destroy();
    }

    SceneObject Call()
    {
        var aside = RandomSource.Value > 0.5f ? FlightAside : -FlightAside;
        from = Object.Position + new Vector3(aside, FlightHeight, FlightAside);
        return hoop.Create(SceneReferences.Effects, from);
    }

    void PlaceRing()
    {
        var flown = Math.Clamp(age / Flight, 0, 1);
        var opened = Ease.OutBack.Evaluate(Math.Clamp((age - Flight) / Opening, 0, 1));
        var closed = Math.Clamp((age - Flight - Opening - Climb) / Closing, 0, 1);
        ring!.Find("hole")!.Active = flown >= 1;
        ring.Position = Vector3.Lerp(from, Object.Position + new Vector3(0, 0.04f, 0), flown * flown);
        ring.Rotation = Rotations.About(Vector3.UnitX, (1 - flown) * FlightSpin * Flight);
        ring.LocalScale = new(opened.Lerp(1, OpenScale) * (1 - closed * closed) * Object.Scale.X);
    }

    void Stand()
    {
        if (Get<Healthbar>() is { } bar) bar.IsEnabled = true;
        if (isHeld) enemy.IsEnabled = true;
        isHeld = false;
        if (!HasStood) Get<Crown>()?.Rise();
        HasStood = true;
    }

    void Arrive()
    {
        Stand();
        Lift(0);
        Remove();
    }

    void Lift(float height) => body.LocalPosition = new(0, height, 0);
}
