/*
 * Tests the helpers for numbers, colours, lines, random directions, smoothing, the object tree,
 * cameras and fitting models into the interface. Most expected values can be worked out by hand.
 * The constructor enters an empty scene, which the tests with objects fill, and calls to
 * game.Frame or game.Run advance the clock and run delayed work.
 */
namespace Game.Tests;

public sealed class GeometryTests : IDisposable
{
    /// <summary>
    /// The fixed seed makes the random directions the same in each run.
    /// </summary>
    readonly GameProcess game = new(new() { Seed = 5 });

    public GeometryTests() => game.Scenes.Enter(new("Test"));

    public void Dispose() => game.Dispose();

    [Fact]
    public void HelpersCalculateWithNumbersAnglesAndDates()
    {
        Assert.Equal(150, 5f.Remap(0, 10, 100, 200));
        // 15 lies beyond the range, so the result stops at 100; without the clamp it would be 50.
        Assert.Equal(100, 15f.RemapClamped(0, 10, 200, 100));
        // A time of 2 counts as 1; unclamped, the fourth power would give 160.
        Assert.Equal(10, InterpolationUtils.QuartEaseIn(0, 10, 2));
        Assert.Equal(5, InterpolationUtils.SineEaseInOut(0, 10, 0.5f), 0.0001f);
        Assert.Equal(0.5f, new Func<float, float>(x => x).Integrate(0, 1, 4), 0.0001f);
        // The angle is atan2(y, x) in degrees plus 180, so (1, 0) gives 180 and (0, -1) gives 90.
        Assert.Equal([180, 360, 270, 90], new Vector2[] { new(1, 0), new(-1, 0), new(0, 1), new(0, -1) }.Select(v => v.AngleDegrees()));
        // 3 along the first axis and 4 along the second.
        Assert.Equal(7, VectorUtils.ManhattanDistance((1, 1), (-2, 5)));
        // The difference does not fit into an int and must throw, not wrap round to a negative
        // distance.
        Assert.Throws<OverflowException>(() => VectorUtils.ManhattanDistance((int.MaxValue, 0), (-1, 0)));
        // 30 December 2026 is a Wednesday. The result is the Monday before it, with the time of
        // day removed.
        Assert.Equal(new DateTime(2026, 12, 28), new DateTime(2026, 12, 30, 5, 0, 0).StartOfWeek(DayOfWeek.Monday));
        game.Frame();
        // The short way from 355 to 20 leads up through 360. The step is capped at 10 degrees, and
        // the result is left at 365, not wrapped to 5.
        Assert.Equal(365, InterpolationUtils.ApproachAngle(355, 20, snap: 0.1f, maxStep: 10, time: 1 / 24f), 0.01f);
        // The rest of 0.05 is below the snap distance, so the target itself is returned.
        Assert.Equal(20, InterpolationUtils.ApproachAngle(19.95f, 20, snap: 0.1f, maxStep: 10, time: 1));
    }

    /// <summary>
    /// Short forms double each digit: C becomes CC, 204 of 255, or 0.8. A fourth pair is alpha: 80
    /// is 128 of 255. Texts that can't be read give white.
    /// </summary>
    [Theory]
    [InlineData("#FC0", 1, 0.8f, 0, 1)]
    [InlineData("#ffec1e", 1, 0.92549f, 0.11765f, 1)]
    [InlineData("#00000080", 0, 0, 0, 0.50196f)]
    [InlineData("cyan", 0, 1, 1, 1)]
    [InlineData("#12", 1, 1, 1, 1)]
    [InlineData("no colour", 1, 1, 1, 1)]
    public void TextsAreConvertedToColours(string text, float r, float g, float b, float a)
    {
        var color = Utils.StringToColor(text);
        Assert.Equal([r, g, b, a], [color.R, color.G, color.B, color.A], (x, y) => Math.Abs(x - y) < 0.001f);
    }

    [Fact]
    public void TheCrossingOfTwoLinesIsFound()
    {
        // The arguments are a point and a direction for each line: y = 1 along x meets x = 3 along
        // y.
        Assert.True(Utils.LineLineIntersection(out var cross, new(0, 1, 0), Vector3.UnitX, new(3, 0, 0), Vector3.UnitY));
        Assert.Equal(new(3, 1, 0), cross);
        // Parallel lines do not meet, and the out value is then zero.
        Assert.False(Utils.LineLineIntersection(out cross, new(0, 1, 0), Vector3.UnitX, new(3, 0, 0), Vector3.UnitX));
        Assert.Equal(Vector3.Zero, cross);
        // These lines are not parallel but pass each other 2 apart in z, which must not count as a
        // crossing.
        Assert.False(Utils.LineLineIntersection(out _, new(0, 1, 0), Vector3.UnitX, new(3, 0, 2), Vector3.UnitY));
    }

    [Fact]
    public void RandomDirectionsStayBetweenTheGivenAngles()
    {
        for (var i = 0; i < 50; i++)
        {
            var direction = Vector3.UnitX.RandomDirectionInCone(10, 30);
            Assert.Equal(1, direction.Length(), 0.0001f);
            // The direction has length 1, so its X is the cosine of the angle to the X axis. The
            // limits leave 0.1 degree for rounding.
            Assert.InRange(float.RadiansToDegrees(MathF.Acos(direction.X)), 9.9f, 30.1f);
        }
    }

    [Fact]
    public void SmoothMovementIsEquallyFastAtEveryFrameRate()
    {
        var (slow, fast) = (Follow(1 / 30f), Follow(1 / 120f));
        Assert.Equal(slow, fast, 0.001f);
        Assert.InRange(fast, 0.9f, 1);

        float Follow(float frame)
        {
            var (place, speed) = (0f, 0f);
            // The limit is just under 1 so that rounding in the sum does not add a step: 30 or 120
            // frames both make about one second.
            for (var time = 0f; time < 0.999f; time += frame)
            {
                game.Frame(frame);
                // No frame time is passed, so SmoothDamp depends on the game.Frame call before it.
                // The speed must be carried from step to step.
                place = Utils.SmoothDamp(place, 1, ref speed, 0.3f);
            }
            return place;
        }
    }

    [Fact]
    public void ChildrenAreFoundByTagOrByComponent()
    {
        var root = SceneObject.New("root");
        var arm = SceneObject.New("arm", root);
        var hand = SceneObject.New("hand", arm);
        var leg = SceneObject.New("leg", root);
        (hand.Tag, leg.Tag) = ("grip", "grip");
        hand.Add<Grip>();
        leg.Add<Grip>();
        // The leg is a direct child and the hand lies a level deeper, so the nearer level wins
        // although the arm was added first.
        Assert.Same(leg, root.FindChildWithComponent<Grip>()!.Object);
        // The search by tag goes down each branch in turn, so here the hand comes before the leg.
        Assert.Equal([hand, leg], root.FindChildrenWithTag("grip"));
        // Neither object was moved, so their distances are equal and the first in the list is
        // returned.
        Assert.Same(hand, TransformUtils.GetClosest([hand, leg], new(5, 0, 0)));
        root.SetLayerRecursively(11);
        Assert.Equal(11, hand.Layer);
        root.DestroyChildren();
        Assert.Empty(root.Children);
        Assert.False(hand.Exists());
        var last = SceneObject.New("last", root);
        root.Destroy();
        root.DestroyChildren();         // must also work on a destroyed object: hooks may call it while a scene ends
        Assert.False(last.Exists());
    }

    [Fact]
    public void SceneReferencesFindObjectsUntilTheyAreDestroyed()
    {
        var first = SceneObject.New("first").Add<Grip>();
        SceneObject.New("second").Add<Grip>();
        var canvas = SceneObject.New("WorldCanvas");
        // Must run after the objects are created, as the lookups below use what it collected.
        SceneReferences.Collect();
        Assert.Same(first, SceneReferences.Find<Grip>());
        Assert.Same(canvas, SceneReferences.WorldCanvas);
        first.Object.Destroy();
        // The second Grip still exists, but the lookup does not move on to it.
        Assert.Null(SceneReferences.Find<Grip>());

        var calls = 0;
        Utils.ExecuteAtFrameEnd(first, () => calls += 10);
        Utils.ExecuteAtFrameEnd(SceneObject.New("asks").Add<Grip>(), () => calls++);
        game.Run(0.1f);
        // The owner of the first call is destroyed, so its callback is dropped; otherwise the sum
        // would be 11.
        Assert.Equal(1, calls);
    }

    [Fact]
    public void ACameraSeesWhatIsInFrontOfIt()
    {
        var camera = SceneObject.New("camera").Add<Camera>();
        var box = SceneObject.New("box").Add<Drawable>();
        // The corners span -1 to 1 on each axis, so the box stays wholly in front, behind or to
        // the side in the cases below.
        box.Mesh = new([new(-1, -1, -1), new(1, 1, 1), new(1, -1, 1)], new Vector3[3], new Color[3], [0, 1, 2]);
        box.Object.Position = new(0, 0, 10);
        Assert.True(box.IsVisibleFrom(camera));
        box.Object.Position = new(0, 0, -10);
        Assert.False(box.IsVisibleFrom(camera));
        box.Object.Position = new(30, 0, 10);
        Assert.False(box.IsVisibleFrom(camera));
    }

    [Fact]
    public void AModelFitsIntoARect()
    {
        var canvas = Canvas.Build("canvas");
        var slot = new SceneObject("slot") { Parent = canvas };
        slot.Add<Rect>().Size = new(400, 100);
        // The slot gets its parent and size before the canvas joins the scene and wakes.
        game.Scenes.Active!.Add(canvas).Wake();
        var model = SceneObject.New("model", slot);
        // The parts cover x from 1 to 2 and from 3 to 4. Their joint bounds run from 1 to 4, gap
        // included.
        foreach (var x in new[] { 1, 3 })
        {
            var part = SceneObject.New("part", model).Add<Drawable>();
            part.Mesh = new([new(x, 0, 0), new(x + 1, 1, 1)], new Vector3[2], new Color[2], []);
        }
        Utils.FitObjectToRectTransform(model, model, slot.Get<Rect>()!, slot, out var bounds, positionToBoundsCenter: true, relativeScale: 0.5f);
        Assert.Equal(new(new(1, 0, 0), new(4, 1, 1)), bounds);
        Assert.Equal(new Vector3(50), slot.LocalScale);         // the model is 3 by 1, and half the slot is 200 by 50: the height decides
        // The centre of the bounds is (2.5, 0.5, 0.5); moving the model by its negative puts that
        // centre on the slot's origin.
        Assert.Equal(new(-2.5f, -0.5f, -0.5f), model.LocalPosition);
        // Undoes the scale of 50 from the fitting, which would otherwise enlarge the measured
        // rectangle.
        slot.LocalScale = Vector3.One;
        var place = slot.Get<Rect>()!.GetScreenRect();
        Assert.Equal([Screen.Width / 2 - 200, Screen.Height / 2 - 50, 400, 100], [place.X, place.Y, place.Width, place.Height],
            (a, b) => Math.Abs(a - b) < 0.5f);
    }

    sealed class Grip : Component;
}
