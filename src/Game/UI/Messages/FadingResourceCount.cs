namespace Game;

/// <summary>An icon with an amount that is seen for half a second.</summary>
public sealed partial class FadingResourceCount : Component
{
    const float Seconds = 0.5f;

    public void Setup(Icon? picture, string amount)
    {
        if (picture != null) icon.Icon = picture;
        label.Text = amount;
        Tween.Kill(Object);
        Tween.Delay(Object, Seconds, Object.Destroy).RealTime();
    }
}
