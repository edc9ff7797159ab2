namespace Engine;

/// <summary>A fault in an authored file.</summary>
/// <param name="File">the path from the project's root</param>
/// <param name="Line">counts from 1; 0 is the file as a whole</param>
public sealed record ContentProblem(string File, int Line, string Text)
{
    public override string ToString() => Line > 0 ? $"{File}({Line}): {Text}" : $"{File}: {Text}";
}

/// <summary>Thrown when the content can't be used. The message names every fault.</summary>
public sealed class ContentException(IReadOnlyList<ContentProblem> problems) : Exception(string.Join('\n', problems))
{
    public IReadOnlyList<ContentProblem> Problems => problems;
}
