namespace Game;

public sealed partial class BoostReference
{
    /// <summary>A boost that was won for a floor, as it is stored.</summary>
    public struct BoostSlot
    {
        public BoostType type;

        /// <summary>How good the boost is, from 0 up.</summary>
        public int rarity;
    }
}
