/*
 * Runs a melee attack from the module's fire event to the end of its shooting state. Strike starts
 * a clip for each hit, and LateFrame then compares the module's timer with the weapon's hit
 * timings, either to start the next blow or to adjust the speed of the current clip. The same
 * timings decide when the figure lunges towards the target and steps back. The field blow links
 * these steps.
 */
namespace Game;

/// <summary>
/// Plays the animations of clubs, blades and fists. Each clip's speed is chosen so that the hit is seen when the damage is dealt.
/// If the target is too far away, the fighter lunges.
/// </summary>
public sealed class Blows : Component
{
    const string Contact = "Contact";
    const float FollowThroughTime = 0.1f;
    const float FollowThroughShare = 0.4f;
    const float FistReach = 1.1f;
    const float ReachPerWidth = 0.5f;
    const float MostLunge = 0.65f;
    const float LungeTime = 0.1f, StepBackTime = 0.35f;

    Animator animator = null!;
    AttackModule? module;

    /// <summary>The current hit, as an index into the weapon's <c>meleeHitTimings</c>, or -1 between attacks.</summary>
    int blow = -1;

    protected override void Created()
    {
        animator = Get<Animator>()!;
        module = GetInParents<Actor>()?.attackModule;
        if (module != null) module.OnFire += AttackModule_OnFire;
    }

    protected override void Destroyed()
    {
        if (module != null) module.OnFire -= AttackModule_OnFire;
    }

    protected override void LateFrame()
    {
        if (blow >= 0) FollowAttack();
        var (place, goal) = (Object.LocalPosition.Z, FindLunge());
        if (place == goal) return;
        // Moves at a steady pace: about 6.5 m/s forwards, but only 1.9 m/s back.
        var step = MostLunge / (goal > place ? LungeTime : StepBackTime) * Time.Delta;
        Object.LocalPosition = new(0, 0, place + Math.Clamp(goal - place, -step, step));
    }

    void FollowAttack()
    {
        // Also ends an attack whose weapon lists no hits, before an index is used.
        if (module is not { state: AttackModule.State.Shooting, weaponData.meleeHitTimings: var hits } || blow >= hits.Length)
        {
            blow = -1;
            return;
        }
        var time = module.GetTimer();
        if (blow + 1 < hits.Length && time >= EndOf(blow, hits)) Strike(blow + 1);
        else SetClipSpeed(time, hits);
    }

    float FindLunge()
    {
        if (blow < 0 || module!.weaponData!.meleeHitTimings is not { Length: > 0 } hits || module.GetTargetActor() is not { } target) return 0;
        var time = module.GetTimer();
        // Starts early enough for a full lunge to be complete at the first hit, and holds it until
        // the last follow-through ends. A single hit at 0.3 s gives 0.2 to 0.4 s.
        if (time < hits[0].time - LungeTime || time > EndOf(hits.Length - 1, hits)) return 0;
        var (figure, away) = (Get<Figure>()!, Vector3.Distance(module.Owner.Object.Position, target.Object.Position));
        // A body of width 1.4 with a weapon reaching 0.8 m forwards reaches 1.1 + 0.2 + 0.8 = 2.1
        // m at scale 1. A target 2.5 m away then needs a lunge of 0.4 m.
        var reach = FistReach + ReachPerWidth * (figure.Body!.Measures.Wide - 1) + (figure.Held?.Muzzle.Z ?? 0);
        return Math.Clamp(away - reach * figure.Object.Scale.Y, 0, MostLunge);
    }

    void AttackModule_OnFire()
    {
        if (module!.weaponData!.weaponType == WeaponType.Melee) Strike(0);
    }

    void Strike(int next)
    {
        blow = next;
        // Alternates between 0 and 1, so successive blows can look different.
        animator.SetFloat("ShotIndex", next % 2);
        animator.SetTrigger("Shoot");
    }

    void SetClipSpeed(float time, WeaponData.MeleeHit[] hits)
    {
        if (animator.View().Now is not { Clip: { } clip } playing || MomentOf(clip, Contact) is not { } meets) return;
        var place = playing.Time * clip.length;
        // The clip heads for its contact mark until the hit is due, then for the end of the swing,
        // and after the last hit for its own end when the shot interval is over.
        var (mark, due) = time < hits[blow].time ? (meets, hits[blow].time)
            : time < EndOf(blow, hits) ? (MomentOf(clip, nameof(AnimationWeaponEvents.SwingEnd)) ?? clip.length, EndOf(blow, hits))
            : (clip.length, module!.weaponInfo!.weapon!.GetShotInterval());
        // Remaining clip divided by remaining time, worked out again each frame to correct any
        // drift: 0.2 s of clip due in 0.4 s plays at 0.5. A clip already past its mark waits at
        // speed 0, and the frame time prevents division by zero.
        animator.SetFloat("ShootSpeed", MathF.Max(0, mark - place) / MathF.Max(due - time, Time.Delta));
    }

    /// <summary>
    /// Leaves room for the next blow: hits at 0.3 and 0.5 s end the first at 0.38 s, as 40% of the
    /// gap is less than 0.1 s.
    /// </summary>
    static float EndOf(int blow, WeaponData.MeleeHit[] hits) => hits[blow].time
        + (blow + 1 < hits.Length ? MathF.Min(FollowThroughTime, (hits[blow + 1].time - hits[blow].time) * FollowThroughShare) : FollowThroughTime);

    static float? MomentOf(AnimationClip clip, string mark)
    {
        foreach (var known in clip.events)
            if (known.name == mark) return known.at;
        return null;
    }
}
