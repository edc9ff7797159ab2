namespace Game;

/// <summary>The game's music, a text a piece under `content/music/`, and the samples of everything that sounds.</summary>
public static class Music
{
    static readonly Lazy<Dictionary<string, Score>> pieces = new(() => Directory
        .GetFiles(Path.Combine(ContentLibrary.Game.Root, "music"), "*.txt")
        .Select(file => new Score(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file)))
        .ToDictionary(score => score.Name));

    public static IReadOnlyCollection<Score> All => pieces.Value.Values;

    public static Score Get(string name) =>
        pieces.Value.TryGetValue(name, out var score) ? score : throw new KeyNotFoundException($"There is no music {name}.");

    /// <summary>Plays a piece on the camera of a scene; the player's music volume counts for what sounds there.</summary>
    public static AudioSource PlayOn(SceneObject camera, string name, MixerChannel channel)
    {
        var source = camera.Add<AudioSource>();
        (source.Clip, source.Group, source.Loop, source.Priority) = (Get(name).Quiet, GameMixer.Group(channel), true, 0);
        source.PlaysWhenEnabled = true;
        if (source.IsActive) source.Play();
        return source;
    }

    /// <summary>Makes all sounds behind the running game, so that none comes late: first the short ones, then the music.</summary>
    public static void MakeAllInBackground() => new Thread(MakeAll) { Name = "Sounds", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();

    static void MakeAll()
    {
        foreach (var clip in ContentLibrary.Game.All<SoundEffect>().SelectMany(effect => effect.Clips)) clip.Make();
        foreach (var score in All)
        {
            score.Quiet.Make();
            score.Fight?.Make();
        }
    }
}
