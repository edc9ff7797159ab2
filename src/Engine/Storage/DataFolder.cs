namespace Engine;

/// <summary>The folder of the saves and of the files beside them.</summary>
public sealed class DataFolder(string path) : IDisposable
{
    public string Path { get; } = Directory.CreateDirectory(path).FullName;

    public void Dispose() { }
}
