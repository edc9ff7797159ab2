using Game;

namespace Desktop;

/// <summary>Every model of the kit, as the interface shows it: people and things first, then what stands in which world.</summary>
static class ModelGallery
{
    const float Cell = 420;

    public static void Build(Scene scene)
    {
        var canvas = Canvas.Build("Models");
        var window = canvas.Get<Rect>()!.Child().Stretch();
        window.FillsWindow = true;
        var list = window.ScrollList();
        list.Rect.Stretch(400, 60, 60, 60);
        var grid = list.Content!.Grid(Cell, Cell + 60, gap: 20, columns: 8);
        foreach (var name in GameModels.All.Names.OrderBy(name => name.Contains('.')).ThenBy(name => name, StringComparer.Ordinal))
        {
            var cell = grid.Well();
            cell.Icon(GameModels.Get(name).Parts.ContainsKey("head") ? Icon.OfFace(name) : Icon.Of(name), Cell - 20).Rect.Pin(Align.Top, 0, 10);
            cell.Label(TextLook.Small with { LeastSize = 8 }, name).Rect.Sized(Cell - 24, 50).Pin(Align.Bottom, 0, 12);
        }
        scene.Add(canvas);
    }
}
