namespace Game;

public sealed partial class BoostReference
{
    public struct BoostSlot
    {
        public BoostType type;

        /// <summary>From 0 up. The higher, the better.</summary>
        public int rarity;
    }
}
