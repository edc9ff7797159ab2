/*
 * Lays out the card over the battle: the world's name on the left, the level on the right, and
 * below them an empty row that Init fills with stage cells.
 */
namespace Game;

public sealed partial class HeaderLevel
{
    const float Width = 1060, SideMargin = 52;

    /// <summary>In a narrower window it makes room for the button beside it.</summary>
    const float LeastWindowWidth = 1600;

    public Label worldLabel;
    public Label labelLevel;
    public Rect stageCellParent;

    public static readonly Template<HeaderLevel> Template = Recipe.Of<HeaderLevel>((header, root) =>
    {
        root.FillsWindow = true;
        var card = root.Column(gap: 18).Sized(Width, 0).Padded(SideMargin, 30).Fit(LeastWindowWidth,
            wide: static rect => rect.Pin(Align.Top, 0, Theme.WindowMargin),
            narrow: static rect => rect.Pin(Align.TopLeft, Theme.WindowMargin, Theme.WindowMargin));
        card.Object.Add<PanelFace>();
        // The card's 1060 less a margin of 52 on both sides leaves 956, for the names here and for
        // the row of stages below.
        var names = card.Child("Names").Sized(Width - 2 * SideMargin, 90);
        header.worldLabel = names.Label(TextLook.Button with { Size = 74 });
        header.worldLabel.Rect.Pin(Align.Left);
        header.labelLevel = names.Label(TextLook.QuietText);
        header.labelLevel.Rect.Pin(Align.Right);
        header.stageCellParent = card.Row(gap: 22).Sized(Width - 2 * SideMargin, 0);
        // Spreads the cells over the whole row, however many stages there are.
        header.stageCellParent.Get<RowLayout>()!.Spreads = true;
    });
}
