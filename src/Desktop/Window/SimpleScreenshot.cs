using System.Globalization;
using Game;

namespace Desktop;

/// <summary>Z keeps a picture of the window. Only developers have it, and not while they hold the left shift key or write.</summary>
static class SimpleScreenshot
{
    public const string Folder = "artifacts/screenshots";

    public static void TakeIfAsked(LiveWindow window)
    {
        if (!DisableIfReleaseBuild.IsDebug || !Input.WentDown(Key.Z) || Input.IsDown(Key.LeftShift) || Input.WantsText) return;
        // The month is not in it: minutes stand there, as the name always had them.
        var time = Clock.UtcNow.ToLocalTime().ToString("dd-mm-yyyy-hh-mm-ss", CultureInfo.InvariantCulture);
        var path = Path.GetFullPath(Path.Combine(Folder, $"Screenshot_{time}.png"));
        Png.Save(path, (int)Screen.Pixels.X, (int)Screen.Pixels.Y, window.TakePicture());
        Log.Info($"Took screenshot: {path}");
    }
}
