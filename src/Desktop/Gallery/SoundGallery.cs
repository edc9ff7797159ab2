using Game;

namespace Desktop;

static class SoundGallery
{
    public static void Build(Scene scene)
    {
        var ear = Canvas.BuildCamera();
        var music = ear.Add<Audio>();
        music.sourceIdle = ear.Add<AudioSource>();
        scene.Add(ear);
        var grid = Gallery.AddList(scene, 460, Theme.LeastButton);
        foreach (var piece in Music.All.Select(piece => piece.Name)) Add(piece, ButtonLook.Plain, () => Hear(music, piece));
        foreach (var sound in ContentLibrary.Game.All<SoundEffect>().Where(sound => sound.clips.Length > 0))
            Add(sound.name, ButtonLook.Quiet, () => sound.Play(1));

        void Add(string name, ButtonLook look, Action play) =>
            grid.EmptyButton(look, play, height: Theme.LeastButton).Rect.Label(TextLook.Small with { LeastSize = 24 }, name);
    }

    /// <summary>
    /// Plays a piece of music. A second click on the same piece adds the instruments that play during fights. A third click removes them.
    /// </summary>
    static void Hear(Audio music, string piece)
    {
        music.SetFight(!music.IsFight && Music.Present?.Name == piece);
        music.ApplyWorldMusic(Music.Get(piece));
    }
}
