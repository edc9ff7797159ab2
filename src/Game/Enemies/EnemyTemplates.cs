namespace Game;

/// <summary>What every kind of enemy is made of.</summary>
public static class EnemyTemplates
{
    static readonly PerProcess<Dictionary<EnemyType, Template<Enemy>>> templates = new();

    public static Template<Enemy> Get(EnemyType type)
    {
        if (templates.Value.TryGetValue(type, out var known)) return known;
        return templates.Value[type] = new(type.ToString(), static () =>
        {
            var root = new SceneObject();
            root.Add<Enemy>();
            return root;
        });
    }
}
