/*
 * Checks how a Rect gets its size and place from its anchors, its parent and the window. Changes
 * of the parent's size, of the object's position or parent and of the screen are followed by
 * direct assertions, with no frame between, so a Rect has to be up to date as soon as it is read.
 */
namespace Engine.Tests;

public sealed class RectTests : IDisposable
{
    readonly InterfaceGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AnAnchoredRectKeepsItsDistanceFromTheParentsEdges()
    {
        var parent = game.Box(900, 1200, 400, 200);
        var inner = game.Rect(parent.Object).Stretch(left: 10, right: 30, top: 5, bottom: 15);
        var corner = game.Rect(parent.Object).Anchor(1, 1);
        corner.AnchoredPosition = new(-20, -10);

        Assert.Equal(new(360, 180), inner.Size);
        // The anchor is the upper right corner, (200, 100) from the parent's centre, and the
        // offset of (-20, -10) leads to (180, 90).
        Assert.Equal(new(180, 90), new Vector2(corner.Object.LocalPosition.X, corner.Object.LocalPosition.Y));

        parent.Size = new(500, 300);

        Assert.Equal(new(460, 280), inner.Size);
        // Y points up: the lower left corner is at -250 + 10 = -240 and -150 + 15 = -135 from the
        // parent's centre.
        Assert.Equal(new(-240, -135), inner.ToScreen(inner.Min) - parent.ToScreen());
        Assert.Equal(new(230, 140), new Vector2(corner.Object.LocalPosition.X, corner.Object.LocalPosition.Y));
    }

    [Fact]
    public void ARectMovesWhenItsObjectMovesOrGetsANewParent()
    {
        var (first, second) = (game.Box(300, 300, 200, 200), game.Box(1300, 900, 400, 400));
        var rect = game.Rect(first.Object).Anchor(0, 0);
        rect.AnchoredPosition = new(10, 20);

        rect.Object.Position = second.Object.Position;
        // The anchor is the lower left corner of the first box, at (200, 200), so the object at
        // (1300, 900) is (1100, 700) away from it.
        Assert.Equal(new(1100, 700), Round(rect.AnchoredPosition));

        rect.AnchoredPosition = new(10, 20);
        // A plain change of parent keeps the anchored position, so the rect jumps to (1100, 700) +
        // (10, 20). With keepPlace it stays on the screen instead.
        rect.Object.Parent = second.Object;
        Assert.Equal(new(1110, 720), Round(rect.ToScreen()));

        rect.Object.SetParent(first.Object, keepPlace: true);
        Assert.Equal(new(1110, 720), Round(rect.ToScreen()));
    }

    /// <summary>
    /// The canvas is between 1370 and 1827 wide. The window is 2436 units high, as in 2436 * 1000 /
    /// 1280 = 1903, unless it would be narrower than 1370: then the width is held and the height
    /// grows, 1370 * 1280 / 400 = 4384.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1827, 4331, 2436)]
    [InlineData(720, 1280, 1370, 1370, 2436)]
    [InlineData(1000, 1280, 1827, 1903, 2436)]
    [InlineData(400, 1280, 1370, 1370, 4384)]
    public void ResizingTheWindowResizesTheCanvasAndFullWindowRects(int width, int height, float canvas, float windowWidth, float windowHeight)
    {
        var dim = game.Rect(game.Box(200, 200, 100, 100).Object).Stretch();
        dim.FillsWindow = true;

        Screen.Resize(width, height);

        Assert.Equal(canvas, game.Root.Get<Rect>()!.Width, 0.5f);
        Assert.Equal(new(windowWidth, windowHeight), Round(dim.Size));
        Assert.Equal(Round(Screen.WindowLowest), Round(dim.ToScreen(dim.Min)));
    }

    static Vector2 Round(Vector2 value) => new(MathF.Round(value.X), MathF.Round(value.Y));
}
