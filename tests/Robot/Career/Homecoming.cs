namespace Robot;

/// <summary>
/// What the menu does to a player who comes home from a level: the robot follows the glove, looks at every popup and leaves it, and then looks
/// around for what was not there the last time.
/// </summary>
sealed class Homecoming(Session game)
{
    /// <summary>Seconds without anything new until it believes that this was all.</summary>
    const float Calm = 2;

    /// <summary>Between two keys, and until it gives up.</summary>
    const float Glance = 0.4f, Patience = 90;

    /// <summary>The agent for the shards must be chosen: the first will do.</summary>
    static readonly What anybody = new("OnButtonClicked", IsText: false, nameof(FragmentSelectPopup), Number: 1);

    HashSet<string> known = [];

    /// <summary>After the glove has led to the next level, the robot is there.</summary>
    /// <returns>popups in their order, then marks and buttons that are new</returns>
    public List<string> GoThrough()
    {
        var seen = new List<string>();
        var last = "";
        for (var (end, calm) = (game.Now + Patience, game.Now + Calm); game.Now < calm;)
        {
            if (game.Now > end) throw new StepFailure($"Nobody gets through the menu.\n{Page.Describe()}");
            game.Play(Glance);
            var popup = FindPopup();
            if (popup != last && popup != "") seen.Add(popup);
            last = popup;
            // One that waits for what flies up still comes.
            if (popup == "" && SceneReferences.UIDirector?.GetOpenPopupCount() > 0) calm = game.Now + Calm;
            if (popup == "" && !IsLed)
            {
                // Some popups lead elsewhere.
                if (SceneReferences.UIDirector?.GetPanel<MenuViewer>() is { IsVisible: false }) Press(Key.Escape);
                continue;
            }
            calm = game.Now + Calm;
            if (popup == nameof(FragmentSelectPopup) && anybody.FindButtons().Exists(static button => button.Hindrance() == null)) new Hand(game).Press(anybody);
            // A popup that has no way back has one on.
            if (popup != "" && !IsLed) Press(Key.Escape);
            if (IsLed || FindPopup() == popup) Press(Key.Enter);
        }
        var around = LookAround();
        seen.AddRange(around.Except(known));
        known = around;
        return seen;
    }

    /// <summary>The last thing that the glove shows is the way into the next level.</summary>
    static bool IsLed => TutorialFlow.IsLeading() && TutorialFlow.GetStep() != TutorialStep.START_GAME;

    static string FindPopup() => Scenes.Active.FindAll<UIPopup>().FirstOrDefault(static popup => popup is { IsInQueue: true, IsVisible: true })?.GetType().Name ?? "";

    static HashSet<string> LookAround() =>
    [
        .. Scenes.Active.FindAll<NotificationBubble>().Where(static mark => mark.visual.Object.ActiveInTree).Select(static mark => $"a mark for {string.Join("/", mark.types)}"),
        .. PageButton.FindAll().Where(static button => button.Hindrance() == null).Select(static button => $"the button {button.Operations.FirstOrDefault() ?? button.Element.Name}"),
    ];

    void Press(Key key)
    {
        Input.Post(new KeyEvent(key, IsDown: true));
        game.Play(0.1f);
        Input.Post(new KeyEvent(key, IsDown: false));
        game.Frame();
    }
}
