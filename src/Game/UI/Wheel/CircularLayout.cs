/*
 * Keeps one slice object per weight, created from the template, and on UpdateLayout turns each to
 * where the previous one ended.
 */
namespace Game;

/// <summary>Divides a circle or an arc into slices, clockwise. A slice with twice the weight is twice as wide.</summary>
public sealed class CircularLayout : Component
{
    public float layoutDegrees = 360;
    public List<int> weights = [];
    public Template elementTemplate = null!;

    readonly List<CircleElement> elements = [];

    public IReadOnlyList<CircleElement> Elements => elements;

    public void UpdateElementCount()
    {
        while (elements.Count < weights.Count) elements.Add(elementTemplate.Create(Object).Get<CircleElement>()!);
        // Surplus slices go from the end, so the remaining ones keep their index and weight.
        while (elements.Count > weights.Count)
        {
            elements[^1].Object.DestroyNow();
            elements.RemoveAt(elements.Count - 1);
        }
    }

    public void UpdateLayout()
    {
        if (weights.Count == 0) return;
        UpdateElementCount();
        var sum = weights.Sum();
        var turned = 0f;
        for (var i = 0; i < elements.Count; i++)
        {
            elements[i].Object.LocalEulerAngles = new(0, 0, -turned);
            // Weights 1, 1 and 2 in 360 degrees give widths 90, 90 and 180, beginning at 0, 90 and
            // 180.
            elements[i].SetWidth(sum > 0 ? layoutDegrees / sum * weights[i] : 0);
            elements[i].UpdateLayout();
            turned += elements[i].widthDegrees;
        }
    }
}
