namespace Robot;

/// <summary>Marks a method that reads a command of a script.</summary>
sealed class CommandAttribute(string form, string does) : FormAttribute(form, does);

/// <summary>What a line of a script does.</summary>
/// <param name="InGame">runs inside the game's process</param>
/// <param name="Around">runs outside the game's process, for example to quit the game</param>
sealed record Step(Action<Session>? InGame = null, Action<ScriptRun>? Around = null);

/// <summary>Turns a line of a script into a <see cref="Step"/>.</summary>
static class Command
{
    static readonly Vocabulary<CommandAttribute, Step> all = new("command");

    public static IEnumerable<(string Form, string Does)> List => all.List;

    public static Step Read(string line)
    {
        var words = new Words(line);
        var (read, forms) = all.Take(words);
        try
        {
            var step = read(words);
            words.End();
            return step;
        }
        catch (ScriptFault fault)
        {
            throw new ScriptFault($"{fault.Message} The correct form is: {forms}{(forms.Contains(What.Mark) ? What.Form : "")}");
        }
    }
}
