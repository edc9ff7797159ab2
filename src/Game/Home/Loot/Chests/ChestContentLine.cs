namespace Game;

/// <summary>A line of the interface that shows a kind of reward, and how much of it a chest can contain.</summary>
public sealed class ChestContentLine : Component
{
    public readonly record struct Content(LootType Type, Icon Picture, int Least, int Most);

    const float IconSize = 132;

    public Image icon = null!;
    public Label range = null!;

    public static readonly Template<ChestContentLine> Template = Recipe.Of<ChestContentLine>((line, root) =>
    {
        line.icon = root.Icon(null, IconSize);
        line.icon.Rect.Pin(Align.Left, 10);
        line.range = root.Label(TextLook.Number with { Size = 66, Align = Align.Left, LeastSize = 48 });
        line.range.Get<ContentFit>()!.IsEnabled = false;
        line.range.Rect.Stretch(left: IconSize + 24, right: 30);
    });

    public void Setup(Content shown)
    {
        icon.Icon = shown.Picture;
        range.Text = shown.Least == shown.Most ? GameUtils.FormatGroupedNumber(shown.Most)
            : $"{GameUtils.FormatShortNumber(shown.Least)} - {GameUtils.FormatShortNumber(shown.Most)}";
    }
}
