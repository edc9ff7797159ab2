namespace Robot;

/// <summary>A form of condition, as scripts write it, and when it holds.</summary>
sealed class ConditionAttribute(string form, string holds) : FormAttribute(form, holds);

/// <summary>Something that holds in the running game or does not.</summary>
/// <param name="Found">a sentence on what was found instead</param>
/// <param name="Screen">the screen that the condition waits for, which must be complete</param>
sealed record Condition(Func<bool> Holds, Func<string> Found, Type? Screen = null)
{
    static readonly Vocabulary<ConditionAttribute, Condition> all = new("condition");

    public static IEnumerable<(string Form, string Does)> List =>
        all.List.Append(("not CONDITION", "holds while the condition does not"));

    public static Condition Read(Words words)
    {
        if (words.TryTake("not"))
        {
            var (holds, found, _) = Read(words);
            return new(() => !holds(), found);
        }
        var (read, forms) = all.Take(words);
        try
        {
            return read(words);
        }
        catch (ScriptFault fault)
        {
            throw new ScriptFault($"{fault.Message} As a condition: {forms}.");
        }
    }
}
