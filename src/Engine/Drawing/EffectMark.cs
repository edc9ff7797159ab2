using System.Numerics;

namespace Engine;

/// <summary>One light, puff, shot or mark on the ground. The shader computes its shape.</summary>
public struct EffectMark
{
    public EffectKind Kind;

    /// <summary>The middle of the effect, or the tail of a shot or beam.</summary>
    public Vector3 Position;

    public Vector3 End;

    /// <summary>Half the width, in metres.</summary>
    public float Size;

    /// <summary>In degrees: clockwise in the picture, or the yaw of a mark on the ground.</summary>
    public float Turn;

    /// <summary>The alpha fades the whole effect.</summary>
    public Color Color;

    /// <summary>How much the effect hides the things behind it. 0 only adds light.</summary>
    public float Cover;

    /// <summary>
    /// The meaning depends on the kind. Danger and lane: how full the mark is, 0 to 1. Cone: half its angle in degrees.
    /// Aura: the brightness of its edge. Muzzle star: the number of rays.
    /// </summary>
    public float Value;

    /// <summary>Makes two puffs or stains look different.</summary>
    public float Seed;
}

/// <summary>The order matters: <see cref="EffectKinds.Layer"/> compares kinds.</summary>
public enum EffectKind : byte
{
    Glow,
    /// <summary>A drop with a white core and a pointed tail.</summary>
    Shot,
    /// <summary>A steady ray: a sniper's line, a laser.</summary>
    Beam,

    /// <summary>A broad ray of dusty light.</summary>
    LightShaft,
    MuzzleStar,
    Smoke,
    /// <summary>A ring that faces the camera, such as the flash of a hit.</summary>
    Halo,

    GroundLight,
    /// <summary>The dark under things that touch the floor.</summary>
    ContactShadow,

    /// <summary>The ring of the player's own agent, with a nose that shows the aim.</summary>
    AgentRing,
    /// <summary>A place that an attack will hit. The attack comes when the mark is full.</summary>
    Danger,
    /// <summary>A sector that an attack will hit. <see cref="EffectMark.Cover"/> tells how full it is, 0 to 1.</summary>
    Cone,
    /// <summary>A strip that an attack will hit, with arrows from its position to its end. The attack comes when the mark is full.</summary>
    Lane,
    /// <summary>A ring with arrow-shaped signs. It marks how far a fighter's power reaches.</summary>
    Aura,
    /// <summary>A thin glowing ring on the floor.</summary>
    Wave,
    Puddle,
    /// <summary>A soft dark spot: scorched, wet or dirty.</summary>
    Stain,
    /// <summary>A thin circle without glow.</summary>
    Circle,
}

/// <summary>Higher layers cover lower layers.</summary>
public enum EffectLayer : byte
{
    /// <summary>Light and shade on the floor.</summary>
    Floor,
    /// <summary>Marks that weather and people left on the floor.</summary>
    Wear,
    /// <summary>Rings and signs drawn on the floor.</summary>
    FloorMarks,
    /// <summary>Smoke and fire.</summary>
    Air,
    /// <summary>Shots and lights, which nothing may hide.</summary>
    Lights,
}

public static class EffectKinds
{
    public static EffectLayer Layer(this EffectKind kind) => kind switch
    {
        < EffectKind.LightShaft => EffectLayer.Lights,
        < EffectKind.GroundLight => EffectLayer.Air,
        < EffectKind.AgentRing => EffectLayer.Floor,
        EffectKind.Puddle or EffectKind.Stain => EffectLayer.Wear,
        _ => EffectLayer.FloorMarks,
    };

    public static bool LiesOnGround(this EffectKind kind) => kind >= EffectKind.GroundLight;

    public static bool IsLong(this EffectKind kind) => kind is EffectKind.Shot or EffectKind.Beam or EffectKind.LightShaft or EffectKind.Lane;
}
