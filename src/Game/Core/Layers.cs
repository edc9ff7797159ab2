namespace Game;

public static class Layers
{
    public const int Default = 0;
    public const int UI = 5;

    /// <summary>Walls and cover: they stop fighters, shots and views.</summary>
    public const int Environment = 8;

    public const int Projectile = 9;

    /// <summary>Fallen fighters, and what they drop.</summary>
    public const int Ragdoll = 10;

    /// <summary>The parts of a fighter that can be hit. Their colliders are triggers.</summary>
    public const int Hitbox = 11;

    /// <summary>The bodies with which the player and the enemies walk and push.</summary>
    public const int Fighter = 12;

    /// <summary>Coils that repel thrown things, fallen fighters and drops.</summary>
    public const int Coil = 13;

    public const int LAYER_HITBOX_MASK = 1 << Hitbox;
    public const int EnvironmentMask = 1 << Environment;

    /// <summary>What blocks the view between two fighters.</summary>
    public const int SightMask = EnvironmentMask | 1 << Default;

    /// <summary>Sets which layers pass through each other.</summary>
    public static void SetRules()
    {
        foreach (var layer in new[] { Default, Projectile, Ragdoll, Hitbox, Fighter }) Physics.SetMeeting(Projectile, layer, layer == Hitbox);
        foreach (var layer in new[] { Default, Environment, Ragdoll, Hitbox, Fighter }) Physics.SetMeeting(Hitbox, layer, false);
        Physics.SetMeeting(Ragdoll, Fighter, false);
        foreach (var layer in new[] { Default, Environment, Hitbox, Fighter }) Physics.SetMeeting(Coil, layer, false);
    }
}
