/*
 * Shows a fighter's health in a bar that lives on the world canvas, not under the fighter.
 * HealthbarBase finds the Actor, listens to its events and sets the pace at which the white part
 * catches up. In Healthbar, a health change moves the main fill at once; LateFrame then moves the
 * white fill, lays out the shield and places the bar. An override of Created must call the base
 * before it uses the actor, which is set there.
 */
namespace Game;

/// <summary>Shows a fighter's health. Add this component to the fighter's own object. Lost health stays white for a moment.</summary>
public abstract class HealthbarBase : Component
{
    public const float WHITE_FILL_DELAY = 0.5f;

    const float CatchUp = 4, LeastGap = 0.1f, Settled = 0.01f;

    protected Actor actor = null!;
    float lastChangeTime;
    bool isSettled = true;

    protected override void Created()
    {
        actor = Get<Actor>()!;
        actor.OnHealthChanged += OnActorHealthChanged;
        actor.OnDied += OnDeath;
        actor.OnRevived += OnActorRevived;
    }

    protected virtual void OnActorHealthChanged(float change) { }

    protected virtual void OnActorRevived() { }

    protected virtual void OnDeath() { }

    /// <summary>The bar begins to follow a moment after the first loss, also while further ones come.</summary>
    protected void Unsettle()
    {
        // Changes that come before the bar has settled don't restart the delay, so steady hits
        // can't hold the white part back.
        if (isSettled) (lastChangeTime, isSettled) = (Time.Now, false);
    }

    protected float Follow(float loss, float shownLoss)
    {
        if (isSettled || Time.Now - WHITE_FILL_DELAY <= lastChangeTime) return shownLoss;
        var gap = loss - shownLoss;
        // The step shrinks with the gap, but not below 0.1 * 4 = 0.4 of the bar a second. A gap of
        // 0.5 and a frame of 0.02 s give 0.04. After healing the gap is negative, and the least
        // speed applies backwards.
        var step = Math.Max(LeastGap, gap) * CatchUp * Time.Delta;
        shownLoss += Math.Clamp(gap, -step, step);
        // Settling also arms Unsettle, so the next change gets its delay again.
        isSettled = MathF.Abs(loss - shownLoss) < Settled;
        return isSettled ? loss : shownLoss;
    }
}

/// <summary>The bar over a fighter's head. It shows the health and, to its right, the shield.</summary>
public sealed class Healthbar : HealthbarBase
{
    const float FadeTime = 0.5f;

    const float Rim = 2;

    public Vector3 worldOffset = new(0, 1, 0);
    public Template barTemplate = StatusBars.Enemy;

    SceneObject barInstance = null!;
    Image fillImage = null!, whiteFillImage = null!;
    Image? shieldImage;
    Label? healthText;
    Rect? barParent;
    CanvasGroup canvasGroup = null!;
    float lastShield;

    protected override void Created()
    {
        base.Created();
        barInstance = barTemplate.Create(SceneReferences.WorldCanvas);
        canvasGroup = barInstance.GetInChildren<CanvasGroup>()!;
        fillImage = Part<Image>("Fill")!;
        whiteFillImage = Part<Image>("WhiteFill")!;
        shieldImage = Part<Image>("Shield");
        healthText = Part<Label>("Text");
        barParent = Part<Rect>("BarParent");
        if (actor is SimpleAgent robot) robot.OnReuse += Robot_OnReuse;
        Show(false);

        T? Part<T>(string name) where T : class => barInstance.FindDeepChild(name)?.Get<T>();
    }

    protected override void Started() => Setup();

    public void Setup()
    {
        UpdateHealthText();
        if (actor is not Enemy enemy || barInstance.Find("LevelBG") is not { } badge) return;
        var isSkulled = enemy.IsSkulled();
        badge.Active = !isSkulled;
        if (barInstance.Find("Skull") is { } skull) skull.Active = isSkulled;
        if (!isSkulled && barInstance.FindDeepChild("LevelText")?.Get<Label>() is { } level) level.Text = enemy.level.ToString();
    }

    protected override void Enabled() => Show(true);

    protected override void Disabled() => Show(false);

    protected override void Destroyed()
    {
        // The bar isn't a child of the fighter, so it wouldn't go with it.
        if (barInstance.Exists()) barInstance.Destroy();
    }

    protected override void LateFrame()
    {
        whiteFillImage.FillAmount = 1 - Follow(1 - fillImage.FillAmount, 1 - whiteFillImage.FillAmount);
        UpdateShield();
        Place();
    }

    void Place()
    {
        barInstance.Rotation = CameraController.Eye.Rotation;
        barInstance.Position = Object.Position + worldOffset;
    }

    protected override void OnActorHealthChanged(float change)
    {
        Unsettle();
        UpdateHealthText();
        fillImage.FillAmount = actor.health / actor.maxHealth;
    }

    void Robot_OnReuse()
    {
        // A fade from the last death may still run and would pull the opacity back down.
        Tween.Kill(canvasGroup);
        canvasGroup.Alpha = fillImage.FillAmount = whiteFillImage.FillAmount = 1;
        Setup();
    }

    protected override void OnActorRevived() => canvasGroup.FadeTo(1, FadeTime);

    protected override void OnDeath() => canvasGroup.FadeTo(0, FadeTime);

    void Show(bool shown)
    {
        if (!barInstance.Exists()) return;
        barInstance.Active = shown;
        // At the origin, which may lie beside the camera, the bar of a new fighter would cover the screen for a frame.
        if (shown) Place();
    }

    void UpdateHealthText()
    {
        // Rounded up, so a fighter with 0.3 health left shows 1 and not 0.
        if (healthText != null) healthText.Text = GameUtils.FormatGroupedNumber((int)MathF.Ceiling(actor.health));
    }

    void UpdateShield()
    {
        if (shieldImage == null || barParent == null) return;
        var shield = actor.GetTotalShield();
        // Runs once more after the shield is gone, so that the health fills get their full width
        // back.
        if (shield <= 0 && lastShield == 0) return;
        lastShield = shield;
        // If health and shield together exceed the maximum health, the bar's width stands for
        // their sum. With 80 of 100 health and a shield of 40, the whole is 120, and the health
        // fills get 100/120 of the width.
        var whole = Math.Max(actor.maxHealth, actor.health + shield);
        var (healthShare, width) = (actor.maxHealth / whole, barParent.Width);
        foreach (var health in (ReadOnlySpan<Image>)[fillImage, whiteFillImage])
            health.Rect.OffsetMax = health.Rect.OffsetMax with { X = -(1 - healthShare) * (width + Rim) };
        var start = healthShare * width * fillImage.FillAmount;
        shieldImage.Rect.OffsetMin = shieldImage.Rect.OffsetMin with { X = start + healthShare * Rim * fillImage.FillAmount };
        // In a bar 120 wide, that example gives a start of 80 and a right offset of 80 - 120 + 40
        // = 0, so the shield ends at the bar's edge.
        shieldImage.Rect.OffsetMax = shieldImage.Rect.OffsetMax with { X = start - width + shield / whole * width };
    }
}
