namespace Game;

/// <summary>A place that will hurt: it fills until it does. It is one metre across, to be scaled.</summary>
public sealed class DangerMark : Visual
{
    const float AppearTime = 0.12f;

    public Color color = Color.Hex("#FF4A30");

    float begun;
    float seconds = 1;

    /// <param name="left">Seconds until it goes off.</param>
    public void Begin(float left) => (begun, seconds) = (Time.Now, MathF.Max(left, 0.01f));

    protected override void Enabled()
    {
        base.Enabled();
        Begin(1);
    }

    public override void Draw(SceneDrawing drawing)
    {
        var age = Time.Now - begun;
        var size = Object.Scale.X / 2 * Ease.OutBack.Evaluate(Math.Clamp(age / AppearTime, 0, 1));
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.Danger, Position = Object.Position with { Y = 0 }, Size = size, Color = color,
            Value = Math.Clamp(age / seconds, 0, 1),
        });
    }
}
