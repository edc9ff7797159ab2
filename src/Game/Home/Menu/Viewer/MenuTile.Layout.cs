namespace Game;

public sealed partial class MenuTile
{
    /// <summary>Keeps the red dot inside its tile, so that the next tile does not cover it.</summary>
    const float MarkInset = 32;

    const float IconSize = 144, IconY = 154, Corner = 56;

    /// <summary>How far the tile of the open page stands out of the bar.</summary>
    public const float RaisedBy = 44;

    public SceneObject stateLocked;
    public SceneObject stateAvailable;
    public CanvasGroup stateSelected;

    public SceneObject name;
    public SceneObject title;
    public Image icon;
    public Label lockLevel;

    public static Template<MenuTile> TemplateFor(MenuView view) => Recipe.Of<MenuTile>((tile, root) =>
    {
        (tile.type, root.Object.Name) = (view.Tile, $"{view.Tile}");
        tile.baseWidth = MenuTileLayout.TileWidth;
        root.Sized(tile.baseWidth, MenuTileLayout.Height);
        root.Object.Get<LayoutElement>()!.MinWidth = 0;
        // Above the bar, the pointer belongs to the page.
        var area = root.Child("Area").Sized(0, MenuTileLayout.Height).Pin(Align.Bottom).Wide();
        area.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        root.Object.Add<Button>().Calls(tile.OnClick);

        // Stays high while it fades, although the tile is low again at once.
        var raised = root.Child("Selected").Sized(0, MenuTileLayout.Height + RaisedBy).Pin(Align.Bottom).Wide();
        tile.stateSelected = raised.Object.Add<CanvasGroup>();
        raised.Ground(ButtonLook.Plain.Top, ButtonLook.Plain.Foot, Corner).Edged(ButtonLook.Plain.Edge, 6);

        var available = root.Cover();
        tile.stateAvailable = available.Object;
        tile.name = available.Text(view.TileName, TextLook.Small with { Size = 56, Color = Theme.Quiet }).Object;
        tile.title = available.Text(view.TileName, TextLook.Button with { Size = 80 }).Object;
        tile.name.Get<Rect>()!.Pin(Align.Bottom, 0, 18);
        tile.title.Get<Rect>()!.Pin(Align.Bottom, 0, 12);

        tile.icon = root.Icon(Icon.Of(view.TilePicture), IconSize);
        tile.icon.Rect.Anchor(0.5f, 0).AnchoredPosition = new(0, IconY);

        if (view.TileMarks is { Length: > 0 } marks) root.Cover(MarkInset).Bubble(marks);

        var locked = root.Cover();
        tile.stateLocked = locked.Object;
        var level = locked.Row(gap: 12).Pin(Align.Bottom, 0, 14);
        level.Icon(Icon.Of("Lock"), 56);
        tile.lockLevel = level.Label(TextLook.Number with { Size = 56 });
    });
}
