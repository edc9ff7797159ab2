namespace Game;

public static partial class Account
{
    /// <summary>What the balance says of careers.</summary>
    public struct Config
    {
        public int starting_gems;
    }

    public static Config GetConfig() => new() { starting_gems = Math.Max(0, Corvane.gameConfig.account_starting_gems) };
}
