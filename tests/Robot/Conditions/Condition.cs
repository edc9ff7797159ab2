namespace Robot;

/// <summary>Marks a method that reads a condition of a script, such as "scene MainMenu".</summary>
sealed class ConditionAttribute(string form, string holds) : FormAttribute(form, holds);

/// <param name="Found">describes the present state, such as "The scene is MainMenu."</param>
/// <param name="Screen">the screen that must be visible, if any; the command "until" also waits for this screen's animations</param>
sealed record Condition(Func<bool> Holds, Func<string> Found, Type? Screen = null)
{
    static readonly Vocabulary<ConditionAttribute, Condition> all = new("condition");

    public static IEnumerable<(string Form, string Does)> List =>
        all.List.Append(("not CONDITION", "the condition is false"));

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
            throw new ScriptFault($"{fault.Message} The condition's correct form is: {forms}.");
        }
    }
}
