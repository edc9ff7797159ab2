/*
 * Listens for weapon changes on the attack module and swaps the animator's controller for the one
 * that AnimationTypeMap finds. AnimationController then measures the new clips, since its playback
 * speeds depend on their lengths.
 */
namespace Game;

/// <summary>Gives a fighter the movements that fit its weapon.</summary>
public sealed class AnimatorChanger : Component
{
    public AnimationTypeMap controllerMap = AnimationTypeMap.Loaded;

    Animator? animator;
    AnimationController? animationController;
    Actor? actor;

    protected override void Created()
    {
        animator = GetInChildren<Animator>(inactiveToo: true);
        animationController = Get<AnimationController>();
        actor = GetInParents<Actor>();
        if (actor?.attackModule is { } module) module.OnWeaponChanged += Actor_OnWeaponChanged;
        // The weapon may have been set before this component subscribed, so the first choice is
        // made here.
        Actor_OnWeaponChanged();
    }

    protected override void Destroyed()
    {
        if (actor?.attackModule is { } module) module.OnWeaponChanged -= Actor_OnWeaponChanged;
    }

    void Actor_OnWeaponChanged()
    {
        if (animator == null || actor?.attackModule?.weaponData is not { } weapon) return;
        // Keeps the present controller if none is found or it is already in use.
        if (controllerMap.Find(weapon) is not { } controller || controller == animator.Controller) return;
        animator.Controller = controller;
        animationController?.RecalculateAnimationSpeeds();
    }
}
