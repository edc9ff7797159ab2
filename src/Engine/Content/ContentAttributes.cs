namespace Engine;

/// <summary>
/// Marks what designers write: a record a file of a folder, <c>[ContentOf("weapons")]</c>, or one file alone,
/// <c>[ContentOf("catalogues/rarities.json")]</c>. Other records name a record of a folder by its file's name.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ContentOfAttribute(string path) : Attribute
{
    public string Path => path;

    public bool IsFile => path.EndsWith(".json", StringComparison.Ordinal);
}

/// <summary>The field gets the name of the record's file: a text, or the value of an enumeration that is called so.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FileNameAttribute : Attribute;
