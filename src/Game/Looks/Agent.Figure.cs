namespace Game;

public sealed partial class Agent
{
    /// <summary>Builds the agent's figure in its present outfit, and adds it to the parent.</summary>
    /// <param name="equip">called before the figure's components start</param>
    /// <param name="detail">how finely the figure is modelled: 1 for a battle, <see cref="People.NearEye"/> for a close view</param>
    public SceneObject InstantiateSkinVisual(SceneObject parent, Action<SceneObject>? equip = null, float detail = 1)
    {
        var figure = FighterFigure.Build(GetSkinData()?.look ?? agentId.ToString(), detail);
        equip?.Invoke(figure);
        figure.Parent = parent;
        return figure.Wake();
    }
}
