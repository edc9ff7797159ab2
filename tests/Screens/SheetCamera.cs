namespace Screens;

/// <summary>Takes the pictures of a sheet and lays them out: those of one shape side by side, in rows.</summary>
sealed class SheetCamera(string folder) : IDisposable
{
    const int MostWidth = 2600, Gap = 12;

    readonly List<(Shape Shape, byte[] Dots)> taken = [];
    PictureTaker? pictures;

    public void Take(Shape shape)
    {
        pictures ??= new(shape.Width, shape.Height) { IsFine = true };
        pictures.Resize(shape.Width, shape.Height);
        taken.Add((shape, pictures.Take()));
    }

    /// <summary>Writes the sheet and gives its path.</summary>
    public string Save(string name)
    {
        var places = new List<(int Left, int Top)>();
        int left = 0, top = 0, width = 0, bottom = 0;
        var pictures = taken.GroupBy(one => one.Shape).SelectMany(group => group).ToList();
        for (var i = 0; i < pictures.Count; i++)
        {
            var shape = pictures[i].Shape;
            if (i > 0 && (shape != pictures[i - 1].Shape || left + shape.Width > MostWidth)) (left, top) = (0, bottom + Gap);
            places.Add((left, top));
            (width, bottom) = (Math.Max(width, left + shape.Width), Math.Max(bottom, top + shape.Height));
            left += shape.Width + Gap;
        }
        var sheet = new byte[width * bottom * 4];
        for (var i = 0; i < pictures.Count; i++)
        {
            var (shape, dots) = pictures[i];
            // Rows come from the foot up.
            for (var row = 0; row < shape.Height; row++)
                dots.AsSpan(row * shape.Width * 4, shape.Width * 4)
                    .CopyTo(sheet.AsSpan(((bottom - places[i].Top - shape.Height + row) * width + places[i].Left) * 4));
        }
        taken.Clear();
        Directory.CreateDirectory(folder);
        var path = Path.Combine(folder, name + ".png");
        using var file = File.Create(path);
        Png.Write(file, width, bottom, sheet);
        return path;
    }

    public void Dispose() => pictures?.Dispose();
}
