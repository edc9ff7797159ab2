namespace Game;

/// <summary>The templates for the traits of elites. If a template is not set, its effect is left out.</summary>
[ContentOf("catalogues/affix-references.json")]
public sealed class AffixReferences
{
    /// <summary>The auras of three traits, each made for a radius of one metre.</summary>
    public Template? thornsAura, warlordAura, healingAura;

    /// <summary>Effects at the places where a teleporting enemy arrives and from which it leaves.</summary>
    public Template? teleportTO, teleportFROM;

    public Template? healingUp;

    /// <summary>The bolt from the target of a Lifesteal hit to the enemy; carries a <see cref="LightningRenderer"/>.</summary>
    public Template? lifeThread;

    public Template? barrier;

    /// <summary>The shells on an enemy's back: the children of this template's first child.</summary>
    public Template? mortarReadyFX;

    /// <summary>A shell; has a <see cref="WeaponDamageEntity"/>.</summary>
    public Template? mortarProjectile;

    public Template<ElectrifiedSpark>? electrifiedProjectile;
    public Template<DamagingZone>? toxicPool;
    public Template<DamagingLine>? arcaneBeams;

    /// <summary>The object that each trait adds to the body of its enemy.</summary>
    public Dictionary<AffixType, Template> looks = [];

    public static AffixReferences Loaded => ContentLibrary.Game.One<AffixReferences>();

    public void Show(AffixType trait, Enemy owner)
    {
        if (looks.GetValueOrDefault(trait) is { } look) look.Create(owner.Object);
    }
}
