namespace Engine;

/// <summary>Marks a class of authored records. The path is a folder with a file for each record, or a single <c>.json</c> file.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ContentOfAttribute(string path) : Attribute
{
    public string Path => path;

    public bool IsFile => path.EndsWith(".json", StringComparison.Ordinal);
}

/// <summary>Marks the field that gets the name of the record's file.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FileNameAttribute : Attribute;
