/*
 * Pays for an upgrade or rank-up, applies it and plays what follows. Both buttons lead to
 * TakeStep, which checks the step, takes the materials, raises the level, saves, and then
 * refreshes the card. If something is missing, ShowMissingRequirements explains it and nothing is
 * paid. The rank-up animation starts from an event of the weapon preview, and the input blocker
 * stays active from BeginRankUpAnim until OnRankUpAnimFinished or EndStarFlight.
 */
namespace Game;

// Buys upgrades and rank-ups for the weapon on the card.
public sealed partial class MenuItemPopup
{
    const float StarSprings = 0.5f, StarHoldsBreath = 0.35f, StarFalls = 0.5f, StarEndScale = 0.18f, RowFrom = 0.8f, RowSeconds = 0.25f;

    /// <summary>The frame of the last attempt to buy. If a tap and a key press come in one frame, the second is ignored.</summary>
    int steppedInFrame = -1;

    public void OnUpgradeButton() => TakeStep(UpgradeType.REGULAR, "weapon upgrade", "upgrade_item");

    public void OnRankUpButton() => TakeStep(UpgradeType.RANK, "weapon rankup", "rankup_item");

    /// <summary>Buys the next upgrade or rank-up. The player pays and gets it in the same frame, so that both are saved together.</summary>
    void TakeStep(UpgradeType step, string source, string eventName)
    {
        // The pressed button must match the weapon's next step, so a rank-up press does nothing
        // while a regular upgrade is due, and the reverse.
        if (steppedInFrame == Time.FrameCount || data!.GetNextUpgradeType() != step || data.IsMaxUpgraded()) return;
        steppedInFrame = Time.FrameCount;
        if (!data.HasUpgradeRequirements() && !DebugMenuUI.AreUpgradesFree)
        {
            ShowMissingRequirements();
            return;
        }
        // The price is read before the level rises, because it belongs to the step being bought.
        var (price, category) = (data.GetStepPrice(), data.GetCategory());
        // A regular upgrade without a wrench price skips this removal, while a rank-up makes it
        // even when the amount is 0.
        if (price.wrenchPrice > 0 || step == UpgradeType.RANK)
            LootElement.Remove(new() { type = LootType.TOOLS, amount = price.wrenchPrice, source = source });
        LootElement.Remove(new() { type = LootType.WEAPON_SCRAP, scrapType = category, amount = price.scrapPrice, source = source });
        LootElement.Remove(new() { type = LootType.CASH, amount = price.cashPrice, source = source });
        if (DebugMenuUI.AreUpgradesFree) DebugMenuUI.GiveBack(price, category);
        data.AddUpgradeLevels(1);
        // Saving comes after both the payment and the new level. An earlier save could store one
        // without the other.
        Items.inventory.Save();
        Items.inventory.RaiseInventoryChanged();
        Marrowind.SendEvent(eventName, data.GetAnalyticsContext().Json());

        // The weapon is the same, so Choose does not run and the level last reported stays as it
        // was. With fullRefresh false, the stats animate to their new values.
        SetupForItem(data, fullRefresh: false, animateBonuses: false);
        weaponPreview.PlayUpgradeAnim();
        weaponPreview.SpinWeapon();
        Sounds.upgradeWeapon?.Play();
    }

    void ShowMissingRequirements()
    {
        // Refreshes the three blocks first, because the checks below read their IsEnough.
        bottomVisuals.Setup(data!);
        var (cash, scrap, wrenches) = (bottomVisuals.cashBlock, bottomVisuals.scrapBlock, bottomVisuals.wrenchesBlock);
        foreach (var block in (RequirementBlock[])[cash, scrap, wrenches])
            if (!block.IsEnough) block.Jump();
        // Missing cash comes first: the player is sent towards the shop, and missing scrap or
        // wrenches are then shown by the jumping blocks alone.
        if (!cash.IsEnough)
        {
            GotoShopPopup.Refuse(weaponPreview.rankParent, PriceCurrency.CASH);
            return;
        }
        // Cash is sufficient from here on. Missing scrap alone names the weapon's category, scrap
        // and wrenches together get one general text, and the last arm takes the rest.
        var words = (scrap.IsEnough, wrenches.IsEnough) switch
        {
            (false, true) => LocalizedUIText.GetString(IsShredderOpen ? "salvage_n_get_more_scrap" : "ne_scrap",
                GameUtils.GetStringForCategory(data!.GetCategory())),
            (false, false) => LocalizedUIText.GetString("ne_resources"),
            _ => LocalizedUIText.GetString("ne_wrenches"),
        };
        FloatingErrorText.Show(weaponPreview.rankParent, words);
    }

    /// <summary>
    /// Runs when the weapon preview raises OnPlayRankUpAnim, which OnSetup connects to this method.
    /// </summary>
    void BeginRankUpAnim()
    {
        var flight = rankUpAnim.Object;
        inputBlocker.Active = flight.Active = true;
        paper.Throw();
        Sounds.rankUpWeapon?.Play();
        // An earlier flight must not go on moving the same star, which now starts again at scale
        // zero in the middle of the weapon's picture.
        Tween.Kill(flight);
        (flight.Position, flight.LocalScale) = (weaponPreview.weaponFitRect.Rect.Center, default);
        // The star springs up for 0.5 seconds, holds for 0.35, then moves and shrinks together for
        // 0.5, so input is blocked for about 1.35 seconds.
        Tween.Sequence(owner: flight).Append(flight.ScaleTo(1, StarSprings).With(Theme.Spring)).Wait(StarHoldsBreath)
            .Append(flight.MoveTo(weaponPreview.rankParent.GetPlace(weaponPreview.rankParent.Reached), StarFalls).With(Ease.InQuad))
            .Join(flight.ScaleTo(StarEndScale, StarFalls).With(Ease.InQuad)).Call(OnRankUpAnimFinished).RealTime();
    }

    void OnRankUpAnimFinished()
    {
        weaponPreview.rankParent.Object.SettleFrom(RowFrom, RowSeconds);
        inputBlocker.Active = rankUpAnim.Object.Active = false;
        weaponPreview.PlayRankUpAnim();
    }

    /// <summary>
    /// Clears what an interrupted flight may have left behind. A blocker that stayed active would
    /// make OnCloseButton ignore the player.
    /// </summary>
    void EndStarFlight()
    {
        Tween.Kill(rankUpAnim.Object);
        inputBlocker.Active = rankUpAnim.Object.Active = paper.Object.Active = false;
    }
}
