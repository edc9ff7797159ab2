using Game;

namespace Desktop;

/// <summary>Every sound by a click.</summary>
static class SoundGallery
{
    public static void Build(Scene scene)
    {
        var grid = Gallery.AddList(scene, 460, Theme.LeastButton);
        foreach (var sound in ContentLibrary.Game.All<SoundEffect>())
        {
            var button = grid.EmptyButton(ButtonLook.Quiet, () => sound.Play(1), height: Theme.LeastButton);
            button.Rect.Label(TextLook.Small with { LeastSize = 24 }, sound.name);
        }
    }
}
