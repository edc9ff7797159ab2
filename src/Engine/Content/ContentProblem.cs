namespace Engine;

/// <summary>Something wrong in an authored file.</summary>
/// <param name="File">From the project's root.</param>
/// <param name="Line">From 1; 0 for the file as a whole.</param>
public sealed record ContentProblem(string File, int Line, string Text)
{
    public override string ToString() => Line > 0 ? $"{File}({Line}): {Text}" : $"{File}: {Text}";
}

/// <summary>Thrown when the content cannot be used; the message names every fault that was found.</summary>
public sealed class ContentException(IReadOnlyList<ContentProblem> problems) : Exception(string.Join('\n', problems))
{
    public IReadOnlyList<ContentProblem> Problems => problems;
}
