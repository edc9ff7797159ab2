namespace Engine;

/// <summary>
/// Marks records that designers write: one for each file of a folder, <c>[ContentOf("weapons")]</c>, or one file alone,
/// <c>[ContentOf("catalogues/rarities.json")]</c>. Other records name a record of a folder by its file's name.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ContentOfAttribute(string path) : Attribute
{
    public string Path => path;

    public bool IsFile => path.EndsWith(".json", StringComparison.Ordinal);
}

/// <summary>The field gets the name of the record's file: as a text, or as the value of an enumeration with that name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FileNameAttribute : Attribute;
