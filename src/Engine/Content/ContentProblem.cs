namespace Engine;

/// <summary>A fault in an authored file. Line 0 means the whole file.</summary>
public sealed record ContentProblem(string File, int Line, string Text)
{
    public override string ToString() => Line > 0 ? $"{File}({Line}): {Text}" : $"{File}: {Text}";
}

public sealed class ContentException(IReadOnlyList<ContentProblem> problems) : Exception(string.Join('\n', problems))
{
    public IReadOnlyList<ContentProblem> Problems => problems;
}
