namespace Robot;

/// <summary>Plays without a mouse: moves the focus to a control with the arrow keys, and presses Enter.</summary>
sealed class Arrows(Session game)
{
    const int MostSteps = 60;

    /// <summary>Seconds for which a key is held.</summary>
    const float Touch = 0.05f;

    /// <summary>Seconds until the player has seen the result.</summary>
    const float Look = 0.1f;

    /// <summary>Seconds until the next try.</summary>
    const float Rest = 1;

    static readonly (Key Key, Vector2 Way)[] arrows =
        [(Key.Up, Vector2.UnitY), (Key.Left, -Vector2.UnitX), (Key.Down, -Vector2.UnitY), (Key.Right, Vector2.UnitX)];

    /// <summary>The keys already tried from each control, so that the next try takes another way.</summary>
    readonly HashSet<(Selectable? From, Key Key)> tried = [];

    public void Press(What what)
    {
        for (var step = 0; step < MostSteps; step++)
        {
            var wanted = what.FindButtons().Find(static button => button.Hindrance() == null) ?? throw new StepFailure(what.Explain());
            var focus = wanted.Element.FindUp(static above => above.Get<KeyFocus>() != null)?.Get<KeyFocus>()
                ?? throw new StepFailure($"The arrow keys do not work on the screen of {what}.");
            if (focus.Chosen is { } chosen && chosen.Object == wanted.Element)
            {
                // Some buttons only answer after some time without a key press.
                game.PlayReal(chosen.Get<GoKey>()?.Calm ?? 0);
                Tap(Key.Enter);
                return;
            }
            var way = focus.Chosen is { } from ? wanted.Middle - from.Rect.ToScreen() : default;
            var next = arrows.Where(arrow => !tried.Contains((focus.Chosen, arrow.Key))).OrderByDescending(arrow => Vector2.Dot(arrow.Way, way))
                .ToList();
            if (next.Count == 0)
            {
                // A screen that is just appearing does not have all its buttons yet.
                tried.Clear();
                game.PlayReal(Rest);
                continue;
            }
            tried.Add((focus.Chosen, next[0].Key));
            Tap(next[0].Key);
            game.PlayReal(Look);
        }
        throw new StepFailure(
            $"The arrow keys don't lead to {what}, but to "
            + $"{string.Join(", ", tried.Select(static one => PageButton.Describe(one.From?.Object)).Distinct())}.");
    }

    void Tap(Key key)
    {
        Input.Post(new KeyEvent(key, IsDown: true));
        game.PlayReal(Touch);
        if (game.HasEnded) return;
        Input.Post(new KeyEvent(key, IsDown: false));
        game.Frame();
    }
}
