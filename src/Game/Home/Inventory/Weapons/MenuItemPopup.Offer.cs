namespace Game;

/// <param name="OnBuy">takes the price and gives the weapon</param>
public sealed record WeaponOffer(PriceCurrency PriceType, int Price, Action OnBuy);

// The card of a weapon that is a prize or for sale. It has no upgrade button.
public sealed partial class MenuItemPopup
{
    WeaponOffer? offer;

    public static void OpenForPurchase(ItemWeapon weapon, WeaponOffer offer) => Open(weapon, isOwned: false, offer);

    void SetupForPreview(ItemWeapon weapon)
    {
        SetupForItem(weapon, fullRefresh: true, animateBonuses: false);
        weaponPreview.SetupForPurchase();
        lockButton.Object.Active = scrapButton.Object.Active = false;
        compareButton.Object.Active = IsMenuOpen;
        bottomVisuals.Object.Active = offer != null;
        if (offer != null) bottomVisuals.SetupForPurchase(offer.PriceType == PriceCurrency.CASH, offer.Price);
    }

    public void OnBuyButton()
    {
        if (offer is not { } bought) return;
        if (CurrencyWallet.Get(bought.PriceType) < bought.Price)
        {
            GotoShopPopup.Refuse(weaponPreview.rankParent, bought.PriceType);
            return;
        }
        offer = null;
        bought.OnBuy();
        Hide(withAnimation: true);
    }
}
