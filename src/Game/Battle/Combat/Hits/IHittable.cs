namespace Game;

/// <summary>Something that can be hit: a fighter, or a part of a fighter's body.</summary>
public interface IHittable
{
    /// <summary>Applies the hit. Returns false if it was dodged, stopped or ignored.</summary>
    bool Hit(HitInfo hit);
}

/// <summary>Can stop a hit before it reaches the actor.</summary>
public interface IPreHitHandler
{
    /// <summary>Runs before the actor takes the hit. Returns true to stop the hit.</summary>
    bool HandlePreHit(Actor actor, HitInfo hit);
}
