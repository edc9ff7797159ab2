/*
 * Reads a script into a flat list of lines, with included scripts put in place of their include
 * lines. Each line keeps its own file and number, so messages point to where it was written.
 */
namespace Robot;

/// <summary>One line of a script, without its comment.</summary>
sealed record ScriptLine(string Script, int Number, string Text)
{
    const string Include = "include";

    public override string ToString() => $"{Path.GetFileName(Script)}:{Number}: {Text}";

    public static List<ScriptLine> ReadAll(string file)
    {
        var lines = new List<ScriptLine>();
        Read(Path.GetFullPath(file), lines, []);
        return lines;
    }

    static void Read(string file, List<ScriptLine> lines, string[] openFiles)
    {
        var number = 0;
        foreach (var line in File.ReadAllLines(file))
        {
            // The number rises before empty lines are skipped, so it matches the line in an
            // editor.
            var read = new ScriptLine(file, ++number, WithoutComment(line));
            if (read.Text.Length == 0) continue;
            if (!read.Text.StartsWith(Include + " ", StringComparison.Ordinal))
            {
                lines.Add(read);
                continue;
            }
            // A relative path starts from the folder of the including script, not from the working
            // directory.
            var included = Path.GetFullPath(read.Text[Include.Length..].Trim().Trim('"'), Path.GetDirectoryName(file)!);
            if (!File.Exists(included)) throw new ScriptFault($"{read}\n    There is no script {included}.");
            // Only the chain of scripts still being read is checked, so one script may be included
            // twice in a row.
            if (openFiles.Contains(included) || included == file)
                throw new ScriptFault($"{read}\n    A script cannot include itself, not even through other scripts.");
            Read(included, lines, [.. openFiles, file]);
        }
    }

    /// <summary>A # starts a comment only at the beginning of a word, and not in quotes.</summary>
    static string WithoutComment(string line)
    {
        var isQuoted = false;
        for (var i = 0; i < line.Length; i++)
        {
            // In quotes, a backslash hides the next character, so \" does not end the quoted text.
            if (line[i] == '\\' && isQuoted) i++;
            else if (line[i] == '"') isQuoted = !isQuoted;
            else if (line[i] == '#' && !isQuoted && (i == 0 || char.IsWhiteSpace(line[i - 1]))) return line[..i].Trim();
        }
        return line.Trim();
    }
}
