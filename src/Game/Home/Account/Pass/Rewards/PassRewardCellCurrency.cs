namespace Game;

/// <summary>Money and materials.</summary>
public sealed class PassRewardCellCurrency : PassRewardCell
{
    const int MostFlying = 30;

    public static readonly Template<PassRewardCellCurrency> Template = Cell<PassRewardCellCurrency>();

    protected override PassRewardType Type => PassRewardType.LOOT;
    protected override Icon Picture => Icon.Of(reward.loot);
    protected override string Words => GameUtils.FormatGroupedNumber(reward.loot.amount);
    protected override GoodsLook Look => GoodsLook.Of(reward.loot.type)!;

    protected override void OnAttemptClaim()
    {
        if (reward.loot.type == LootType.CASH) FlyingUIElement.SpawnRectTransform(FlyingKind.CASH, reward.loot.amount, this.Rect, MostFlying);
        if (reward.loot.type == LootType.GEMS) FlyingUIElement.SpawnRectTransform(FlyingKind.GEMS, reward.loot.amount, this.Rect, MostFlying);
        Claim(reward.loot);
    }
}
