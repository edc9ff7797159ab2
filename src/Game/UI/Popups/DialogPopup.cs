/*
 * Runs the show animation in overlapping steps on real time: the background dims, the card springs
 * in, then each entry of scaleLaterObjects. Hiding skips all that and clears the alpha at once.
 */
namespace Game;

/// <summary>The usual kind of popup: the window darkens, a card springs in, and the card's parts follow.</summary>
public abstract partial class DialogPopup : UIPopup
{
    const float DimSeconds = 0.25f, SpringSeconds = 0.5f, CardDelay = 0.1f, FirstPartDelay = 0.25f, PartsApart = 0.075f;

    public override void ShowAnimation(bool withAnimation)
    {
        Tween.Kill([canvasGroup, background, popup, .. scaleLaterObjects]);
        canvasGroup.Alpha = 1;
        // Card and parts must start at scale 0, or they would be visible during their delays.
        Scale(withAnimation ? 0 : 1);
        if (!withAnimation)
        {
            background.Alpha = 1;
            OnShowFinished();
            return;
        }
        background.Alpha = 0;
        background.FadeTo(1, DimSeconds).RealTime();
        // Showing counts as finished when the card's own spring ends, after 0.1 + 0.5 seconds,
        // while later parts may still be growing.
        popup.ScaleTo(1, SpringSeconds).After(CardDelay).With(Theme.Spring).RealTime().Then(OnShowFinished);
        // The third part, for example, starts after 0.25 + 0.075 * 2 = 0.4 seconds.
        for (var i = 0; i < scaleLaterObjects.Count; i++)
            scaleLaterObjects[i].ScaleTo(1, SpringSeconds).After(FirstPartDelay + PartsApart * i).With(Theme.Spring).RealTime();
    }

    public override void HideAnimation(bool withAnimation)
    {
        Tween.Kill([canvasGroup, background, popup, .. scaleLaterObjects]);
        canvasGroup.Alpha = 0;
        OnHideFinished();
    }

    void Scale(float scale)
    {
        popup.Object.LocalScale = new(scale);
        foreach (var part in scaleLaterObjects) part.Object.LocalScale = new(scale);
    }
}
