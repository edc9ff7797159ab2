namespace Game;

/// <summary>A reward of the season pass: a chest, which opens as soon as the player takes it.</summary>
public sealed class PassRewardCellChest : PassRewardCell
{
    public static readonly Template<PassRewardCellChest> Template = Cell<PassRewardCellChest>();

    protected override PassRewardType Type => PassRewardType.CHEST;
    protected override Icon Picture => Icon.Of(Config.look);
    protected override string Words => Config.title;
    protected override GoodsLook Look => GoodsLook.Chests;

    ChestConfigData Config => Database.GetChestDataForQuality(reward.chestId)!;

    ChestController.ChestData Chest => new() { quality = reward.chestId, difficultyLevel = Index };

    protected override void OnAttemptClaim()
    {
        AnalyticsEvents.SendEvent_chest_obtained(reward.chestId.ToString(), "pass");
        var chests = SceneReferences.ChestController!;
        // The weapons' level depends on the player's progress in battle. All other loot depends on the reward's level in the pass.
        var list = chests.GetRewardsForChestQuality(reward.chestId, Index, Index - Account.GetMaxClearedEnemyLevel(), allowZeroLevel: true);
        var director = SceneReferences.UIDirector!;
        director.GetPopup<ChestOpenPopup>()!.Setup(Chest, list, grant: true);
        chests.AddChestOpened(reward.chestId);
        Claim();
        director.PrependPopup<ChestOpenPopup>();
    }

    protected override void OnLockedClicked()
    {
        base.OnLockedClicked();
        ChestInfoPopup.OpenPass(Chest, showPurchase: IsPaid);
    }
}
