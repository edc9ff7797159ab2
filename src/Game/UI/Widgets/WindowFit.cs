namespace Game;

/// <summary>Arranges an element in one way in a wide window, and in another way in a narrow window.</summary>
public sealed class WindowFit : Component
{
    public float leastWidth;
    public Action<Rect> wide = null!;
    public Action<Rect> narrow = null!;

    protected override void Enabled()
    {
        Screen.Resized += Place;
        Place();
    }

    protected override void Disabled() => Screen.Resized -= Place;

    void Place() => (Screen.WindowSize.X >= leastWidth ? wide : narrow)(this.Rect);
}

public static class WindowFits
{
    extension(Rect rect)
    {
        /// <summary>
        /// Arranges the element with <paramref name="wide"/> or <paramref name="narrow"/>, depending on the window's width. Does so again
        /// whenever the window's size changes.
        /// </summary>
        /// <param name="leastWidth">the least width of a wide window, in canvas units</param>
        public Rect Fit(float leastWidth, Action<Rect> wide, Action<Rect> narrow)
        {
            var fit = rect.Object.Add<WindowFit>();
            fit.leastWidth = leastWidth;
            fit.wide = wide;
            fit.narrow = narrow;
            return rect;
        }
    }
}
