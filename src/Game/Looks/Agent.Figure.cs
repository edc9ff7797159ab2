namespace Game;

// How they are seen in a fight.
public sealed partial class Agent
{
    const float RingSize = 0.85f;

    /// <summary>The agent in the outfit worn, with the ring by which the player finds his own.</summary>
    public SceneObject InstantiateSkinVisual(SceneObject parent)
    {
        var figure = FighterFigure.Build(GetSkinData()?.look ?? agentId.ToString());
        figure.Get<AnimationEffect>()!.stepSound = Sounds.Find("AgentStep");
        figure.Mark(EffectKind.AgentRing, RingSize, SignalColors.Agency).Object.Add<UnderTheBody>();
        FigureFall.Add(figure.Get<Figure>()!, Layers.Ragdoll);
        figure.Add<Ragdoll>();
        figure.Add<SoftTurn>();
        figure.Parent = parent;
        return figure.Wake();
    }
}
