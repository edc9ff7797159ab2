namespace Desktop;

/// <summary>Combines pictures into one. Successive pictures of the same size share a row.</summary>
public sealed class PictureSheet
{
    const int MostWidth = 2600, Gap = 12;

    readonly List<(int Width, int Height, byte[] Dots)> pictures = [];

    public bool IsEmpty => pictures.Count == 0;

    /// <param name="dots">four bytes for each pixel, from the lowest row up</param>
    /// <param name="shrink">width and height are divided by this number</param>
    public void Add(int width, int height, byte[] dots, int shrink = 1) =>
        pictures.Add(shrink == 1 ? (width, height, dots) : (width / shrink, height / shrink, Shrink(width, height, dots, shrink)));

    /// <summary>Saves all pictures as one PNG file, and removes them from this sheet.</summary>
    public void Save(string path)
    {
        var places = new List<(int Left, int Top)>();
        int left = 0, top = 0, width = 0, bottom = 0;
        for (var i = 0; i < pictures.Count; i++)
        {
            var (wide, high, _) = pictures[i];
            var isAlike = i > 0 && (wide, high) == (pictures[i - 1].Width, pictures[i - 1].Height);
            if (i > 0 && (!isAlike || left + wide > MostWidth)) (left, top) = (0, bottom + Gap);
            places.Add((left, top));
            (width, bottom) = (Math.Max(width, left + wide), Math.Max(bottom, top + high));
            left += wide + Gap;
        }
        var sheet = new byte[width * bottom * 4];
        for (var i = 0; i < pictures.Count; i++)
        {
            var (wide, high, dots) = pictures[i];
            for (var row = 0; row < high; row++)
                dots.AsSpan(row * wide * 4, wide * 4).CopyTo(sheet.AsSpan(((bottom - places[i].Top - high + row) * width + places[i].Left) * 4));
        }
        pictures.Clear();
        Png.Save(path, width, bottom, sheet);
    }

    static byte[] Shrink(int width, int height, byte[] dots, int by)
    {
        var (wide, high) = (width / by, height / by);
        var small = new byte[wide * high * 4];
        for (var y = 0; y < high; y++)
            for (var x = 0; x < wide * 4; x++)
            {
                var first = (y * by * width + x / 4 * by) * 4 + x % 4;
                var sum = 0;
                for (var row = 0; row < by; row++)
                    for (var dot = 0; dot < by; dot++) sum += dots[first + (row * width + dot) * 4];
                small[y * wide * 4 + x] = (byte)(sum / (by * by));
            }
        return small;
    }
}
