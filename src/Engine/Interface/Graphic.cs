using System.Numerics;

namespace Engine;

/// <summary>Something flat that is seen in its rect. What it looks like, each kind paints itself.</summary>
public abstract class Graphic : Component
{
    /// <summary>The main colour; its alpha fades the whole graphic.</summary>
    public Color Color = Color.White;

    /// <summary>Whether a pointer over it is meant for it, or for something above it, and not for what lies under it.</summary>
    public bool TakesPointer = true;

    /// <summary>Paints the graphic around the middle of its rect. Must change nothing: it runs once for every picture.</summary>
    public abstract void Paint(CanvasPainter painter);

    protected override void ParentChanged() => Object.GetOrAdd<Rect>();

    /// <summary>A colour of a part, as far as the graphic itself is seen.</summary>
    protected Color Tone(Color part) => part with { A = part.A * Color.A };
}
