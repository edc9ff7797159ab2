namespace Game;

/// <summary>The looks of effects that several parts of a fight share. An effect without a template works, but is not seen.</summary>
[ContentOf("catalogues/effects-references.json")]
public sealed class EffectsReferences
{
    public Template? freezeOnKillNova;
    public Template? stunOnKillNova;
    public Template? zapElectricityOnKill;
    public Template? explodingBullets;

    /// <summary>A killed fighter may burst into several of these shots, which fly to all sides.</summary>
    public Template<BasicProjectile>? bloodBlastSpawner;

    /// <summary>Effects for enemies that a miniboss calls: on their way, at their arrival, and the wave that runs from the miniboss.</summary>
    public Template<EnemySoul>? enemySoul;
    public Template? minibossEnemyTeleport, minibossEnemySpawnWave;

    public static EffectsReferences Loaded => ContentLibrary.Game.One<EffectsReferences>();
}
