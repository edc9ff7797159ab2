using System.Globalization;

namespace Game;

/// <summary>An explanation that a tap shows and hides again.</summary>
public class ExplanationBubble : Component
{
    const float Seconds = 0.35f, LeastWithOneDecimal = 0.001f;

    public Rect explanation = null!;

    public virtual void Setup() => Hide();

    public void Show()
    {
        explanation.Object.Active = true;
        Tween.Kill(explanation);
        explanation.Object.LocalScale = Vector3.Zero;
        explanation.ScaleTo(1, Seconds).With(Ease.OutBack).RealTime();
    }

    public void Hide()
    {
        Tween.Kill(explanation);
        explanation.Object.Active = false;
    }

    public void OnClick()
    {
        if (explanation.Object.Active) Hide();
        else Show();
    }

    /// <summary>Writes a chance, 1 being certain, with as many decimals as it takes to see it.</summary>
    protected static void FormatChance(float chance, Label label) =>
        label.Text = string.Format(CultureInfo.InvariantCulture, chance >= LeastWithOneDecimal ? "{0:0.0}%" : "{0:.00}%", chance * 100);
}
