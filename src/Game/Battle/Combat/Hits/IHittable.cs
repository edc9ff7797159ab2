namespace Game;

/// <summary>A thing that can be hit. Code that deals damage looks for this interface on the touched object, then on its parents.</summary>
public interface IHittable
{
    /// <summary>Applies the hit. Returns false if the hit had no effect because it was absorbed, dodged or refused.</summary>
    bool Hit(HitInfo hit);
}

/// <summary>A component that can stop a hit before it reaches the actor.</summary>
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
