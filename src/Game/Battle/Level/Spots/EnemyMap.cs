namespace Game;

/// <summary>The kinds of enemies in each category.</summary>
[ContentOf("catalogues/enemy-map.json")]
public sealed class EnemyMap
{
    public List<Trade> trades = [];

    public sealed class Trade
    {
        public EnemyCategory category;

        /// <summary>Add new enemies at the end. If the order changes, the same random seed gives other enemies.</summary>
        public List<EnemyType> types = [];
    }

    public static EnemyMap Loaded => ContentLibrary.Game.One<EnemyMap>();

    public Template<Enemy> GetTemplate(EnemyType type) => EnemyTemplates.Get(type);

    /// <summary>Lists the enemies of every category in the mask, from the last category to the first.</summary>
    public IReadOnlyList<EnemyType> GetTypes(EnemyCategory mask)
    {
        if (BitOperations.PopCount((uint)mask) <= 1) return TypesOf(mask);
        var types = new List<EnemyType>();
        for (var left = (uint)mask; left != 0;)
        {
            var bit = HighestBit(left);
            types.AddRange(TypesOf((EnemyCategory)bit));
            left -= bit;
        }
        return types;
    }

    public EnemyCategory GetCategory(EnemyType type) => trades.Find(trade => trade.types.Contains(type))?.category ?? EnemyCategory.None;

    public static uint HighestBit(uint bits) => bits == 0 ? 0 : 1u << BitOperations.Log2(bits);

    List<EnemyType> TypesOf(EnemyCategory category) => trades.Find(trade => trade.category == category)?.types
        ?? throw new KeyNotFoundException($"No enemies belong to {category}.");
}
