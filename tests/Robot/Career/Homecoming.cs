namespace Robot;

/// <summary>Goes through the menu after a level, closes every popup, and notes what is new.</summary>
sealed class Homecoming(Session game)
{
    const float SecondsWithoutPopup = 2;
    const float SecondsBetweenKeys = 0.4f;
    const float Patience = 90;

    static readonly What firstAgent = new("OnButtonClicked", IsText: false, nameof(FragmentSelectPopup), Number: 1);

    HashSet<string> known = [];

    public List<string> GoThrough()
    {
        var seen = new List<string>();
        var last = "";
        for (var (end, endOfWait) = (game.Now + Patience, game.Now + SecondsWithoutPopup); game.Now < endOfWait;)
        {
            if (game.Now > end) throw new StepFailure($"The robot does not get through the menu.\n{Page.Describe()}");
            game.Play(SecondsBetweenKeys);
            var popup = FindPopup();
            if (popup != last && popup != "") seen.Add(popup);
            last = popup;
            // Popups in the queue open soon, so the robot waits for them.
            if (popup == "" && SceneReferences.UIDirector?.GetOpenPopupCount() > 0) endOfWait = game.Now + SecondsWithoutPopup;
            if (popup == "" && !IsLed)
            {
                // If the last popup has opened another screen, Escape leads back to the menu.
                if (SceneReferences.UIDirector?.GetPanel<MenuViewer>() is { IsVisible: false }) Press(Key.Escape);
                continue;
            }
            endOfWait = game.Now + SecondsWithoutPopup;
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

    /// <summary>Whether the tutorial leads the player through the menu. The step that starts the next level does not count.</summary>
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
