/*
 * Compares the documentation with the repository: the paths that pages mention must exist, and the
 * robot's README must contain its example script word for word. Both tests read the sources from
 * the place where they were compiled.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Game.Tests;

public sealed partial class PagesTests
{
    [Theory]
    [InlineData("README.md")]
    [InlineData("docs/architecture.md")]
    [InlineData("docs/content.md")]
    [InlineData("tests/Robot/README.md")]
    public void TheDocumentationMentionsOnlyExistingFiles(string page)
    {
        var root = Root();
        // A path counts as existing if it is found from the page's own folder, the root, src/Game
        // or content.
        string[] from = [Path.GetDirectoryName(Path.Combine(root, page))!, root, Path.Combine(root, "src/Game"), Path.Combine(root, "content")];
        var missing = Named().Matches(File.ReadAllText(Path.Combine(root, page))).Select(static found => found.Groups[1].Value)
            .Where(path => !from.Any(folder => Path.Exists(Path.Combine(folder, path))));
        Assert.Empty(missing);
    }

    [Fact]
    public void TheExampleOfTheRobotIsAScriptThatIsTested()
    {
        var robot = Path.Combine(Root(), "tests/Robot");
        Assert.Contains(File.ReadAllText(Path.Combine(robot, "scripts/leave-a-level.txt")), File.ReadAllText(Path.Combine(robot, "README.md")));
    }

    /// <summary>
    /// The compiler fills in this file's path. The three steps up remove the file name, Game.Tests
    /// and tests.
    /// </summary>
    static string Root([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "../../.."));

    /// <summary>Finds the paths that a page mentions. Ignores commands (./play), paths in artifacts/, and paths with the placeholder NAME.</summary>
    [GeneratedRegex(@"(?:\]\(|`)(?!artifacts|\./)((?![^`)]*NAME)[\w.-]+/[\w./-]*)(?=[`)])")]
    private static partial Regex Named();
}
