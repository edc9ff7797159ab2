/*
 * Switches the card between two modes. Setup shows the button for the weapon's next upgrade step
 * and fills in its price, while SetupForPurchase hides those parts and shows the buy button. Both
 * set the visibility of the same parts, so they can follow each other in either order and the last
 * call wins.
 */
namespace Game;

/// <summary>The lower part of a weapon's card, where the player upgrades or buys the weapon.</summary>
public sealed partial class WeaponPopupBottom : Component
{
    public void Setup(ItemWeapon weapon)
    {
        var (step, isMax) = (weapon.GetNextUpgradeType(), weapon.IsMaxUpgraded());
        maxUpgradeReachedRect.Object.Active = isMax;
        upgradeButton.Object.Active = !isMax && step == UpgradeType.REGULAR;
        rankUpButton.Object.Active = !isMax && step == UpgradeType.RANK;
        limitBreakButton.Object.Active = !isMax && step == UpgradeType.LIMIT_BREAK;
        // A limit break shows its price in a popup of its own, so the row would be out of place on
        // that step.
        upgradeRequirements.Object.Active = !isMax && step != UpgradeType.LIMIT_BREAK;
        buyButton.Object.Active = false;
        upgradeButton.SetLook(weapon.HasUpgradeRequirements() ? ButtonLook.Pay : ButtonLook.Off);
        rankUpButton.SetLook(weapon.HasUpgradeRequirements() ? ButtonLook.Go : ButtonLook.Off);

        var category = weapon.GetCategory();
        // Scrap is counted per weapon category, so the goods are replaced for each weapon. The
        // held amount below is read for the same category.
        scrapBlock.Goods = new() { type = LootType.WEAPON_SCRAP, scrapType = category };
        var price = weapon.GetStepPrice();
        cashBlock.Setup(CurrencyWallet.GetCash(), price.cashPrice, showHeld: false);
        scrapBlock.Setup(CurrencyWallet.Get(category), price.scrapPrice, showHeld: true);
        wrenchesBlock.Setup(CurrencyWallet.GetWrenches(), price.wrenchPrice, showHeld: true);
    }

    public void SetupForPurchase(bool isCash, int price)
    {
        foreach (var step in (Component[])[upgradeRequirements, maxUpgradeReachedRect, upgradeButton, rankUpButton, limitBreakButton])
            step.Object.Active = false;
        buyButton.Object.Active = true;
        // A price below 1 means free. A price of 0 in gems gives the Pay look, the texts for "get"
        // and "free", and no currency icon.
        buyButton.SetLook(isCash || price < 1 ? ButtonLook.Pay : ButtonLook.Gems);
        buyButton.Pays(isFree: price < 1);
        buyLabel.Text = LocalizedUIText.GetString(price < 1 ? "get" : "buy");
        buyPrice.Text = price < 1 ? LocalizedUIText.GetString("free") : GameUtils.FormatGroupedNumber(price);
        priceIcon.Icon = Icon.Of(isCash ? "Cash" : "Gems");
        priceIcon.Object.Active = price > 0;
    }
}
