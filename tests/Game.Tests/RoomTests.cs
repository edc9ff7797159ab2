/*
 * Checks which folders of src/Game use types of which others, by reading the sources as text. The
 * test strips comments and strings, notes the folder of each declared type, and then looks for
 * these names in the files of the tested folder. Since regular expressions do the work, a match is
 * a name, not a resolved type.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Game.Tests;

public sealed partial class RoomTests
{
    /// <param name="forbiddenFolders">null if all other folders are forbidden</param>
    [Theory]
    [InlineData("Core", null)]
    [InlineData("Model", "UI Start")]
    [InlineData("UI", "Home Battle Start")]
    [InlineData("Battle", "Start")]
    [InlineData("Home", "Start")]
    [InlineData("Looks", "Start")]
    [InlineData("Services", "Home Battle Start")]
    public void AFolderDoesNotUseForbiddenFolders(string room, string? forbiddenFolders)
    {
        var files = Directory.GetFiles(Rooms(), "*.cs", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(Rooms(), path)).Where(path => !path.StartsWith("obj") && !path.StartsWith("bin"))
            .Select(path => (Room: path.Split(Path.DirectorySeparatorChar)[0], Path: path, Text: CommentOrString()
                .Replace(File.ReadAllText(Path.Combine(Rooms(), path)), "")))
            .ToList();
        // A name may be declared in several folders, so each name leads to a list of them.
        var owners = files.SelectMany(file => Declared().Matches(file.Text).Select(found => (Type: found.Groups[1].Value, file.Room)))
            .ToLookup(one => one.Type, one => one.Room);
        var forbidden = forbiddenFolders?.Split(' ');
        // A misspelled or removed folder in the test data would forbid nothing, so it fails here.
        Assert.Empty(forbidden?.Except(files.Select(file => file.Room)) ?? []);
        // A word is reported only if all folders that declare it are forbidden and the tested one
        // isn't among them. For "UI", a type declared only in Home is reported, but not one
        // declared in both Home and Model.
        var named = from file in files
                    where file.Room == room
                    from word in Word().Matches(file.Text).Select(found => found.Value).Distinct()
                    let rooms = owners[word]
                    where rooms.Any() && !rooms.Contains(room) && rooms.All(other => forbidden?.Contains(other) ?? true)
                    // Skip a word that is the name of a member in this file, such as an enum value.
                    where !Regex.IsMatch(file.Text, $@"(class|void) {word}\b|\b{word}(,| =| \}}|\)|\(\) =>)")
                    select $"{file.Path} names {word} of {rooms.First()}";
        Assert.Empty(named);
    }

    static string Rooms([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "../../../src/Game"));

    [GeneratedRegex(@"//[^\n]*|""(\\.|[^""\\\n])*""")]
    private static partial Regex CommentOrString();

    /// <summary>
    /// The declaration must begin at the start of a line, so indented types, such as nested ones,
    /// are not collected.
    /// </summary>
    [GeneratedRegex(@"(?m)^(?:public|internal)? ?(?:static |sealed |abstract |partial |readonly )*"
        + @"(?:class|struct|record|record struct|interface|enum) (\w+)")]
    private static partial Regex Declared();

    /// <summary>
    /// Skips names after a dot, except after SceneReferences: "Foo.Bar" gives only Foo, but
    /// "SceneReferences.LevelController" gives both words.
    /// </summary>
    [GeneratedRegex(@"(?:(?<![.\w])|(?<=SceneReferences\.))[A-Z]\w+")]
    private static partial Regex Word();
}
