namespace Game;

// How they are seen.
public sealed partial class Agent
{
    /// <summary>The agent in the outfit worn.</summary>
    /// <param name="parent">carries the figure</param>
    /// <param name="equip">gives it what this place needs besides, while it still sleeps</param>
    public SceneObject InstantiateSkinVisual(SceneObject parent, Action<SceneObject>? equip = null)
    {
        var figure = FighterFigure.Build(GetSkinData()?.look ?? agentId.ToString());
        equip?.Invoke(figure);
        figure.Parent = parent;
        return figure.Wake();
    }
}
