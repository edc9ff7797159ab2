namespace Game;

/// <summary>The special attack of a soldier. While the attack runs, the soldier does nothing else.</summary>
public interface ISpecial
{
    /// <summary>One frame of the running attack.</summary>
    void Process();

    bool ShouldActivate();

    /// <summary>Also called while no attack runs.</summary>
    void SpecialUpdate();
}
