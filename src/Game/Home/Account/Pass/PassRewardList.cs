/*
 * Fills one column of the season pass with a cell per reward, each at a height given by its level.
 * Setup reuses the cells where it can and otherwise calls Build, then passes every cell its
 * current reward. After each layout, only cells in or near the scroll view keep their visuals
 * active.
 */
namespace Game;

/// <summary>One of the two columns in the season pass: the free rewards or the elite rewards.</summary>
public sealed class PassRewardList : Component
{
    public const float RowHeight = 236;

    const float Gap = 26;

    public PassPanel owner = null!;
    public bool isPaid;

    public List<PassRewardCell> cells = [];

    ScrollView? list;

    public void Setup(IReadOnlyList<PassData.PassReward> rewards)
    {
        // Cells are kept if the count is equal and each cell suits the kind of reward at its
        // level. Amounts may differ, since Setup below rewrites them.
        if (cells.Count != rewards.Count || !cells.TrueForAll(cell => cell.IsFor(rewards[cell.Index]))) Build(rewards);
        foreach (var cell in cells) cell.Setup(rewards[cell.Index], cell.Index, isPaid);
    }

    void Build(IReadOnlyList<PassData.PassReward> rewards)
    {
        cells.Clear();
        Object.DestroyChildrenImmediate();
        for (var level = 0; level < rewards.Count; level++)
        {
            if (PassRewardCell.GetTemplate(rewards[level].type) is not { } template)
            {
                Log.Error($"[PassRewardList.Setup()] Level {level} has a reward of the kind {rewards[level].type}, which cannot be shown.");
                continue;
            }
            var cell = template.Create(Object).Get<PassRewardCell>()!;
            // The half row gives the centre: level 2 lies 2.5 * 236 = 590 below the top.
            Place(cell.Rect, level + 0.5f).Wide().Height = RowHeight - Gap;
            (cell.owner, cell.Index) = (owner, level);
            cells.Add(cell);
        }
    }

    /// <summary>Places a rect in the list.</summary>
    /// <param name="level">the distance from the top of the list to the centre of the rect, in rows</param>
    internal static Rect Place(Rect rect, float level)
    {
        rect.Pivot = new(0.5f);
        rect.Anchor(0.5f, 1).AnchoredPosition = new(0, -level * RowHeight);
        return rect;
    }

    /// <summary>
    /// Prefers the first claimable cell, then the last unlocked one, then the first of all. Returns
    /// null only for an empty list.
    /// </summary>
    public PassRewardCell? GetFirstUnclaimedCell() =>
        cells.Find(static cell => cell.IsClaimable) ?? cells.FindLast(static cell => !cell.IsLocked) ?? cells.FirstOrDefault();

    public IEnumerable<int> GetAllUnclaimedCellIndices() => cells.Where(static cell => cell.IsClaimable).Select(static cell => cell.Index);

    protected override void Created() => list = GetInParents<ScrollView>();

    protected override void LaidOut()
    {
        // Only the visual is switched; the cell's own rect stays active and is what IsInSight
        // measures.
        if (list != null)
            foreach (var cell in cells) cell.visual.Object.Active = cell.IsInSight(list.View);
    }
}
