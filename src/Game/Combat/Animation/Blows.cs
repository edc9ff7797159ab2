namespace Game;

/// <summary>
/// Plays the blows of clubs, blades and fists so that each meets when it hurts: its clip runs slower or faster towards the event
/// "Contact", and on to "SwingEnd". The blows of one attack go forth and back.
/// </summary>
public sealed class Blows : Component
{
    const string Contact = "Contact";

    /// <summary>How long a weapon swings on after it met: in seconds, and at most this share of the time until the next blow.</summary>
    const float FollowThrough = 0.1f, FollowThroughShare = 0.4f;

    Animator animator = null!;
    AttackModule? module;

    /// <summary>Which of the weapon's blows is under way; -1 while he does not strike.</summary>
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
        if (blow < 0) return;
        if (module is not { state: AttackModule.State.Shooting, weaponData.meleeHitTimings: var hits } || blow >= hits.Length)
        {
            blow = -1;
            return;
        }
        var time = module.GetTimer();
        if (blow + 1 < hits.Length && time >= EndOf(blow, hits)) Strike(blow + 1);
        else Pace(time, hits);
    }

    void AttackModule_OnFire()
    {
        if (module!.weaponData!.weaponType == WeaponType.Melee) Strike(0);
    }

    void Strike(int next)
    {
        blow = next;
        animator.SetFloat("ShotIndex", next % 2);
        animator.SetTrigger("Shoot");
    }

    /// <summary>So fast that the clip reaches its next mark when the attack does.</summary>
    void Pace(float time, WeaponData.MeleeHit[] hits)
    {
        if (animator.View().Now is not { Clip: { } clip } playing || MomentOf(clip, Contact) is not { } meets) return;
        var place = playing.Time * clip.length;
        var (mark, due) = time < hits[blow].time ? (meets, hits[blow].time)
            : time < EndOf(blow, hits) ? (MomentOf(clip, nameof(AnimationWeaponEvents.SwingEnd)) ?? clip.length, EndOf(blow, hits))
            : (clip.length, module!.weaponInfo!.weapon!.GetShotInterval());
        animator.SetFloat("ShootSpeed", MathF.Max(0, mark - place) / MathF.Max(due - time, Time.Delta));
    }

    static float EndOf(int blow, WeaponData.MeleeHit[] hits) => hits[blow].time
        + (blow + 1 < hits.Length ? MathF.Min(FollowThrough, (hits[blow + 1].time - hits[blow].time) * FollowThroughShare) : FollowThrough);

    static float? MomentOf(AnimationClip clip, string mark)
    {
        foreach (var known in clip.events)
            if (known.name == mark) return known.at;
        return null;
    }
}
