namespace Game;

/// <summary>A bar that is divided into parts. <see cref="SetSizes"/> sets the width of each part, as a share of the whole bar.</summary>
public sealed partial class SplitBar : Component
{
    public List<LayoutElement> elements = [];

    /// <summary>Whether the content of narrow parts shrinks.</summary>
    public bool scaleChildrenWhenSmall = true;

    /// <summary>The width below which the content of a part shrinks, as a share of the whole bar.</summary>
    public float sizeToStartScaling = 0.02f;

    float[] sizes = [];

    public event Action? OnSizesChanged;

    public void SetSizes(float[] shares)
    {
        sizes = shares;
        OnSizesChanged?.Invoke();
        LayOut();
    }

    public Tween DOSizes(float[] shares, float duration)
    {
        var before = (float[])sizes.Clone();
        var now = new float[Math.Max(sizes.Length, shares.Length)];
        return Tween.Value(owner: this, 0f, 1f, duration, way =>
        {
            for (var i = 0; i < now.Length; i++) now[i] = float.Lerp(before.ElementAtOrDefault(i), shares.ElementAtOrDefault(i), way);
            SetSizes(now);
        });
    }

    protected override void Created()
    {
        var parts = Object.Children.Select(child => child.Get<LayoutElement>()).OfType<LayoutElement>().ToList();
        if (!elements.SequenceEqual(parts)) elements = parts;
        this.Rect.SizeChanged += LayOut;
    }

    void LayOut()
    {
        if (sizes.Length == 0) return;
        var size = this.Rect.Size;
        for (var i = 0; i < elements.Count; i++)
        {
            var element = elements[i];
            element.PreferredHeight = size.Y;
            element.PreferredWidth = i < sizes.Length ? size.X * Math.Clamp(sizes[i], 0, 1) : 0;
            element.Object.Active = element.PreferredWidth > 0;
            if (!element.Object.Active || !scaleChildrenWhenSmall) continue;
            var scale = Math.Clamp(element.PreferredWidth / size.X / sizeToStartScaling, 0, 1);
            foreach (var child in element.Object.Children) child.LocalScale = new(scale);
        }
    }
}
