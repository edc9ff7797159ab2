namespace Game;

/// <summary>
/// Comes once, when the first foes get tougher: it brings what a first upgrade costs, and then the player is led to it. All of that is owned
/// as soon as it is shown.
/// </summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class UpgradeTutorialPopup : DialogPopup
{
    /// <summary>Counted with it, so that it comes once.</summary>
    public const string Claimed = "PLAYER_UPGRADE_PARTS_CLAIMED";

    const string Source = "upgrade tutorial";

    /// <summary>The level of the first world after which it comes, from 0.</summary>
    const int AfterLevel = 3;

    public static bool ShouldShow =>
        !PopupShowCounter.WasShown(Claimed) && WorldController.GetWorldProgress(WorldType.CITY).IsLevelIndexCompleted(AfterLevel);

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        SceneReferences.MenuSounds.defaultPopup?.Play();
        var cash = new LootElement { type = LootType.CASH, amount = Math.Max(Corvane.gameConfig.player_tutorial_cash, 0), source = Source };
        var parts = new LootElement
        {
            type = LootType.WEAPON_SCRAP, scrapType = WeaponCategory.SUBMACHINE_GUN, amount = Math.Max(Corvane.gameConfig.player_tutorial_parts, 0),
            source = Source,
        };
        cashCell.Setup(cash);
        partsCell.Setup(parts);
        partsLabel.Text = parts.GetTitle();
        if (!PopupShowCounter.WasShown(Claimed))
        {
            LootElement.Claim(parts);
            LootElement.Claim(cash);
            PopupShowCounter.Increment(Claimed);
        }
        if (!TutorialFlow.IsMainComplete() || TutorialFlow.IsUpgradeComplete()) return;
        var weapons = ItemController.Instance!.inventory.GetWeapons();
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
