/*
 * Script commands that act on the game as a player's hand does, with the mouse, the joystick and
 * the keyboard. Each method takes its words from the line at once and throws a ScriptFault if they
 * make no sense, and Command.Read adds the correct form to that message. The returned step runs
 * later, when the screen is in the state that the earlier steps left. Buttons and drags go through
 * Hand, the joystick through Stick, and keys and text straight to Input.
 */
using SDL;

namespace Robot;

static class Pointing
{
    const float KeySeconds = 0.1f;

    [Command("press WHAT", "scrolls to a button, waits until it can be used, and clicks it; WHAT is the button's text in quotes, its name, "
        + "or the method that it calls; if several buttons fit, add \"in SCREEN\" or a number")]
    static Step Press(Words words)
    {
        var what = What.Read(words);
        return new(game => new Hand(game).Press(what));
    }

    /// <summary>
    /// Both forms lead here, and the next word decides: a number means positions, anything else
    /// names an element.
    /// </summary>
    [Command("drag WHAT to WHAT", "drags the first element onto the second; WHAT as for \"press\"")]
    [Command("drag X Y X Y T", "drags from the first position to the second in T seconds; the command \"look\" prints positions")]
    static Step Drag(Words words)
    {
        if (words.IsNextNumber)
        {
            // The values are taken from left to right, so "drag 100 200 300 200 0.5" goes from
            // (100, 200) to (300, 200) in half a second. Changing the order here would change the
            // command's form.
            var (from, to, seconds) = (TakePlace(words), TakePlace(words), words.TakeNumber("the time"));
            return new(game => new Hand(game).Drag(from, to, seconds));
        }
        var what = What.Read(words);
        words.TakeOneOf("to");
        var onto = What.Read(words);
        return new(game => new Hand(game).Drag(what, onto));
    }

    [Command("swipe left", "swipes to the left: the menu shows its next page")]
    [Command("swipe right", "swipes to the right: the menu shows its previous page")]
    static Step Swipe(Words words)
    {
        var isLeft = words.TakeOneOf("left", "right") == "left";
        return new(game => new Hand(game).Swipe(isLeft));
    }

    [Command("hold X Y T", "presses the mouse button at a position, and releases it after T seconds")]
    static Step Hold(Words words)
    {
        // Holding is a drag that ends where it began.
        var (place, seconds) = (TakePlace(words), words.TakeNumber("the time"));
        return new(game => new Hand(game).Drag(place, place, seconds));
    }

    [Command("stick X Y T", "pushes the joystick for T seconds; X from -1 (left) to 1 (right), Y from -1 (down) to 1 (up)")]
    static Step Push(Words words)
    {
        var push = new Vector2(words.TakeNumber("the push to the right"), words.TakeNumber("the push up"));
        // Each axis is checked on its own, so a full diagonal push of 1 1 is allowed, although it
        // is longer than 1.
        if (MathF.Max(MathF.Abs(push.X), MathF.Abs(push.Y)) > 1) throw new ScriptFault("The joystick goes from -1 to 1.");
        var seconds = words.TakeNumber("the time");
        return new(game =>
        {
            var stick = new Stick(game);
            stick.Push(push);
            game.Play(seconds);
            stick.Release();
        });
    }

    [Command("key NAME [T]",
        "presses a key, such as Enter or W, or holds it down for T seconds; Keypad4 is on the numeric keypad, where Num Lock is off")]
    static Step PressKey(Words words)
    {
        var name = words.Take("a key");
        // Enum.TryParse would read a plain digit as the number of an enum value, so "4" is looked
        // up as "D4". A name that is not a Key is tried as a key of the numeric keypad: "Keypad4"
        // becomes SDL_SCANCODE_KP_4, which Keys.Of translates as it does for a real key press.
        // This second lookup depends on upper and lower case.
        if (!Enum.TryParse<Key>(char.IsAsciiDigit(name[0]) ? "D" + name : name, ignoreCase: true, out var key)
            && Enum.TryParse<SDL_Scancode>(name.Replace("Keypad", "SDL_SCANCODE_KP_"), out var code))
            key = Keys.Of(new SDL_KeyboardEvent { scancode = code, down = true });
        if (key == Key.None)
            throw new ScriptFault($"There is no key {name}.{Nearest.Hint(name, Enum.GetNames<Key>())}");
        // The time is optional, and without it the key is held for a short tap.
        var seconds = words.AreLeft ? words.TakeNumber("the time") : KeySeconds;
        return new(game =>
        {
            // The game would ignore the second half of a double press.
            if (key == Key.Enter) game.PlayReal(DoublePress.Seconds);
            Input.Post(new KeyEvent(key, IsDown: true));
            game.Play(seconds);
            // The key goes up only after the game has played for the whole time, and the extra
            // frame lets the game handle the release before the next step.
            Input.Post(new KeyEvent(key, IsDown: false));
            game.Frame();
        });
    }

    [Command("write TEXT", "types the text into the text field that was pressed last")]
    static Step Write(Words words)
    {
        var text = words.TakeRest("a text");
        return new(game =>
        {
            // Whether a field is open depends on the steps before, so this is checked when the
            // step runs and not when the line is read.
            if (!Input.WantsText) throw new StepFailure("No text field is open: press one first.");
            Input.PostText(text);
            game.Frame();
        });
    }

    [Command("fight [T]", "fights until the level is won or lost, or for T seconds")]
    static Step Fight(Words words)
    {
        // Null means no time limit, so the fight lasts until the level is decided.
        var seconds = words.AreLeft ? words.TakeNumber("the time") : (float?)null;
        return new(game => new Fighter(game).Fight(seconds));
    }

    /// <summary>
    /// Takes two numbers, X before Y. Y counts upwards from the bottom of the screen.
    /// </summary>
    static Vector2 TakePlace(Words words) =>
        new(words.TakeNumber("the distance from the left"), words.TakeNumber("the distance from the bottom"));
}
