using System.Reflection;

namespace Robot;

/// <summary>Marks a method that reads a command or condition of a script. The method gets only the words after the first.</summary>
/// <param name="form">how the command or condition is written</param>
/// <param name="means">what the command does, or when the condition holds</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
abstract class FormAttribute(string form, string means) : Attribute
{
    public string Form => form;
    public string Means => means;
    public string FirstWord => form.Split(' ')[0];
}

/// <param name="kind">"command" or "condition", for error messages</param>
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

    /// <summary>
    /// Takes the first word, and finds the method that reads the rest. <c>Forms</c> tells how the command or
    /// condition is written; error messages show it.
    /// </summary>
    public (Func<Words, T> Read, string Forms) Take(Words words)
    {
        var name = words.Take($"a {kind}");
        var fitting = all.Where(one => one.Form.FirstWord == name).ToList();
        if (fitting.Count > 0) return (fitting[0].Read, string.Join(", or ", fitting.Select(one => one.Form.Form)));
        var hint = Nearest.Hint(name, all.Select(one => one.Form.FirstWord));
        throw new ScriptFault($"There is no {kind} \"{name}\".{hint} --list prints them all.");
    }
}
