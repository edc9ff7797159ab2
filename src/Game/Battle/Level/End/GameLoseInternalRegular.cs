namespace Game;

/// <summary>The end screen after a lost story level or raid.</summary>
public sealed partial class GameLoseInternalRegular : EndScreen
{
    const float NextComes = 0.2f, NextSeconds = 0.35f, HintSeconds = 0.25f;

    const float NodScale = 1.05f, NodSeconds = 0.1f, NodPause = 1, BetweenNods = 0.05f;

    ItemWeapon? upgrade;

    public override void Attach(EndPanel panel)
    {
        base.Attach(panel);
        loot.OnDecided += ShowNextButton;
    }

    public override void Setup()
    {
        ShowLoss();
        if (!GameController.IsStoryBossFight())
            owner.director.EnterHeader<HeaderCurrency>(UIDirector.HeaderSide.RIGHT, popover: true, withAnimation: true);
        buttonNext.Object.Active = buttonAgain.Object.Active = upgradeBlob.Object.Active = false;
        loot.Show(TitleStands);
    }

    void ShowNextButton()
    {
        // Only a story level can be played again from this screen: a raid may cost a ticket, and the tutorial restarts by itself.
        var canPlayAgain = GameController.GetData().playType == PlayType.STORY && !SceneReferences.LevelController!.runData.tutorial;
        // If the bag is full, the button to play again is missing. The player then has to start from the menu, which warns about the full bag.
        if (canPlayAgain && !ItemController.Instance!.inventory.IsFull(ItemKind.WEAPONS)) SpringIn(buttonAgain, NextComes, NextSeconds);
        else buttonNext.Rect.Pin(Align.Bottom, 0, ButtonsFoot);
        SpringIn(buttonNext, NextComes, NextSeconds);
        SceneReferences.Sounds.defaultPopup?.Play();
        upgrade = FindUpgrade();
        if (upgrade is not { } weapon) return;
        var better = weapon.Clone();
        better.AddUpgradeLevels(1);
        upgradeIcon.Icon = Icon.Of(weapon.GetWeaponData()!, weapon.rarity);
        upgradeLabel.Text = LocalizedUIText.GetString("weapon_can_grow", weapon.GetWeaponData()!.GetWeaponTitle((int)weapon.rarity));
        upgradeLabel.AtMost(HintWords);
        upgradePower.Text = $"{GameUtils.FormatGroupedNumber(weapon.GetCombatPower())}  >  "
            + $"<color=#1F9A4A>{GameUtils.FormatGroupedNumber(better.GetCombatPower())}</color>";
        upgradePower.AtMost(HintWords);
        SpringIn(upgradeBlob, 0, HintSeconds);
        AfterReal(HintSeconds, PulseUpgradeBlob);
    }

    /// <summary>Returns the strongest carried weapon that the player can improve. Returns null if a stronger one lies in the bag.</summary>
    static ItemWeapon? FindUpgrade()
    {
        var items = ItemController.Instance!;
        var weapon = items.equipment.GetWeapons().Where(static weapon => weapon != null && weapon.CanUpgrade() && weapon.HasUpgradeRequirements())
            .MaxBy(static weapon => weapon!.GetCombatPower());
        return items.inventory.GetWeapons().Exists(other => !items.equipment.IsWeaponInActiveLoadout(other)
            && other.GetCombatPower() > weapon?.GetCombatPower()) ? null : weapon;
    }

    void PulseUpgradeBlob()
    {
        var blob = upgradeBlob.Object;
        Tween.Sequence(owner: blob).Wait(NodPause).Append(Up()).Append(Down()).Wait(BetweenNods).Append(Up()).Append(Down()).Repeat().RealTime();

        Tween Up() => blob.ScaleTo(NodScale, NodSeconds).With(Ease.InSine);
        Tween Down() => blob.ScaleTo(1, NodSeconds).With(Ease.OutSine);
    }

    public void OnUpgradeHint()
    {
        MenuItemPopup.OpenAtHome(upgrade!);
        OnNextButton();
    }

    public void OnAgainButton() => GameLose.ExitScreenRestart();

    public void OnNextButton()
    {
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameLose);
        SceneReferences.Sounds.click?.Play();
        owner.ExitScreen();
    }
}
