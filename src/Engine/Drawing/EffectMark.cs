using System.Numerics;

namespace Engine;

/// <summary>
/// A light, a shot, a puff of smoke or a mark on the ground. A shader draws it from these numbers. Keep their order: the shader reads some of them
/// together.
/// </summary>
public struct EffectMark
{
    public EffectKind Kind;

    /// <summary>The middle of the effect. A long effect, such as a shot, begins here instead and reaches to <see cref="End"/>.</summary>
    public Vector3 Position;

    public Vector3 End;

    /// <summary>Half the width, in metres.</summary>
    public float Size;

    /// <summary>How far the effect is turned clockwise, in degrees.</summary>
    public float Turn;

    public Color Color;

    /// <summary>
    /// How much a glowing effect hides the things behind it, from 0 to 1.
    /// For a <see cref="EffectKind.Cone"/>: how far the cone is filled, from 0 to 1.
    /// </summary>
    public float Cover;

    /// <summary>
    /// A number whose meaning depends on the kind. Danger and Lane: the filled part, 0 to 1. Cone: half its angle in degrees.
    /// Aura: the brightness of its edge. MuzzleStar: how many rays.
    /// </summary>
    public float Value;

    /// <summary>Varies the shape of smoke, puddles and stains.</summary>
    public float Seed;
}

/// <summary>The kinds of effects. Keep their order: <see cref="EffectKinds"/> and the shader compare their numbers.</summary>
public enum EffectKind : byte
{
    Glow,
    Shot,
    Beam,
    LightShaft,
    MuzzleStar,
    Smoke,
    /// <summary>A ring that faces the camera.</summary>
    Halo,

    GroundLight,
    ContactShadow,

    /// <summary>The ring under the player's agent. Its tip shows which way the agent faces.</summary>
    AgentRing,
    /// <summary>Warns of damage in a circle on the floor. The damage comes when the circle has filled with colour.</summary>
    Danger,
    /// <summary>A sector of a circle on the floor where damage will come.</summary>
    Cone,
    /// <summary>Warns of damage in a strip of the floor. The damage comes when the strip has filled with colour.</summary>
    Lane,
    /// <summary>A ring on the floor that shows how far an enemy's aura reaches.</summary>
    Aura,
    /// <summary>A glowing ring on the floor.</summary>
    Wave,
    Puddle,
    Stain,
    /// <summary>A thin ring on the floor.</summary>
    Circle,
}

/// <summary>The layers in which effects are drawn. Later layers cover earlier ones.</summary>
public enum EffectLayer : byte
{
    /// <summary>Light and shadow on the floor.</summary>
    Floor,
    /// <summary>Puddles and stains.</summary>
    Wear,
    FloorMarks,
    Air,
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
