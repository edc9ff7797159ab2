namespace Game;

/// <summary>Plays the game's music, one piece at a time. When a piece is played again, it continues near the place where it stopped.</summary>
public static class Music
{
    public const string Home = "Menu";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Score? present;
        public float beganAt;
        public readonly Dictionary<string, float> stoppedAt = [];
    }

    public static Score? Present => state.Value.present;

    static string Folder => Path.Combine(ContentLibrary.Game.Root, "music");

    public static IEnumerable<Score> All => Directory.GetFiles(Folder, "*.txt").Order(StringComparer.Ordinal)
        .Select(static file => Read(Path.GetFileNameWithoutExtension(file)));

    /// <summary>Loads the named piece of music. Only one piece is kept at a time, because music takes much memory.</summary>
    public static Score Get(string name)
    {
        var music = state.Value;
        if (music.present is { } last)
        {
            if (last.Name == name) return last;
            music.stoppedAt[last.Name] = last.Beginning + Time.RealNow - music.beganAt;
        }
        music.beganAt = Time.RealNow;
        return music.present = Read(name, music.stoppedAt.GetValueOrDefault(name));
    }

    /// <summary>Plays the menu's music in a loop. Pass the main camera: on other cameras the player's music volume has no effect.</summary>
    public static void PlayHome(SceneObject camera)
    {
        var source = camera.Add<AudioSource>();
        source.Clip = Get(Home).Quiet;
        source.Group = GameMixer.Group(MixerChannel.MenuMusic);
        source.Loop = true;
        source.Priority = 0;
        source.PlaysWhenEnabled = true;
        if (AudioManager.Instance is { } sound) source.Volume = sound.data.musicVolume;
        if (source.IsActive) source.Play();
    }

    /// <summary>Prepares all sound effects early, because a sound that is not ready yet cannot be heard.</summary>
    public static void MakeSoundsInBackground() =>
        new Thread(MakeSounds) { Name = "Sounds", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();

    public static void MakeSounds()
    {
        foreach (var clip in ContentLibrary.Game.All<SoundEffect>().SelectMany(effect => effect.Clips)) clip.Make();
    }

    static Score Read(string name, float leftAt = 0) => new(name, File.ReadAllText(Path.Combine(Folder, name + ".txt")), leftAt);
}
