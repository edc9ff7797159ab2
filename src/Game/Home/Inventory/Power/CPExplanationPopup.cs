/*
 * Splits the total combat power into shares for weapons, gear and the agent. The order of the
 * steps in Fill matters: gear is a percentage of the weapons' sum, and the agent gets what is left
 * of the total. Show fills the popup again each time, so it follows the present equipment.
 */
namespace Game;

/// <summary>Shows how much each weapon, each piece of gear and the agent add to the total combat power.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class CPExplanationPopup : DialogPopup
{
    public static void Open() => SceneReferences.UIDirector?.PrependPopup<CPExplanationPopup>();

    public override void Show(bool withAnimation)
    {
        Fill();
        base.Show(withAnimation);
    }

    public override void ShowAnimation(bool withAnimation)
    {
        if (withAnimation) SceneReferences.MenuSounds.defaultPopupWhoosh?.Play(1);
        base.ShowAnimation(withAnimation);
    }

    public void OnCloseButton() => Hide(withAnimation: true);

    void Fill()
    {
        var equipment = ItemController.Instance!.equipment;
        var total = GameUtils.GetCombatPower();
        totalCpLabel.Text = GameUtils.FormatGroupedNumber(total);

        // Entries without a uuid are left out. The strongest weapon has to come first, because the
        // weight depends on the place.
        var weapons = equipment.GetWeapons().OfType<ItemWeapon>().Where(static weapon => !string.IsNullOrEmpty(weapon.uuid))
            .OrderByDescending(static weapon => weapon.GetCombatPower()).ToList();
        var weaponSum = 0;
        for (var place = 0; place < weaponVisuals.Count; place++)
        {
            var weapon = weapons.ElementAtOrDefault(place);
            weaponVisuals[place].Object.Active = weapon != null;
            if (weapon == null) continue;
            // Places beyond the end of the list of weights use its last weight.
            var weight = GameUtils.CombatPowerWeaponWeights[Math.Min(place, GameUtils.CombatPowerWeaponWeights.Count - 1)];
            var power = weapon.GetCombatPower();
            // With a weight of 0.25, a weapon of 2000 adds 500. The reason below it then names 25%
            // and the full 2000.
            var share = (int)MathF.Round(weight * power);
            weaponSum += share;
            weaponVisuals[place].Setup(weapon.rarity, Icon.Of(weapon.GetWeaponData()!, weapon.rarity), share,
                place == 0 ? "100%" : LocalizedUIText.GetString("share_of", $"{weight * 100:0}%", GameUtils.FormatShortNumber(power)));
        }

        var gear = equipment.GetEquippedGear();
        gearBlock.Active = gear.Count > 0;
        var gearSum = 0;
        for (var place = 0; place < gearVisuals.Count; place++)
        {
            var piece = gear.ElementAtOrDefault(place);
            gearVisuals[place].Object.Active = piece != null;
            if (piece == null) continue;
            var percent = piece.GetCpMultiplier();
            // The percentage applies to the weapons' sum, and only the part above that sum counts.
            // With 5 percent on 1000 this is 1050 - 1000 = 50.
            var share = (int)MathF.Round((percent / 100 + 1) * weaponSum) - weaponSum;
            gearSum += share;
            gearVisuals[place].Setup(piece.rarity, Icon.Of(piece.GetGearData()!.look), share, Bonus(percent));
        }

        if (equipment.GetActiveAgent() is not { } agent || agent.GetData() is not { } data) return;
        // The agent takes the rest, so rounding in the other shares ends up here and the sum still
        // matches the total. A total of 1200 with 1000 from weapons and 50 from gear leaves 150.
        agentVisual.Setup(data.rarity, Icon.OfFace(agent.GetSkinData()?.look ?? $"{agent.agentId}"), total - weaponSum - gearSum,
            Bonus((agent.GetCombatPowerMultiplier() - 1) * 100));
    }

    /// <summary>
    /// Takes a percentage, not a factor, so the agent's multiplier of 1.15 is turned into 15 before
    /// the call.
    /// </summary>
    static string Bonus(float percent) => $"+{GameUtils.FormatTenths(percent)}%";
}
