namespace Game;

/// <summary>Shows a reward that a chest holds or may hold.</summary>
public sealed class ChestPromiseCell : Component
{
    /// <param name="Text">the large text, such as "x2" or "50%"</param>
    /// <param name="Amount">the small text in the corner, such as "10 - 20"</param>
    public readonly record struct Promise(Icon Picture, Rarity Rarity, string Text, string Amount = "");

    const float Size = 300, IconSize = 240;

    public RarityGround background = null!;
    public Image icon = null!;
    public RaritySigns stars = null!;
    public Label text = null!;
    public Label amount = null!;

    public static readonly Template<ChestPromiseCell> Template = Recipe.Of<ChestPromiseCell>((cell, root) =>
    {
        root.Sized(Size, Size);
        cell.background = root.Cover().Object.Add<RarityGround>();
        cell.icon = root.Icon(null, IconSize);
        cell.icon.Rect.AnchoredPosition = new(0, Size * 0.1f);
        cell.stars = root.Child().Sized(Size, 50).Pin(Align.Bottom, 0, 76).Object.Add<RaritySigns>();
        cell.stars.Radius = 26;
        cell.text = root.Label(TextLook.Number with { Size = 64 });
        cell.text.Rect.Pin(Align.Bottom, 0, 2);
        cell.amount = root.Label(TextLook.Small);
        cell.amount.Rect.Pin(Align.TopLeft, 18, 8);
    });

    public void Setup(Promise promise)
    {
        (background.Rarity, stars.Rarity) = (promise.Rarity, promise.Rarity);
        icon.Icon = promise.Picture;
        (text.Text, amount.Text) = (promise.Text, promise.Amount);
    }
}
