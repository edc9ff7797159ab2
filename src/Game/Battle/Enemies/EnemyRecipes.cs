namespace Game;

/// <summary>Builds a soldier's object with its basic components. <see cref="EnemyTemplates"/> adds the body, the weapon and the settings.</summary>
[Recipes]
public static class EnemyRecipes
{
    public static SceneObject Soldier() => Build<Soldier>();

    public static SceneObject SoldierMelee() => Build<SoldierMelee>();

    public static SceneObject SoldierArcher() => Build<SoldierArcher>();

    public static SceneObject SoldierGrenadier() => Build<SoldierGrenadier>();

    static SceneObject Build<T>() where T : Enemy, new()
    {
        var root = new SceneObject { Layer = Layers.Fighter };
        root.Add<Walker>();
        root.Add<CapsuleCollider>();
        var enemy = root.Add<T>();
        enemy.attackModule = root.Add<AttackModule>();
        enemy.modsVisuals = root.Add<ModificationVisual>();
        root.Add<ActorHitAnimator>();
        root.Add<EnemyPatrol>();
        root.Add<EnemyDetection>();
        return root;
    }
}
