namespace Game;

/// <summary>Marks the parent of objects that end with their stage, such as bullet holes and dropped weapons.</summary>
public sealed class Effects : Component;
