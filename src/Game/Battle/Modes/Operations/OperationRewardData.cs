namespace Game;

/// <summary>The prizes that can be on the wheel after an operation.</summary>
[ContentOf("catalogues/operation-rewards.json")]
public class OperationRewardData
{
    public List<GambleRewardData> gamble = [];

    public int gambleRewardCount;

    /// <summary>The weight of each prize except the best. The wheel stops more often at a prize with a higher weight.</summary>
    public int averageRewardWeight = 50;

    public GambleRewardData? GetGambles(OperationDifficulty difficulty) => gamble.Find(entry => entry.difficulty == difficulty);
}
