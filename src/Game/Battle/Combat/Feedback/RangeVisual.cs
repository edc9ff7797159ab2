/*
 * Shows the reach of the selected weapon as a faint outline, plus a ring that grows out to it
 * after each weapon change. Created notes the lines' starting colours before anything recolours
 * them, and subscribes to the player's weapon event. That event leads to SetRange, which resizes
 * the outline and restarts the ring's tween, while Frame fades the outline in or out as Show and
 * Hide demand.
 */
namespace Game;

/// <summary>Shows on the ground how far the agent's weapon reaches.</summary>
public sealed partial class RangeVisual : Component
{
    const float MostFade = 0.3f;
    const float GrowTime = 1;
    const float RingAlpha = 0.4f;

    public Effect? rangeMesh;
    public RangeIndicator rangeIndicator = null!;
    public RangeIndicator circleRangeIndicator = null!;
    public Color reloadingFillColor = Color.Hex("#FF8A5A");

    public bool stickToGround = true;

    Player? player;
    Color rangeColor;
    Color circleColor;
    Tween circleTween;
    /// <summary>
    /// Serves both as seconds and as opacity: it moves by 1 a second between 0 and 0.3, so a full
    /// fade takes 0.3 seconds and the outline's alpha stops at 0.3.
    /// </summary>
    float fade;
    float groundHeight;
    bool showing = true;

    public void Show() => showing = true;

    public void Hide(bool withAnimation)
    {
        showing = false;
        if (!withAnimation) fade = 0;
    }

    public void SetRange(float range)
    {
        rangeIndicator.SetRange(range);
        if (rangeMesh != null) rangeMesh.Object.LocalScale = new(2 * range);
        // Without this, a weapon change during the growth would leave two tweens resizing the same
        // ring.
        circleTween.Kill();
        circleTween = Tween.Value(this, 0f, 1f, GrowTime, grown => GrowCircle(range, grown)).With(Ease.OutCubic);
    }

    protected override void Created()
    {
        rangeColor = rangeIndicator.GetLineRenderer()!.StartColor;
        circleColor = circleRangeIndicator.GetLineRenderer()!.StartColor;
        circleRangeIndicator.GetLineRenderer()!.Color = circleColor.WithAlpha(0);
        groundHeight = Object.LocalPosition.Y;
        player = GetInParents<Player>() ?? SceneReferences.Player;
        if (player != null) player.OnWeaponSelected += Player_OnWeaponSelected;
    }

    protected override void Destroyed()
    {
        if (player != null) player.OnWeaponSelected -= Player_OnWeaponSelected;
    }

    protected override void Frame()
    {
        if (player?.attackModule is not { weaponInfo: not null } module) return;
        fade = Math.Clamp(fade + (showing ? Time.Delta : -Time.Delta), 0, MostFade);
        rangeIndicator.GetLineRenderer()!.Color = (module.HasReloaded() ? rangeColor : reloadingFillColor).WithAlpha(fade);
    }

    protected override void LateFrame()
    {
        if (stickToGround) Object.Position = Object.Position with { Y = groundHeight };
    }

    void Player_OnWeaponSelected(WeaponInfo weapon) => SetRange(weapon.weapon!.GetRange());

    void GrowCircle(float range, float grown)
    {
        circleRangeIndicator.SetRange(range * grown);
        // Fades in from 0.3 to 0.5 and out from 0.9 to 1: at 0.4 or 0.95, the alpha is 0.4 * 0.5 =
        // 0.2. As the tween eases out, the last tenth of the growth takes almost half of its
        // second.
        var seen = grown < 0.9f ? grown.RemapClamped(0.3f, 0.5f, 0, 1) : grown.RemapClamped(0.9f, 1, 1, 0);
        circleRangeIndicator.GetLineRenderer()!.Color = circleColor.WithAlpha(RingAlpha * seen);
    }
}
