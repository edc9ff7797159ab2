namespace Game;

/// <summary>A screen where the player trains or dresses the shown agent. It covers most of the agents' panel.</summary>
public abstract class AgentPanelCover : Component
{
    const float SlideSeconds = 0.65f;

    public MenuAgentPanel owner = null!;

    public CanvasGroup lowerPart = null!;
    public Button backButton = null!;

    public bool IsShown => Object.Active;

    /// <summary>Sets the agent that the cover shows. This is also called while the cover is hidden.</summary>
    public abstract void Setup(Agent agent);

    public virtual void Show()
    {
        Object.Active = true;
        owner.MakeRoom(isCovered: true);
        SlideIn(lowerPart, from: -Screen.Height / 4);
    }

    public virtual void Hide()
    {
        Object.Active = false;
        owner.MakeRoom(isCovered: false);
    }

    protected (Rect List, Rect Foot) AddLowerPart(Rect root)
    {
        lowerPart = root.Cover().Object.Add<CanvasGroup>();
        (var list, var foot, backButton) = MenuAgentPanel.AddLowerPart(lowerPart.Rect, Hide);
        return (list, foot);
    }

    protected static void SlideIn(CanvasGroup part, float from)
    {
        Tween.Kill([part, part.Object]);
        (part.Alpha, part.Rect.AnchoredPosition) = (0, new(0, from));
        part.FadeTo(1, SlideSeconds).With(Ease.OutQuint).RealTime();
        part.Rect.AnchorYTo(0, SlideSeconds).With(Ease.OutQuint).RealTime();
    }
}
