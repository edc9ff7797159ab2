using System.Numerics;

namespace Engine;

/// <summary>One light, puff, shot or mark on the ground. Its shader computes its shape.</summary>
public struct EffectMark
{
    public EffectKind Kind;

    /// <summary>Middle; of a shot or beam, its tail.</summary>
    public Vector3 Position;

    /// <summary>Where a shot or beam ends.</summary>
    public Vector3 End;

    /// <summary>Half the width, in metres.</summary>
    public float Size;

    /// <summary>In degrees: clockwise before the eye; on the ground as a yaw, 0 towards z.</summary>
    public float Turn;

    /// <summary>Paint; its alpha fades the whole thing.</summary>
    public Color Color;

    /// <summary>0 only adds light, 1 covers what lies behind. Shots keep their colour on bright ground with 0.9.</summary>
    public float Cover;

    /// <summary>
    /// Danger, lane: how close it is to going off. Cone: half its angle in degrees. Aura: how pale its edge is. Muzzle star: number of
    /// rays.
    /// </summary>
    public float Value;

    /// <summary>Makes two puffs or stains differ.</summary>
    public float Seed;
}

/// <summary>Kinds that are drawn together stand together.</summary>
public enum EffectKind : byte
{
    /// <summary>A soft ball of light.</summary>
    Glow,
    /// <summary>A drop with a white heart that flies from its tail to its head.</summary>
    Shot,
    /// <summary>A steady ray: a sniper's line, a laser.</summary>
    Beam,

    /// <summary>A broad ray of dusty light.</summary>
    LightShaft,
    /// <summary>The star of fire before a barrel.</summary>
    MuzzleStar,
    Smoke,
    /// <summary>A ring that faces the eye, for the hit of a shot.</summary>
    Halo,

    /// <summary>Light that falls on the floor.</summary>
    GroundLight,
    /// <summary>The dark under things that touch the floor.</summary>
    ContactShadow,

    /// <summary>The ring of the player's own agent, with a nose that shows the aim.</summary>
    AgentRing,
    /// <summary>A place that will hurt; it fills until it goes off.</summary>
    Danger,
    /// <summary>A sector that will hurt, around the turn; it fills as its cover grows.</summary>
    Cone,
    /// <summary>A strip that will hurt, with arrows from its position to its end; it fills until it goes off.</summary>
    Lane,
    /// <summary>A ring with signs, for what an elite does to its friends, or a zone that helps.</summary>
    Aura,
    /// <summary>A thin ring that runs over the floor.</summary>
    Wave,
    Puddle,
    /// <summary>A soft dark spot: scorched, wet or dirty.</summary>
    Stain,
    /// <summary>A plain thin circle, for ranges.</summary>
    Circle,
}

/// <summary>Lower layers are covered by higher ones.</summary>
public enum EffectLayer : byte
{
    /// <summary>Light and shade on the floor.</summary>
    Floor,
    /// <summary>What weather and people left on the floor.</summary>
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

    /// <summary>Whether it reaches from one point to another.</summary>
    public static bool IsLong(this EffectKind kind) => kind is EffectKind.Shot or EffectKind.Beam or EffectKind.LightShaft or EffectKind.Lane;
}
