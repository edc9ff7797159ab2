/*
 * Draws one area with its icon, a lock and a check mark. The state comes from comparing the cell's
 * area with the present one in EpisodeController, and Show turns that state into colours and
 * marks. A cell can first be set up with its earlier state; TryUnlock then compares this with the
 * present state and moves the cell on.
 */
namespace Game;

/// <summary>A cell on the home page for one area of the present episode. It shows whether the area is completed, current or locked.</summary>
public sealed class EpisodeCell : Component
{
    const float Size = 168, NarrowSize = 128, CurrentEdge = 12, BreakSeconds = 0.5f;

    public enum EpisodeCellState
    {
        UNSET = 0,
        COMPLETED = 1,
        CURRENT = 2,
        LOCKED = 3,
    }

    public EpisodeCellState state;
    public Image face = null!;
    public Image icon = null!;
    public Image lockObj = null!;
    public SignMark check = null!;

    int areaIndex;

    public static readonly Template<EpisodeCell> Template = Recipe.Of<EpisodeCell>((cell, root) =>
    {
        root.Fit(Theme.WideWindow, wide: static rect => rect.Sized(Size, Size), narrow: static rect => rect.Sized(NarrowSize, NarrowSize));
        cell.face = root.Object.Add<Image>();
        (cell.face.Corner, cell.face.TakesPointer) = (Size, false);
        cell.icon = root.Icon(null, Size);
        cell.icon.Rect.Stretch(8, 8, 8, 8);
        cell.lockObj = root.Icon(Icon.Of("Lock"), NarrowSize * 0.6f);
        cell.check = root.Sign(Sign.Check, 50);
        cell.check.Color = Theme.Better;
        cell.check.Outline = Theme.Ink;
        cell.check.OutlineWidth = 8;
        cell.check.Rect.Pin(Align.BottomRight, 6, 6);
    });

    /// <param name="isBefore">whether to show the cell as it was before the player reached the present area</param>
    public void Setup(int area, bool isBefore)
    {
        areaIndex = area;
        // An offset of 1 judges the cell as if the present area were one lower. When area 2 is the
        // present one, cell 2 compares 3 with 2 and looks locked, and cell 1 compares 2 with 2 and
        // looks current.
        Setup(EpisodeController.GetEpisodeConfig().areas[area].type, FindState(isBefore ? 1 : 0));
    }

    /// <summary>
    /// Leaves areaIndex as it is, and TryUnlock goes by that index, not by the state given here.
    /// </summary>
    public void Setup(WorldType world, EpisodeCellState shown)
    {
        icon.Icon = Icon.Of(world);
        Show(shown);
    }

    /// <summary>Shows the area's present state. If the player has just reached the area, its lock breaks first.</summary>
    public void TryUnlock()
    {
        var now = FindState(0);
        // An inactive cell keeps its old state, so a later call can still unlock it.
        if (!Object.ActiveInTree || now == state) return;
        // Only a cell that becomes current gets the breaking lock. One that has just been
        // completed changes at once.
        if (now != EpisodeCellState.CURRENT)
        {
            Show(now);
            return;
        }
        SceneReferences.MenuSounds.episodeLockBreak?.Play();
        // The state changes only when the shake has ended, so the lock stays visible for that half
        // second.
        lockObj.Object.ShakeTurn(new(0, 0, 30), BreakSeconds).RealTime().Then(() =>
        {
            Show(now);
            Object.PunchScale(new(0.25f), BreakSeconds, 4).RealTime();
        });
    }

    EpisodeCellState FindState(int offset) => (offset + areaIndex).CompareTo(EpisodeController.GetData().area) switch
    {
        < 0 => EpisodeCellState.COMPLETED,
        0 => EpisodeCellState.CURRENT,
        _ => EpisodeCellState.LOCKED,
    };

    void Show(EpisodeCellState shown)
    {
        state = shown;
        var look = shown == EpisodeCellState.CURRENT ? ButtonLook.Go : ButtonLook.Quiet;
        face.Color = ButtonLook.Plain.Foot;
        face.Foot = Theme.PanelFoot;
        face.Edge = look.Edge;
        // The current area gets an edge of 12, the others one of 6.
        face.EdgeWidth = look == ButtonLook.Go ? CurrentEdge : CurrentEdge / 2;
        icon.Greyed = shown == EpisodeCellState.LOCKED ? 1 : 0;
        lockObj.Object.Active = shown == EpisodeCellState.LOCKED;
        check.Object.Active = shown == EpisodeCellState.COMPLETED;
    }
}
