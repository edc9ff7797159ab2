/*
 * Opens the VIP popup, keeps it up to date and starts purchases. Init alone decides what is
 * visible, and it runs on Show, on regained focus, when the purchaser gets ready and when the
 * timer ends, so it must stay repeatable. A click on a pass goes through OnBuy to Purchaser, and a
 * successful purchase hides the popup.
 */
namespace Game;

/// <summary>Explains what VIPs get, and sells two passes. VIPs see how long their pass still lasts.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class VipPopup : DialogPopup
{
    const int MonthDays = 30;

    VipPass[] Passes => [passShort, passLong];

    public static void Open() => SceneReferences.UIDirector?.PrependPopup<VipPopup>();

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        SceneReferences.MenuSounds.vipPopupSeq?.Play();
        Init();
    }

    public override void Hide(bool withAnimation)
    {
        base.Hide(withAnimation);
        SceneReferences.MenuSounds.vipPopupSeq?.StopAll();
    }

    /// <summary>
    /// Prices are read again once the purchaser is ready. Disabled removes the same handler, so
    /// repeated enabling does not stack up calls.
    /// </summary>
    protected override void Enabled() => Purchaser.OnPurchaserInitialized += Init;

    protected override void Disabled() => Purchaser.OnPurchaserInitialized -= Init;

    protected override void FocusChanged(bool focused)
    {
        if (focused && Object.ActiveInTree) Init();
    }

    void Init()
    {
        var isActive = Vip.IsActive();
        (activeBlock.Object.Active, buttonBlock.Object.Active) = (isActive, !isActive);
        if (isActive)
        {
            activeTimer.Show(Vip.GetSecondsRemaining());
            return;
        }
        // Anyone whose biggest purchase type is not WEEK is offered month and year; the others get
        // week and month.
        if (Vip.GetBiggestVipPurchaseType() != VipPurchaseType.WEEK)
        {
            passShort.Show(ProductIds.VipMonthPass, MonthDays);
            passLong.Show(ProductIds.VipYearPass, 365);
            return;
        }
        // The discount is only for players who have never bought VIP; the full week pass goes
        // along as the later price.
        if (Vip.HasVipBeenPurchased()) passShort.Show(ProductIds.VipWeekPass, 7);
        else passShort.Show(ProductIds.VipWeekDiscountPass, 7, usual: ProductIds.VipWeekPass);
        passLong.Show(ProductIds.VipMonthPass, MonthDays);
    }

    /// <summary>
    /// The answer can arrive after the popup was destroyed or closed, hence the checks before Hide.
    /// A failed purchase leaves the popup open for another try.
    /// </summary>
    public void OnBuy(int index) => Purchaser.BuyProduct(Passes[index].Product, bought =>
    {
        if (bought && this.Exists() && IsInQueue) Hide(withAnimation: true);
    });

    public void OnCloseButton() => Hide(withAnimation: true);
}
