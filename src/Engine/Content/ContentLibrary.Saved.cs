using System.Collections.Concurrent;

namespace Engine;

// In a debug build a changed content file takes effect as soon as an editor saves it. Records that are already loaded get the new values.
public sealed partial class ContentLibrary
{
    /// <summary>Editors save in several steps. A file is read when it has not changed for this long.</summary>
    const int StillForMilliseconds = 100;

    readonly List<Entry> read = [];

    /// <summary>The argument is the file's path below the content's folder, such as "stages/617.txt".</summary>
    public event Action<string>? Saved;

    /// <summary>Looks for saved files at the beginning of each frame.</summary>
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
                if (Environment.TickCount64 - when > StillForMilliseconds && saved.TryRemove(file, out _) && File.Exists(file))
                    TakeUp(Path.GetRelativePath(root, file).Replace('\\', '/'));
        });
    }

    /// <summary>Updates all records that use a saved file. A record with faults keeps its old values.</summary>
    public void TakeUp(string file)
    {
        var isRight = true;
        lock (gate)
        {
            texts.Remove(file);
            templateFiles = null;
            foreach (var template in templates.Values) template.ForgetSample();
            foreach (var entry in read.FindAll(entry => Lineage(entry.File, []).Contains(file))) isRight &= ReadAnew(entry);
        }
        foreach (var take in Delegate.EnumerateInvocationList(Saved))
            try
            {
                take(file);
            }
            catch (Exception fault)
            {
                isRight = false;
                Log.Error(fault.Message, fault);
            }
        Log.Info(isRight ? $"content/{file} was saved and is used from now on."
            : $"content/{file} was saved, but cannot be used; the game keeps the old values.");
    }

    /// <returns>whether the record could be read</returns>
    bool ReadAnew(Entry entry)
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
