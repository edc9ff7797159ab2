using System.Numerics;

namespace Engine;

/// <summary>Something flat in the interface, such as an image or a text.</summary>
public abstract class Graphic : Component
{
    /// <summary>The main colour. Its alpha also fades the graphic's other colours.</summary>
    public Color Color = Color.White;

    /// <summary>If false, the pointer reaches the elements beneath.</summary>
    public bool TakesPointer = true;

    /// <summary>Draws the graphic. The point (0, 0) is the middle of the graphic's rect.</summary>
    public abstract void Paint(CanvasPainter painter);

    protected override void ParentChanged() => Object.GetOrAdd<Rect>();

    protected Color Tone(Color part) => part with { A = part.A * Color.A };
}
