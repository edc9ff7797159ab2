namespace Game;

/// <summary>The one thing that only this enemy does. While it runs, the soldier does nothing else.</summary>
public interface ISpecial
{
    /// <summary>One frame of it.</summary>
    void Process();

    bool ShouldActivate();

    /// <summary>Every frame, whatever the soldier does: its pauses and its signs.</summary>
    void SpecialUpdate();
}
