namespace Robot;

/// <summary>Takes pictures at equal intervals of the game's time.</summary>
sealed class Film(string path, float from, float seconds, float interval)
{
    const int PictureWidth = 640;

    readonly PictureSheet sheet = new();
    int taken;

    /// <summary>Takes the next picture if it is time for it. Returns true when the film is complete and saved.</summary>
    public bool Watch(Session game)
    {
        if (game.HasEnded) return false;
        if (game.Now >= from + taken * interval)
        {
            taken++;
            var (width, height, dots) = game.TakePicture();
            sheet.Add(width, height, dots, shrink: Math.Max(1, width / PictureWidth));
        }
        if (game.Now < from + seconds) return false;
        Save();
        return true;
    }

    public void Save()
    {
        if (!sheet.IsEmpty) sheet.Save(path);
    }
}
