namespace Game;

/// <summary>Anything a hit can land on. Code that deals damage looks for it on the touched object, then on its parents.</summary>
public interface IHittable
{
    /// <summary>Applies the hit. Returns false if it had no effect because it was absorbed, dodged or refused.</summary>
    bool Hit(HitInfo hit);
}

/// <summary>Something that may stop a hit before it reaches the actor.</summary>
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
