/*
 * Animates the position, scale, colour and preferred width of interface elements. Each static
 * TweenProperty pairs a getter with a setter for one value, and the extension methods give it a
 * target, a goal and a duration, then return the Tween. Scaling goes to the rect's scene object
 * instead.
 */
using System.Numerics;

namespace Engine;

public static class InterfaceTweens
{
    static readonly TweenProperty<Rect, Vector2> Place = new(r => r.AnchoredPosition, (r, place) => r.AnchoredPosition = place);
    /// <summary>
    /// Replaces only Y and reads X afresh at each write, so a change made to X meanwhile survives.
    /// </summary>
    static readonly TweenProperty<Rect, float> Y = new(r => r.AnchoredPosition.Y, (r, y) => r.AnchoredPosition = r.AnchoredPosition with { Y = y });
    static readonly TweenProperty<CanvasGroup, float> Alpha = new(g => g.Alpha, (g, alpha) => g.Alpha = alpha);
    static readonly TweenProperty<Graphic, float> GraphicAlpha = new(g => g.Color.A, (g, alpha) => g.Color = g.Color.WithAlpha(alpha));
    static readonly TweenProperty<Graphic, Color> Paint = new(g => g.Color, (g, color) => g.Color = color);
    static readonly TweenProperty<Label, float> Outline = new(l => l.Outline.A, (l, alpha) => l.Outline = l.Outline.WithAlpha(alpha));
    static readonly TweenProperty<Label, float> Shadow = new(l => l.Shadow.A, (l, alpha) => l.Shadow = l.Shadow.WithAlpha(alpha));
    /// <summary>
    /// Each new width passes through the element's setter, which marks the layout again. A width
    /// that is not set reads as -1.
    /// </summary>
    static readonly TweenProperty<LayoutElement, float> Width = new(e => e.PreferredWidth, (e, width) => e.PreferredWidth = width);

    extension(Rect rect)
    {
        public Tween ScaleTo(float scale, float seconds) => rect.Object.ScaleTo(scale, seconds);

        public Tween PunchScale(float strength, float seconds, int swingsPerSecond = 10) =>
            rect.Object.PunchScale(new(strength), seconds, swingsPerSecond);

        public Tween AnchorTo(Vector2 position, float seconds) => Place.To(rect, position, seconds);

        public Tween AnchorYTo(float y, float seconds) => Y.To(rect, y, seconds);

        /// <summary>Moves the element by <paramref name="way"/>. Several such moves at the same time add up.</summary>
        public Tween AnchorBy(Vector2 way, float seconds) => Place.By(rect, way, seconds);
    }

    extension(CanvasGroup group)
    {
        public Tween FadeTo(float alpha, float seconds) => Alpha.To(group, alpha, seconds);
    }

    extension(Graphic graphic)
    {
        // On a label this also fades the outline and the shadow, because painting multiplies their
        // alpha by this one: 0.5 and 0.5 give 0.25.
        public Tween FadeTo(float alpha, float seconds) => GraphicAlpha.To(graphic, alpha, seconds);

        // Writes the alpha too, so it competes with a FadeTo on the same graphic.
        public Tween ColorTo(Color color, float seconds) => Paint.To(graphic, color, seconds);
    }

    extension(Label label)
    {
        public Tween FadeOutlineTo(float alpha, float seconds) => Outline.To(label, alpha, seconds);

        public Tween FadeShadowTo(float alpha, float seconds) => Shadow.To(label, alpha, seconds);
    }

    extension(LayoutElement element)
    {
        public Tween PreferredWidthTo(float width, float seconds) => Width.To(element, width, seconds);
    }
}
