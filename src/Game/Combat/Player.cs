namespace Game;

/// <summary>The player's agent in a fight.</summary>
public sealed partial class Player : Actor;
