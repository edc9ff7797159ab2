using System.Text.RegularExpressions;

namespace Game.Tests.Online;

/// <summary>
/// A folder that a sync program copies between computers. If a file has changed on two of them, one version is kept, and the other stays beside it
/// as a conflict copy.
/// </summary>
sealed class SyncedFolder(string root, Random random)
{
    readonly Dictionary<string, string> server = [];
    readonly Dictionary<string, Copy> copies = [];
    int conflicts;

    sealed record Copy(string Path)
    {
        public readonly Dictionary<string, string> LastShared = [];

        /// <summary>The files of which only the first half has arrived so far. The key is the file's path, and the value is its whole text.</summary>
        public readonly Dictionary<string, string> Halves = [];

        public bool HasFullDisk;

        /// <summary>The time by the computer's clock.</summary>
        public DateTime Now;
    }

    public string PathOf(string computer) => Find(computer).Path;

    public void SetClock(string computer, DateTime now) => Find(computer).Now = now;

    /// <summary>Copies some of the changed files to and from the computer. A few of them arrive only in part.</summary>
    public void CopySome(string computer) => Exchange(Find(computer), static random => random.Next(3) > 0, static random => random.Next(6) == 0);

    public void CopyAll()
    {
        // The first round collects the changed files of all computers. The second round brings them to every computer.
        for (var round = 0; round < 2; round++)
            foreach (var copy in copies.Values) Exchange(copy, static _ => true, static _ => false);
    }

    /// <summary>Whether a file has this word, on the server or on one of the computers.</summary>
    public bool Holds(string word) => copies.Values.SelectMany(static copy => FilesOf(copy).Select(file => Path.Combine(copy.Path, file)))
        .Select(File.ReadAllText).Concat(server.Values).Any(text => Regex.IsMatch(text, $@"\b{word}\b"));

    public string[] GetFiles(string computer) => [.. FilesOf(Find(computer)).Select(file => Path.Combine(PathOf(computer), file))];

    /// <summary>Makes a file unreadable for good, or only one of its records, and returns the file's name.</summary>
    public string? Damage(string computer)
    {
        var copy = Find(computer);
        string[] files = [.. FilesOf(copy).Order(StringComparer.Ordinal)];
        if (files.Length == 0) return null;
        var file = files[random.Next(files.Length)];
        var text = File.ReadAllText(Path.Combine(copy.Path, file));
        var records = Regex.Matches(text, """(?<="value":")\{""");
        var place = records.Count > 0 && random.Next(2) == 0 ? records[random.Next(records.Count)].Index : 0;
        File.WriteAllText(Path.Combine(copy.Path, file), text.Insert(place, "?"));
        return file;
    }

    /// <summary>Makes the computer's disk seem full, or free again.</summary>
    public void Fill(string computer, bool isFull)
    {
        var copy = Find(computer);
        if (copy.HasFullDisk == isFull) return;
        copy.HasFullDisk = isFull;
        // To save a file, the game first writes FILE.new. This fails if a folder has that name.
        if (isFull)
            foreach (var place in FilesOf(copy).Select(file => Path.Combine(copy.Path, file + ".new")).Where(static place => !File.Exists(place)))
                Directory.CreateDirectory(place);
        else
            foreach (var place in Directory.GetDirectories(copy.Path, "*.new", SearchOption.AllDirectories)) Directory.Delete(place);
    }

    Copy Find(string computer)
    {
        if (copies.TryGetValue(computer, out var copy)) return copy;
        copy = copies[computer] = new(Path.Combine(root, computer + " shared"));
        Directory.CreateDirectory(copy.Path);
        return copy;
    }

    static IEnumerable<string> FilesOf(Copy copy) => from file in Directory.GetFiles(copy.Path, "*.json*", SearchOption.AllDirectories)
            .Concat(Directory.Exists(Path.Combine(copy.Path, "logins")) ? Directory.GetFiles(Path.Combine(copy.Path, "logins")) : [])
        where !file.EndsWith(".new", StringComparison.Ordinal)
        select Path.GetRelativePath(copy.Path, file);

    void Exchange(Copy copy, Func<Random, bool> comes, Func<Random, bool> isHalf)
    {
        string[] files = [.. FilesOf(copy).Union(server.Keys).Order(StringComparer.Ordinal)];
        random.Shuffle(files);
        foreach (var file in files)
            if (comes(random)) Exchange(copy, file, isHalf(random));
    }

    void Exchange(Copy copy, string file, bool isHalf)
    {
        var path = Path.Combine(copy.Path, file);
        if (copy.Halves.Remove(file, out var whole))
        {
            Write(whole);
            return;
        }
        var (here, there, lastShared) = (File.Exists(path) ? File.ReadAllText(path) : null, server.GetValueOrDefault(file),
            copy.LastShared.GetValueOrDefault(file));
        if (here == there) copy.LastShared[file] = there!;
        else if (here == lastShared && isHalf)
        {
            copy.Halves[file] = there!;
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, there![..(there!.Length / 2)]);
            File.SetLastWriteTimeUtc(path, copy.Now);
        }
        else if (here == lastShared) Write(there!);
        else if (there == lastShared) copy.LastShared[file] = server[file] = here!;
        else
        {
            var isKept = random.Next(2) == 0;
            server[$"{file} conflict {++conflicts}.json"] = isKept ? there! : here!;
            if (isKept) copy.LastShared[file] = server[file] = here!;
            else Write(there!);
        }

        void Write(string content)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, content);
            copy.LastShared[file] = content;
        }
    }
}
