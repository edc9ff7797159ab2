/*
 * Listens for changes of inventory and equipment, and counts the label from the number last
 * written to the present combat power. OnChanged either opens the card, which starts counting once
 * it has appeared, or updates an open one. While popups are open changes are passed over, and the
 * end of the popup queue calls OnChanged to catch up. The count and the delayed hiding both belong
 * to labelCombatPower, so stopping its tweens cancels both.
 */
namespace Game;

/// <summary>Appears when the combat power has changed, and counts to the new number. It waits while a popup is open.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class TotalCombatPowerPopover : UIPopover
{
    const float CountDelay = 0.25f, CountSeconds = 0.75f, StaysAfterCount = 0.5f, StaysUnchanged = 0.75f;

    /// <summary>
    /// The first is the number on the label, the second the one it should reach. They differ while
    /// a count is waiting or running.
    /// </summary>
    int shownCombatPower = -1, combatPower = -1;

    bool IsOnKit => director.GetPanel<MenuViewer>() is { IsVisible: true } menu && menu.GetCurrentView() is MenuViewInventory;

    protected override void OnSetup()
    {
        // Starts from the present power, so that the first real change is compared with it and not
        // with -1.
        combatPower = GameUtils.GetCombatPower();
        SetLabel(animated: false);
        // The engine calls Destroyed only for objects that have been active.
        Object.Active = true;
        var items = ItemController.Instance!;
        items.inventory.OnInventoryChanged += OnChanged;
        items.equipment.OnEquipmentChanged += OnChanged;
        director.OnPopupQueueUpdate += OnPopupQueueUpdated;
    }

    protected override void Destroyed()
    {
        // The controller can be gone before this object, and then there is nothing to unsubscribe
        // from.
        if (ItemController.Instance is not { } items) return;
        items.inventory.OnInventoryChanged -= OnChanged;
        items.equipment.OnEquipmentChanged -= OnChanged;
    }

    protected override void LateFrame()
    {
        // Keeps the card at the agent's feet.
        card.AnchoredPosition = new(0, Raised - (SceneReferences.PortraitView?.feet ?? 0.5f) * Screen.Height);
        // The page with the agent's kit shows the total itself. The card then shows only the change, also if the player leaves that page.
        if (IsOnKit) total.Active = false;
        // With neither part to show, the empty card would remain, for example on the kit page when
        // nothing has changed.
        card.Object.Active = change.Active || total.Active;
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        ShowChange();
    }

    public override void OnShowFinished()
    {
        base.OnShowFinished();
        SetLabel(animated: true);
    }

    public void SetLabel(bool animated)
    {
        // Also cancels a hiding that is already due, so that the card does not vanish during a new
        // count.
        Tween.Kill(labelCombatPower);
        if (!animated || combatPower == shownCombatPower)
        {
            change.Active = false;
            Write(combatPower);
            if (animated) HideAfter(StaysUnchanged);
            return;
        }
        // Starts at the number on the label. A count to 1100 that is interrupted at 1040 goes on
        // from 1040 to the new target.
        Tween.Value(labelCombatPower, (float)shownCombatPower, combatPower, CountSeconds, number =>
        {
            Write((int)MathF.Round(number));
            SceneReferences.MenuSounds.countCombatPower?.Play(1);
        }).After(CountDelay).RealTime().Then(() => HideAfter(StaysAfterCount));
    }

    void OnChanged()
    {
        // Many changes to the inventory leave the combat power as it was. Those during a popup are
        // not lost, because combatPower stays old and the difference is found later.
        if (director.GetOpenPopupCount() > 0 || combatPower == GameUtils.GetCombatPower()) return;
        if (!IsInteractable)
        {
            // Show calls ShowChange itself, and OnShowFinished starts the count, so nothing more
            // is needed here.
            Show(withAnimation: true);
            return;
        }
        ShowChange();
        SetLabel(animated: true);
    }

    void OnPopupQueueUpdated(int count)
    {
        if (count == 0) OnChanged();
        if (count == 0 || !IsInteractable) return;
        // A popup has opened over the card. The final number is written at once, which also stops
        // the count, before the card goes.
        SetLabel(animated: false);
        Hide(withAnimation: false);
    }

    void ShowChange()
    {
        // Measured from the last target, not from the number on the label. Gains of 50 and then 30
        // show +50 and then +30, even if the first count has not ended.
        var gained = GameUtils.GetCombatPower() - combatPower;
        combatPower += gained;
        var isMore = gained > 0;
        Tween.Kill(labelCombatPower);
        total.Active = true;
        change.Active = gained != 0;
        arrow.Sign = isMore ? Sign.Up : Sign.Down;
        arrow.Color = labelCombatPowerChange.Color = isMore ? Theme.Better : Theme.Worse;
        labelCombatPowerChange.Text = $"{(isMore ? "+" : "-")}{GameUtils.FormatGroupedNumber(Math.Abs(gained))}";
    }

    void Write(int number)
    {
        // Kept up to date at each step of a count, so that the next one can start from here.
        shownCombatPower = number;
        labelCombatPower.Text = GameUtils.FormatGroupedNumber(number);
    }

    void HideAfter(float seconds) => Tween.Delay(labelCombatPower, seconds, () => Hide(withAnimation: true)).RealTime();
}
