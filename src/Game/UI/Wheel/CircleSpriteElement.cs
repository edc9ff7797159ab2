namespace Game;

/// <summary>A slice that is laid out with pieces of a disc, each covering the same arc; the last one is cut to what is left.</summary>
public sealed class CircleSpriteElement : CircleElement
{
    const int MostPieces = 10;

    /// <summary>The arc of a whole piece.</summary>
    public float spriteDegrees = 90;
    public Color color = Color.White;

    /// <summary>What a piece looks like; a plain one when not said.</summary>
    public Template<Image>? imageTemplate;

    readonly List<Image> images = [];

    public IReadOnlyList<Image> Images => images;

    public override void UpdateLayout()
    {
        var count = 0;
        var start = 0f;
        for (var left = widthDegrees; left > 0 && count < MostPieces; count++)
        {
            var width = Math.Min(left, spriteDegrees);
            if (count == images.Count) images.Add(CreatePiece());
            var piece = images[count];
            piece.Object.LocalEulerAngles = new(0, 0, -start);
            (piece.Color, piece.FillAmount) = (color, width / 360);
            left -= width;
            start += width;
        }
        while (images.Count > count)
        {
            images[^1].Object.DestroyNow();
            images.RemoveAt(images.Count - 1);
        }
    }

    Image CreatePiece()
    {
        var piece = imageTemplate?.Create(Object) ?? SceneObject.New("ImageElement", Object).Add<Image>();
        piece.Object.Layer = Object.Layer;
        piece.Fill = ImageFill.Radial;
        piece.Rect.Anchor(0.5f, 0.5f).AnchoredPosition = Vector2.Zero;
        piece.Rect.Size = this.Rect.Size;
        return piece;
    }
}
