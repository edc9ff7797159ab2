namespace Game;

/// <summary>Effects that several parts of a fight use.</summary>
[ContentOf("catalogues/effects-references.json")]
public sealed class EffectsReferences
{
    public Template? freezeOnKillNova;
    public Template? stunOnKillNova;
    public Template? zapElectricityOnKill;
    public Template? explodingBullets;

    /// <summary>The shots that may fly out of a killed fighter.</summary>
    public Template<BasicProjectile>? bloodBlastSpawner;

    /// <summary>The hoop that flies from a miniboss to a free spot, and brings an enemy there.</summary>
    public Template<EnemySoul>? enemySoul;
    public Template? minibossEnemyTeleport, minibossEnemySpawnWave;

    public static EffectsReferences Loaded => ContentLibrary.Game.One<EffectsReferences>();
}
