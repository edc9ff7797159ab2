/*
 * Creates one reward cell per loot element and staggers their appearance and their flight to
 * another row. AddTo registers the row with a LootShelf, which reads the cells list in its
 * LateFrame and sets each cell's place and scale, so this class only decides which cells exist and
 * when they move. Setup fills the row, and PlayClaimAnimation empties it; its callback can pass
 * each arriving cell to UpdateForCell of the row that receives it.
 */
namespace Game;

/// <summary>A row of rewards, which spring in one after the other. When they are claimed, they fly to another row.</summary>
public sealed class LayoutGameOver : Component
{
    public enum LayoutContent
    {
        /// <summary>All loot except weapons.</summary>
        CURRENCY = 0,

        ITEMS = 1,
        ALL = 2,
    }

    const float APPEAR_STEP = 0.225f, STEP_DECREMENT = 0.015f, MIN_APPEAR_STEP = 0.1f, CLAIM_STEP = 0.265f, MIN_CLAIM_STEP = 0.15f;

    /// <summary>After this many cells, the next ones appear faster.</summary>
    const int EvenlyShown = 4;

    /// <summary>After this many cells, the next ones fly away faster.</summary>
    const int EvenlyClaimed = 3;

    const float OpenSeconds = 0.35f, AfterLastClaim = 0.1f, ClaimedScale = 1.35f;
    const float GrowSeconds = 0.25f, MoveDelay = 0.125f, MoveSeconds = 0.25f, ShrinkSeconds = 0.15f;

    public Rect cellParent = null!;

    public readonly List<CellGameOver> cells = [];

    /// <summary>The seconds from this row's setup until the next row can start to appear.</summary>
    public float totalDelay { get; private set; }

    /// <param name="whole">the part of the screen that <see cref="Show"/> and <see cref="Hide"/> affect; by default, only the row of rewards</param>
    public static LayoutGameOver AddTo(LootShelf shelf, Rect? whole = null)
    {
        // The cells sit in their own rect over the shelf, while the component sits on the whole
        // part if one is given. Show and Hide scale the component's object, so they can cover a
        // full card.
        var cells = shelf.Rect.Cover();
        var row = (whole ?? cells).Object.Add<LayoutGameOver>();
        row.cellParent = cells;
        shelf.rows.Add(row);
        return row;
    }

    public void Setup(DropController.DropsCollection drops, LayoutContent content, float startTime)
    {
        var list = new LootList { source = SceneReferences.LevelController?.GetCurrentAnalyticsContext() ?? "gameover_lootclaim" };
        list.AddDropsCollection(drops);
        Setup(list, content, startTime);
    }

    public void Setup(LootList list, LayoutContent content, float startTime)
    {
        ClearCells();
        // This replaces the list inside the caller's LootList. Elements with equal keys keep their
        // order.
        list.loot = [.. list.loot.OrderBy(GetSortKey)];
        var (time, step) = (startTime, APPEAR_STEP);
        foreach (var element in list.loot)
        {
            // Reads as (content is ITEMS) != (element is a weapon): ITEMS skips everything but
            // weapons, and CURRENCY skips the weapons.
            if (content != LayoutContent.ALL && content == LayoutContent.ITEMS != (element.type == LootType.WEAPON)) continue;
            AddCell(element, time);
            time += step;
            // The step shrinks only after it was added to the time. From a start of 0, the fourth
            // cell comes at 0.675, the fifth at 0.9 and the sixth at 1.11.
            if (cells.Count >= EvenlyShown) step = Math.Max(step - STEP_DECREMENT, MIN_APPEAR_STEP);
        }
        // Includes the step after the last cell. If no element passes the filter, it equals
        // startTime.
        totalDelay = time;
    }

    public void ClearCells()
    {
        cells.Clear();
        // Destroys all children, not just listed cells, because a claim empties the list without
        // destroying the cells.
        cellParent.Object.DestroyChildrenImmediate();
    }

    public void UpdateForCell(CellGameOver arrived)
    {
        // The search stops at the first cell that accepts the arrival; if none does, a new cell
        // appears without delay.
        if (!cells.Exists(cell => cell.TryJoin(arrived))) AddCell(arrived.GetData(), 0);
    }

    public void Show(float delay)
    {
        Tween.Kill(Object);
        Object.ScaleTo(1, OpenSeconds).After(delay).With(Ease.OutQuart).RealTime()
            .AtStart(static () => SceneReferences.Sounds.completionRewardsLayoutAppear?.Play());
    }

    public void Hide()
    {
        Tween.Kill(Object);
        Object.LocalScale = default;
    }

    /// <param name="entered">called for each cell that has arrived</param>
    public void PlayClaimAnimation(Func<CellGameOver, SceneObject> towards, Action completed, Action<CellGameOver> entered)
    {
        var (start, step) = (0f, CLAIM_STEP);
        // Runs from the last cell to the first. The starts are 0, 0.265, 0.53, 0.795 and 1.045,
        // and the pace shortens each flight in proportion to the step.
        for (var flown = 1; flown <= cells.Count; flown++)
        {
            var cell = cells[^flown];
            Fly(cell, towards(cell), start, step / CLAIM_STEP, entered);
            start += step;
            if (flown >= EvenlyClaimed) step = Math.Max(step - STEP_DECREMENT, MIN_CLAIM_STEP);
        }
        // From here on the shelf no longer places these cells; the scheduled flights keep their
        // own references.
        cells.Clear();
        AfterReal(start + AfterLastClaim, () =>
        {
            Hide();
            completed();
        });
    }

    void Fly(CellGameOver cell, SceneObject target, float start, float pace, Action<CellGameOver> entered)
    {
        var visual = cell.visual.Object;
        Tween.Kill(visual);
        AfterReal(start, () =>
        {
            visual.SetParent(Object, keepPlace: true);
            visual.GetOrAdd<CanvasGroup>().BlocksPointer = false;
            cell.Hide();
            visual.ScaleTo(ClaimedScale, GrowSeconds * pace).With(Ease.OutBack).RealTime();
            visual.MoveTo(target.Position, MoveSeconds * pace).After(MoveDelay * pace).With(Ease.InOutQuad).RealTime();
            // At pace 1 the move lasts from 0.125 to 0.375 seconds. The shrinking starts at 0.225,
            // so both end together.
            visual.ScaleTo(0, ShrinkSeconds * pace).After((MoveDelay + MoveSeconds - ShrinkSeconds) * pace).With(Ease.InQuint).RealTime();
            AfterReal((MoveDelay + MoveSeconds) * pace, () =>
            {
                // Runs before the visual is destroyed, so the callback can still use it.
                entered(cell);
                visual.Destroy();
            });
        });
    }

    public void AddCell(LootElement element, float delay)
    {
        var cell = CellGameOver.Template.Create(cellParent.Object);
        cells.Add(cell);
        cell.Setup(element);
        cell.PlayShowAnimation(delay);
    }

    static int GetSortKey(LootElement element) => LootKind.Of(element.type)?.Worth(element).AtEnd ?? 0;
}
