/*
 * Lets the player see any offered outfit on the podium before owning it. The field tried holds the
 * outfit being looked at, and the buttons act on it for the current agent. A tap on a cell changes
 * tried, the three ways of paying all end in UnlockSkin, and Refresh derives cells, title, prices
 * and buttons from the two fields and the inventory. Setup must run before Show, which sets tried
 * and fills the grid.
 */
namespace Game;

/// <summary>Here the player buys outfits for the agent on the podium, and chooses which one the agent wears.</summary>
public sealed partial class AgentPanelSkinsCover : AgentPanelCover
{
    const string Source = "unlock_skin";
    const float SpringSeconds = 0.5f;

    Agent agent = null!;
    /// <summary>
    /// Null until Show, which starts with the worn outfit. It differs from the worn one as long as
    /// the player is only trying.
    /// </summary>
    SkinData? tried;

    static MenuSounds Sounds => SceneReferences.MenuSounds;

    static Inventory Inventory => ItemController.Instance!.inventory;

    public override void Setup(Agent shown) => agent = shown;

    public override void Show()
    {
        base.Show();
        tried = agent.GetSkinData();
        ShowOutfits();
        Sounds.outfitsOpen?.Play();
    }

    public override void Hide()
    {
        base.Hide();
        owner.OnSkinsCoverClose();
        Sounds.outfitsClose?.Play();
    }

    public void OnSkinCellClicked(AgentSkinCell cell)
    {
        Sounds.outfitsClick?.Play();
        // Compared before tried is overwritten. The worn outfit counts as tried from the start, so
        // a first tap on it is already a second one, and OnSelectButton then does nothing.
        var isSecondTap = tried == cell.Skin;
        tried = cell.Skin;
        // A temporary agent with the tried outfit goes to the podium, so the player's own agent
        // stays as it is.
        TryOn(new() { agentId = agent.agentId, selectedSkin = tried.id, level = agent.level });
        Refresh();
        if (isSecondTap) OnSelectButton();
    }

    public void OnSelectButton()
    {
        // The second tap on a cell also comes here for outfits that are locked or already worn,
        // and both must be turned away.
        if (!Inventory.IsSkinUnlocked(tried!.id) || IsWorn(tried)) return;
        Wear();
        Sounds.outfitsSelect?.Play();
    }

    public void OnUnlockGemsButton()
    {
        // MayBuy stands first, so no payment is attempted for an outfit that is owned or sold in
        // another way.
        if (MayBuy(SkinUnlockType.GEMS) && GemPayment.TryPay(buttonUnlock_Gems, tried!.unlockPrice, Source)) UnlockSkin();
    }

    public void OnUnlockCashButton()
    {
        if (!MayBuy(SkinUnlockType.CASH)) return;
        // The exact price is enough: 500 in cash buys an outfit for 500.
        if (CurrencyWallet.GetCash() < tried!.unlockPrice)
        {
            GotoShopPopup.Refuse(buttonUnlock_Cash, PriceCurrency.CASH);
            return;
        }
        LootElement.Remove(new() { type = LootType.CASH, amount = tried.unlockPrice, source = Source });
        UnlockSkin();
    }

    public void OnUnlockRealMoneyButton()
    {
        if (!MayBuy(SkinUnlockType.REAL_MONEY)) return;
        // The player may look at something else before the store answers.
        var (buyer, skin) = (agent, tried!);
        Purchaser.BuyProduct(skin.purchaseId, bought =>
        {
            if (!bought || !this.Exists() || agent != buyer) return;
            // UnlockSkin works on tried, which may have moved to another outfit by now, so the
            // bought one is put back first.
            tried = skin;
            UnlockSkin();
        });
    }

    public void OnVipButton()
    {
        if (ServerClock.IsSynchronised) VipPopup.Open();
        else NoInternetPopover.Open();
    }

    /// <summary>
    /// An outfit has a single unlockType, so this holds for one way at most, and for none once the
    /// outfit is owned.
    /// </summary>
    bool MayBuy(SkinUnlockType way) => tried!.unlockType == way && !Inventory.IsSkinUnlocked(tried.id);

    bool IsWorn(SkinData skin) => agent.GetSkinData() == skin;

    void UnlockSkin()
    {
        // Comes before Wear, whose Refresh asks the inventory who owns what and would otherwise
        // still offer the price.
        Inventory.UnlockSkin(tried!.id, raise: true);
        Wear();
        PointToTried();
        AgentSkinUnlockedPopup.Open(agent.agentId, tried.id);
    }

    void Wear()
    {
        Inventory.SelectSkin(agent.agentId, tried!.id, raise: true);
        CloudController.SetDirtyOffline(true);
        TryOn(agent);
        owner.Preview.GetAnimator()!.SetTrigger("LevelUpSimple");
        Refresh();
    }

    static void TryOn(Agent dressed) => SceneReferences.Podium!.Invite(dressed);

    /// <summary>
    /// Owned outfits stay listed even if they are no longer available. Others need to be available
    /// and have one of the four ways named here.
    /// </summary>
    bool IsOffered(SkinData skin) => Inventory.IsSkinUnlocked(skin.id)
        || skin is { available: true, unlockType: SkinUnlockType.GEMS or SkinUnlockType.CASH or SkinUnlockType.REAL_MONEY or SkinUnlockType.VIP };

    void ShowOutfits()
    {
        skinsParent.ShowCells([.. agent.GetData()!.skins.Where(IsOffered)], AgentSkinCell.Template, (cell, skin) => cell.Setup(this, agent, skin));
        // Setup gives the cells only what stays the same. Their frame, tick and lock come from
        // this call.
        Refresh();
        skinsParent.Rebuild();
        PointToTried();
    }

    void PointToTried()
    {
        var cell = skinsParent.Object.AllInChildren<AgentSkinCell>().Find(cell => cell.Skin == tried);
        if (cell != null) GetInParents<KeyFocus>()?.PointTo(cell.background.Get<Button>()!);
    }

    public void Refresh()
    {
        foreach (var cell in skinsParent.Object.AllInChildren<AgentSkinCell>())
            cell.UpdateState(tried, IsWorn(cell.Skin), Inventory.IsSkinUnlocked(cell.Skin.id));
        title.Text = LocalizedUIText.GetString(tried!.titleKey);
        labelPrice_Gems.Show(PriceCurrency.GEMS, tried.unlockPrice);
        labelPrice_Cash.Show(PriceCurrency.CASH, tried.unlockPrice);
        if (tried.unlockType == SkinUnlockType.REAL_MONEY) labelPrice_RealMoney.ShowStorePrice(tried.purchaseId);
        var isOwned = Inventory.IsSkinUnlocked(tried.id);
        // A worn outfit shows the label, an owned one the select button, and a locked one the
        // button of its way to unlock.
        Offer(buttonSelected, IsWorn(tried));
        Offer(buttonSelect, isOwned && !IsWorn(tried));
        Offer(buttonUnlock_Gems, MayBuy(SkinUnlockType.GEMS));
        Offer(buttonUnlock_Cash, MayBuy(SkinUnlockType.CASH));
        Offer(buttonUnlock_RealMoney, MayBuy(SkinUnlockType.REAL_MONEY));
        Offer(buttonVip, MayBuy(SkinUnlockType.VIP));
    }

    static void Offer(Component button, bool isThere)
    {
        // Refresh runs often. Without this test a button that is already there would grow in again
        // each time.
        if (button.Object.Active == isThere) return;
        button.Object.Active = isThere;
        if (isThere) button.Object.GrowIn(SpringSeconds).With(Theme.Spring);
    }
}
