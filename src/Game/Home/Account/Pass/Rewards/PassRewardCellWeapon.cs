namespace Game;

/// <summary>
/// A weapon as a reward of the season pass. The player gets the next weapon from the selected world's list of guaranteed weapons.
/// After the end of the list, the weapon is random.
/// </summary>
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
