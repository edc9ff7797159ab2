namespace Game;

/// <summary>
/// Bullet holes, dropped weapons and the like are children of this object. They are destroyed with the stage.
/// </summary>
public sealed class Effects : Component;
