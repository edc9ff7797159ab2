namespace Game;

/// <summary>The possible prizes on the wheels of operations.</summary>
[ContentOf("catalogues/operation-rewards.json")]
public class OperationRewardData
{
    /// <summary>The prizes for each difficulty.</summary>
    public List<GambleRewardData> gamble = [];

    public int gambleRewardCount;

    /// <summary>The weight of every prize on the wheel but the best one.</summary>
    public int averageRewardWeight = 50;

    public GambleRewardData? GetGambles(OperationDifficulty difficulty) => gamble.Find(entry => entry.difficulty == difficulty);
}
