using Game;

namespace Desktop;

/// <summary>Every model of the kit, as the interface shows it.</summary>
static class ModelGallery
{
    const float Cell = 300;

    public static void Build(Scene scene)
    {
        var canvas = Canvas.Build("Models");
        var list = canvas.Get<Rect>()!.ScrollList();
        list.Rect.Stretch(0, 0, 60, 60);
        var grid = list.Content!.Grid(Cell, Cell + 60, gap: 20, columns: 5);
        foreach (var name in GameModels.All.Names.Order(StringComparer.Ordinal))
        {
            var cell = grid.Well();
            cell.Icon(GameModels.Get(name).Parts.ContainsKey("head") ? Icon.OfFace(name) : Icon.Of(name), Cell - 20).Rect.Pin(Align.Top, 0, 10);
            cell.Label(TextLook.Small with { LeastSize = 16 }, name).Rect.Sized(Cell - 24, 50).Pin(Align.Bottom, 0, 12);
        }
        scene.Add(canvas);
    }
}
