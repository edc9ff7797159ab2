namespace Game;

/// <summary>A line of the interface that shows a kind of reward, and how much of it a chest can contain. A tap tells the reward's name.</summary>
public sealed class ChestContentLine : Component
{
    public readonly record struct Content(LootType Type, string NameKey, Icon Picture, int Least, int Most);

    const float IconSize = 132;

    string nameKey = "";

    public Image icon = null!;
    public Label range = null!;

    public static readonly Template<ChestContentLine> Template = Recipe.Of<ChestContentLine>((line, root) =>
    {
        root.Object.Add<Button>().Calls(line.TellName);
        line.icon = root.Icon(null, IconSize);
        line.icon.Rect.Pin(Align.Left, 10);
        line.range = root.Label(TextLook.Number with { Size = 66, Align = Align.Left, LeastSize = 48 });
        line.range.Get<ContentFit>()!.IsEnabled = false;
        line.range.Rect.Stretch(left: IconSize + 34);
        line.icon.TakesPointer = line.range.TakesPointer = true;
    });

    public void Setup(Content shown)
    {
        nameKey = shown.NameKey;
        icon.Icon = shown.Picture;
        // Two numbers need more room than one, so both are shortened.
        range.Text = shown.Least == shown.Most ? GameUtils.FormatGroupedNumber(shown.Most)
            : $"{Utils.GetNumberExpression(shown.Least)} - {Utils.GetNumberExpression(shown.Most)}";
    }

    public void TellName() => FloatingErrorText.Show(this, LocalizedUIText.GetString(nameKey));
}
