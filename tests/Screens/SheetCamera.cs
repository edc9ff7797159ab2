/*
 * Collects pictures with Take until Save joins them into one PNG file and empties the list, so one
 * camera can serve several sheets in turn.
 */
namespace Screens;

/// <summary>Takes pictures of a screen, and saves them together as one sheet.</summary>
sealed class SheetCamera(string folder) : IDisposable
{
    readonly List<(Shape Shape, byte[] Dots)> taken = [];
    PictureTaker? pictures;

    public void Take(Shape shape)
    {
        pictures ??= new(shape.Width, shape.Height) { IsFine = true };
        pictures.Resize(shape.Width, shape.Height);
        taken.Add((shape, pictures.Take()));
    }

    public string Save(string name)
    {
        var sheet = new PictureSheet();
        // Grouping puts pictures of the same shape next to each other, whatever state they show.
        foreach (var (shape, dots) in taken.GroupBy(one => one.Shape).SelectMany(group => group)) sheet.Add(shape.Width, shape.Height, dots);
        taken.Clear();
        var path = Path.Combine(folder, name + ".png");
        sheet.Save(path);
        return path;
    }

    public void Dispose() => pictures?.Dispose();
}
