namespace Game;

/// <summary>The dark lower part of an item's cell, behind the signs and numbers.</summary>
static class ItemFoot
{
    const float Rim = 7;

    public static void AddTo(Rect cell, float height)
    {
        var foot = cell.Child().Pin(Align.Bottom, 0, Rim).Wide(Rim);
        foot.Height = height;
        foot.Ground(Theme.Ink.WithAlpha(0), Theme.Ink.WithAlpha(0.75f), Theme.CellCorner - Rim);
    }

    public static RaritySigns AddSigns(Rect cell, float radius, float bottom)
    {
        var signs = cell.Child().Sized(LootCell.Width - 4 * Rim, 2 * radius).Pin(Align.Bottom, 0, bottom).Object.Add<RaritySigns>();
        signs.Radius = radius;
        return signs;
    }
}
