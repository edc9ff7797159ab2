/*
 * Turns a fighter's state into animator parameters along two paths. Events of the actor and its
 * attack module set triggers, flags and clip speeds at the moment something happens, while
 * LateFrame copies lasting state, such as speed, turning and the aiming angle.
 * RecalculateAnimationSpeeds measures the clips, and the event handlers divide those lengths by
 * the weapon's times to get playback speeds. The actor and its attack module must be in place when
 * Created runs, because it subscribes to their events there. Melee attacks are left to Blows,
 * which drives the same shooting parameters.
 */
namespace Game;

/// <summary>Tells a fighter's animator what the fighter does. The clips for aiming, shooting and reloading play at the weapon's speed.</summary>
public sealed class AnimationController : Component
{
    public enum SpecialKind { A = 0, B = 1 }

    const float UsualClipLength = 0.41666666f;
    const string PrepareClip = "Armature|Prepare", AttackClip = "Armature|Attack", ReloadClip = "Armature|Reload";
    const float PlayerMaxAimAngle = 60, UsualMaxAimAngle = 45;
    const float RecoilPerPushForce = 0.2f;
    const float MostRecoil = 0.9f;

    public bool forceSpeed;
    public float forcedSpeedValue;
    public bool forceGrounded;
    public bool forcedGroundedValue;

    /// <summary>
    /// In seconds. A length keeps its value if the animator has no clip whose name starts with the
    /// matching prefix.
    /// </summary>
    float prepareClipLength = UsualClipLength, attackClipLength = UsualClipLength, reloadClipLength = UsualClipLength;
    Animator? animator;
    Actor? actor;

    /// <summary>
    /// Counts down in LateFrame before the first update, and is set again when the first stage has
    /// loaded.
    /// </summary>
    int framesToSkip = 1;

    /// <summary>
    /// This and the next two properties assume that an actor, a module and a weapon exist. The
    /// module's event handlers use them, and those are subscribed when an actor with a module was
    /// found.
    /// </summary>
    AttackModule Module => actor!.attackModule!;

    ItemWeapon Weapon => Module.weaponInfo!.weapon!;

    WeaponData Data => Module.weaponData!;

    /// <summary>
    /// A kind other than B gets the names of A, so (B, false) gives "SpecialB_1" and (A, true)
    /// gives "SpecialA_2".
    /// </summary>
    public static string GetSpecial(SpecialKind kind, bool second) => (kind, second) switch
    {
        (SpecialKind.B, true) => "SpecialB_2",
        (SpecialKind.B, false) => "SpecialB_1",
        (_, true) => "SpecialA_2",
        _ => "SpecialA_1",
    };

    protected override void Created()
    {
        animator = GetInChildren<Animator>(inactiveToo: true);
        actor = GetInParents<Actor>();
        if (actor != null)
        {
            actor.OnAttackTargetFound += Actor_OnAttackTargetFound;
            actor.OnAttackTargetLost += Actor_OnAttackTargetLost;
            if (actor.attackModule is { } module)
            {
                module.OnFire += AttackModule_OnFire;
                module.OnStartAiming += AttackModule_OnStartAiming;
                module.OnStopAiming += AttackModule_OnStopAiming;
                module.OnPreCooldown += AttackModule_OnPreCooldown;
                module.OnStartReloading += AttackModule_OnStartReloading;
                module.OnStopReloading += AttackModule_OnStopReloading;
            }
        }
        if (SceneReferences.LevelController is { } level) level.OnFirstStageLoaded += LevelController_OnFirstStageLoaded;
        RecalculateAnimationSpeeds();
    }

    protected override void Destroyed()
    {
        // This comes first because the method returns early for a figure without an actor, which
        // has subscribed to the level all the same.
        if (SceneReferences.LevelController is { } level) level.OnFirstStageLoaded -= LevelController_OnFirstStageLoaded;
        if (actor == null) return;
        actor.OnAttackTargetFound -= Actor_OnAttackTargetFound;
        actor.OnAttackTargetLost -= Actor_OnAttackTargetLost;
        if (actor.attackModule is not { } module) return;
        module.OnFire -= AttackModule_OnFire;
        module.OnStartAiming -= AttackModule_OnStartAiming;
        module.OnStopAiming -= AttackModule_OnStopAiming;
        module.OnPreCooldown -= AttackModule_OnPreCooldown;
        module.OnStartReloading -= AttackModule_OnStartReloading;
        module.OnStopReloading -= AttackModule_OnStopReloading;
    }

    /// <summary>Call it after the animator's clips have changed.</summary>
    public void RecalculateAnimationSpeeds()
    {
        foreach (var (name, clip) in animator?.Controller?.clips ?? [])
            if (name.StartsWith(PrepareClip, StringComparison.Ordinal)) prepareClipLength = clip.length;
            else if (name.StartsWith(AttackClip, StringComparison.Ordinal)) attackClipLength = clip.length;
            else if (name.StartsWith(ReloadClip, StringComparison.Ordinal)) reloadClipLength = clip.length;
    }

    /// <param name="direction">0.5 is straight ahead, 0 and 1 are straight back</param>
    public void PlayRoll(float direction)
    {
        animator?.SetTrigger("Roll");
        animator?.SetFloat("RollDir", Math.Clamp(direction, 0, 1));
    }

    public bool IsRolling() => animator?.IsInState("Roll Blends") ?? false;

    public void ShowcaseReload() => animator?.Play("Reload Showcase");

    public void Cheer() => animator?.Play("Victory");

    protected override void LateFrame()
    {
        // Without a level controller the pattern does not match, so the animator is also updated
        // outside a level.
        if (animator == null || actor == null || SceneReferences.LevelController is { stageLoaded: false }) return;
        if (framesToSkip > 0)
        {
            framesToSkip--;
            return;
        }
        SetSpeed();
        SetGrounded();
        SetTurning(actor.turning);
        SetAimingAngle();
        if (actor.rolling) animator.SetTrigger("Roll");
        animator.SetBool("Stunned", actor.mods.Has(ModificationType.STUNNED));
        // Speed 0 holds the whole pose while the fighter is frozen. It is written anew in each
        // update, so a value set elsewhere does not last.
        animator.Speed = actor.mods.Has(ModificationType.FROZEN) ? 0 : 1;
    }

    public void SetSpeed() => animator!.SetFloat("Speed", forceSpeed ? forcedSpeedValue : actor!.GetNormalizedSpeed());

    public void SetGrounded() => animator!.SetBool("Grounded", forceGrounded ? forcedGroundedValue : actor!.IsGrounded());

    public void SetTurning(bool turning) => animator!.SetBool("Turning", turning);

    public void SetAimingAngle()
    {
        // While the fighter is not aiming, the parameter keeps its last angle.
        if (!animator!.GetBool("Aiming") || actor!.attackModule is not { } module) return;
        var maxAngle = actor is Player ? PlayerMaxAimAngle : UsualMaxAimAngle;
        // The Y part is taken as the sine of the slope. The clamp keeps rounding errors from
        // turning the arcsine into NaN. A Y of 0.5 means 30 degrees, which becomes 0.5 for the
        // player (30 / 60) but about 0.67 for other fighters (30 / 45).
        var angle = float.RadiansToDegrees(MathF.Asin(Math.Clamp(actor.targetPoint.Position.To(module.GetAimPosition()).Y, -1, 1)));
        animator.SetFloat("AimingAngle", angle.RemapClamped(-maxAngle, maxAngle, -1, 1));
    }

    void AttackModule_OnFire()
    {
        // Blows sets ShootSpeed, ShotIndex and Shoot for melee weapons. Setting them here too
        // would start the clip twice.
        if (animator == null || Data.weaponType == WeaponType.Melee) return;
        // Clip length divided by interval makes the clip last exactly one shot interval: 0.417 s
        // of clip in 0.2 s needs a speed of about 2.1. A multiplier of 2 halves the speed, so the
        // clip lasts two intervals.
        animator.SetFloat("ShootSpeed", attackClipLength / Weapon.GetShotInterval() / Data.shootAnimationMultiplier);
        if (Data.dualWield) animator.SetFloat("ShotIndex", Module.ShotIndex);
        animator.SetTrigger("Shoot");
        // Pushes the figure backwards. A push force of 3 gives 0.6, and from 4.5 upwards the
        // recoil stays at 0.9.
        Get<Figure>()?.Push(-Object.Forward, Math.Min(Data.pushForce * RecoilPerPushForce, MostRecoil));
    }

    void AttackModule_OnStartAiming()
    {
        // The clip lasts the aiming time times the multiplier, so with a multiplier of 1 it ends
        // when the aiming time is over.
        animator?.SetFloat("AimingSpeed", prepareClipLength / Data.aimTime / Data.prepareAnimationMultiplier);
        animator?.SetBool("Aiming", true);
    }

    void AttackModule_OnStopAiming() => animator?.SetBool("Aiming", false);

    void AttackModule_OnPreCooldown()
    {
        // Without a reload animation, the reload sound is skipped here too.
        if (!Data.reloadAnimation) return;
        animator?.SetFloat("ReloadSpeed", reloadClipLength / Weapon.GetReloadCooldown() / Data.reloadAnimationMultiplier);
        animator?.SetTrigger("Reload");
        animator?.SetBool("PrepareAfterReload", Data.prepareAfterReload);
        Data.reloadSound?.PlayAt(Object.Position, 1);
    }

    void AttackModule_OnStartReloading(WeaponInfo reloaded) => SetReloading(true);

    void AttackModule_OnStopReloading() => SetReloading(false);

    void SetReloading(bool reloads)
    {
        // Accepts a missing weapon, unlike the handlers that read Data.
        if (Module.weaponData is { reloadAnimation: true }) animator?.SetBool("Reloading", reloads);
    }

    void Actor_OnAttackTargetFound() => animator?.SetBool("InCombat", true);

    void Actor_OnAttackTargetLost() => animator?.SetBool("InCombat", false);

    void LevelController_OnFirstStageLoaded() => framesToSkip = 2;
}
