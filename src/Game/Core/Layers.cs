namespace Game;

/// <summary>An object's layer decides what it collides with.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int UI = 5;

    /// <summary>The floor, walls, cover and other solid things of a stage.</summary>
    public const int Environment = 8;

    public const int Projectile = 9;

    /// <summary>Falling things, such as dead fighters and cartridge cases.</summary>
    public const int Ragdoll = 10;

    /// <summary>The part of a fighter that shots and blows can hit.</summary>
    public const int Hitbox = 11;

    /// <summary>The shape with which a fighter walks and pushes.</summary>
    public const int Fighter = 12;

    /// <summary>Fields that repel projectiles and falling things.</summary>
    public const int Coil = 13;

    /// <summary>Loot and the pieces of broken machines. They don't meet each other or the dead. Things that overlap throw each other away.</summary>
    public const int Piece = 14;

    public const int LAYER_HITBOX_MASK = 1 << Hitbox;
    public const int EnvironmentMask = 1 << Environment;

    /// <summary>Everything that blocks a fighter's view.</summary>
    public const int SightMask = EnvironmentMask | 1 << Default;

    public static void SetRules()
    {
        foreach (var layer in new[] { Default, Projectile, Ragdoll, Hitbox, Fighter }) Physics.SetMeeting(Projectile, layer, layer == Hitbox);
        foreach (var layer in new[] { Default, Environment, Ragdoll, Hitbox, Fighter }) Physics.SetMeeting(Hitbox, layer, false);
        Physics.SetMeeting(Ragdoll, Fighter, false);
        foreach (var layer in new[] { Projectile, Ragdoll, Hitbox, Fighter, Piece }) Physics.SetMeeting(Piece, layer, false);
        foreach (var layer in new[] { Default, Environment, Hitbox, Fighter }) Physics.SetMeeting(Coil, layer, false);
    }
}
