/*
 * Lets a card land from 1.8 times its size while it fades in, and hides it at once, with or
 * without animation.
 */
namespace Game;

/// <summary>A large card with everything about one thing, such as a weapon or a piece of gear.</summary>
public abstract partial class CardPopup : UIPopup
{
    const float FarScale = 1.8f, FarAlpha = 0.2f, LandSeconds = 0.45f, FadeSeconds = 0.35f;

    static readonly Ease landing = Ease.OutElastic.Swing(1, 1);

    public override void ShowAnimation(bool withAnimation)
    {
        // Tweens left from an earlier show would go on changing the alpha and scale set below.
        Tween.Kill([canvasGroup, popup, popup.Object]);
        canvasGroup.Alpha = popup.Alpha = 1;
        popup.Object.LocalScale = new(1);
        if (withAnimation)
        {
            (popup.Alpha, popup.Object.LocalScale) = (FarAlpha, new(FarScale));
            popup.Rect.ScaleTo(1, LandSeconds).With(landing).RealTime();
            popup.FadeTo(1, FadeSeconds).RealTime();
        }
        // Runs while the landing tweens are still under way, so code that reacts to it can't
        // expect the card at rest.
        OnShowFinished();
    }

    public override void HideAnimation(bool withAnimation)
    {
        Tween.Kill([canvasGroup, popup, popup.Object]);
        canvasGroup.Alpha = 0;
        OnHideFinished();
    }

    public virtual void OnCloseButton()
    {
        SceneReferences.MenuSounds.backButton?.Play();
        Hide(withAnimation: true);
    }
}
