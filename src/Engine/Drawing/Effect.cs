using System.Numerics;

namespace Engine;

/// <summary>A visual effect, such as smoke or a shot. It appears at the position of its scene object, and grows with the object's scale.</summary>
public class Effect : Visual
{
    public EffectKind Kind;
    public Color Color = Color.White;

    /// <summary>Half the width, in metres.</summary>
    public float Size = 1;

    /// <summary>The length of a long effect, such as a shot, in metres.</summary>
    public float Length = 1;

    public float Cover;

    /// <summary>A number whose meaning depends on the kind. <see cref="EffectMark.Value"/> lists the meanings.</summary>
    public float Value;
    public float Seed;

    /// <summary>How far the effect lights its surroundings, in metres. With 0 it gives no light.</summary>
    public float LightReach;

    public override void Draw(SceneDrawing drawing)
    {
        var scale = Object.Scale.X;
        var position = Object.Position;
        drawing.Add(new EffectMark
        {
            Kind = Kind, Position = position, Size = Size * scale, Color = Color, Cover = Cover, Value = Value, Seed = Seed,
            End = Kind.IsLong() ? position + Object.Forward * Length * scale : position,
            Turn = Kind.LiesOnGround() ? Object.EulerAngles.Y : Object.EulerAngles.Z,
        });
        if (LightReach > 0) drawing.AddLight(position, LightReach * scale, Color);
    }
}
