using System.Reflection;

namespace Robot;

/// <summary>A form of condition, as scripts write it, and when it holds.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class ConditionAttribute(string form, string holds) : Attribute
{
    public string Form => form;
    public string Holds => holds;
}

/// <summary>Something that holds in the running game or does not.</summary>
/// <param name="Holds">looks now</param>
/// <param name="Found">a sentence on what there is instead</param>
/// <param name="Screen">the screen that it waits for: whoever waits wants it whole</param>
sealed record Condition(Func<bool> Holds, Func<string> Found, Type? Screen = null)
{
    static readonly (ConditionAttribute Condition, Func<Words, Condition> Read)[] all =
    [
        .. from method in typeof(Conditions).GetMethods(BindingFlags.Static | BindingFlags.NonPublic)
           from condition in method.GetCustomAttributes<ConditionAttribute>()
           select (condition, method.CreateDelegate<Func<Words, Condition>>()),
    ];

    public static IEnumerable<(string Form, string Does)> List => all.Select(one => (one.Condition.Form, one.Condition.Holds))
        .Append(("not CONDITION", "holds while the condition does not"));

    public static Condition Read(Words words)
    {
        if (words.TryTake("not"))
        {
            var (holds, found, _) = Read(words);
            return new(() => !holds(), found);
        }
        var name = words.Take("a condition");
        var fitting = all.Where(one => one.Condition.Form.Split(' ')[0] == name).ToList();
        if (fitting.Count == 0)
        {
            var names = all.Select(one => one.Condition.Form.Split(' ')[0]);
            throw new ScriptFault($"There is no condition \"{name}\".{Nearest.Hint(name, names)} --list prints them all.");
        }
        try
        {
            return fitting[0].Read(words);
        }
        catch (ScriptFault fault)
        {
            var forms = string.Join(", or ", fitting.Select(one => one.Condition.Form));
            throw new ScriptFault($"{fault.Message} As a condition: {forms}.");
        }
    }
}
