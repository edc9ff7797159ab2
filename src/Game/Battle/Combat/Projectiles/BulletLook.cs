namespace Game;

/// <summary>The light of a flying shot. Its colour is cool for nearly all shots of the player, and warm for those of enemies.</summary>
public sealed class BulletLook : Visual
{
    public Color color = Color.Hex("#1E9CFF");
    public float length = 0.7f;

    /// <summary>Half the width of the light.</summary>
    public float width = 0.12f;
    public float lightReach;

    /// <summary>Multiplies the length of the light. It is more than 1 for shots that an ultimate makes faster.</summary>
    public float stretch = 1;

    /// <summary>Where the shot began. A stretched light grows from here, so that it does not reach behind the shooter.</summary>
    public Vector3 start;

    public override void Draw(SceneDrawing drawing)
    {
        var head = Object.Position;
        var foot = head - Object.Forward * MathF.Min(length * stretch, length + Vector3.Distance(start, head));
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.Shot, Position = foot, End = head, Size = width, Color = color, Cover = 0.9f,
        });
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.Glow, Position = head, End = head, Size = width * 2.2f, Color = color * 0.42f, Cover = 0.35f,
        });
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.GroundLight, Position = head with { Y = 0 }, Size = width * 4.5f, Color = color * 0.16f,
        });
        if (lightReach > 0) drawing.AddLight(head, lightReach, color);
    }
}

/// <summary>Gives its object a solid model, such as an arrow, a bottle or a rocket.</summary>
public sealed class FlyingModel : Component
{
    public string look = "";
    public float tumble;

    protected override void Created()
    {
        if (look.Length == 0) return;
        var model = GameModels.Build(look);
        model.Parent = Object;
        model.Wake();
    }

    protected override void Frame() => Object.LocalRotation *= Rotations.About(Vector3.UnitX, tumble * Time.Delta);
}
