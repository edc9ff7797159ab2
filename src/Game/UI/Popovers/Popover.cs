namespace Game;

/// <summary>The scene's only tooltip: a bubble that points at a place, until the player presses anything.</summary>
public sealed partial class Popover : Component
{
    /// <summary>The least distance from the bubble's middle to the edge of the screen, as a share of the bubble's size.</summary>
    const float MiddleToScreenEdge = 0.55f;

    /// <summary>The greatest distance from the bubble's middle to the arrow, as a share of the bubble's width.</summary>
    const float ArrowReach = 0.3f;

    const float ArrowOverlap = 10, PopSeconds = 0.35f;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Popover? instance;
    }

    /// <summary>The place at which the bubble points, as shares of the screen's width and height.</summary>
    Vector2 target;

    bool isBelow;
    int shownInFrame;

    public static Popover? Instance => state.Value.instance;

    public void ShowBeside(Rect thing, Action<Rect> build)
    {
        var (low, high) = (thing.ToScreen(thing.Min), thing.ToScreen(thing.Max));
        var middle = (low + high) / 2;
        var isHigh = IsInUpperHalf(middle.Y);
        Show(new(middle.X, isHigh ? low.Y : high.Y), isHigh, build);
    }

    static bool IsInUpperHalf(float y) => y > Screen.Height / 2;

    void Show(Vector2 screen, bool below, Action<Rect> build)
    {
        bubble.Object.Active = false;
        while (viewRect.Object.Children.Count > 0) viewRect.Object.Children[0].DestroyNow();
        build(viewRect);
        viewRect.Object.Wake();
        bubble.Object.Active = true;
        bubble.Rebuild();
        shownInFrame = Time.FrameCount;
        (target, isBelow) = (screen / Screen.Size, below);
        Place();
        bubble.Object.GrowIn(PopSeconds).With(Ease.OutQuint);
    }

    protected override void Created() => meRect.SizeChanged += Place;

    protected override void Enabled() => state.Value.instance = this;

    /// <summary>Hides the bubble when the player presses anything. The press that opened the bubble does not count.</summary>
    protected override void Frame()
    {
        if (bubble.Object.Active && Time.FrameCount > shownInFrame && (Input.WasPressed || Input.Keys.Any(static key => key.IsDown)))
            bubble.Object.Active = false;
    }

    protected override void Disabled() => bubble.Object.Active = false;

    protected override void Destroyed()
    {
        if (state.Value.instance == this) state.Value.instance = null;
    }

    void Place()
    {
        var point = meRect.FromScreen(target * Screen.Size);
        var half = meRect.Size / 2;
        var (size, arrowHeight) = (bubble.Size, arrow.Height);
        var y = point.Y + (size.Y + arrowHeight) / 2 * (isBelow ? -1 : 1);
        bubble.AnchoredPosition = new(Hold(point.X, half.X, size.X), Hold(y, half.Y, size.Y));
        var tip = size.Y / 2 - ArrowOverlap;
        var reach = size.X * ArrowReach;
        arrow.Object.LocalEulerAngles = new(0, 0, isBelow ? 180 : 0);
        arrow.Object.LocalPosition = new(Math.Clamp(point.X - bubble.AnchoredPosition.X, -reach, reach), isBelow ? tip : -tip, 0);
    }

    static float Hold(float at, float half, float length)
    {
        var most = MathF.Max(half - MiddleToScreenEdge * length, 0);
        return Math.Clamp(at, -most, most);
    }
}
