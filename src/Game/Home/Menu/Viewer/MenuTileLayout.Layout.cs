namespace Game;

public sealed partial class MenuTileLayout
{
    public const float Height = 240, TileWidth = 400;

    public List<MenuTile> tiles = [];

    public static Template<MenuTileLayout> TemplateFor(IEnumerable<MenuView> views) => Recipe.Of<MenuTileLayout>((bar, root) =>
    {
        root.Pin(Align.Bottom).Wide().Height = Height;
        var ground = root.Child("Ground").Stretch(bottom: -60);
        ground.Object.Add<PanelFace>().TakesPointer = false;
        // The row is always as wide as the bar, so in a narrow window all tiles become narrower.
        var row = root.Row(gap: 0, Align.Bottom).Stretch(top: -MenuTile.RaisedBy);
        row.Object.Get<ContentFit>()!.IsEnabled = false;
        bar.tiles.AddRange(views.Select(view => row.Part(MenuTile.TemplateFor(view))));
    });
}
