using System.Numerics;

namespace Engine;

/// <summary>Something flat in a rect of the interface, such as an image or a text.</summary>
public abstract class Graphic : Component
{
    /// <summary>The alpha fades the whole graphic.</summary>
    public Color Color = Color.White;

    /// <summary>Whether pointer events on the graphic go to its object or a parent, and not to the elements beneath it.</summary>
    public bool TakesPointer = true;

    /// <summary>Runs only when a picture is drawn, so it must not change the game. The painter's origin is the middle of the rect.</summary>
    public abstract void Paint(CanvasPainter painter);

    protected override void ParentChanged() => Object.GetOrAdd<Rect>();

    /// <summary>Fades a part's colour as much as the graphic itself.</summary>
    protected Color Tone(Color part) => part with { A = part.A * Color.A };
}
