namespace Game;

/// <summary>Code that deals damage looks for this interface on the touched object, then on its parents.</summary>
public interface IHittable
{
    /// <summary>False if the hit was dodged or stopped.</summary>
    bool Hit(HitInfo hit);
}

/// <summary>Can stop a hit before it reaches the actor.</summary>
public interface IPreHitHandler
{
    /// <summary>True for a stopped hit.</summary>
    bool HandlePreHit(Actor actor, HitInfo hit);
}

public enum Team
{
    None = 0,
    Player = 1,
    Enemy = 2,
}
