namespace Game;

public enum SpecialPhase
{
    None = 0,
    Preparing = 1,
    Active = 2,
    Recovering = 3,
}

/// <summary>An object that is shown on a soldier while its special attack is ready.</summary>
public sealed record ReadyVisualEntry(SceneObject visual, bool scale);

/// <summary>
/// A special attack of a soldier. The soldier prepares, attacks and recovers. Most attacks are first marked on the ground.
/// Freezing the soldier delays the attack, and stunning it ends the attack.
/// </summary>
[AddOn]
public abstract class SpecialActiveBase : Component, ISpecial
{
    protected const string Transitions = "SpecialTransitions", ActSpeed = "Special2Speed";
    const string PreparePoseName = "SpecialPrepare", ActPoseName = "SpecialSmash";
    const float PoseBlend = 0.2f, ScaleTime = 0.25f;
    const float GlowSize = 0.3f;
    const float ReloadNearlyDone = 0.8f;
    const float LookSpeed = 540;

    static readonly Color readyColor = Color.Hex("#FFE7A0");

    /// <summary>Whether only elites and minibosses have this attack.</summary>
    public bool isForPromoted;

    /// <summary>The shortest and the longest wait between two attacks, in seconds.</summary>
    public Vector2 specialInterval = new(5, 10);

    /// <summary>The shortest and the longest distance to the target at which the attack can begin, in metres.</summary>
    public Vector2 distanceLimits = new(6, 20);

    public float prepareDuration = 2;
    public float duration = 1;
    public float recoveryDuration = 0.8f;

    public bool lookAtTarget = true;

    public AnimationController.SpecialKind animationSet;

    /// <summary>The name of the pose or clip that the soldier shows while preparing the attack. If empty, the usual pose is shown.</summary>
    public string preparePose = "";

    /// <summary>The name of the pose or clip that the soldier shows during the attack. If empty, the usual pose is shown.</summary>
    public string actPose = "";

    public BodyBone glowsAt = BodyBone.RightHand;

    public SoundEffect? prepareSpecialSfx, activateSfx;

    protected readonly List<ReadyVisualEntry> readyVisuals = [];
    readonly List<Tween> delayedActs = [];
    protected SpecialPhase phase;
    protected float phaseTimer;
    protected Soldier owner = null!;
    protected Animator animator = null!;
    protected GroundSigns signs = null!;
    float nextInterval = -1;

    public SpecialPhase Phase => phase;

    protected AttackModule Module => owner.attackModule!;

    protected bool IsActing => phase == SpecialPhase.Active && owner is { alive: true, canAct: true };

    protected override void Created()
    {
        owner = Get<Soldier>()!;
        owner.special = this;
        owner.mods.OnModApplied += Mods_OnModApplied;
        signs = new(owner);
        owner.OnDied += Owner_OnDied;
        animator = GetInChildren<Animator>()!;
        readyVisuals.Add(new(BuildGlow(glowsAt), scale: true));
        if (owner.IsMiniboss()) readyVisuals.Add(new(BuildGlow(glowsAt == BodyBone.LeftHand ? BodyBone.RightHand : BodyBone.LeftHand), scale: true));
        DrawInterval();
    }

    protected override void Destroyed() => signs.Hide();

    protected override void Frame()
    {
        if (phase != SpecialPhase.None && !owner.canAct) signs.Wait(Time.Delta);
        delayedActs.RemoveAll(static call => !call.IsAlive);
        foreach (var call in delayedActs) call.AtSpeed(owner.canAct ? 1 : 0);
    }

    // ---- Called by the soldier

    public virtual bool ShouldActivate()
    {
        if (!CanInterruptOwner() || phaseTimer < nextInterval || !owner.attackTarget.Exists()) return false;
        var distance = Vector3.DistanceSquared(owner.Object.Position, owner.attackTarget.Object.Position);
        return distance >= distanceLimits.X * distanceLimits.X && distance <= distanceLimits.Y * distanceLimits.Y
            && (GoesOverWalls || owner.HasFreeWayTo(owner.attackTarget));
    }

    protected virtual bool GoesOverWalls => false;

    public virtual void Process()
    {
        switch (phase)
        {
            case SpecialPhase.None when !owner.attackTarget.Exists(): owner.FinishSpecial(); break;
            case SpecialPhase.None: Prepare(); break;
            case SpecialPhase.Preparing when phaseTimer > prepareDuration: Activate(); break;
            case SpecialPhase.Active when IsActOver(): Recover(); break;
            case SpecialPhase.Recovering when phaseTimer > recoveryDuration: Finish(); break;
        }
        if (phase != SpecialPhase.Preparing || !owner.attackTarget.Exists()) return;
        if (lookAtTarget) LookAt(owner.attackTarget.Object.Position, LookSpeed * Time.Delta);
        signs.Follow();
    }

    public virtual void SpecialUpdate()
    {
        var hasTarget = owner.alive && owner.attackTarget.Exists();
        if (!hasTarget && phase == SpecialPhase.Active) Finish();
        if (!hasTarget || !owner.canAct) return;
        var before = phaseTimer;
        phaseTimer += Time.Delta;
        if (phase == SpecialPhase.None && before < nextInterval && phaseTimer >= nextInterval) SetVisualsActive(true);
    }

    protected virtual bool CanInterruptOwner() => owner.state switch
    {
        SoldierState.CHASING => true,
        SoldierState.SHOOTING => IsReloading(ReloadNearlyDone),
        _ => false,
    };

    protected bool IsReloading(float atLeast) => Module.state == AttackModule.State.Cooldown && Module.GetReloadProgress() > atLeast;

    // ---- For special attacks to override

    protected virtual void OnPrepare() => prepareSpecialSfx?.Play(1);

    protected virtual void OnSetActive() { }

    protected virtual void OnRecover() => signs.Hide();

    protected virtual bool IsActOver() => phaseTimer > duration;

    protected virtual void ShowAct()
    {
        activateSfx?.PlayAt(Object.Position, 1);
        PlayAct();
        Muffle();
        if (!owner.IsMiniboss()) return;
        ObjectPool.Show(ContentLibrary.Game.Template("DirectorActs"), Object.Position);
        ShakeGround();
    }

    public virtual void Finish()
    {
        Enter(SpecialPhase.None);
        animator.SetBool(Transitions, true);
        signs.Hide();
        owner.FinishSpecial();
        DrawInterval();
        SetVisualsActive(false);
    }

    // ---- Helpers for the special attacks

    /// <summary>
    /// Calls the action after a delay. The delay pauses while the soldier is frozen. If the soldier is stunned during the attack, the action is
    /// not called.
    /// </summary>
    protected void DoAfter(float seconds, Action act) => delayedActs.Add(After(seconds, act));

    protected void PlayAct() => animator.Play(AnimationController.GetSpecial(animationSet, second: true));

    protected static void Muffle() =>
        SceneReferences.Audio?.MiniBossSpecialMuffleDip(dip: 3500, dipSeconds: 0.1f, restoreSeconds: 1);

    protected static void ShakeGround()
    {
        HapticFeedback.Play(1);
        SceneReferences.CameraController?.Shake(0.5f);
    }

    protected void LookAt(Vector3 position, float mostDegrees = 360)
    {
        var way = (position - owner.Object.Position) with { Y = 0 };
        if (way != Vector3.Zero) owner.Object.Rotation = Rotations.Towards(owner.Object.Rotation, Rotations.Look(way), mostDegrees);
    }

    /// <summary>
    /// Returns a point straight ahead of the soldier, as far away and as high as the target. The mark on the ground also points straight ahead,
    /// so the shot follows the mark even if the target has moved aside.
    /// </summary>
    protected Vector3 GetAimAhead()
    {
        var place = owner.Object.Position;
        var aimed = owner.attackTarget.Exists() ? Module.GetAimTarget(owner.attackTarget) : Module.GetAimPosition();
        return (place + owner.Object.Forward * Vector3.Distance(place, aimed with { Y = place.Y })) with { Y = aimed.Y };
    }

    protected float GetPhaseProgress() => phase switch
    {
        SpecialPhase.Preparing => Share(prepareDuration),
        SpecialPhase.Active => Share(duration),
        SpecialPhase.Recovering => Share(recoveryDuration),
        _ => 0,
    };

    /// <summary>Returns the fighters that the soldier can hit within the radius. A fighter with several hit boxes may be listed repeatedly.</summary>
    protected IEnumerable<Actor> FindVictims(Vector3 centre, float radius) =>
        GameUtils.GetActorsInSphere(centre, radius, actor => actor != owner && owner.CanHit(actor));

    protected HitInfo GenerateHit(Actor victim, float multiplier)
    {
        var hit = Module.weaponInfo!.GenerateHit();
        hit.damage *= multiplier;
        hit.owner = owner;
        hit.direction = owner.targetPoint.Position.To(victim.targetPoint.Position);
        return hit;
    }

    protected void SetVisualsActive(bool areActive)
    {
        foreach (var (visual, scale) in readyVisuals)
        {
            if (areActive && visual.Active) continue;
            Tween.Kill(visual);
            if (areActive)
            {
                visual.Active = true;
                if (!scale) continue;
                visual.LocalScale = Vector3.Zero;
                visual.ScaleTo(1, ScaleTime);
            }
            else if (scale) visual.ScaleTo(0, ScaleTime).Then(() => visual.Active = false);
            else visual.Active = false;
        }
    }

    void Prepare()
    {
        Enter(SpecialPhase.Preparing);
        TakeOwnPoses();
        animator.CrossFade(AnimationController.GetSpecial(animationSet, second: false), PoseBlend);
        owner.StopMoving();
        animator.SetBool(Transitions, false);
        SetVisualsActive(true);
        OnPrepare();
    }

    void Activate()
    {
        Enter(SpecialPhase.Active);
        signs.Leave();
        ShowAct();
        OnSetActive();
    }

    protected void Recover()
    {
        Enter(SpecialPhase.Recovering);
        animator.SetBool(Transitions, true);
        OnRecover();
    }

    void Enter(SpecialPhase next) => (phase, phaseTimer) = (next, 0);

    float Share(float length) => length > 0 ? Math.Clamp(phaseTimer / length, 0, 1) : 1;

    void DrawInterval() => nextInterval = RandomSource.Range(specialInterval.X, specialInterval.Y);

    /// <summary>Sets the soldier's poses for this attack, because the soldier may have other special attacks with other poses.</summary>
    void TakeOwnPoses()
    {
        if (GetInChildren<Figure>() is not { } figure) return;
        figure.OwnPoses[PreparePoseName] = PoseOf(preparePose, PreparePoseName);
        figure.OwnPoses[ActPoseName] = PoseOf(actPose, ActPoseName);
    }

    string PoseOf(string named, string usual) => named.Length == 0 ? usual
        : animator.Controller!.clips.GetValueOrDefault(named) is { } clip ? clip.pose : named;

    SceneObject BuildGlow(BodyBone bone)
    {
        var at = GetInChildren<Figure>()?.Bone(bone) ?? owner.targetPoint;
        var glow = at.Mark(EffectKind.Glow, GlowSize, readyColor);
        glow.LightReach = 1;
        glow.Object.Active = false;
        return glow.Object.Wake();
    }

    void Owner_OnDied()
    {
        signs.Hide();
        SetVisualsActive(false);
    }

    void Mods_OnModApplied(ModificationData applied)
    {
        if (applied.mod != ModificationType.STUNNED || phase == SpecialPhase.None) return;
        Sounds.Find("SlideDown")?.PlayAt(Object.Position, 1);
        delayedActs.ForEach(static call => call.Kill());
        Finish();
    }
}
