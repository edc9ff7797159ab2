/*
 * Creates a bar on the world canvas for the actor on the same object, and places it over that
 * actor in each late frame, turned like the camera. The bar is not a child of the actor, so this
 * component must hide, show and destroy it itself. Death and revival only fade it.
 */
namespace Game;

/// <summary>A small bar over a fighter that shows how full the clip is, or how far a reload has got.</summary>
public sealed class WeaponStatusBar : Component
{
    const float FadeTime = 0.5f;

    public Vector3 worldOffset = new(0, 1, 0);
    public Template barTemplate = StatusBars.Weapon;

    Actor actor = null!;
    SceneObject bar = null!;
    Image fill = null!;

    protected override void Started()
    {
        actor = Get<Actor>()!;
        bar = barTemplate.Create(SceneReferences.WorldCanvas);
        fill = bar.FindDeepChild("Fill")!.Get<Image>()!;
        var canvasGroup = bar.GetInChildren<CanvasGroup>()!;
        actor.OnDied += () => canvasGroup.FadeTo(0, FadeTime);
        actor.OnRevived += () => canvasGroup.FadeTo(1, FadeTime);
    }

    protected override void Enabled() => Show(true);

    protected override void Disabled() => Show(false);

    protected override void Destroyed()
    {
        if (bar.Exists()) bar.Destroy();
    }

    protected override void LateFrame()
    {
        // Without weapon data there is nothing to measure, so the bar stays as it was.
        if (actor.attackModule is not { weaponData: not null } module) return;
        bar.Rotation = CameraController.Eye.Rotation;
        bar.Position = Object.Position + worldOffset;
        // Progress above 1 means that no reload is running, so the bar shows the ammo instead.
        var progress = module.GetReloadProgress();
        (fill.FillAmount, fill.Color) = progress > 1 ? (module.GetAmmoPercent(), Theme.ExperienceTop) : (progress, Theme.UpgradeTop);
    }

    void Show(bool shown)
    {
        // The bar is created in Started, so it may not exist yet when the component is first
        // enabled.
        if (bar.Exists()) bar.Active = shown;
    }
}
