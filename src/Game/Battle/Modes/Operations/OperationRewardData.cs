namespace Game;

/// <summary>What the wheels of operations are filled with.</summary>
[ContentOf("catalogues/operation-rewards.json")]
public class OperationRewardData
{
    /// <summary>One for each difficulty.</summary>
    public List<GambleRewardData> gamble = [];

    public int gambleRewardCount;

    /// <summary>On the wheel, of every prize but the best.</summary>
    public int averageRewardWeight = 50;

    public GambleRewardData? GetGambles(OperationDifficulty difficulty) => gamble.Find(entry => entry.difficulty == difficulty);
}
