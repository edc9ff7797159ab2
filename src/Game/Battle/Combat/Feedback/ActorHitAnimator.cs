/*
 * Subscribes to the Actor above it in the tree and turns its hits into a short squeeze and white
 * flash of the visible parts. Actor_OnHit sets the strongest state and stores the time; LateFrame
 * then eases scale and flash back until HIT_ANIMATION_DURATION has passed. Both work on visualRoot
 * and renderers, which CollectResources fills at a hit if they are missing, and again after a
 * weapon change.
 */
namespace Game;

/// <summary>Shows each hit on a fighter: the body shrinks and flashes white for a moment. People also bend in the direction of the hit.</summary>
public sealed class ActorHitAnimator : Component
{
    public const float HIT_ANIMATION_DURATION = 0.125f;
    const float Squeezed = 0.9f;
    const float FullFlash = 0.65f;
    const float LeastFlinch = 1.2f, MostFlinch = 1.45f;
    const float MeleeFactor = 1.2f;
    const float HardestPush = 6;
    const float HardestPushOnPlayer = 2;

    const float FallShake = 0.05f;

    readonly List<MeshVisual> renderers = [];
    Actor? actor;
    SceneObject? visualRoot;
    float hitTime = -1;
    bool blinking;

    protected override void Created()
    {
        actor = GetInParents<Actor>();
        if (actor != null) actor.OnHit += Actor_OnHit;
        if (actor is Enemy) actor.OnDied += Enemy_OnDied;
        if (actor is Player player) player.OnWeaponSelected += Player_OnWeaponSelected;
    }

    protected override void Destroyed()
    {
        if (actor != null) actor.OnHit -= Actor_OnHit;
        if (actor is Enemy) actor.OnDied -= Enemy_OnDied;
        if (actor is Player player) player.OnWeaponSelected -= Player_OnWeaponSelected;
    }

    /// <summary>Finds the fighter's visible parts, which flash at a hit. Call this again when they have changed.</summary>
    public void CollectResources()
    {
        visualRoot = Object.Find("Visual") ?? Object;
        renderers.Clear();
        visualRoot.AllInChildren(renderers);
    }

    /// <summary>
    /// Ends a hit animation at once. Collecting first means that parts added since the last hit are
    /// reset too, and that visualRoot is set before its scale is written.
    /// </summary>
    public void ClearBlinks()
    {
        CollectResources();
        visualRoot!.LocalScale = Vector3.One;
        blinking = false;
        Flash(0);
    }

    protected override void LateFrame()
    {
        if (!blinking || !visualRoot.Exists()) return;
        var since = Time.Now - hitTime;
        var t = Math.Clamp(since / HIT_ANIMATION_DURATION, 0, 1);
        visualRoot.LocalScale = new(InterpolationUtils.SineEaseOut(Squeezed, 1, t));
        Flash(InterpolationUtils.SineEaseInOut(FullFlash, 0, t));
        // The flag falls only after t = 1 has been applied, so the scale ends at exactly 1 and the
        // flash at 0, even when a slow frame jumps past the end.
        if (since >= HIT_ANIMATION_DURATION) blinking = false;
    }

    void Actor_OnHit(HitInfo hit)
    {
        if (!visualRoot.Exists() || renderers.Count == 0) CollectResources();
        if (renderers.Count == 0) return;
        visualRoot!.LocalScale = new(Squeezed);
        hitTime = Time.Now;
        blinking = true;
        Flash(FullFlash);
        if (hit.direction == Vector3.Zero) return;
        // A push of 3 on an enemy is halfway to 6 and gives 1.325; a player reaches 1.45 at a push
        // of 2. Melee lifts that top value to 1.45 * 1.2 = 1.74.
        var flinch = hit.pushForce.Length().RemapClamped(0, actor is Player ? HardestPushOnPlayer : HardestPush, LeastFlinch, MostFlinch)
            * (hit.damageKind == DamageKind.Melee ? MeleeFactor : 1);
        foreach (var visual in renderers)
            if (visual is Figure figure) figure.Push(hit.direction, flinch);
    }

    static void Enemy_OnDied() => SceneReferences.CameraController?.ShakeAccumulate(FallShake);

    void Player_OnWeaponSelected(WeaponInfo weapon) => CollectResources();

    void Flash(float strength)
    {
        foreach (var visual in renderers) visual.Look.Flash = Color.White.WithAlpha(strength);
    }
}
