namespace Game;

/// <summary>The special attack of a soldier. While the attack runs, the soldier does nothing else.</summary>
public interface ISpecial
{
    /// <summary>Carries out the attack. The soldier calls this in each frame while the attack runs.</summary>
    void Process();

    bool ShouldActivate();

    /// <summary>Advances the attack's timer. The soldier also calls this while no attack runs.</summary>
    void SpecialUpdate();
}
