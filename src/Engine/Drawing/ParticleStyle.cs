using System.Numerics;

namespace Engine;

/// <summary>How a cloud of particles looks and moves. A pair of numbers is a range, from which each particle gets its own value.</summary>
public sealed record ParticleStyle
{
    public EffectKind Kind { get; init; } = EffectKind.Glow;

    /// <summary>A small model in place of the effect, such as a shell or a splinter.</summary>
    public Mesh? Mesh { get; init; }

    public int Burst { get; init; }

    /// <summary>In particles a second, after the <see cref="Burst"/>.</summary>
    public float Rate { get; init; }

    /// <summary>How long the cloud gives off particles. 0 is for ever.</summary>
    public float Seconds { get; init; }

    public Vector2 Life { get; init; } = new(0.5f, 0.8f);
    public Vector2 Speed { get; init; } = new(1, 2);

    /// <summary>Half the width in metres, or the scale of a model.</summary>
    public Vector2 Size { get; init; } = new(0.05f, 0.1f);

    /// <summary>The size at the end of a particle's life, as a share of its first size.</summary>
    public float Grows { get; init; }

    public Color Color { get; init; } = Color.White;

    /// <summary>If set, each particle starts in a colour between <see cref="Color"/> and this colour.</summary>
    public Color? OrColor { get; init; }

    /// <summary>The colour at the end of a particle's life. If null, the particle only fades.</summary>
    public Color? EndColor { get; init; }

    public float Cover { get; init; }

    /// <summary>Particles fly at most this many degrees away from forward. 180 is every direction.</summary>
    public float Spread { get; init; } = 180;

    /// <summary>Particles start anywhere in a ball of this radius.</summary>
    public float Radius { get; init; }

    /// <summary>Particles start on a ring around the object's up direction, not in a ball.</summary>
    public bool FromRing { get; init; }

    /// <summary>Particles start on a flat disc that faces forward, not in a ball.</summary>
    public bool FromDisc { get; init; }

    /// <summary>Metres a second squared, downwards. With a negative value particles rise.</summary>
    public float Gravity { get; init; }

    /// <summary>The share of its speed that a particle loses each second.</summary>
    public float Drag { get; init; }

    /// <summary>In degrees a second.</summary>
    public float Spin { get; init; }

    /// <summary>For long kinds, such as Shot and Beam: length = speed * Stretch.</summary>
    public float Stretch { get; init; } = 0.05f;

    /// <summary>Particles do not fall through the floor, y = 0.</summary>
    public bool LandsOnFloor { get; init; }
}
