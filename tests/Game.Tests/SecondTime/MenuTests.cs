using System.Text.RegularExpressions;
using Robot;

namespace Game.Tests;

public sealed partial class MenuTests : IDisposable
{
    const int Presses = 150;

    /// <summary>Red dots nod, so an element need not be at exactly the same place.</summary>
    const float Nod = 60;

    readonly string saves = Directory.CreateTempSubdirectory("saves").FullName;
    readonly List<GameProcess> games = [];
    readonly List<string> faults = [];

    public void Dispose()
    {
        foreach (var game in games) game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    /// <summary>
    /// A player presses anything in the menu for some minutes. Then two other games start with the same saves. From then on, the same presses must
    /// show the same in all three. What differs between the two new games is chance. New pages and popups take part without a change here.
    /// </summary>
    [Fact]
    public void AMenuThatWasUsedEqualsANewOne()
    {
        PaperCampaign.Save(saves, levelsWon: 31);
        games.Add(Start(saves, new(2027, 3, 8, 18, 30, 0, DateTimeKind.Utc)));
        // Some things appear only in the next menu after the first visit to a page.
        foreach (var page in Pages()) GoTo(page);
        LoadMenu();
        PressAnything();
        // The bag keeps the tab that the player has chosen.
        GoTo(nameof(MenuViewInventory));
        for (var press = 0; press < 2; press++) Press("tabButtonWeapons");      // the first one may only close a card
        GoHome();
        for (var copy = 0; copy < 2; copy++) games.Add(StartCopy($"{copy}"));
        foreach (var page in Pages())
        {
            Do(() => GoTo(page));
            Compare(page);
            foreach (var button in FindButtons().Select(static button => $"{button.Object}").Distinct().ToList())
            {
                Do(() =>
                {
                    GoTo(page);
                    Press(button);
                });
                Compare(button);
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static GameProcess Game => GameProcess.Current;

    static GameProcess Start(string folder, DateTime now)
    {
        var game = Quellmark.Start(folder, seed: 1, now);
        LoadMenu();
        return game;
    }

    GameProcess StartCopy(string name)
    {
        games[0].Frame();
        var folder = Directory.CreateDirectory(Path.Combine(saves, name)).FullName;
        foreach (var file in Directory.GetFiles(saves, "save.db*")) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        var game = Start(folder, Clock.UtcNow);
        // The message that greets the player comes after the last popup.
        for (var popup = 0; popup < 2; popup++) GoHome();
        return game;
    }

    static void LoadMenu()
    {
        SceneLoader.LoadMenuScene();
        Assert.True(Game.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName) && !SceneLoader.IsShown));
        Game.Run(3);
    }

    void Do(Action action)
    {
        foreach (var game in games)
        {
            game.Frame();
            Memory.RepeatChance();
            action();
        }
    }

    static void PressAnything()
    {
#pragma warning disable RS0030 // these random numbers belong to the test
        var random = new Random(12);
#pragma warning restore RS0030
        for (var press = 0; press < Presses; press++)
        {
            ComeBack();
            if (FindButtons().ToArray() is { Length: > 0 } buttons) Game.Tap(random.GetItems(buttons, 1)[0]);
            else Game.Press(Key.Escape);
            Game.Run(random.NextSingle());
        }
    }

    static void Press(string name)
    {
        if (FindButtons().FirstOrDefault(button => $"{button.Object}".EndsWith(name, StringComparison.Ordinal)) is { } found) Game.Tap(found);
        Game.Run(1);
    }

    /// <summary>The buttons that can be pressed now, except the one that begins a fight.</summary>
    static IEnumerable<Button> FindButtons() => Scenes.Active.FindAll<Button>()
        .Where(static button => button.IsUsable && button.Object.Name != "startButton" && IsOnTop(button));

    static bool IsOnTop(Button button) =>
        InterfaceEvents.FindHandler<IPointerClick>(InterfaceEvents.ElementAt(PlayerActions.MiddleOf(button))) == button.Object;

    static List<string> Pages() => [.. SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.views.Select(static view => view.Name)];

    static void GoHome() => GoTo(nameof(MenuViewStartGame));

    static void GoTo(string page)
    {
        ComeBack();
        var director = SceneReferences.UIDirector!;
        director.CloseAllPopups(withAnimation: false);
        director.EnterPanel<MenuViewer>(withAnimation: false);
        var menu = director.GetPanel<MenuViewer>()!;
        menu.EnterView(menu.views.Find(view => view.Name == page), animated: false);
        Game.Run(1);
        if (ServiceCard.Shown == null) return;
        // The card of a purchase came late.
        Game.Press(Key.Escape);
        GoTo(page);
    }

    /// <summary>Some presses begin a fight.</summary>
    static void ComeBack()
    {
        Assert.True(Game.Until(static () => !SceneLoader.IsUnderway));
        if (!Scenes.IsLoaded(GameUtils.MenuSceneName)) LoadMenu();
    }

    void Compare(string where)
    {
        List<List<(string Name, Vector2 Place)>> seen = [];
        Do(() => seen.Add([.. new Sight().Visible.Where(static part => !part.Canvas.IsInWorld).Select(static part => (Describe(part), part.Low))]));
        faults.AddRange(seen[0].Where(part => !Has(1, part) && !Has(2, part)).Select(part => $"{where}: {part} is still there"));
        faults.AddRange(seen[1].Where(part => Has(2, part) && !Has(0, part)).Select(part => $"{where}: {part} is missing"));

        bool Has(int game, (string Name, Vector2 Place) part) =>
            part.Name.Length == 0 || seen[game].Exists(one => one.Name == part.Name && Vector2.Distance(one.Place, part.Place) < Nod);
    }

    static string Describe(SeenPart part) => part.Graphic switch
    {
        Label label => $"{label.Object} \"{Countdown().Replace(label.Text, "soon")}\"",
        Image { Icon: { } icon } image =>
            $"{image.Object} {string.Join(' ', icon.Parts.Select(static one => $"{one.Mesh.Positions.Length} {one.Tint}"))}",
        Image => $"{part.Graphic.Object}",
        _ => "",
    };

    [GeneratedRegex(@"\d+(<size=\d+>)?[dhms]\b|\d\d:\d\d(:\d\d)?")]
    private static partial Regex Countdown();
}
