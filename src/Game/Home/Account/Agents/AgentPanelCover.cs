namespace Game;

/// <summary>
/// A screen about the agent on the podium. It replaces the list of agents, its buttons and the agent's numbers; name and level stay.
/// </summary>
public abstract class AgentPanelCover : Component
{
    const float SlideSeconds = 0.65f;

    public MenuAgentPanel owner = null!;

    /// <summary>Comes up from below in place of the list and its buttons.</summary>
    public CanvasGroup lowerPart = null!;
    public Button backButton = null!;

    public bool IsShown => Object.Active;

    /// <summary>Called with the agent that is shown, also while the cover is hidden.</summary>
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

    /// <summary>Adds and returns the panel with the choices, and the row of buttons below it.</summary>
    protected (Rect List, Rect Foot) AddLowerPart(Rect root)
    {
        lowerPart = root.Cover().Object.Add<CanvasGroup>();
        (var list, var foot, backButton) = MenuAgentPanel.AddLowerPart(lowerPart.Rect, Hide);
        return (list, foot);
    }

    /// <summary>Slides in a part that covers the whole screen.</summary>
    protected static void SlideIn(CanvasGroup part, float from)
    {
        Tween.Kill([part, part.Object]);
        (part.Alpha, part.Rect.AnchoredPosition) = (0, new(0, from));
        part.FadeTo(1, SlideSeconds).With(Ease.OutQuint).RealTime();
        part.Rect.AnchorYTo(0, SlideSeconds).With(Ease.OutQuint).RealTime();
    }
}
