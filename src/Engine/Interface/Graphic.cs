using System.Numerics;

namespace Engine;

/// <summary>Something flat in a rect of the interface, such as an image or a text.</summary>
public abstract class Graphic : Component
{
    /// <summary>The alpha fades the whole graphic.</summary>
    public Color Color = Color.White;

    /// <summary>Whether the pointer can touch the graphic. If not, pointer events reach the elements beneath.</summary>
    public bool TakesPointer = true;

    /// <summary>Runs only while the graphic is visible. The painter's origin is the middle of the rect.</summary>
    public abstract void Paint(CanvasPainter painter);

    protected override void ParentChanged() => Object.GetOrAdd<Rect>();

    protected Color Tone(Color part) => part with { A = part.A * Color.A };
}
