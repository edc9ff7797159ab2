namespace Screens;

/// <summary>
/// Presses Enter again and again, or double-clicks a button. This must cost nothing, because the player has not looked at the price.
/// </summary>
sealed class ImpatientPlayer
{
    const float Minute = 60, Held = 0.05f, BetweenClicks = 0.1f, WatchedFor = 1.8f;

    static readonly float[] rhythms = [0.25f, 0.5f, 1, 1.5f];

    readonly GameProcess game = GameProcess.Current;
    readonly SortedSet<string> paid = new(StringComparer.Ordinal);
    (string Money, int Amount)[] purse = Count();

    public static IEnumerable<string> FindFaults(Sheet sheet, State state)
    {
        // The presses begin as soon as the screen appears.
        var atOnce = state with { After = 0 };
        // Some states buy something themselves, to show what follows.
        var usual = Watch(atOnce, static player => player.Wait(Minute / 10));
        foreach (var rhythm in rhythms)
            foreach (var begin in (State[])[atOnce, AfterArrow(atOnce)])
                if (Watch(begin, player => player.PressEnter(sheet.Shows, rhythm)) is { Length: > 0 } paid && paid != usual)
                    yield return $"Enter every {rhythm} s costs {paid}";
        for (var number = 0; ; number++)
        {
            var name = "";
            var once = Watch(state, player => name = player.Click(number, times: 1));
            if (name.Length == 0) yield break;
            if (once.Length == 0 && Watch(state, player => player.Click(number, times: 2)) is { Length: > 0 } paid)
                yield return $"a double click on {name} costs {paid}";
        }
    }

    /// <summary>
    /// The player has pressed an arrow key on the screen before. So a frame shows which button Enter presses, but this arrow key confirms no price.
    /// </summary>
    static State AfterArrow(State state) => state with
    {
        Open = state.Open is not { } open ? null : () =>
        {
            Press(Key.Up);
            open();
        },
    };

    /// <returns>the kinds of money that the player has paid</returns>
    static string Watch(State state, Action<ImpatientPlayer> play)
    {
        using var moment = new Moment(state);
        var player = new ImpatientPlayer();
        play(player);
        return string.Join(", ", player.paid);
    }

    void PressEnter(Type screen, float rhythm)
    {
        game.Until(() => Scenes.Active.FindAll<Component>().Any(part => part.GetType() == screen && part.Object.ActiveInTree));
        var scene = Scenes.Active;
        for (var time = 0f; time < Minute && Scenes.Active == scene; time += rhythm)
        {
            Press(Key.Enter);
            Wait(rhythm - Held);
        }
    }

    static void Press(Key key)
    {
        Input.Post(new KeyEvent(key, IsDown: true));
        GameProcess.Current.Run(Held);
        Input.Post(new KeyEvent(key, IsDown: false));
    }

    /// <returns>the button's name; empty if the screen has fewer buttons</returns>
    string Click(int number, int times)
    {
        var button = Scenes.Active.FindAll<Button>().Where(static button => button.IsUsable && IsOnTop(button)).ElementAtOrDefault(number);
        if (button == null) return "";
        var (name, middle) = (ScreenCheck.Name(button), MiddleOf(button));
        for (var i = 0; i < times; i++)
        {
            Input.Post(new PointerEvent(PointerPhase.Down, PointerEvent.Mouse, middle));
            game.Run(Held);
            Input.Post(new PointerEvent(PointerPhase.Up, PointerEvent.Mouse, middle));
            game.Run(BetweenClicks);
        }
        // The price of some buttons is paid later. So a single click is watched for as long as a double click.
        Wait(WatchedFor - times * (Held + BetweenClicks));
        return name;
    }

    static bool IsOnTop(Button button) => InterfaceEvents.FindHandler<IPointerClick>(InterfaceEvents.ElementAt(MiddleOf(button))) == button.Object;

    static Vector2 MiddleOf(Button button) => button.Rect.ToScreen((button.Rect.Min + button.Rect.Max) / 2);

    void Wait(float seconds)
    {
        game.Run(seconds);
        var now = Count();
        paid.UnionWith(now.Zip(purse).Where(static pair => pair.First.Amount < pair.Second.Amount).Select(static pair => pair.First.Money));
        purse = now;
    }

    static (string Money, int Amount)[] Count() =>
    [
        ("gems", CurrencyWallet.GetGems()), ("cash", CurrencyWallet.GetCash()), ("raid tickets", CurrencyWallet.GetRaidTickets()),
        ("tokens", CurrencyWallet.GetWeaponChestTokens()), ("crumbs", -GameStorage.LoadOrNew<PlayMoneyStore.Data>().lastNumber),
        ("keycards", ExpeditionController.GetAttemptsLeft()),
    ];
}
