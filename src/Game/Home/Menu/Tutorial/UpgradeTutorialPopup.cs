/*
 * Hands over the gift and decides whether the upgrade lesson follows. ShouldShow tells when the
 * popup is due, and Show does the rest: it fills the cells, pays out the gift once and starts or
 * skips the lesson. The button only closes the dialog, so the payment does not depend on it.
 */
namespace Game;

/// <summary>Gives the player cash and scrap for a first upgrade, which the tutorial then teaches.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class UpgradeTutorialPopup : DialogPopup
{
    /// <summary>The popup's key in <see cref="PopupShowCounter"/>.</summary>
    public const string Claimed = "PLAYER_UPGRADE_PARTS_CLAIMED";

    const string Source = "upgrade tutorial";

    /// <summary>The popup comes after this level of the first world. Levels are counted from 0.</summary>
    const int AfterLevel = 3;

    public static bool ShouldShow =>
        !PopupShowCounter.WasShown(Claimed) && WorldController.GetWorldProgress(WorldType.CITY).IsLevelIndexCompleted(AfterLevel);

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        SceneReferences.MenuSounds.defaultPopup?.Play();
        // A negative amount in the configuration counts as 0, so the gift can't take anything
        // away.
        var cash = new LootElement { type = LootType.CASH, amount = Math.Max(Corvane.gameConfig.player_tutorial_cash, 0), source = Source };
        var parts = new LootElement
        {
            type = LootType.WEAPON_SCRAP, scrapType = WeaponCategory.SUBMACHINE_GUN, amount = Math.Max(Corvane.gameConfig.player_tutorial_parts, 0),
            source = Source,
        };
        cashCell.Setup(cash);
        partsCell.Setup(parts);
        partsLabel.Text = parts.GetTitle();
        // The counter makes the payment happen once: a later Show displays the amounts but pays
        // nothing.
        if (!PopupShowCounter.WasShown(Claimed))
        {
            LootElement.Claim(parts);
            LootElement.Claim(cash);
            PopupShowCounter.Increment(Claimed);
        }
        if (!TutorialFlow.IsMainComplete() || TutorialFlow.IsUpgradeComplete()) return;
        var weapons = ItemController.Instance!.inventory.GetWeapons();
        // The lesson needs the UZI and no weapon above upgrade level 0. Otherwise it is marked
        // complete at once, for example when the player has already upgraded something.
        if (weapons.Exists(static weapon => weapon.UpgradeLevel() > 0) || !weapons.Exists(static weapon => weapon.weaponID == WeaponId.UZI))
            TutorialFlow.CompleteUpgradeTutorial();
        else TutorialFlow.StartUpgradeTutorial();
    }

    public override void ShowAnimation(bool withAnimation)
    {
        base.ShowAnimation(withAnimation);
        claim.Come(withAnimation);
    }

    public void OnClaimButton() => Hide(withAnimation: true);
}
