using System.Collections.Concurrent;

namespace Engine;

// In a debug build, changes to the content files take effect while the game runs.
public sealed partial class ContentLibrary
{
    /// <summary>How long a saved file must stay unchanged before it is read, because text editors save in several steps.</summary>
    const int PauseMilliseconds = 100;

    readonly List<Entry> read = [];

    /// <summary>Raised when a content file is saved while the game runs. The argument is the file's path, such as "stages/617.txt".</summary>
    public event Action<string>? Saved;

    public void Watch()
    {
        var saved = new ConcurrentDictionary<string, long>();
        var watcher = new FileSystemWatcher(root) { IncludeSubdirectories = true };
        void Note(object sender, FileSystemEventArgs file) => saved[file.FullPath] = Environment.TickCount64;
        watcher.Changed += Note;
        watcher.Created += Note;
        watcher.Renamed += Note;
        watcher.EnableRaisingEvents = true;
        Application.Quitting += watcher.Dispose;
        GameProcess.Current.On(FrameStep.Input, () =>
        {
            if (saved.IsEmpty) return;
            foreach (var (file, when) in saved)
                if (Environment.TickCount64 - when > PauseMilliseconds && saved.TryRemove(file, out _) && File.Exists(file))
                    TakeUp(Path.GetRelativePath(root, file).Replace('\\', '/'));
        });
    }

    /// <summary>Updates the records that use a saved file. A record with faults keeps its old values.</summary>
    public void TakeUp(string file)
    {
        var isUsable = true;
        lock (gate)
        {
            texts.Remove(file);
            templateFiles = null;
            foreach (var template in templates.Values) template.ForgetSample();
            foreach (var entry in read.FindAll(entry => Lineage(entry.File, []).Contains(file))) isUsable &= TryReadAgain(entry);
        }
        foreach (var handle in Delegate.EnumerateInvocationList(Saved))
            try
            {
                handle(file);
            }
            catch (Exception fault)
            {
                isUsable = false;
                Log.Error(fault.Message, fault);
            }
        Log.Info(isUsable ? $"content/{file} was saved and is used from now on."
            : $"content/{file} was saved, but cannot be used; the game keeps the old values.");
    }

    bool TryReadAgain(Entry entry)
    {
        var fresh = Activator.CreateInstance(entry.Record.GetType())!;
        Read(entry with { Record = fresh });
        ReadNamed();
        if (problems.Count == 0)
        {
            ContentJson.Copy(fresh, entry.Record);
            return true;
        }
        foreach (var problem in problems) Log.Error(problem.ToString());
        problems.Clear();
        return false;
    }
}
