namespace Game;

/// <summary>The possible prizes on the wheels of operations.</summary>
[ContentOf("catalogues/operation-rewards.json")]
public class OperationRewardData
{
    public List<GambleRewardData> gamble = [];

    public int gambleRewardCount;

    /// <summary>The weight of every prize except the best.</summary>
    public int averageRewardWeight = 50;

    public GambleRewardData? GetGambles(OperationDifficulty difficulty) => gamble.Find(entry => entry.difficulty == difficulty);
}
