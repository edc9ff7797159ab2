/*
 * Builds the wheel's objects and lays out its prizes. The recipe creates the rim, the holder for
 * the prizes, the pointer with its frame and two arrows, and the star burst, and stores them in
 * the fields that the rest of the class animates. PlaceCells fits the row into the root, both
 * after Setup has made new prizes and whenever the root changes size.
 */
namespace Game;

public sealed partial class OperationGamble
{
    public const float Height = 400;

    const float Inside = 76, CellGap = 22, MostScale = 0.92f, PointerSize = 84, PointerAway = 30, StarSpeed = 1700;
    const int StarCount = 34;

    static readonly Color pointerTop = Color.Hex("#FFF6DC"), pointerFoot = Color.Hex("#FFC23A"), pointerLine = Color.Hex("#5A2A0C");

    public LampRim rim = null!;
    public Rect rewardContent = null!;

    /// <summary>Marks a prize with a frame and two arrows.</summary>
    public Rect selectionArrow = null!;

    public Rect arrowTop = null!;
    public Rect arrowBot = null!;
    public SparkBurst stars = null!;

    /// <summary>Whether the player can tap a prize to read more about it.</summary>
    public bool clickableCells;

    public static readonly Template<OperationGamble> Template = Recipe.Of<OperationGamble>((wheel, root) =>
    {
        root.Pin(Align.Center).Sized(0, Height);
        wheel.rim = root.Cover().Object.Add<LampRim>();
        wheel.rewardContent = root.Child().Stretch(Inside, Inside, Inside, Inside);
        wheel.selectionArrow = root.Child().Sized(LootCell.Width, LootCell.Height);
        var frame = wheel.selectionArrow.Cover(-12).Object.Add<FrameFace>();
        frame.Color = pointerFoot;
        frame.Width = 14;
        frame.Corner = Theme.CellCorner + 8;
        wheel.arrowTop = Point(Align.Top, 180);
        wheel.arrowBot = Point(Align.Bottom, 0);
        wheel.stars = root.Child().Object.Add<SparkBurst>();
        root.SizeChanged += wheel.PlaceCells;

        Rect Point(Align side, float turned)
        {
            var point = wheel.selectionArrow.Child().Sized(PointerSize, PointerSize).Pin(side, 0, -PointerSize / 2 - PointerAway);
            // Only this inner picture is turned. The outer rect, which PlayArrowJump moves, stays
            // upright.
            var shape = point.Child("Point").Sized(PointerSize, PointerSize).Object.Add<Image>();
            shape.Shape = QuadShape.Sign;
            shape.Count = 3;
            shape.Color = pointerTop;
            shape.Foot = pointerFoot;
            shape.TakesPointer = false;
            (shape.Edge, shape.EdgeWidth) = (pointerLine, 7);
            shape.Object.LocalEulerAngles = new(0, 0, turned);
            return point;
        }
    });

    void PlaceCells()
    {
        var count = rewardCells.Count;
        if (count == 0) return;
        var room = new Vector2(this.Rect.Width, this.Rect.Height) - new Vector2(2 * Inside);
        // The gaps keep their width at every scale, so they are subtracted before the rest is
        // shared among the prizes. The height of 400 leaves 400 - 2 * 76 = 248 for a prize.
        var scale = MathF.Min(MostScale, MathF.Min((room.X - (count - 1) * CellGap) / (count * LootCell.Width), room.Y / LootCell.Height));
        for (var i = 0; i < count; i++)
        {
            // Centres the row on 0. Four prizes stand at -1.5, -0.5, 0.5 and 1.5 steps.
            rewardCells[i].Rect.AnchoredPosition = new((i - (count - 1) / 2f) * (LootCell.Width * scale + CellGap), 0);
            rewardCells[i].Object.LocalScale = new(scale);
        }
        selectionArrow.Size = new(LootCell.Width * scale, LootCell.Height * scale);
        // The index is -1 until the pointer first moves, and Setup doesn't reset it, so it may not
        // fit the current row.
        if (arrowIndex >= 0 && arrowIndex < count) selectionArrow.AnchoredPosition = rewardCells[arrowIndex].Rect.AnchoredPosition;
    }
}
