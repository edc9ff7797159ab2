namespace Game;

/// <summary>Stands first in every scene and makes the game ready for it.</summary>
public sealed class Runner : Component
{
    protected override void Created()
    {
        SceneReferences.Collect();
        Time.Scale = 1;
    }
}
