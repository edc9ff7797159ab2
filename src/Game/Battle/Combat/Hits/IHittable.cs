namespace Game;

/// <summary>Code that deals damage looks for this interface on the touched object, then on its parents.</summary>
public interface IHittable
{
    /// <summary>Returns false if the hit was absorbed, dodged or refused.</summary>
    bool Hit(HitInfo hit);
}

/// <summary>Can stop a hit before it reaches the actor. <see cref="HandlePreHit"/> returns true for a stopped hit.</summary>
public interface IPreHitHandler
{
    bool HandlePreHit(Actor actor, HitInfo hit);
}

public enum Team
{
    None = 0,
    Player = 1,
    Enemy = 2,
}
