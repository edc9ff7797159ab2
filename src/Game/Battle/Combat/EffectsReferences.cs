namespace Game;

/// <summary>Effects that bonuses and minibosses cause in a fight.</summary>
[ContentOf("catalogues/effects-references.json")]
public sealed class EffectsReferences
{
    public Template? freezeOnKillNova;
    public Template? stunOnKillNova;
    public Template? zapElectricityOnKill;
    public Template? explodingBullets;

    /// <summary>With a certain bonus, killed enemies can burst into these shots. The shots hurt other enemies.</summary>
    public Template<BasicProjectile>? bloodBlastSpawner;

    /// <summary>A hoop that flies from a miniboss to a free spot. There a hole opens in the ground, and a new enemy climbs out.</summary>
    public Template<EnemySoul>? enemySoul;

    /// <summary>Shown where the new enemy climbs out of the hole.</summary>
    public Template? minibossEnemyTeleport;

    /// <summary>Shown at the miniboss when it calls new enemies.</summary>
    public Template? minibossEnemySpawnWave;

    public static EffectsReferences Loaded => ContentLibrary.Game.One<EffectsReferences>();
}
