namespace Engine;

/// <summary>
/// Marks records that designers write: <c>[ContentOf("weapons")]</c> for a folder with a file for each record,
/// <c>[ContentOf("catalogues/rarities.json")]</c> for a single file.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ContentOfAttribute(string path) : Attribute
{
    public string Path => path;

    public bool IsFile => path.EndsWith(".json", StringComparison.Ordinal);
}

/// <summary>This field holds the name of the record's file, as a text or as an enumeration value.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FileNameAttribute : Attribute;
