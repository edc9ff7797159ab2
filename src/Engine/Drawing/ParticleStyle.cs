using System.Numerics;

namespace Engine;

/// <summary>How <see cref="Particles"/> look and move. Each Vector2 is a range, from which every particle gets its own value.</summary>
public sealed record ParticleStyle
{
    /// <summary>The look of each particle, such as smoke. It is not used if there is a <see cref="Mesh"/>.</summary>
    public EffectKind Kind { get; init; } = EffectKind.Glow;

    /// <summary>A model for each particle, such as a splinter.</summary>
    public Mesh? Mesh { get; init; }

    public int Burst { get; init; }

    /// <summary>How many particles appear each second, in addition to the <see cref="Burst"/> at the start.</summary>
    public float Rate { get; init; }

    /// <summary>How long new particles keep appearing. 0 is for ever.</summary>
    public float Seconds { get; init; }

    public Vector2 Life { get; init; } = new(0.5f, 0.8f);
    public Vector2 Speed { get; init; } = new(1, 2);

    /// <summary>The size of new particles: half their width in metres. If they have a <see cref="Mesh"/>, this is its scale instead.</summary>
    public Vector2 Size { get; init; } = new(0.05f, 0.1f);

    /// <summary>
    /// Whether the particles have the same size and speed on a scaled object. For example, a larger fire then has no larger flames.
    /// </summary>
    public bool KeepsSize { get; init; }

    /// <summary>A particle's size at the end of its life, relative to its size at the start. 2 means twice as large.</summary>
    public float Grows { get; init; }

    public Color Color { get; init; } = Color.White;

    /// <summary>Each particle starts in a colour between <see cref="Color"/> and this one.</summary>
    public Color? OrColor { get; init; }

    public Color? EndColor { get; init; }

    public float Cover { get; init; }

    /// <summary>Particles fly at most this many degrees away from the object's forward direction.</summary>
    public float Spread { get; init; } = 180;

    /// <summary>The radius of the ball, ring or disc in which particles start.</summary>
    public float Radius { get; init; }

    /// <summary>Whether particles start on a horizontal ring and fly outwards.</summary>
    public bool FromRing { get; init; }

    /// <summary>Whether particles start on a disc that faces forward.</summary>
    public bool FromDisc { get; init; }

    public float Gravity { get; init; }

    /// <summary>How strongly particles are slowed down. With 1, about a third of the speed is left after one second.</summary>
    public float Drag { get; init; }

    /// <summary>How fast particles turn, in degrees a second.</summary>
    public float Spin { get; init; }

    /// <summary>The length of a long particle, such as a shot, is its speed times this number.</summary>
    public float Stretch { get; init; } = 0.05f;

    /// <summary>Whether particles that fall to the floor, at y = 0, stay on it.</summary>
    public bool LandsOnFloor { get; init; }
}
