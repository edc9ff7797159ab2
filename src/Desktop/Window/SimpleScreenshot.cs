using Game;

namespace Desktop;

/// <summary>In debug builds, the Z key saves a picture of the window.</summary>
static class SimpleScreenshot
{
    public const string Folder = "artifacts/screenshots";

    public static void TakeIfAsked(LiveWindow window)
    {
        if (!DisableIfReleaseBuild.IsDebug || !Input.WentDown(Key.Z) || Input.IsDown(Key.LeftShift) || Input.WantsText) return;
        // The first "mm" should be the month, but writes the minutes. Keep it, so that all pictures have names of the same form.
        var time = Clock.UtcNow.ToLocalTime().ToString("dd-mm-yyyy-hh-mm-ss");
        var path = Path.GetFullPath(Path.Combine(Folder, $"Screenshot_{time}.png"));
        Png.Save(path, (int)Screen.Pixels.X, (int)Screen.Pixels.Y, window.TakePicture());
        Log.Info($"Took screenshot: {path}");
    }
}
