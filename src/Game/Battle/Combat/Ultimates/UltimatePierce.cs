/*
 * Runs a timed state, and tells through static methods how shots change in it. These methods look
 * up the player's current ultimate, so a caller needs no reference to it. OnClick starts the
 * clock, and Frame ends the state through BreakOff, which death and the end of a stage or level
 * also reach through the base class.
 */
namespace Game;

/// <summary>
/// The ultimate "Open House". For some seconds, the player's pistols, submachine guns and assault rifles fire shots that fly faster and push
/// harder.
/// </summary>
public sealed class UltimatePierce : UltimateBase
{
    public float duration = 5;
    public float knockbackMultiplier = 1.2f;
    public float projectileSpeedMultiplier = 1.2f;

    public Template? ownerFXTemplate;
    public SoundEffect? pierceActivateSound;
    public SoundEffect? shotSound, endSound;

    float startTime;
    SceneObject? ownerFX;

    public override float GetActiveProgress() => 1 - (Time.Now - startTime) / duration;

    public override string GetActiveText() => GameUtils.FormatTenths(duration * GetActiveProgress());

    public override void OnClick()
    {
        if (!CanClick()) return;
        base.OnClick();
        pierceActivateSound?.Play(1);
        startTime = Time.Now;
        // Created at the first use, then only switched on and off.
        ownerFX ??= ownerFXTemplate?.Create(Object);
        if (ownerFX != null) ownerFX.Active = true;
    }

    /// <summary>Whether the ultimate improves shots of this weapon now.</summary>
    public static bool IsActiveAndAutomatic(WeaponData weapon) => OfPlayer is { active: true } && weapon.IsSingleShotCategory();

    /// <summary>
    /// Gives the multiplier even while the ultimate is not active; IsActiveAndAutomatic is the test
    /// for that. If the player has another ultimate or none, the result is 1, which changes
    /// nothing.
    /// </summary>
    public static float GetKnockbackMultiplier() => OfPlayer?.knockbackMultiplier ?? 1;

    public static float GetProjectileSpeedMultiplier() => OfPlayer?.projectileSpeedMultiplier ?? 1;

    static UltimatePierce? OfPlayer => SceneReferences.Player?.ultimate as UltimatePierce;

    protected override void Created()
    {
        base.Created();
        if (owner.attackModule is { } module) module.OnFire += AttackModule_OnFire;
    }

    protected override void Frame()
    {
        if (!active || Time.Now < startTime + duration) return;
        BreakOff();
        // Plays only when the full time has run out; a break-off by death or the end of a stage is
        // silent.
        endSound?.Play(1);
    }

    void AttackModule_OnFire()
    {
        if (owner.attackModule?.weaponData is { } weapon && IsActiveAndAutomatic(weapon)) shotSound?.PlayAt(Object.Position, 1);
    }

    protected override void BreakOff()
    {
        base.BreakOff();
        if (ownerFX != null) ownerFX.Active = false;
    }
}
