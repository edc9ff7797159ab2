/*
 * Turns the command line into one Options object, whose settings only this type can change, apart
 * from the contents of Scripts. Read takes the words from a queue one by one; an option with a
 * value takes the next word too, so options and scripts may be mixed in any order. A wrong option,
 * a missing value or a malformed number throws a ScriptFault that names the problem. When an
 * option is repeated, the last one counts.
 */
using System.Globalization;

namespace Robot;

sealed record Options
{
    public const string Help = """
        Plays the game from scripts, and tells which scripts failed:
        dotnet run -c Release --project tests/Robot -- [options] SCRIPT...
          --window            opens a window and plays at normal speed (default: no window, as fast as possible)
          --data DIR          keeps the saves in this folder (default: a new temporary folder for each script)
          --shots DIR         writes pictures and sound files into this folder (default: the script's folder)
          --seed N            sets the seed of the game's random numbers
          --size WxH          sets the size of the window or of the pictures, in pixels (default: 1280x720)
          --strict            also fails a script when the game throws an uncaught exception
          --list              prints what a script can say: all commands and conditions
        """;

    public bool HasWindow { get; private set; }
    public string? DataFolder { get; private set; }
    public string? PictureFolder { get; private set; }
    /// <summary>
    /// Null when no seed was given, so that 0 remains a seed of its own.
    /// </summary>
    public int? Seed { get; private set; }
    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;
    public bool IsStrict { get; private set; }
    public bool AsksForList { get; private set; }
    public List<string> Scripts { get; } = [];

    public static Options Read(string[] arguments)
    {
        var options = new Options();
        var left = new Queue<string>(arguments);
        while (left.TryDequeue(out var argument))
            switch (argument)
            {
                case "--window":
                    options.HasWindow = true;
                    break;
                case "--strict":
                    options.IsStrict = true;
                    break;
                case "--list":
                    options.AsksForList = true;
                    break;
                case "--data":
                    // The path is made absolute here, so a later change of the current folder does
                    // not move it.
                    options.DataFolder = Path.GetFullPath(Value());
                    break;
                case "--shots":
                    options.PictureFolder = Path.GetFullPath(Value());
                    break;
                case "--seed":
                    options.Seed = Number(Value());
                    break;
                case "--size":
                    (options.Width, options.Height) = ReadSize(Value());
                    break;
                default:
                    if (argument.StartsWith('-')) throw new ScriptFault($"There is no option {argument}.");
                    options.Scripts.Add(argument);
                    break;

                // Takes the next word whatever it is: in --seed --strict, the seed gets --strict,
                // which Number then refuses.
                string Value() => left.TryDequeue(out var value) ? value : throw new ScriptFault($"{argument} needs a value.");
            }
        return options;
    }

    /// <summary>
    /// The x must be small and occur once: 1280X720 gives one piece and 1x2x3 gives three, and both
    /// throw.
    /// </summary>
    public static (int Width, int Height) ReadSize(string text) => text.Split('x') is [var width, var height]
        ? (Number(width), Number(height))
        : throw new ScriptFault("A size is two numbers, as 1280x720.");

    /// <summary>
    /// Accepts a leading sign and spaces around the number. A number too big for an int fails just
    /// as a word does.
    /// </summary>
    static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number)
        ? number
        : throw new ScriptFault($"{text} is no whole number.");
}
