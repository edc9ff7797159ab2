/*
 * Hides a change of screen behind two doors that close and open again. Shut creates them on the
 * caller's canvas, and one tween sequence closes them, calls whenShut, waits a moment, opens them
 * and destroys them. The sequence belongs to the doors, so it isn't tied to the component that
 * asked for it. Place turns an open share into the positions of both doors.
 */
namespace Game;

/// <summary>The doors of the tower's lift, which slide over the whole screen. While they are shut, the screen behind them changes.</summary>
public sealed class LiftDoors : Component
{
    const float ShutSeconds = 0.26f, StayShut = 0.06f, OpenSeconds = 0.42f, EdgeWidth = 26, PaneWidth = 300, PaneSide = 190, PaneEnds = 520;

    static readonly Color top = Color.Hex("#8E7BC0"), foot = Color.Hex("#5A4A9C"), edge = Color.Hex("#FFC64A"), paneTop = Color.Hex("#FFE9B0"),
        paneFoot = Color.Hex("#C79AD0");

    public Rect left = null!;
    public Rect right = null!;

    static readonly Template<LiftDoors> template = Recipe.Of<LiftDoors>(static (doors, root) =>
    {
        root.FillsWindow = true;
        doors.left = Door(0);
        doors.right = Door(1);

        Rect Door(float side)
        {
            var door = root.Child().Stretch();
            (door.AnchorMin, door.AnchorMax) = (new(side / 2, 0), new((side + 1) / 2, 1));
            var face = door.Object.Add<Image>();
            face.Color = top;
            face.Foot = foot;
            face.Edge = edge;
            face.EdgeWidth = EdgeWidth;
            var pane = door.Child("Pane").Stretch(top: PaneEnds, bottom: PaneEnds);
            pane.AnchorMin = new(1 - side, 0);
            pane.AnchorMax = new(1 - side, 1);
            pane.Width = PaneWidth;
            // The pane hangs on the door's inner edge: (0 - 0.5) * 2 * (190 + 150) = -340 for the
            // left door and +340 for the right, which leaves 190 between seam and pane.
            pane.AnchoredPosition = new((side - 0.5f) * 2 * (PaneSide + PaneWidth / 2), 0);
            var glass = pane.Object.Add<Image>();
            glass.Color = paneTop;
            glass.Foot = paneFoot;
            glass.Corner = 60;
            glass.Edge = edge;
            glass.EdgeWidth = EdgeWidth / 2;
            return door;
        }
    });

    /// <param name="on">a component on the canvas that the doors cover</param>
    public static void Shut(Component on, Action whenShut)
    {
        var doors = template.Create(Canvas.Of(on)!.Object).Get<LiftDoors>()!;
        doors.Object.MoveToFront();
        // Starts open, so the doors aren't seen shut before the first step of the tween.
        doors.Place(1);
        SceneReferences.MenuSounds.openExpeditions?.Play();
        Tween.Sequence(owner: doors).Append(Tween.Value(null, 1f, 0f, ShutSeconds, doors.Place).With(Ease.InQuad)).Call(whenShut).Wait(StayShut)
            .Append(Tween.Value(null, 0f, 1f, OpenSeconds, doors.Place).With(Ease.InOutCubic)).Call(doors.Object.Destroy).RealTime();
    }

    /// <summary>
    /// At 0 the doors meet; at 1 each is moved by its own width, just out of the window.
    /// </summary>
    void Place(float openShare)
    {
        left.AnchoredPosition = new(-openShare * left.Width, 0);
        right.AnchoredPosition = new(openShare * right.Width, 0);
    }
}
