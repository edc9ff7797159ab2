/*
 * Turns a list of trait kinds into behaviour objects for one miniboss and runs them. Setup builds
 * and starts them, Tick passes each update on to them, and the owner's OnDied event calls their
 * Destroy. The list affixes links these steps, so Tick has nothing to do until Setup has run.
 */
namespace Game;

/// <summary>The traits of a miniboss.</summary>
public sealed class Affixes
{
    readonly List<AffixBehaviour> affixes = [];

    public void Setup(Enemy owner, IReadOnlyList<AffixType> kinds)
    {
        // A kind that occurs twice gets two behaviours, and both act on the owner.
        foreach (var kind in kinds)
        {
            if (CreateBehaviour(kind) is not { } behaviour)
            {
                // A kind without a behaviour is skipped together with its look, and the remaining
                // kinds are still set up.
                Log.Error($"Affix implementation missing: {kind}");
                continue;
            }
            affixes.Add(behaviour);
            behaviour.Setup(owner);
            AffixReferences.Loaded.Show(kind, owner);
        }
        // A second call of Setup would add another handler, and each behaviour would then get
        // Destroy twice.
        owner.OnDied += () => affixes.ForEach(static behaviour => behaviour.Destroy());
    }

    public void Tick()
    {
        foreach (var behaviour in affixes) behaviour.ManualUpdate();
    }

    /// <summary>
    /// A new AffixType needs its own arm here, or it ends as null and Setup only logs it.
    /// </summary>
    public static AffixBehaviour? CreateBehaviour(AffixType kind) => kind switch
    {
        AffixType.Tough => new ToughAffix(),
        AffixType.Evasive => new EvasiveAffix(),
        AffixType.Vicious => new ViciousAffix(),
        AffixType.FastAttacks => new FastAttacksAffix(),
        AffixType.DecayAura => new DecayAuraAffix(),
        AffixType.DamageAura => new DamageAuraAffix(),
        AffixType.Fast => new FastAffix(),
        AffixType.Regenerative => new RegenerativeAffix(),
        AffixType.Barrier => new BarrierAffix(),
        AffixType.Mercenary => new MercenaryAffix(),
        AffixType.Gunslinger => new GunslingerAffix(),
        AffixType.ExplosionResist => new ExplosionResistAffix(),
        AffixType.Toxic => new ToxicAffix(),
        AffixType.Resistant => new ResistantAffix(),
        AffixType.ArcaneBeams => new ArcaneBeamsAffix(),
        AffixType.VeryFast => new VeryFastAffix(),
        AffixType.Lifesteal => new LifestealAffix(),
        AffixType.BigExplosions => new BigExplosionsAffix(),
        AffixType.HealingAura => new HealingAuraAffix(),
        AffixType.Berserk => new BerserkAffix(),
        AffixType.Psycho => new PsychoAffix(),
        AffixType.Teleporter => new TeleporterAffix(),
        AffixType.Mortar => new MortarAffix(),
        AffixType.Electrified => new ElectrifiedAffix(),
        AffixType.Disabling => new DisablingAffix(),
        _ => null,
    };
}
