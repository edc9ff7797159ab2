namespace Game;

/// <summary>The templates for the traits of minibosses. All are optional.</summary>
[ContentOf("catalogues/affix-references.json")]
public sealed class AffixReferences
{
    /// <summary>Each template has a radius of one metre. The game scales it to the trait's reach.</summary>
    public Template? thornsAura, warlordAura, healingAura;

    public Template? teleportTO, teleportFROM;

    public Template? healingUp;

    /// <summary>The bolt of Lifesteal. Needs a <see cref="LightningRenderer"/>.</summary>
    public Template? lifeThread;

    public Template? barrier;

    /// <summary>Its first child holds the shells.</summary>
    public Template? mortarReadyFX;

    /// <summary>Needs a <see cref="WeaponDamageEntity"/>.</summary>
    public Template? mortarProjectile;

    public Template<ElectrifiedSpark>? electrifiedProjectile;
    public Template<DamagingZone>? toxicPool;
    public Template<DamagingLine>? arcaneBeams;

    /// <summary>What each trait adds to the enemy's body.</summary>
    public Dictionary<AffixType, Template> looks = [];

    public static AffixReferences Loaded => ContentLibrary.Game.One<AffixReferences>();

    public void Show(AffixType trait, Enemy owner)
    {
        if (looks.GetValueOrDefault(trait) is { } look) look.Create(owner.Object);
    }
}
