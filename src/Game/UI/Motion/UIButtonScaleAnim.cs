/*
 * Scales a target down on press and back on release, and plays the click sounds. PointerDown sets
 * isPressed, on which the release, enter and leave handlers depend, and wasBlocked carries the
 * state at the press over to the click. Both directions go through ScaleTo, which keeps one
 * running tween, while HoldAnimator pauses another animator during the press.
 */
namespace Game;

/// <summary>Shrinks a button while it is pressed, and plays its sound.</summary>
public sealed class UIButtonScaleAnim : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IPointerClick
{
    public float scaleFrom = 1;
    public float scaleTo = 0.9f;

    /// <summary>Roughly how many seconds the button takes to shrink or to grow back.</summary>
    public float scaleTime = 0.08f;
    public Ease ease = Ease.InSine;
    public bool ignoreTimeScale;

    /// <summary>The object that shrinks: by default the button itself.</summary>
    public SceneObject? target;

    /// <summary>Whether the button's <see cref="InterfaceAnimator"/> is paused while the button is pressed.</summary>
    public bool restartAnimation = true;

    Tween running;
    bool isPressed, wasBlocked;
    Selectable? selectable;

    public Selectable? Target => selectable ??= Get<Selectable>();

    bool IsBlocked => Target is { IsUsable: false };

    public void PointerDown(PointerGesture gesture)
    {
        // PointerClicked goes by this value, so a button that becomes unusable between press and
        // click still sounds.
        wasBlocked = IsBlocked;
        if (wasBlocked)
        {
            SceneReferences.MenuSounds.clickFast?.Play();
            return;
        }
        // Shrinking is quicker than growing back: 0.06 seconds against 0.08 with the default
        // scaleTime.
        ScaleTo(scaleTo, scaleTime * 0.75f);
        isPressed = true;
        HoldAnimator(true);
    }

    public void PointerUp(PointerGesture gesture)
    {
        if (!isPressed) return;
        ScaleTo(scaleFrom, scaleTime);
        isPressed = false;
        HoldAnimator(false);
    }

    public void PointerEntered(PointerGesture gesture)
    {
        // Coming back onto the button during the same press shrinks it again, but isPressed stays
        // set throughout.
        if (isPressed && !IsBlocked) ScaleTo(scaleTo, scaleTime);
    }

    public void PointerLeft(PointerGesture gesture)
    {
        if (isPressed) ScaleTo(scaleFrom, scaleTime);
    }

    public void PointerClicked(PointerGesture gesture)
    {
        if (!wasBlocked) Sound();
    }

    public static void Sound() => SceneReferences.MenuSounds.clickFastDown?.Play();

    protected override void Created() => target ??= Object;

    protected override void Disabled()
    {
        // Without this reset, a button disabled in mid-press would stay small and its animator
        // would stay paused.
        if (!isPressed) return;
        running.Kill();
        isPressed = false;
        target!.LocalScale = new(scaleFrom);
        HoldAnimator(false);
    }

    void ScaleTo(float scale, float seconds)
    {
        running.Kill();
        running = target!.ScaleTo(scale, seconds).With(ease).OwnedBy(this);
        if (ignoreTimeScale) running.RealTime();
    }

    void HoldAnimator(bool hold)
    {
        if (restartAnimation && Get<InterfaceAnimator>() is { } animator) animator.IsEnabled = !hold;
    }
}
