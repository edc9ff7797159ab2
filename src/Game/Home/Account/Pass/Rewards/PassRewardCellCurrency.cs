namespace Game;

/// <summary>Shows a reward of the season pass that is an amount of goods, such as cash, tools or raid tickets.</summary>
public sealed class PassRewardCellCurrency : PassRewardCell
{
    const int MostFlying = 30;

    public static readonly Template<PassRewardCellCurrency> Template = Cell<PassRewardCellCurrency>();

    protected override PassRewardType Type => PassRewardType.LOOT;
    protected override Icon Picture => Icon.Of(reward.loot);
    protected override string Words => GameUtils.FormatGroupedNumber(reward.loot.amount);
    protected override GoodsLook Look => GoodsLook.Of(reward.loot.type)!;

    /// <summary>Claims every reward of this kind that is ready, not only the one that the player tapped.</summary>
    protected override void OnAttemptClaim()
    {
        foreach (var cell in owner.Cells.OfType<PassRewardCellCurrency>().Where(static cell => cell.IsClaimable).ToList())
            cell.Take(cell.IsInSight(owner.scroll.View) ? cell.Rect : this.Rect);
    }

    void Take(Rect from)
    {
        FlyingUIElement.SpawnRectTransform(reward.loot, from, MostFlying);
        Claim(reward.loot);
    }
}
