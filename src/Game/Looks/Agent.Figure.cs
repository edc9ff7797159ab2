namespace Game;

public sealed partial class Agent
{
    /// <summary>Builds the agent's figure in its present outfit, and adds it to the parent.</summary>
    /// <param name="equip">called before the figure wakes</param>
    /// <param name="detail">1 in the battle, or <see cref="People.NearEye"/> near the camera</param>
    public SceneObject InstantiateSkinVisual(SceneObject parent, Action<SceneObject>? equip = null, float detail = 1)
    {
        var figure = FighterFigure.Build(GetSkinData()?.look ?? agentId.ToString(), detail);
        equip?.Invoke(figure);
        figure.Parent = parent;
        return figure.Wake();
    }
}
