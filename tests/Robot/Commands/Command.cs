using System.Reflection;

namespace Robot;

/// <summary>A command of the scripts: its form, as one writes it, and what it does.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class CommandAttribute(string form, string does) : Attribute
{
    public string Form => form;
    public string Does => does;
}

/// <summary>What a line does, once it has been read: inside the game's process, or around it, to the process itself.</summary>
sealed record Step(Action<Session>? InGame = null, Action<ScriptRun>? Around = null);

/// <summary>Every command is a method that reads the rest of its line; its first word finds it.</summary>
static class Command
{
    static readonly (CommandAttribute Command, Func<Words, Step> Read)[] all =
    [
        .. from type in typeof(Command).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           from command in method.GetCustomAttributes<CommandAttribute>()
           select (command, method.CreateDelegate<Func<Words, Step>>()),
    ];

    /// <summary>Reads a line; one that is wrong throws a <see cref="ScriptFault"/> that says what would be right.</summary>
    public static Step Read(string line)
    {
        var words = new Words(line);
        var name = words.Take("a command");
        var fitting = all.Where(one => NameOf(one.Command) == name).ToList();
        if (fitting.Count == 0)
        {
            var names = all.Select(one => NameOf(one.Command));
            throw new ScriptFault($"There is no command \"{name}\".{Nearest.Hint(name, names)} --list prints them all.");
        }
        try
        {
            var step = fitting[0].Read(words);
            words.End();
            return step;
        }
        catch (ScriptFault fault)
        {
            var forms = string.Join(", or ", fitting.Select(one => one.Command.Form));
            throw new ScriptFault($"{fault.Message} Right is: {forms}{(forms.Contains(What.Mark) ? What.Form : "")}");
        }
    }

    public static IEnumerable<(string Form, string Does)> List => all.Select(one => (one.Command.Form, one.Command.Does));

    static string NameOf(CommandAttribute command) => command.Form.Split(' ')[0];
}
