namespace Game;

public sealed partial class BoostReference
{
    /// <summary>A boost of the lift's wheel.</summary>
    public struct BoostSlot
    {
        public BoostType type;

        /// <summary>From 0 up. The higher, the better.</summary>
        public int rarity;
    }
}
