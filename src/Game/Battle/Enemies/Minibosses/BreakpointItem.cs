namespace Game;

/// <summary>A mark on the bar of a miniboss: when the health falls to this mark, the miniboss calls for help.</summary>
public sealed partial class BreakpointItem : Component
{
    const float Size = 44, FadedAlpha = 0.4f, FadeTime = 0.4f;

    public Image diamond = null!;

    public static readonly Template<BreakpointItem> Template = Recipe.Of<BreakpointItem>(static (item, root) =>
    {
        root.Sized(Size, Size);
        item.diamond = root.Object.Add<Image>();
        item.diamond.Corner = 6;
        item.diamond.Edge = Theme.Ink;
        item.diamond.EdgeWidth = 6;
        item.diamond.TakesPointer = false;
        root.Object.LocalEulerAngles = new(0, 0, 45);
    });

    static readonly TweenProperty<Image, float> Alpha = new(image => image.Color.A, (image, alpha) => image.Color = image.Color.WithAlpha(alpha));

    public void Reached() => Alpha.To(diamond, FadedAlpha, FadeTime);
}
