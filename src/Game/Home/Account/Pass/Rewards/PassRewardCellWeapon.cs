namespace Game;

/// <summary>A reward of the season pass: a weapon that the selected world promises, or a random one if none is left.</summary>
public sealed class PassRewardCellWeapon : PassRewardCell
{
    public static readonly Template<PassRewardCellWeapon> Template = Cell<PassRewardCellWeapon>();

    protected override PassRewardType Type => PassRewardType.WEAPON;

    Rarity Rarity => reward.weapon.rarity;

    protected override Icon Picture => Icon.OfWeapon("AKM", Rarity);
    protected override string Words => GameUtils.GetRarityName(Rarity);
    protected override GoodsLook Look => new(RarityLook.Of(Rarity).Light, RarityLook.Of(Rarity).Deep);

    protected override void OnAttemptClaim()
    {
        var level = Math.Max(reward.weapon.itemLevel, Account.GetMaxClearedEnemyLevel());
        if (LootGenerator.GenerateItemWeapon(Rarity, level, useGuaranteedOrder: true) is not { } weapon) return;
        Claim(new LootElement { type = LootType.WEAPON, weapon = weapon, amount = 1 });
        ItemController.Instance!.inventory.RaiseInventoryChanged();
        MenuItemPopup.OpenForPreview(weapon);
    }
}
