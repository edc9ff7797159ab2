/*
 * Moves the focus frame towards a button one key at a time and then presses Enter on it. Each step
 * of Press looks up the button again, then either taps Enter and ends, or taps the untried arrow
 * that points best towards the button. The pairs of button and key in tried stop the search from
 * going in circles; they last beyond one Press, until no untried key is left at the chosen button.
 */
namespace Robot;

/// <summary>Presses buttons without a mouse, with the arrow keys and Enter.</summary>
sealed class Arrows(Session game)
{
    const int MostSteps = 60;
    const float SecondsHeld = 0.05f;
    const float SecondsBetweenKeys = 0.1f;
    const float SecondsBetweenTries = 1;

    static readonly (Key Key, Vector2 Way)[] arrows =
        [(Key.Up, Vector2.UnitY), (Key.Left, -Vector2.UnitX), (Key.Down, -Vector2.UnitY), (Key.Right, Vector2.UnitX)];

    readonly HashSet<(Selectable? From, Key Key)> tried = [];

    public void Press(What target)
    {
        for (var step = 0; step < MostSteps; step++)
        {
            var wanted = target.FindButtons().Find(static button => button.Hindrance() == null) ?? throw new StepFailure(target.Explain());
            var focus = wanted.Element.FindUp(static above => above.Get<KeyFocus>() != null)?.Get<KeyFocus>()
                ?? throw new StepFailure($"The arrow keys do not work on the screen of {target}.");
            if (focus.Chosen is { } chosen && chosen.Object == wanted.Element)
            {
                // Enter pays only after an arrow key, which does not move the frame.
                if (chosen.Get<GoKey>() is { NeedsArrow: true } && !focus.IsMeant(chosen)) Tap(Key.Up);
                // Two quick presses count as one, and some buttons ignore Enter for a moment after they appear.
                game.PlayReal(MathF.Max(DoublePress.Seconds, chosen.Get<GoKey>()?.Calm ?? 0));
                Tap(Key.Enter);
                return;
            }
            var way = focus.Chosen is { } from ? wanted.Middle - from.Rect.ToScreen() : default;
            // If the button lies 300 to the right and 100 up, the order is Right, Up, Down, Left.
            // With nothing chosen, way is zero and the order of the arrows array decides, so Up
            // comes first.
            var next = arrows.Where(arrow => !tried.Contains((focus.Chosen, arrow.Key))).OrderByDescending(arrow => Vector2.Dot(arrow.Way, way))
                .ToList();
            if (next.Count == 0)
            {
                // The screen may still be appearing.
                tried.Clear();
                game.PlayReal(SecondsBetweenTries);
                continue;
            }
            // Noted before the tap, because the tap can change focus.Chosen.
            tried.Add((focus.Chosen, next[0].Key));
            Tap(next[0].Key);
            game.PlayReal(SecondsBetweenKeys);
        }
        throw new StepFailure(
            $"The arrow keys don't lead to {target}, but to "
            + $"{string.Join(", ", tried.Select(static one => PageButton.Describe(one.From?.Object)).Distinct())}.");
    }

    /// <summary>
    /// The game plays on between the two events, so that it sees the key held. If it ends
    /// meanwhile, no release is sent.
    /// </summary>
    void Tap(Key key)
    {
        Input.Post(new KeyEvent(key, IsDown: true));
        game.PlayReal(SecondsHeld);
        if (game.HasEnded) return;
        Input.Post(new KeyEvent(key, IsDown: false));
        game.Frame();
    }
}
