namespace Game;

/// <summary>The parent of bullet holes, dropped weapons and the like. They are destroyed with the stage.</summary>
public sealed class Effects : Component;
