namespace Game;

/// <summary>What is wrong with a stage's file, and in which line.</summary>
public sealed class StageTextException(string file, int line, string reason) : Exception($"{file}({line}): {reason}")
{
    public string File => file;

    public int Line => line;
}
