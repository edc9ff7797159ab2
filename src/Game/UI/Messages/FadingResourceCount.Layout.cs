/*
 * Builds a centred row: an icon, without a picture until Setup gives it one, and the amount beside
 * it.
 */
namespace Game;

public sealed partial class FadingResourceCount
{
    public Image icon;
    public Label label;

    public static readonly Template<FadingResourceCount> Template = Recipe.Of<FadingResourceCount>((count, root) =>
    {
        var row = root.Pin(Align.Center).Row(gap: 12);
        count.icon = row.Icon(null, 90);
        count.label = row.Label(TextLook.Number);
    });
}
