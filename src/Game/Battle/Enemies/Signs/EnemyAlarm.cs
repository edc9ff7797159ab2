namespace Game;

/// <summary>Shows a "!" over an enemy that has noticed the agent: yellow while the enemy only watches, orange when it begins to attack.</summary>
public sealed class EnemyAlarm : Component
{
    const float WidestGlance = 60, ShortestGlance = 1.2f, LongestGlance = 3.8f;
    const float Shown = 0.75f, PopTime = 0.28f, FadeTime = 0.2f;

    enum Knows { Nothing, Something, All }

    static readonly Color looking = Color.Hex("#FFE158");

    static readonly Template mark = new("Alarm", static () =>
    {
        var root = new SceneObject("Alarm") { Layer = Visual.CanvasLayer };
        root.Add<Rect>().Size = new(10);
        var label = root.Add<Label>();
        (TextLook.BigNumber with { Size = 62 }).Apply(label);
        (label.Text, label.Foot) = ("!", null);
        return root;
    });

    /// <summary>How far the sign is above the enemy's position.</summary>
    public float height = 2.4f;

    Enemy enemy = null!;
    Figure? figure;
    SceneObject? sign;
    Knows known;
    Vector3? glance;
    float nextGlance;

    protected override void Created()
    {
        enemy = Get<Enemy>()!;
        figure = GetInChildren<Figure>();
    }

    protected override void Destroyed()
    {
        if (sign.Exists()) sign.Destroy();
    }

    protected override void LateFrame()
    {
        var now = !enemy.alive || !enemy.attackTarget.Exists() ? Knows.Nothing : enemy is Soldier { IsSure: false } ? Knows.Something : Knows.All;
        if (figure != null) figure.Watched = now == Knows.Nothing ? Glance() : enemy.attackTarget!.targetPoint.Position;
        if (now > known) Show(now);
        if (now < known && sign.Exists()) sign.Active = false;
        known = now;
        if (!sign.Exists() || !sign.Active) return;
        sign.Position = enemy.Object.Position + new Vector3(0, height, 0);
        sign.Rotation = CameraController.Eye.Rotation;
    }

    /// <summary>
    /// An enemy that has not noticed the agent glances to the side now and then. Returns the place to look at, or null for straight ahead.
    /// </summary>
    Vector3? Glance()
    {
        if (Time.Now < nextGlance) return glance;
        nextGlance = Time.Now + RandomSource.Range(ShortestGlance, LongestGlance);
        var aside = RandomSource.Range(-WidestGlance, WidestGlance);
        return glance = glance != null ? null : enemy.Object.Position + Vector3.Transform(enemy.Object.Forward, Rotations.Yaw(aside)) * 5;
    }

    void Show(Knows now)
    {
        sign ??= mark.Create(SceneReferences.WorldCanvas);
        var label = sign.Get<Label>()!;
        Tween.Kill(sign);
        sign.Active = true;
        label.Color = (now == Knows.All ? SignalColors.Company : looking).WithAlpha(1);
        sign.LocalScale = Vector3.Zero;
        sign.ScaleTo(1, PopTime).With(Ease.OutBack);
        if (now == Knows.All) Tween.Delay(sign, Shown, () => sign.ScaleTo(0, FadeTime).Then(() => sign.Active = false));
        if (known == Knows.Nothing && !enemy.IsAttacking()) figure?.Animator?.CrossFade("Alerted", 0.08f);
    }
}
