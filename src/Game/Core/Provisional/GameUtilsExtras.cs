/*
 * Builds a rarity's text key from its lower-case enum name, and draws random values from a range.
 */
namespace Game;

public static partial class GameUtils
{
    public static string GetRarityName(Rarity rarity) => LocalizedUIText.GetString("rn_" + rarity.ToString().ToLowerInvariant());

    public static float GetRandom(this RandomizedValue range) => range.Evaluate(RandomSource.Value);
}
