/*
 * Turns the events of AnimationWeaponEvents into trails, particles, animator triggers and a shown
 * or hidden weapon model. The owner's teleport event is connected from Created to Destroyed. The
 * others go through Subscribe, which does nothing until Started has found weaponEvents; from then
 * on Enabled and Disabled connect and disconnect them in pairs, with the subscribed flag guarding
 * against doubles.
 */
namespace Game;

/// <summary>The effects of a weapon, such as the streak of a swing. The fighter's animation clips start them.</summary>
public sealed class WeaponEffects : Component
{
    static readonly Ease appear = Ease.OutElastic.Swing(0.2f, 0.2f);

    public Trail? swingTrail;
    public Particles[] swingParticles = [];
    public Particles[] passiveParticles = [];

    public SceneObject? model;
    public bool hideOnStart;

    /// <summary>Animation events with this number show or hide the model.</summary>
    public int matchingId;

    public bool animateShow;
    public bool showWeaponOnStop;
    public bool onlyHideWeaponDuringShooting;

    /// <summary>
    /// Disabled unsubscribes from whichever module is held here at that moment, so replace it only
    /// while the component is disabled.
    /// </summary>
    public AttackModule? attackModule;

    AnimationWeaponEvents? weaponEvents;
    Animator? animator;
    Actor? owner;
    bool subscribed;

    protected override void Created()
    {
        owner = GetInParents<Actor>();
        if (owner != null) owner.OnTeleported += Owner_OnTeleported;
        if (swingTrail != null) swingTrail.IsEmitting = false;
    }

    protected override void Started()
    {
        weaponEvents = GetInParents<AnimationWeaponEvents>();
        attackModule ??= GetInParents<AttackModule>();
        animator = GetInChildren<Animator>();
        Subscribe();
        // This passes id 0, so it hides only a model whose matchingId is 0.
        if (hideOnStart) Hide(0);
    }

    protected override void Enabled() => Subscribe();

    protected override void Disabled()
    {
        if (!subscribed) return;
        subscribed = false;
        weaponEvents!.OnSwingBegin -= SwingBegin;
        weaponEvents.OnSwingEnd -= SwingEnd;
        weaponEvents.OnShowWeapon -= Show;
        weaponEvents.OnHideWeapon -= Hide;
        weaponEvents.OnShot -= Shot;
        weaponEvents.OnActivate -= Activate;
        if (attackModule != null) attackModule.OnStopAiming -= AttackModule_OnStopAiming;
    }

    protected override void Destroyed()
    {
        if (owner != null) owner.OnTeleported -= Owner_OnTeleported;
    }

    void Subscribe()
    {
        if (subscribed || weaponEvents == null) return;
        subscribed = true;
        weaponEvents.OnSwingBegin += SwingBegin;
        weaponEvents.OnSwingEnd += SwingEnd;
        weaponEvents.OnShowWeapon += Show;
        weaponEvents.OnHideWeapon += Hide;
        weaponEvents.OnShot += Shot;
        weaponEvents.OnActivate += Activate;
        if (attackModule != null) attackModule.OnStopAiming += AttackModule_OnStopAiming;
    }

    void SwingBegin()
    {
        if (swingTrail != null) swingTrail.IsEmitting = true;
        Replay(swingParticles);
    }

    void SwingEnd()
    {
        if (swingTrail != null) swingTrail.IsEmitting = false;
        foreach (var particles in swingParticles) particles.Stop();
    }

    void Hide(int id)
    {
        if (id != matchingId || !model.Exists() || !model.Active) return;
        // Without an attack module the pattern doesn't match, so the model is hidden regardless of
        // shooting.
        if (onlyHideWeaponDuringShooting && attackModule is { state: not AttackModule.State.Shooting }) return;
        model.Active = false;
    }

    void Show(int id)
    {
        // A model that is already visible returns here, so a repeated event doesn't restart the
        // growing animation.
        if (id != matchingId || !model.Exists() || model.Active) return;
        model.Active = true;
        if (!animateShow) return;
        // Growth starts from nothing and ends at scale 1, whatever scale the model had before.
        model.LocalScale = Vector3.Zero;
        model.ScaleTo(1, 1).With(appear);
    }

    void Shot() => animator?.SetTrigger("Shot");

    void Activate() => animator?.SetTrigger("Activate");

    void AttackModule_OnStopAiming()
    {
        if (showWeaponOnStop) Show(0);
    }

    void Owner_OnTeleported(bool continuous)
    {
        // After a jump, old particles would hang at the former place, so they are cleared and
        // begun again. A continuous move keeps them.
        if (!continuous) Replay(passiveParticles);
    }

    static void Replay(Particles[] clouds)
    {
        foreach (var particles in clouds)
        {
            particles.Stop();
            particles.Clear();
            particles.Play();
        }
    }
}
