namespace Game;

public sealed partial class BoostReference
{
    public struct BoostSlot
    {
        public BoostType type;

        /// <summary>The rarity of the boost, from 0 up. Rarer boosts are stronger.</summary>
        public int rarity;
    }
}
