using System.Numerics;

namespace Engine;

/// <summary>How a cloud of particles looks and moves. A pair is a range; each particle gets its own value between both.</summary>
public sealed record ParticleStyle
{
    /// <summary>The look of one particle: mostly a glow, smoke or a shot that is drawn along its way.</summary>
    public EffectKind Kind { get; init; } = EffectKind.Glow;

    /// <summary>A small model shown in place of the effect: shells, splinters, confetti.</summary>
    public Mesh? Mesh { get; init; }

    /// <summary>How many particles appear at once at the start.</summary>
    public int Burst { get; init; }

    /// <summary>How many particles a second follow.</summary>
    public float Rate { get; init; }

    /// <summary>How long the cloud gives off particles; 0 is for ever.</summary>
    public float Seconds { get; init; }

    public Vector2 Life { get; init; } = new(0.5f, 0.8f);
    public Vector2 Speed { get; init; } = new(1, 2);

    /// <summary>Half the width in metres; for a model, its scale.</summary>
    public Vector2 Size { get; init; } = new(0.05f, 0.1f);

    /// <summary>Size at the end of life, as a share of the first.</summary>
    public float Grows { get; init; }

    public Color Color { get; init; } = Color.White;

    /// <summary>When given, each particle starts in a colour between the style's first colour and this one.</summary>
    public Color? OrColor { get; init; }

    /// <summary>The colour at the end of life; without it the particle only fades.</summary>
    public Color? EndColor { get; init; }

    public float Cover { get; init; }

    /// <summary>Half the angle of the cone around forward in which particles fly; 180 is every direction.</summary>
    public float Spread { get; init; } = 180;

    /// <summary>Particles start anywhere in a ball of this radius, or with <see cref="FromRing"/> on a ring around the object's up.</summary>
    public float Radius { get; init; }
    public bool FromRing { get; init; }

    /// <summary>Particles start on a flat disc across forward, such as a patch of ground, instead of in a ball.</summary>
    public bool FromDisc { get; init; }

    /// <summary>Metres a second squared, downwards; below 0 particles rise.</summary>
    public float Gravity { get; init; }

    /// <summary>Share of its speed that a particle loses a second.</summary>
    public float Drag { get; init; }

    /// <summary>Degrees a second.</summary>
    public float Spin { get; init; }

    /// <summary>The length of shots and other long kinds, in seconds of flight.</summary>
    public float Stretch { get; init; } = 0.05f;

    /// <summary>Particles do not fall through the floor, y = 0.</summary>
    public bool LandsOnFloor { get; init; }
}
