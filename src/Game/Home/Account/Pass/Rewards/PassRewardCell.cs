/*
 * Holds the state and the claiming rules that all kinds of pass reward share, while subclasses
 * supply picture, words, look and the way of claiming. Setup binds a cell to a reward, a level and
 * a column; claimed and locked are then asked of PassController each time, not stored. A tap goes
 * to OnClicked, which either reacts to the lock or calls OnAttemptClaim. Subclasses finish through
 * Claim, at once or from a popup's callback.
 */
namespace Game;

/// <summary>Shows one reward of the season pass. The player taps the cell to take the reward.</summary>
public abstract partial class PassRewardCell : Component
{
    const float LockFalls = 260, LockSeconds = 0.45f;

    public PassPanel owner = null!;

    protected PassData.PassReward reward = null!;

    /// <summary>The level of the season pass that gives this reward.</summary>
    public int Index { get; internal set; }

    public bool IsPaid { get; private set; }

    public bool IsClaimed => IsPaid ? PassController.IsPaidRewardClaimed(Index) : PassController.IsFreeRewardClaimed(Index);

    public bool IsLocked => !(IsPaid ? PassController.IsPaidRewardAvailable(Index) : PassController.IsFreeRewardAvailable(Index));

    public bool IsClaimable => !IsClaimed && !IsLocked;

    protected abstract PassRewardType Type { get; }

    protected abstract Icon Picture { get; }

    /// <summary>The text beside the picture: a number, or at most two words.</summary>
    protected abstract string Words { get; }

    protected abstract GoodsLook Look { get; }

    /// <summary>
    /// Returns null for a kind without a cell; the list logs this and skips the level.
    /// </summary>
    public static Template? GetTemplate(PassRewardType type) => type switch
    {
        PassRewardType.CHEST => PassRewardCellChest.Template,
        PassRewardType.LOOT => PassRewardCellCurrency.Template,
        PassRewardType.WEAPON => PassRewardCellWeapon.Template,
        PassRewardType.SELECT_SCRAP => PassRewardCellSelectWeaponScrap.Template,
        PassRewardType.SELECT_WEAPON_PART => PassRewardCellSelectWeaponPart.Template,
        PassRewardType.SELECT_SHARDS => PassRewardCellSelectFragment.Template,
        _ => null,
    };

    public bool IsFor(PassData.PassReward other) => other.type == Type;

    public void Setup(PassData.PassReward shown, int level, bool isPaid)
    {
        // These three come first, because the look, picture and words read the reward, and the
        // claimed and locked states read Index and IsPaid.
        reward = shown;
        Index = level;
        IsPaid = isPaid;
        (ground.Look, ground.IsLocked) = (Look, IsClaimed);
        icon.Icon = Picture;
        label.Text = Words;
        // The lock stands for the missing elite pass only. A level not yet reached shows no lock,
        // even though IsLocked is true.
        lockIcon.Object.Active = isPaid && !PassController.IsPassPurchased();
        claimedIcon.Object.Active = IsClaimed;
        // A locked cell stays tappable, so that a tap can explain the lock.
        button.Interactable = !IsClaimed;
        rim.Object.Active = takeBlock.Object.Active = IsClaimable;
        // Must come last, since it reads the text and the active flags set above.
        Arrange();
    }

    public bool IsInSight(Rect view, bool whole = false)
    {
        // By default the centre may lie up to one cell height outside the view. With whole, it
        // must lie half a height inside, so the entire cell is visible.
        var margin = (whole ? -0.5f : 1) * this.Rect.Height;
        var middle = this.Rect.ToScreen((this.Rect.Min + this.Rect.Max) / 2).Y;
        return middle > view.ToScreen(view.Min).Y - margin && middle < view.ToScreen(view.Max).Y + margin;
    }

    /// <summary>
    /// Animates a temporary second lock that destroys itself after fading, so the cell's own
    /// lockIcon is untouched.
    /// </summary>
    public void DropLock(float delay)
    {
        var fallen = visual.Icon(Icon.Of("Lock"), LockSize);
        fallen.Rect.Pin(Align.Right, Inset);
        fallen.Object.Wake();
        fallen.Rect.AnchorYTo(-LockFalls, LockSeconds).After(delay).With(Ease.InBack).RealTime();
        fallen.FadeTo(0, LockSeconds).After(delay).With(Ease.InQuad).RealTime().Then(fallen.Object.Destroy);
    }

    // ---- Taps

    public void OnClicked()
    {
        if (IsPaid && !PassController.IsPassPurchased())
        {
            // A locked chest asks for no popup here, because its OnLockedClicked opens one.
            owner.OnPaidClicked(openPopup: reward.type != PassRewardType.CHEST);
            OnLockedClicked();
        }
        else if (IsLocked)
        {
            owner.listLevels.Flash(Index);
            OnLockedClicked();
        }
        else if (!IsClaimed) OnAttemptClaim();
    }

    /// <summary>Gives the player the reward, or first opens a popup in which the player chooses it.</summary>
    protected abstract void OnAttemptClaim();

    protected void Claim(params ReadOnlySpan<LootElement> rewards)
    {
        // A popup's callback may come after the cell is destroyed or the reward taken, so both are
        // checked again before anything is given.
        if (!this.Exists() || !IsClaimable) return;
        foreach (var loot in rewards) LootElement.Claim(loot with { source = "pass" });
        if (IsPaid) PassController.SetPaidRewardClaimed(Index);
        else PassController.SetFreeRewardClaimed(Index);
        CloudController.SetDirtyOffline(true);
        // The owner is told last, when IsClaimed is already true. A chest passes no loot and uses
        // Claim only for this bookkeeping.
        owner.OnRewardClaimed(this);
    }

    protected virtual void OnLockedClicked() => SceneReferences.MenuSounds.lockedTile?.Play();
}
