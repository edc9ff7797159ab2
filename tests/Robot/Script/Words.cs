/*
 * Splits a line of a script into words once, in the constructor, and then hands them out from left
 * to right. The taking methods share one position and move it forward when the word fits, or throw
 * a ScriptFault, while the properties only look ahead. TryTake is the exception: it answers false
 * and stays where it is. End throws if a word remains, so it belongs after the last take.
 */
using System.Globalization;
using System.Text;

namespace Robot;

/// <summary>The words of a line, taken one after the other. A text in quotes or brackets is one word.</summary>
sealed class Words
{
    /// <summary>
    /// Start is the index in the line where the word begins, including an opening quote. IsQuoted
    /// is true only if the quotes enclose the whole word, so it is false for "a".b.
    /// </summary>
    readonly record struct Word(string Text, bool IsQuoted, int Start);

    readonly string line;
    readonly List<Word> words = [];
    int next;

    public Words(string line)
    {
        this.line = line;
        for (var at = 0; at < line.Length;)
        {
            if (char.IsWhiteSpace(line[at])) at++;
            else words.Add(Read(ref at));
        }
    }

    public bool AreLeft => next < words.Count;

    public string Next => AreLeft ? words[next].Text : "";

    public bool IsNextQuoted => AreLeft && words[next].IsQuoted;

    public string Take(string what) => AreLeft ? words[next++].Text : throw new ScriptFault($"Here {what} is missing.");

    public bool TryTake(string word)
    {
        var isThere = AreLeft && !IsNextQuoted && Next == word;
        if (isThere) next++;
        return isThere;
    }

    public string TakeOneOf(params string[] choices)
    {
        if (AreLeft && !IsNextQuoted && choices.Contains(Next)) return words[next++].Text;
        throw new ScriptFault($"Here {string.Join(" or ", choices.Select(choice => $"\"{choice}\""))} is expected{Found}.");
    }

    public float TakeNumber(string what)
    {
        if (!IsNextNumber) throw new ScriptFault($"A number ({what}) is expected here{Found}.");
        return float.Parse(words[next++].Text, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The invariant culture makes 0.5 mean the same on every machine. A number in quotes counts as
    /// text.
    /// </summary>
    public bool IsNextNumber => AreLeft && !IsNextQuoted && float.TryParse(Next, CultureInfo.InvariantCulture, out _);

    public string TakeRest(string what)
    {
        if (!AreLeft) throw new ScriptFault($"Here {what} is missing.");
        // Cuts from the raw line, so quotes, backslashes and repeated spaces stay, unlike in Take.
        var rest = line[words[next].Start..];
        next = words.Count;
        return rest;
    }

    public void End()
    {
        if (AreLeft) throw new ScriptFault($"The line should end before \"{Next}\".");
    }

    string Found => AreLeft ? $", not \"{Next}\"" : "";

    Word Read(ref int at)
    {
        var start = at;
        var text = new StringBuilder();
        if (line[at] == '"')
        {
            ReadQuoted(ref at, text);
            if (at >= line.Length || char.IsWhiteSpace(line[at])) return new(text.ToString(), true, start);
            // The word goes on after the closing quote, as in "a".b. The loop below reads the whole word again and keeps its quotes.
            (at, text) = (start, new());
        }
        // Whitespace ends a word only outside brackets: f(1, 2) x gives the words f(1, 2) and x.
        for (var depth = 0; at < line.Length && (depth > 0 || !char.IsWhiteSpace(line[at]));)
        {
            if (line[at] == '"')
            {
                var from = at;
                // Only finds the closing quote, so that spaces and brackets inside the quotes
                // don't count; the raw text is copied below.
                ReadQuoted(ref at, new());
                text.Append(line, from, at - from);
                continue;
            }
            if (line[at] is '(' or '[') depth++;
            else if (line[at] is ')' or ']') depth--;
            text.Append(line[at++]);
        }
        return new(text.ToString(), false, start);
    }

    void ReadQuoted(ref int at, StringBuilder text)
    {
        for (at++; at < line.Length && line[at] != '"'; at++)
        {
            // The character after a backslash is taken as it is, so \" adds a quote and does not
            // end the text.
            if (line[at] == '\\' && at + 1 < line.Length) at++;
            text.Append(line[at]);
        }
        if (at == line.Length) throw new ScriptFault("The quotes are never closed.");
        at++;
    }
}
