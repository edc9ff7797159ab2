namespace Game;

/// <summary>The templates for the traits of minibosses. All are optional.</summary>
[ContentOf("catalogues/affix-references.json")]
public sealed class AffixReferences
{
    /// <summary>Shows how far the trait reaches. The template must have a radius of one metre, because the game scales it to the reach.</summary>
    public Template? thornsAura, warlordAura, healingAura;

    public Template? teleportTO, teleportFROM;

    public Template? healingUp;

    /// <summary>The bolt seen when a miniboss with Lifesteal hits the agent. The template needs a <see cref="LightningRenderer"/>.</summary>
    public Template? lifeThread;

    public Template? barrier;

    /// <summary>
    /// The shells on a miniboss's back, seen shortly before they are fired. They must be the children of the template's first child.
    /// </summary>
    public Template? mortarReadyFX;

    /// <summary>A fired shell, which comes down near the agent. The template needs a <see cref="WeaponDamageEntity"/>.</summary>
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
