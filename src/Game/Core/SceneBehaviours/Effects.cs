namespace Game;

/// <summary>Marks the object below which effects are spawned.</summary>
public sealed class Effects : Component;
