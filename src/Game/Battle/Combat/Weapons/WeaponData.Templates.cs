namespace Game;

public sealed partial class WeaponData
{
    const string UsualBullet = "Bullet";

    /// <summary>Returns the projectile for this rarity. If the weapon's list of projectiles is too short, returns the last one.</summary>
    public Template GetProjectileTemplate(Rarity rarity) =>
        Find(projectilePrefabs.Count > 0 ? projectilePrefabs[Math.Clamp((int)rarity, 0, projectilePrefabs.Count - 1)] : null) ?? Find(UsualBullet)!;

    public Template? GetShotEffect() => Find(shootFX);

    public Template? GetShellTemplate() => Find(shellPrefab);

    public Template? GetMeleeHitEffect() => Find(meleeHitFX);

    /// <summary>Returns the template of the weapon's model, or null if it has none.</summary>
    /// <param name="detail">how finely the model is built: 1 for the battle, more for a view from near</param>
    public Template? GetWeaponTemplate(Rarity rarity, float detail = 1) => look.Length == 0 ? null
        : Weapon.Templates.GetOrAdd((id, rarity, detail),
            static (key, data) => new Template($"{key.Id} {key.Rarity}", () => Weapon.Build(data, key.Rarity, key.Detail)), this);

    static Template? Find(string? name) => name == null ? null : ContentLibrary.Game.Template(name);
}
