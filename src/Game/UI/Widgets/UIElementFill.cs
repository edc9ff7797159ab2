namespace Game;

/// <summary>A row of filled and empty elements. For example, it shows that the player has two of three keycards.</summary>
public sealed partial class UIElementFill : Component
{
    public Template FilledElement = null!;
    public Template EmptyElement = null!;

    readonly List<SceneObject> spawnedElements = [];

    public void SetFill(int filled, int total)
    {
        foreach (var element in spawnedElements) element.Destroy();
        spawnedElements.Clear();
        for (var i = 0; i < total; i++) spawnedElements.Add((i < filled ? FilledElement : EmptyElement).Create(Object));
    }

    public SceneObject GetElementByIterator(int index) => spawnedElements[Math.Clamp(index, 0, spawnedElements.Count - 1)];
}
