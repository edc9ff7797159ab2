namespace Game;

/// <summary>The special attack of a soldier. While the attack runs, the soldier does nothing else.</summary>
public interface ISpecial
{
    /// <summary>One frame of the running attack.</summary>
    void Process();

    bool ShouldActivate();

    /// <summary>Called every frame, whatever the soldier does, for pauses and signs.</summary>
    void SpecialUpdate();
}
