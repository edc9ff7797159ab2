/*
 * Shows a notice that hides itself 2 real-time seconds after the latest Show. The isShown flag
 * decides whether ShowAnimation fades the notice in or sets it to full opacity at once.
 */
namespace Game;

/// <summary>Tells the player that the device is offline, and disappears by itself.</summary>
[KnownIn(SceneKind.Menu | SceneKind.Game)]
public sealed partial class NoInternetPopover : UIPopover
{
    const float FadeIn = 0.25f, Stay = 2;

    bool isShown = true;

    public static void Open() => SceneReferences.UIDirector?.GetPopover<NoInternetPopover>()?.Show(withAnimation: true);

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        // Set after base.Show, so that an animation started in there still sees the earlier state.
        isShown = true;
        // Drops the countdown of an earlier Show, which would otherwise hide the notice too soon.
        Tween.Kill(Object);
        Tween.Delay(Object, Stay, () => Hide(withAnimation: true)).RealTime();
    }

    public override void ShowAnimation(bool withAnimation)
    {
        Tween.Kill(canvasGroup);
        if (!isShown && withAnimation)
        {
            canvasGroup.FadeTo(1, FadeIn).RealTime().Then(OnShowFinished);
            return;
        }
        canvasGroup.Alpha = 1;
        OnShowFinished();
    }

    public override void Hide(bool withAnimation)
    {
        base.Hide(withAnimation);
        isShown = false;
    }
}
