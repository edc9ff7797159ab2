/*
 * Drives the game with random input from a seeded generator and watches for trouble. Fumble
 * alternates between wandering through the pages with Act and finding the way back with GoHome,
 * while FumbleThroughRun stays in one run and mixes random keys with a capable Fighter. Errors in
 * the log reach Hear, which only stores the first; Check throws it later from the robot's own
 * loop. Check also collects the names of the visible screens, from which Seen and Missed are made.
 * Dispose ends the listening to the log.
 */
using System.Reflection;

namespace Robot;

/// <summary>Presses random controls and keys. Fails if the game logs an error, or if the robot can't return to the home page.</summary>
sealed class Fumbler : IDisposable
{
    const float LongestWander = 30;
    const float LongestWayHome = 20;
    const float LongestStage = 300;
    const int MostWhims = 8;
    const float SecondsBetweenTries = 0.5f;

    const int NotedActions = 25;

    /// <summary>
    /// GetValues sorts by value, so the range leaves out the key with the lowest value.
    /// </summary>
    static readonly Key[] keys = Enum.GetValues<Key>()[1..];
    static readonly Key[] usualKeys = [Key.Enter, Key.Space, Key.Escape, Key.Left, Key.Right, Key.Up, Key.Down, Key.Tab];
    /// <summary>
    /// Space stands here twice, so Choose takes it in 2 of 9 draws and each other key in 1 of 9.
    /// </summary>
    static readonly Key[] fightKeys = [Key.W, Key.A, Key.S, Key.D, Key.Space, Key.Space, Key.D1, Key.D2, Key.Escape];

    readonly Session game;
    readonly Random random;
    readonly Queue<string> done = new();
    readonly HashSet<string> seen = [];
    /// <summary>
    /// How often FindPlace has chosen each control, by the name that NameOf gives.
    /// </summary>
    readonly Dictionary<string, int> pressed = [];
    /// <summary>
    /// The first error the game has logged, or null. Check turns it into a failure.
    /// </summary>
    string? fault;

    public IEnumerable<string> Seen => seen.Order();

    /// <summary>
    /// Compares simple type names, because Check stores screens and views by GetType().Name.
    /// </summary>
    public IEnumerable<string> Missed => typeof(KnownInAttribute).Assembly.GetTypes()
        .Where(static type => type.GetCustomAttribute<KnownInAttribute>()?.Scenes.HasFlag(SceneKind.Menu) == true)
        .Select(static type => type.Name).Except(seen).Order();

    public Fumbler(Session game, int seed)
    {
        (this.game, random) = (game, new(seed));
        GameProcess.Current.Log.Written += Hear;
    }

    public void Dispose() => GameProcess.Current.Log.Written -= Hear;

    public void Fumble(float seconds)
    {
        // GoHome is the loop's last step, so it follows each wander, the final one too, and the
        // whole may take longer than the given seconds.
        for (var end = game.Now + seconds; game.Now < end; GoHome())
            for (var wander = game.Now + LongestWander * random.NextSingle(); game.Now < wander;)
            {
                Act();
                Check();
            }
    }

    /// <summary>Plays the present run to its end. Presses random keys, and fights in between, because the run would not go on otherwise.</summary>
    public void FumbleThroughRun()
    {
        Stage? stage = null;
        for (var began = game.Now; !Fighter.IsOver; Check())
        {
            // The clock starts again with each new stage, so LongestStage limits one stage and not
            // the whole run.
            if (SceneReferences.LevelController?.currentStage is { } present && present != stage) (stage, began) = (present, game.Now);
            if (game.Now > began + LongestStage) Fail($"Stage {stage?.GetID()} does not end.");
            // The upper bound of Next is exclusive: 0 to 7 whims come before each fight.
            for (var whims = random.Next(MostWhims); whims > 0 && !Fighter.IsOver; whims--) ActInFight();
            // A random Escape from fightKeys may have paused the game. Another one is tried, since
            // a fight needs the game's time to move.
            if (Time.Scale == 0) Tap(Key.Escape);
            Fight();
        }
    }

    void ActInFight()
    {
        switch (random.Next(8))
        {
            case < 5:
                Hold(Choose(fightKeys), random.NextSingle());
                break;
            case < 7:
                Press(AnyPlace(), PointerEvent.Mouse);
                break;
            default:
                Note("another window");
                game.LookAway(random.NextSingle());
                break;
        }
        // The product of two random numbers averages a quarter of a second, so short pauses are
        // more frequent than long ones.
        game.Play(random.NextSingle() * random.NextSingle());
    }

    void Act()
    {
        // This popup asks whether to leave the game. Escape answers no.
        if (new Sight().Sees(typeof(ExitPopup)))
        {
            Tap(Key.Escape);
            return;
        }
        if (random.Next(10) == 0 && new Sight().Sees(typeof(Gameplay)) && SceneReferences.Joystick is { Object.ActiveInTree: true }) Fight();
        // The bounds add up: of 20 numbers, 0 to 9 press a control, 10 and 11 use two fingers, 12
        // to 14 tap a usual key, 15 taps any key, 16 turns the wheel, 17 drags, and 18 and 19 only
        // wait.
        switch (random.Next(20))
        {
            case < 10:
                Press(FindPlace(), PointerEvent.Mouse);
                break;
            case < 12:
                // Both places are chosen before the first press, so the second finger may land on
                // something that the first has just changed.
                var (first, second) = (FindPlace(), FindPlace());
                Press(first, 1);
                Press(second, 2);
                break;
            case < 15:
                Tap(Choose(usualKeys));
                break;
            case < 16:
                Tap(Choose(keys));
                break;
            case < 17:
                Note("wheel");
                Input.Post(new PointerEvent(PointerPhase.Wheel, PointerEvent.Mouse, AnyPlace(), new(random.Next(-3, 4), random.Next(-3, 4))));
                break;
            case < 18:
                Note("drag");
                new Hand(game).Drag(FindPlace(), AnyPlace(), random.NextSingle() / 2);
                break;
            default:
                game.Play(random.NextSingle());
                break;
        }
        if (random.Next(4) > 0) game.Play(random.NextSingle() * random.NextSingle());
    }

    /// <summary>Fights like a good player for some seconds. With random presses alone the robot would never see the end of a level.</summary>
    void Fight()
    {
        Note("fight");
        try
        {
            // With a number of seconds, Fighter simply stops when the time is up; it would throw
            // only without one. A failure after the game has ended passes the filter below and
            // reaches the caller.
            new Fighter(game, knowsAll: true).Fight(LongestWander * random.NextSingle());
        }
        catch (StepFailure) when (!game.HasEnded)
        {
            // The fight fails if the joystick is covered or gone. That is not an error of the game.
        }
    }

    void Press(Vector2 place, int pointer)
    {
        // Noted before the events are posted, because the press may replace the element at this
        // place.
        Note($"press {PageButton.Describe(InterfaceEvents.ElementAt(place))}");
        Input.Post(new PointerEvent(PointerPhase.Move, pointer, place));
        Input.Post(new PointerEvent(PointerPhase.Down, pointer, place));
        // In one case of three, no frame runs between down and up, so the game gets both at once.
        if (random.Next(3) > 0) game.Frame();
        Input.Post(new PointerEvent(PointerPhase.Up, pointer, place));
    }

    /// <summary>
    /// Even with zero seconds, Hold runs one frame between down and up.
    /// </summary>
    void Tap(Key key) => Hold(key, seconds: 0);

    void Hold(Key key, float seconds)
    {
        Note($"key {key}");
        Input.Post(new KeyEvent(key, IsDown: true));
        game.Frame();
        game.Play(seconds);
        Input.Post(new KeyEvent(key, IsDown: false));
    }

    /// <summary>Returns a point on a random control, and prefers controls that were pressed less often.</summary>
    Vector2 FindPlace()
    {
        var usable = PageButton.FindAll().FindAll(static button => button.IsInView && button.Hindrance() == null);
        if (usable.Count == 0) return AnyPlace();
        // Draws three controls, possibly the same one repeatedly, and takes the least pressed.
        // With counts of 4, 0 and 2, the second wins. A control that is pressed often can still be
        // chosen when the draw offers nothing better.
        var button = random.GetItems(usable.ToArray(), 3).MinBy(one => pressed.GetValueOrDefault(NameOf(one)))!;
        pressed[NameOf(button)] = pressed.GetValueOrDefault(NameOf(button)) + 1;
        return button.FindPoint() ?? AnyPlace();

        // Controls that call the same operation share one count.
        static string NameOf(PageButton one) => one.Operations.FirstOrDefault() ?? one.Element.Name;
    }

    Vector2 AnyPlace() => new(random.NextSingle() * Screen.Width, random.NextSingle() * Screen.Height);

    T Choose<T>(IReadOnlyList<T> all) => all[random.Next(all.Count)];

    void GoHome()
    {
        Note("home");
        // This must come first: the loop below allows only LongestWayHome, too little for playing
        // a level.
        if (SceneReferences.LevelController is { runData.tutorial: true }) WinFirstLevel();
        What[] waysOutOfLevel = [new("OnAbandonButton", IsText: false, Screen: null, Number: null),
            new("OnCompleteButton", IsText: false, Screen: null, Number: null)];
        var tries = 0;
        for (var end = game.Now + LongestWayHome; !IsHome; Check())
        {
            if (game.Now > end) Fail("The home page does not appear.");
            // A free button that leaves the level goes first. Otherwise tries 1 to 3 tap Escape,
            // try 4 taps Enter, and so on, for pages that Escape does not close.
            if (waysOutOfLevel.SelectMany(static way => way.FindButtons()).FirstOrDefault(static button => button.Hindrance() == null)
                ?.FindPoint() is { } place) Press(place, PointerEvent.Mouse);
            else Tap(++tries % 4 == 0 ? Key.Enter : Key.Escape);
            game.Play(SecondsBetweenTries);
        }
        // The wait also ends when the home page goes away again. It fails only if the page stays
        // for the whole time without becoming ready.
        if (!game.Until(static () => !IsHome || IsWhole, LongestWayHome)) Fail("The home page appears, but does not become ready.");
    }

    /// <summary>Plays the first level to its end, because a player can't leave it earlier.</summary>
    void WinFirstLevel()
    {
        // Taps Escape every half second until the fight is in view. If the run is finished by
        // then, nothing is left to win.
        for (var end = game.Now + LongestWayHome; !new Sight().Sees(typeof(Gameplay)); game.Play(SecondsBetweenTries))
        {
            if (game.Now > end) Fail("The fight of the first level does not appear.");
            if (!SceneReferences.LevelController!.runData.finished) Tap(Key.Escape);
            else return;
        }
        // Without a limit, Fighter plays until the run is over and throws after its own longest
        // time. Unlike in Fight, that failure is not caught here.
        new Fighter(game).Fight(seconds: null);
    }

    /// <summary>
    /// A popup that still waits in the queue counts as well, since it could cover the page a moment
    /// later.
    /// </summary>
    static bool IsHome => Scenes.Active.FindAll<MenuViewer>().FirstOrDefault() is { Object.ActiveInTree: true } menu
        && menu.GetCurrentView() is { Tile: MenuTile.MenuTileType.START_GAME }
        && !Scenes.Active.FindAll<UIPopup>().Any(static popup => popup.IsInQueue || popup.IsVisible);

    static bool IsWhole => Time.Scale == 1 && !SceneLoader.IsShown
        && Scenes.Active.FindAll<UIScreen>().Where(static screen => screen is MenuViewer or HeaderMenuAll)
        .All(static screen => screen is { IsInteractable: true, canvasGroup.Alpha: 1 });

    void Check()
    {
        // Comes before the other checks, so that a logged error is reported rather than its
        // consequences.
        if (fault != null) Fail(fault);
        seen.UnionWith(Scenes.Active.FindAll<UIScreen>().Where(static screen => screen.IsVisible).Select(static screen => screen.GetType().Name));
        if (SceneReferences.UIDirector?.GetPanel<MenuViewer>()?.GetCurrentView() is { } view) seen.Add(view.GetType().Name);
        // Searches the serialized text for a minus sign right after a colon: an amount of -5
        // appears as ":-5" and is found, whatever the currency is called.
        if (GameStorage.Serialize(GameStorage.LoadOrNew<CurrencyData>()) is var wallet && wallet.Contains(":-", StringComparison.Ordinal))
            Fail($"An amount of money is negative: {wallet}");
    }

    void Fail(string what) => throw new StepFailure($"{what}\nThe last actions: {string.Join(", ", done)}\n{Page.Describe()}");

    void Note(string what)
    {
        if (done.Count == NotedActions) done.Dequeue();
        done.Enqueue(what);
    }

    /// <summary>
    /// Only stores the error. An exception thrown here would surface inside the game's code that
    /// writes to the log.
    /// </summary>
    void Hear(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) fault ??= $"{entry.Text} {entry.Error}";
    }
}
