namespace Game;

/// <summary>The templates for the traits of minibosses. All are optional.</summary>
[ContentOf("catalogues/affix-references.json")]
public sealed class AffixReferences
{
    /// <summary>Circles that show how far a trait reaches. Build each with a radius of one metre, and the game will enlarge it.</summary>
    public Template? thornsAura, warlordAura, healingAura;

    public Template? teleportTO, teleportFROM;

    public Template? healingUp;

    /// <summary>The bolt seen when a miniboss with Lifesteal hits the agent. The template needs a <see cref="LightningRenderer"/>.</summary>
    public Template? lifeThread;

    public Template? barrier;

    /// <summary>
    /// The shells that appear on a miniboss's back shortly before they are fired. The template's first child must contain one object for each
    /// shell.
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
