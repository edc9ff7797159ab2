namespace Game;

/// <summary>Empties an image while time runs out, as <see cref="UITextTimer"/> counts it.</summary>
public sealed class UIImageTimer : Component
{
    /// <summary>The image beside it when not said.</summary>
    public Image? image;

    float duration;
    float remaining;
    bool isRunning;
    bool isPaused;

    public event Action? OnTimerUp;

    public void InitTimer(float seconds)
    {
        (duration, remaining, isRunning, isPaused) = (seconds, seconds, true, false);
        Show();
    }

    public void Pause() => isPaused = true;

    public void Resume() => isPaused = false;

    protected override void Frame()
    {
        if (!isRunning || isPaused) return;
        remaining -= Time.RealDelta * Time.Scale;
        Show();
        if (remaining > 0) return;
        isRunning = false;
        OnTimerUp?.Invoke();
    }

    void Show()
    {
        image ??= Get<Image>();
        if (image != null) image.FillAmount = duration > 0 ? remaining / duration : 0;
    }
}
