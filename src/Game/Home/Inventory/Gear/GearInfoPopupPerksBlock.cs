/*
 * A column with a cell for each bonus of a piece of gear. Setup makes the cells and keeps them in
 * a list that AnimateIn walks, so Setup has to come first.
 */
namespace Game;

public sealed class GearInfoPopupPerksBlock : Component
{
    const float Gap = 16, AppearSeconds = 0.35f, Apart = 0.1f;

    public Rect cellParent = null!;

    readonly List<GearInfoPopupPerkCell> cells = [];

    public static readonly Template<GearInfoPopupPerksBlock> Template = Recipe.Of<GearInfoPopupPerksBlock>((block, root) =>
    {
        block.cellParent = root;
        root.Pin(Align.Center);
        var column = root.Object.Add<ColumnLayout>();
        (column.Gap, column.Fills) = (Gap, true);
        root.Object.Add<ContentFit>();
    });

    public void Setup(ItemGear gear)
    {
        var bonuses = gear.bonuses ?? [];
        // Gear without bonuses hides the whole block.
        Object.Active = bonuses.Length > 0;
        cellParent.ShowCells(bonuses, GearInfoPopupPerkCell.Template, static (cell, bonus) => cell.Setup(bonus));
        cells.Clear();
        cells.AddRange(cellParent.Object.AllInChildren<GearInfoPopupPerkCell>());
    }

    /// <summary>
    /// Each cell starts 0.1 seconds after the one before it: with a delay of 0.3, the third starts
    /// at 0.5.
    /// </summary>
    public void AnimateIn(float delay)
    {
        for (var i = 0; i < cells.Count; i++)
            cells[i].Object.GrowIn(AppearSeconds, delay + Apart * i).AtStart(static () => SceneReferences.MenuSounds.craftResultBlockApper?.Play(1));
    }
}
