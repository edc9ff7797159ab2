using Game;

namespace Desktop;

/// <summary>Shows an icon of every model: first the people and things, then the models of each world.</summary>
static class ModelGallery
{
    const float Cell = 420;

    public static void Build(Scene scene)
    {
        var grid = Gallery.AddList(scene, Cell, Cell + 60);
        foreach (var name in GameModels.All.Names.OrderBy(name => name.Contains('.')).ThenBy(name => name, StringComparer.Ordinal))
        {
            var cell = grid.Well();
            cell.Icon(GameModels.Get(name).Parts.ContainsKey("head") ? Icon.OfFace(name) : Icon.Of(name), Cell - 20).Rect.Pin(Align.Top, 0, 10);
            cell.Label(TextLook.Small with { LeastSize = 8 }, name).Rect.Sized(Cell - 24, 50).Pin(Align.Bottom, 0, 12);
        }
    }
}
