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

    /// <summary>Makes all sounds behind the running game, so that none comes late: first the short ones, then the music.</summary>
    public static void MakeAllInBackground()
    {
        foreach (var clip in ContentLibrary.Game.All<SoundEffect>().SelectMany(effect => effect.clips)) clip.MakeInBackground();
        foreach (var score in All)
        {
            score.Quiet.MakeInBackground();
            score.Fight?.MakeInBackground();
        }
    }
}
