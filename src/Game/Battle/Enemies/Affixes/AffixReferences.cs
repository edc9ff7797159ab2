namespace Game;

/// <summary>The templates for the traits of minibosses. If a template is not set, its effect is left out.</summary>
[ContentOf("catalogues/affix-references.json")]
public sealed class AffixReferences
{
    /// <summary>These templates have a radius of one metre. The game enlarges them when it shows an aura.</summary>
    public Template? thornsAura, warlordAura, healingAura;

    public Template? teleportTO, teleportFROM;

    public Template? healingUp;

    /// <summary>The bolt that runs from the target to an enemy with Lifesteal. The template needs a <see cref="LightningRenderer"/>.</summary>
    public Template? lifeThread;

    public Template? barrier;

    /// <summary>The template's first child must be the parent of the mortar shells.</summary>
    public Template? mortarReadyFX;

    /// <summary>The template needs a <see cref="WeaponDamageEntity"/>.</summary>
    public Template? mortarProjectile;

    public Template<ElectrifiedSpark>? electrifiedProjectile;
    public Template<DamagingZone>? toxicPool;
    public Template<DamagingLine>? arcaneBeams;

    /// <summary>The object that each trait adds to the enemy's body.</summary>
    public Dictionary<AffixType, Template> looks = [];

    public static AffixReferences Loaded => ContentLibrary.Game.One<AffixReferences>();

    public void Show(AffixType trait, Enemy owner)
    {
        if (looks.GetValueOrDefault(trait) is { } look) look.Create(owner.Object);
    }
}
