namespace Game;

/// <summary>A brief flash of light that grows and fades. Distances are in metres.</summary>
public sealed class Flash : Visual
{
    public EffectKind kind = EffectKind.Glow;
    public Color color = Color.White;

    /// <summary>The radius at the start and at the end.</summary>
    public float from = 0.2f, to = 0.4f;
    public float seconds = 0.1f;
    public float cover;

    /// <summary>The opacity at the start.</summary>
    public float strength = 1;

    public float rays = 5;
    public float lightReach;

    float born;
    float turn;

    protected override void Enabled()
    {
        base.Enabled();
        born = Time.Now;
        turn = Time.FrameCount * 77 % 360;      // looks random without using RandomSource
    }

    public override void Draw(SceneDrawing drawing)
    {
        var age = (Time.Now - born) / seconds;
        if (age >= 1) return;
        var left = strength * (1 - age * age);
        var position = Object.Position;
        drawing.Add(new EffectMark
        {
            Kind = kind, Position = position, End = position,
            Size = float.Lerp(from, to, Ease.OutQuad.Evaluate(age)) * Object.Scale.X,
            Turn = turn, Color = color.WithAlpha(color.A * left), Cover = cover, Value = rays, Seed = turn / 360,
        });
        if (lightReach > 0) drawing.AddLight(position, lightReach * left, color);
    }
}

/// <summary>Returns an effect to the pool after some seconds.</summary>
public sealed class EndsAfter : Component
{
    public float seconds = 0.5f;

    protected override void Enabled() => After(seconds, () => Object.Active = false);
}
