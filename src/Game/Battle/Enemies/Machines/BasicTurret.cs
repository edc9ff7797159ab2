/*
 * Fires from two barrels in turn: spawnPointIndex picks the muzzle for a shot, and the OnFire
 * handler recoils that barrel before it switches to the other.
 */
namespace Game;

/// <summary>A turret with two barrels that fire alternately.</summary>
public sealed class BasicTurret : ShootingTurret
{
    readonly (SceneObject Barrel, SceneObject SpawnPoint)[] sides = new (SceneObject, SceneObject)[2];
    int spawnPointIndex;

    public override SceneObject GetBulletSpawnTransform(int shotIndex) => sides[spawnPointIndex].SpawnPoint;

    protected override void Created()
    {
        base.Created();
        foreach (var (side, name) in ((int, string)[])[(0, "leftbarrel"), (1, "rightbarrel")])
            sides[side] = (machine.Part(name), machine.EndOf(machine.Part(name)));
    }

    protected override void Started()
    {
        base.Started();
        attackModule!.OnFire += () =>
        {
            Recoil(sides[spawnPointIndex].Barrel, 0.05f, 0.2f);
            // The recoil above must read the index before it flips from 0 to 1 or back.
            spawnPointIndex = 1 - spawnPointIndex;
        };
    }
}
