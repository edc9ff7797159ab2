/*
 * Builds the offline notice as a padded panel pinned to the top edge, holding a single text.
 */
namespace Game;

public sealed partial class NoInternetPopover
{
    public static readonly Template<NoInternetPopover> Template = Recipe.Of<NoInternetPopover>((_, root) =>
    {
        var card = root.Row().Padded(60, 36).Pin(Align.Top, 0, 520);
        card.Object.Add<PanelFace>();
        card.Text("no_internet", TextLook.Number);
    });
}
