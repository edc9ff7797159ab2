using System.Reflection;

namespace Robot;

/// <summary>Marks a method that reads a command or a condition of a script.</summary>
/// <param name="form">how a script writes the command or the condition, such as "key NAME [T]"; the method gets the words after "key"</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
abstract class FormAttribute(string form, string means) : Attribute
{
    public string Form => form;
    public string Means => means;
    public string FirstWord => form.Split(' ')[0];
}

/// <summary>The words that a script can use. One vocabulary has all commands, and another has all conditions.</summary>
sealed class Vocabulary<TForm, T>(string kind) where TForm : FormAttribute
{
    readonly (TForm Form, Func<Words, T> Read)[] all =
    [
        .. from type in typeof(TForm).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           from form in method.GetCustomAttributes<TForm>()
           select (form, method.CreateDelegate<Func<Words, T>>()),
    ];

    public IEnumerable<(string Form, string Means)> List => all.Select(one => (one.Form.Form, one.Form.Means));

    /// <summary>Reads the next word, which must be the name of a command or a condition.</summary>
    /// <returns>the method that reads the words after the name, and the correct forms as a text for error messages</returns>
    public (Func<Words, T> Read, string Forms) Take(Words words)
    {
        var name = words.Take($"a {kind}");
        var fitting = all.Where(one => one.Form.FirstWord == name).ToList();
        if (fitting.Count > 0) return (fitting[0].Read, string.Join(", or ", fitting.Select(one => one.Form.Form)));
        var hint = Nearest.Hint(name, all.Select(one => one.Form.FirstWord));
        throw new ScriptFault($"There is no {kind} \"{name}\".{hint} --list prints them all.");
    }
}
