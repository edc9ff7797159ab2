using System.Numerics;

namespace Engine;

/// <summary>How a cloud of particles looks and moves. A pair is a range; each particle gets its own value between both.</summary>
public sealed record ParticleStyle
{
    /// <summary>What one particle is: mostly a glow, smoke or a shot that is drawn along its way.</summary>
    public EffectKind Kind { get; init; } = EffectKind.Glow;

    /// <summary>A small model instead: shells, splinters, confetti.</summary>
    public Mesh? Mesh { get; init; }

    /// <summary>Particles at once when it starts to play.</summary>
    public int Burst { get; init; }

    /// <summary>Particles a second after that.</summary>
    public float Rate { get; init; }

    /// <summary>How long it gives off particles; 0 for ever.</summary>
    public float Seconds { get; init; }

    public Vector2 Life { get; init; } = new(0.5f, 0.8f);
    public Vector2 Speed { get; init; } = new(1, 2);

    /// <summary>Half widths in metres; of a model its scale.</summary>
    public Vector2 Size { get; init; } = new(0.05f, 0.1f);

    /// <summary>Size at the end of life, as a share of the first.</summary>
    public float Grows { get; init; }

    public Color Color { get; init; } = Color.White;

    /// <summary>When given, each particle starts somewhere between both colours.</summary>
    public Color? OrColor { get; init; }

    /// <summary>Where the colour goes until the end; without it the particle only fades.</summary>
    public Color? EndColor { get; init; }

    public float Cover { get; init; }

    /// <summary>Half the angle of the cone around forward in which they fly; 180 is all round.</summary>
    public float Spread { get; init; } = 180;

    /// <summary>They start anywhere in a ball of this radius, or on a ring around up when <see cref="FromRing"/>.</summary>
    public float Radius { get; init; }
    public bool FromRing { get; init; }

    /// <summary>The ball is pressed flat, across their forward: they start from a patch of ground.</summary>
    public bool FromDisc { get; init; }

    /// <summary>Metres a second squared, downwards; below 0 they rise.</summary>
    public float Gravity { get; init; }

    /// <summary>Share of its speed that a particle loses a second.</summary>
    public float Drag { get; init; }

    /// <summary>Degrees a second.</summary>
    public float Spin { get; init; }

    /// <summary>Long kinds reach back along their way by this many seconds of flight.</summary>
    public float Stretch { get; init; } = 0.05f;

    /// <summary>They stop at the floor, y = 0, as shells do.</summary>
    public bool LandsOnFloor { get; init; }
}
