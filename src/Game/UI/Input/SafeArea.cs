namespace Game;

/// <summary>Moves an element down, out of a cut-out at the top of the screen. Done once, at the start.</summary>
public sealed class SafeArea : Component
{
    /// <summary>So much of the cut-out may stay covered.</summary>
    public float ignoredSafeAreaSize;
    public float offsetMultiplier = 1;

    /// <summary>How far a cut-out reaches into what has to stay free.</summary>
    public static float OffsetFor(float ignored) => Math.Max(Screen.InsetTop - ignored, 0);

    protected override void Started() =>
        this.Rect.AnchoredPosition -= new Vector2(0, OffsetFor(ignoredSafeAreaSize) * offsetMultiplier);
}

/// <summary>Lowers the upper edge of a panel instead.</summary>
public sealed class SafeAreaPanel : Component
{
    public float ignoredSafeAreaSize;

    protected override void Started()
    {
        var rect = this.Rect;
        rect.AnchorMax -= new Vector2(0, SafeArea.OffsetFor(ignoredSafeAreaSize) / Screen.Height);
    }
}
