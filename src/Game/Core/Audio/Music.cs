namespace Game;

/// <summary>Plays the game's music, and prepares all sounds. Each piece of music is a text in `content/music/`.</summary>
public static class Music
{
    public const string Home = "Menu";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Score? present;
        public float beganAt;

        /// <summary>Where each piece stopped, in seconds.</summary>
        public readonly Dictionary<string, float> left = [];
    }

    /// <summary>The piece that is playing, or that played last.</summary>
    public static Score? Present => state.Value.present;

    static string Folder => Path.Combine(ContentLibrary.Game.Root, "music");

    /// <summary>Every piece, read anew.</summary>
    public static IEnumerable<Score> All => Directory.GetFiles(Folder, "*.txt").Order(StringComparer.Ordinal)
        .Select(static file => Read(Path.GetFileNameWithoutExtension(file)));

    /// <summary>Only the present music is kept in memory, so loading a piece drops the last one.</summary>
    public static Score Get(string name)
    {
        var music = state.Value;
        if (music.present is { } last)
        {
            if (last.Name == name) return last;
            music.left[last.Name] = last.Beginning + Time.RealNow - music.beganAt;
        }
        music.beganAt = Time.RealNow;
        return music.present = Read(name, music.left.GetValueOrDefault(name));
    }

    /// <summary>Plays a piece on a scene's camera. The player's music volume applies only to sounds on the camera.</summary>
    public static AudioSource PlayOn(SceneObject camera, string name, MixerChannel channel)
    {
        var source = camera.Add<AudioSource>();
        source.Clip = Get(name).Quiet;
        source.Group = GameMixer.Group(channel);
        source.Loop = true;
        source.Priority = 0;
        source.PlaysWhenEnabled = true;
        AudioManager.Instance?.ApplyMusicVolume();
        if (source.IsActive) source.Play();
        return source;
    }

    /// <summary>Makes all short sounds in the background, so that no sound comes late. Music is made when it begins.</summary>
    public static void MakeSoundsInBackground() =>
        new Thread(MakeSounds) { Name = "Sounds", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();

    public static void MakeSounds()
    {
        foreach (var clip in ContentLibrary.Game.All<SoundEffect>().SelectMany(effect => effect.Clips)) clip.Make();
    }

    static Score Read(string name, float leftAt = 0) => new(name, File.ReadAllText(Path.Combine(Folder, name + ".txt")), leftAt);
}
