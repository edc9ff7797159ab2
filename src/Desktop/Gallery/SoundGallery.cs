using Game;

namespace Desktop;

/// <summary>Every sound by a click.</summary>
static class SoundGallery
{
    public static void Build(Scene scene)
    {
        var canvas = Canvas.Build("Sounds");
        var list = canvas.Get<Rect>()!.ScrollList();
        list.Rect.Stretch(0, 0, 60, 60);
        var grid = list.Content!.Grid(420, 120, gap: 20, columns: 4);
        foreach (var sound in ContentLibrary.Game.All<SoundEffect>())
        {
            var button = grid.EmptyButton(ButtonLook.Quiet, () => sound.Play(1), height: 120);
            button.Rect.Label(TextLook.Small with { LeastSize = 24 }, sound.name);
        }
        scene.Add(canvas);
    }
}
