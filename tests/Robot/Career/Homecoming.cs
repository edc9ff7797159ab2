namespace Robot;

/// <summary>
/// Goes through the menu after a level. Follows the tutorial's glove, opens and closes every popup, and notes what is new since the last time.
/// </summary>
sealed class Homecoming(Session game)
{
    /// <summary>The robot goes on after this many seconds without another popup.</summary>
    const float Calm = 2;

    /// <summary>Seconds between two keys.</summary>
    const float Glance = 0.4f;

    /// <summary>Seconds after which the robot gives up.</summary>
    const float Patience = 90;

    /// <summary>The first agent's button in the popup where the player chooses which agent gets shards.</summary>
    static readonly What firstAgent = new("OnButtonClicked", IsText: false, nameof(FragmentSelectPopup), Number: 1);

    HashSet<string> known = [];

    public List<string> GoThrough()
    {
        var seen = new List<string>();
        var last = "";
        for (var (end, calm) = (game.Now + Patience, game.Now + Calm); game.Now < calm;)
        {
            if (game.Now > end) throw new StepFailure($"The robot does not get through the menu.\n{Page.Describe()}");
            game.Play(Glance);
            var popup = FindPopup();
            if (popup != last && popup != "") seen.Add(popup);
            last = popup;
            // A popup is still to come.
            if (popup == "" && SceneReferences.UIDirector?.GetOpenPopupCount() > 0) calm = game.Now + Calm;
            if (popup == "" && !IsLed)
            {
                // Some popups lead to another screen; Escape leads back to the menu.
                if (SceneReferences.UIDirector?.GetPanel<MenuViewer>() is { IsVisible: false }) Press(Key.Escape);
                continue;
            }
            calm = game.Now + Calm;
            if (popup == nameof(FragmentSelectPopup) && firstAgent.FindButtons().Exists(static button => button.Hindrance() == null))
                new Hand(game).Press(firstAgent);
            // A popup that Escape does not close is confirmed with Enter.
            if (popup != "" && !IsLed) Press(Key.Escape);
            if (IsLed || FindPopup() == popup) Press(Key.Enter);
        }
        var around = LookAround();
        seen.AddRange(around.Except(known));
        known = around;
        return seen;
    }

    /// <summary>Whether the tutorial's glove leads through the menu. The step that leads into the next level does not count.</summary>
    static bool IsLed => TutorialFlow.IsLeading() && TutorialFlow.GetStep() != TutorialStep.START_GAME;

    static string FindPopup() =>
        Scenes.Active.FindAll<UIPopup>().FirstOrDefault(static popup => popup is { IsInQueue: true, IsVisible: true })?.GetType().Name ?? "";

    static HashSet<string> LookAround() =>
    [
        .. Scenes.Active.FindAll<NotificationBubble>().Where(static mark => mark.visual.Object.ActiveInTree)
        .Select(static mark => $"a red dot for {string.Join("/", mark.types)}"),
        .. PageButton.FindAll().Where(static button => button.Hindrance() == null)
        .Select(static button => $"the button {button.Operations.FirstOrDefault() ?? button.Element.Name}"),
    ];

    void Press(Key key)
    {
        Input.Post(new KeyEvent(key, IsDown: true));
        game.Play(0.1f);
        Input.Post(new KeyEvent(key, IsDown: false));
        game.Frame();
    }
}
