namespace Game;

/// <summary>Marks the ground where damage will come. The damage comes when the mark is full.</summary>
public abstract class GroundMark : Visual
{
    /// <summary>
    /// The radius of the agent's body, in metres. Marks of blasts and blows are drawn larger by this much, because they hit the agent even if they
    /// touch only the edge of the body.
    /// </summary>
    public const float HalfBody = 0.35f;

    const float AppearTime = 0.12f;

    public Color color = SignalColors.Danger;

    float begun, shown;
    float seconds = 1;

    public float Progress => Math.Clamp((Time.Now - begun) / seconds, 0, 1);

    protected float Appeared => Ease.OutBack.Evaluate(Math.Clamp((Time.Now - shown) / AppearTime, 0, 1));

    protected Vector3 Ground => Object.Position with { Y = 0 };

    public void Begin(float secondsLeft) => (begun, seconds) = (Time.Now, MathF.Max(secondsLeft, 0.01f));

    public void Delay(float seconds) => begun += seconds;

    protected override void Enabled()
    {
        base.Enabled();
        shown = Time.Now;
        Begin(1);
    }
}

/// <summary>Marks a circle where damage will come. At a scale of 1, the damaged area is one metre wide.</summary>
public sealed class DangerMark : GroundMark
{
    public override void Draw(SceneDrawing drawing) => drawing.Add(new EffectMark
    {
        Kind = EffectKind.Danger, Position = Ground, Size = (Object.Scale.X / 2 + HalfBody) * Appeared, Color = color, Value = Progress,
    });
}

/// <summary>Marks a lane where damage will come. The lane begins at the mark's position and runs forward.</summary>
public sealed class DangerLane : GroundMark
{
    public float width = 2, length = 8;

    public override void Draw(SceneDrawing drawing) => drawing.Add(new EffectMark
    {
        Kind = EffectKind.Lane, Position = Ground, End = Ground + Object.Forward with { Y = 0 } * length, Size = width / 2 * Appeared, Color = color,
        Value = Progress,
    });
}

/// <summary>Marks a sector of a circle where damage will come. The sector begins at the mark's position and opens forward.</summary>
public sealed class DangerSector : GroundMark
{
    public float radius = 10;
    public float angle = 90;
    public bool isEarlyWarning;

    public override void Draw(SceneDrawing drawing) => drawing.Add(new EffectMark
    {
        Kind = EffectKind.Cone, Position = Ground, Size = radius * Appeared, Color = color, Turn = Object.EulerAngles.Y, Value = angle / 2,
        Cover = isEarlyWarning ? 0 : Progress,
    });
}
