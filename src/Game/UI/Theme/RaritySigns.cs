namespace Game;

/// <summary>Shows a rarity by the number and shape of its signs: one dot, two bars, three triangles and so on.</summary>
public sealed class RaritySigns : Graphic
{
    const float Distance = 1.9f;

    static readonly Color litTop = Color.Hex("#D4FCFF");

    public Rarity Rarity;

    /// <summary>How many signs are highlighted: one for each limit break of the weapon.</summary>
    public int Lit;

    /// <summary>Half the size of a sign. The signs become smaller if the rect is too narrow for them.</summary>
    public float Radius = 29;

    public RaritySigns() => TakesPointer = false;

    public float PreferredWidth => ((int)Rarity + 1) * Radius * Distance;

    public override void Paint(CanvasPainter painter)
    {
        var count = (int)Rarity + 1;
        if (count <= 0) return;
        var radius = MathF.Min(Radius, painter.Size.X / (count * Distance));
        var light = RarityLook.Of(Rarity).Edge;
        for (var i = 0; i < count; i++)
        {
            painter.Add(new Quad
            {
                Shape = QuadShape.Sign, Count = count, Size = new(radius * 2),
                Place = Matrix3x2.CreateTranslation((i - (count - 1) / 2f) * radius * Distance, 0),
                Top = Tone(i < Lit ? litTop : Color.White), Foot = Tone(i < Lit ? SignalColors.Agency : light),
                Edge = Tone(Theme.Ink), EdgeWidth = radius * 0.24f,
            });
        }
    }
}

/// <summary>Shows a weapon's rank as a row of stars.</summary>
public sealed class RankStars : Graphic
{
    const float Distance = 1.9f;

    static readonly Color top = Color.Hex("#FFF3A0"), foot = Color.Hex("#FFB52E"), line = Color.Hex("#5A2A0C");

    public int Reached;
    public int Count = 3;
    public float Radius = 50;

    public RankStars() => TakesPointer = false;

    public float PreferredWidth => Count * Radius * Distance;

    /// <summary>Returns the middle of the star with this index, in world coordinates.</summary>
    public Vector3 GetPlace(int star)
    {
        var rect = this.Rect;
        return Object.TransformPoint(new((rect.Min + rect.Max) / 2 + new Vector2(GetOffset(star), 0), 0));
    }

    float GetOffset(int star) => (star - (Count - 1) / 2f) * Radius * Distance;

    public override void Paint(CanvasPainter painter)
    {
        for (var i = 0; i < Count; i++)
        {
            var isReached = i < Reached;
            painter.Add(new Quad
            {
                Shape = QuadShape.Star, Size = new(Radius * 2), Place = Matrix3x2.CreateTranslation(GetOffset(i), 0),
                Top = Tone(isReached ? top : Theme.Ink.WithAlpha(0.45f)), Foot = Tone(isReached ? foot : Theme.Ink.WithAlpha(0.45f)),
                Edge = Tone(isReached ? line : Color.White.WithAlpha(0.75f)), EdgeWidth = Radius * (isReached ? 0.15f : 0.12f),
            });
        }
    }
}
