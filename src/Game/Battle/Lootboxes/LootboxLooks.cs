namespace Game;

/// <summary>A beam over a box that can be opened.</summary>
public sealed class LootboxBeam : Visual
{
    const float Height = 3.4f, Width = 0.6f, Breath = 0.12f;

    public Color color = Color.White;

    /// <summary>From 0 (invisible) to 1 (full size).</summary>
    public float size;

    public override void Draw(SceneDrawing drawing)
    {
        if (size < 0.01f) return;
        var foot = Object.Position + Vector3.UnitY * 0.7f;
        var breath = 1 + Breath * MathF.Sin(Time.Now * 2.4f);
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.LightShaft, Position = foot, End = foot + Vector3.UnitY * (Height * size),
            Size = Width * size * breath, Color = color.WithAlpha(0.3f),
        });
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.GroundLight, Position = Object.Position, Size = 1.7f * size * breath, Color = color.WithAlpha(0.22f),
        });
    }
}

/// <summary>A ring on the floor that shows how near the agent must stay to open a box. It is brighter while the agent is inside.</summary>
public sealed class LootboxRing : Visual
{
    const float FadesFrom = 4.5f, FadesTo = 7, Outside = 0.45f, Inside = 0.95f, Pace = 10;

    public Color color = Color.White;

    public float radius;

    float seen;

    /// <summary>Makes the ring brighter or fainter, depending on the agent's distance. Call this in every frame.</summary>
    /// <param name="distance">from the box to the agent, in metres; null hides the ring</param>
    public void Follow(float? distance)
    {
        var wanted = distance is not { } metres ? 0 : metres < radius ? Inside : metres.RemapClamped(FadesFrom, FadesTo, Outside, 0);
        seen += (wanted - seen) * Math.Min(Time.Delta * Pace, 1);
    }

    public override void Draw(SceneDrawing drawing)
    {
        if (seen < 0.01f) return;
        var place = Object.Position with { Y = 0 };
        drawing.Add(new EffectMark { Kind = EffectKind.Circle, Position = place, Size = radius, Color = color.WithAlpha(seen) });
        drawing.Add(new EffectMark { Kind = EffectKind.GroundLight, Position = place, Size = radius * 1.2f,
            Color = color.WithAlpha(0.25f * seen * seen) });
    }
}

public sealed class LootboxLid : Component
{
    const float Yawn = -112, Seconds = 0.55f;

    public void Open()
    {
        Object.TurnLocalTo(new(Yawn, 0, 0), Seconds).With(Ease.OutBack);
        var light = Object.Parent!.Add<LootboxFlare>();
        light.begun = Time.Now;
    }
}

/// <summary>The light from an opened box.</summary>
public sealed class LootboxFlare : Visual
{
    const float Seconds = 1.4f, Stays = 0.2f;

    static readonly Color gold = Color.Hex("#FFE08A");

    public float begun;

    public override void Draw(SceneDrawing drawing)
    {
        var left = MathF.Max(Stays, 1 - (Time.Now - begun) / Seconds);
        var mouth = Object.Position + Vector3.UnitY * 0.75f;
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.Glow, Position = mouth, End = mouth, Size = 0.4f + 0.8f * left, Color = gold.WithAlpha(0.5f * left),
        });
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.LightShaft, Position = mouth, End = mouth + Vector3.UnitY * (1 + 2 * left),
            Size = 0.55f, Color = gold.WithAlpha(0.45f * left),
        });
        drawing.AddLight(mouth, 2.6f * left, gold);
    }
}
