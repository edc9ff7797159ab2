/*
 * Builds the real HUD widgets and writes fixed values into them, so that they can be shown without
 * a running fight. Build creates each widget in one window, and the overload of Fill for its type
 * sets the texts, icons and bars and then removes the component that would drive them. The canvas
 * joins the scene only after all of this is done.
 */
using Game;

namespace Desktop;

/// <summary>The HUD of a fight, with example numbers. The components that read a fight are removed from it.</summary>
static class SampleHud
{
    /// <summary>
    /// Current counts from 0: cells 1 and 2 are shown as passed, cell 3 as current, and cells 4 and
    /// 5 as still to come.
    /// </summary>
    const int Stages = 5, Current = 2;

    static readonly (string Weapon, Rarity Rarity, int Shots, float Share)[] weapons =
        [("M416", Rarity.EXCEPTIONAL, 22, 0.73f), ("The_Model_1887", Rarity.RARE, 6, 1), ("ENEMY_GRENADE", Rarity.UNCOMMON, 3, 1)];

    public static void Build(Scene scene)
    {
        scene.Add(Canvas.BuildCamera());
        var canvas = Canvas.Build("HUD");
        var window = Gallery.WholeWindow(canvas);
        Fill(UltimateUI.AddTo(window));
        Fill(AgentPlate.AddTo(window));
        Fill(WeaponSelection.AddTo(window));
        Fill(HeaderLevel.Template.Create(window.Object));
        scene.Add(canvas);
    }

    static void Fill(AgentPlate plate)
    {
        plate.face.Icon = Icon.OfFace("VANGUARD");
        (plate.nameLabel.Text, plate.healthLabel.Text, plate.bar.FillAmount) = ("Tilda Brisk", "412/560", 0.73f);
        // Removal comes last, because the widgets are reached through this component's fields.
        plate.Remove();
    }

    static void Fill(HeaderLevel header)
    {
        (header.worldLabel.Text, header.labelLevel.Text) = ("Lantern Row", "Level 4");
        for (var stage = 0; stage < Stages; stage++)
        {
            var cell = HeaderLevelStageCell.Template.Create(header.stageCellParent.Object);
            cell.number.Text = $"{stage + 1}";
            var state = stage < Current ? StageCellState.PREVIOUS : stage == Current ? StageCellState.CURRENT : StageCellState.NEXT;
            cell.SetState(state, animated: false);
        }
        header.Remove();
    }

    static void Fill(WeaponSelection bar)
    {
        foreach (var (weapon, rarity, shots, share) in weapons)
        {
            // The slot number and the selection below follow from the item's place among its
            // siblings, so the order of the table decides both: the first weapon gets slot 1 and
            // is selected.
            var item = bar.itemTemplate.Create(bar.listTransform.Object);
            (item.weaponIcon.Icon, item.background.Rarity) = (Icon.OfWeapon(weapon, rarity), rarity);
            (item.slotLabel.Text, item.barText.Text, item.progressBar.FillAmount) = ($"{item.Object.SiblingIndex + 1}", $"{shots}", share);
            item.reloadLoadingCanvasGroup.Alpha = 0;
            item.SetSelected(item.Object.SiblingIndex == 0);
            item.Remove();
        }
        bar.Remove();
    }

    static void Fill(UltimateUI ultimate)
    {
        ultimate.icon.Icon = Icon.OfUltimate(AgentId.VANGUARD);
        (ultimate.bg.Color, ultimate.bg.Foot, ultimate.progress.Color) = (ButtonLook.Quiet.Top, ButtonLook.Quiet.Foot, Theme.ExperienceTop);
        (ultimate.chargeText.Text, ultimate.progress.FillAmount) = ("78%", 0.78f);
        // The sample charge is 78%, so the parts switched off here would not fit the picture.
        ultimate.glow.Active = ultimate.shiny.Object.Active = ultimate.infoPill.Active = false;
        ultimate.Remove();
    }
}
