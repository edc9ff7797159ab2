/*
 * Shows the wallet's totals and, for loot collected in a stage, a note of the gain. Loot and
 * changes of the wallet arrive as two separate events, and both end in UpdateAllValues, which
 * reads the totals anew instead of adding to them. Place runs on each Show and whenever the window
 * is resized while the header is enabled.
 */
namespace Game;

/// <summary>The player's cash and gems, shown during a run and at its end.</summary>
[KnownIn(SceneKind.Game, Side = UIDirector.HeaderSide.RIGHT)]
public sealed partial class HeaderCurrency : UIHeader
{
    public override void Show(bool withAnimation, bool popover)
    {
        base.Show(withAnimation, popover);
        Place();
        UpdateAllValues(animated: false);
    }

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    /// <summary>
    /// Switches off the parent, so that the whole counter goes and not just its number.
    /// </summary>
    public void ShowCash(bool shown) => cashText.Rect.Parent!.Object.Active = shown;

    public void UpdateAllValues(bool animated)
    {
        UpdateValueGems(animated);
        UpdateValueCash(animated);
    }

    public void UpdateValueCash(bool animated) => cashText.Set(CurrencyWallet.GetCash(), animated);

    public void UpdateValueGems(bool animated) => gemText.Set(CurrencyWallet.GetGems(), animated);

    protected override void Created()
    {
        if (SceneReferences.DropController is { } drops) drops.OnLootCollected += DropController_OnLootCollected;
        CurrencyWallet.OnCurrenciesChanged += CurrencyWallet_OnCurrenciesChanged;
    }

    /// <summary>
    /// The event is static and outlives this header, so without this line it would still call the
    /// destroyed header.
    /// </summary>
    protected override void Destroyed() => CurrencyWallet.OnCurrenciesChanged -= CurrencyWallet_OnCurrenciesChanged;

    protected override void Enabled() => Screen.Resized += Place;

    protected override void Disabled() => Screen.Resized -= Place;

    void DropController_OnLootCollected(LootElement loot)
    {
        if (!IsVisible) return;
        if (loot.type == LootType.CASH) cashGained.Add(loot.amount);
        if (loot.type == LootType.GEMS) gemsGained.Add(loot.amount);
        // During a stage, CurrencyWallet.Save doesn't raise OnCurrenciesChanged.
        UpdateAllValues(animated: true);
    }

    void CurrencyWallet_OnCurrenciesChanged()
    {
        // A change that comes while the counters are held is not queued. The next update shows it,
        // because it reads the full totals.
        if (IsVisible && !MoneyCounters.AreHeld) UpdateAllValues(animated: true);
    }
}
