using System.Numerics;

namespace Engine;

/// <summary>Something flat in a rect of the interface, such as an image or a text.</summary>
public abstract class Graphic : Component
{
    /// <summary>The main colour; its alpha fades the whole graphic.</summary>
    public Color Color = Color.White;

    /// <summary>Whether the graphic takes the pointer, for itself or for a parent, from elements under it.</summary>
    public bool TakesPointer = true;

    /// <summary>Paints the graphic around the middle of its rect. Must change nothing: it runs once for every picture.</summary>
    public abstract void Paint(CanvasPainter painter);

    protected override void ParentChanged() => Object.GetOrAdd<Rect>();

    /// <summary>The colour of a part, faded as much as the graphic itself.</summary>
    protected Color Tone(Color part) => part with { A = part.A * Color.A };
}
