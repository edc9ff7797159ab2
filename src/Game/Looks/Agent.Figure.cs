namespace Game;

public sealed partial class Agent
{
    /// <param name="equip">adds components that this place needs, while the figure is still asleep</param>
    /// <param name="detail">1 in the battle; 2 near the eye</param>
    public SceneObject InstantiateSkinVisual(SceneObject parent, Action<SceneObject>? equip = null, float detail = 1)
    {
        var figure = FighterFigure.Build(GetSkinData()?.look ?? agentId.ToString(), detail);
        equip?.Invoke(figure);
        figure.Parent = parent;
        return figure.Wake();
    }
}
