namespace Game;

/// <summary>What shared effects of a fight look like. An effect without a template does its work unseen.</summary>
[ContentOf("catalogues/effects-references.json")]
public sealed class EffectsReferences
{
    public Template? freezeOnKillNova;
    public Template? stunOnKillNova;
    public Template? zapElectricityOnKill;
    public Template? explodingBullets;

    /// <summary>One of the shots that fly off in all directions.</summary>
    public Template<BasicProjectile>? bloodBlastSpawner;

    /// <summary>Whom a miniboss has called: on his way, and as he arrives; and the wave that runs from who calls.</summary>
    public Template<EnemySoul>? enemySoul;
    public Template? minibossEnemyTeleport, minibossEnemySpawnWave;

    public static EffectsReferences Loaded => ContentLibrary.Game.One<EffectsReferences>();
}
