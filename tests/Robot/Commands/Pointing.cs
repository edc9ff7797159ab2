namespace Robot;

static class Pointing
{
    const float KeySeconds = 0.1f;

    [Command("press WHAT", "waits until the button can be used and stands still, scrolls to it, and clicks it: a text in quotes, "
        + "a name, or the operation that it calls; \"in SCREEN\" and a number narrow it")]
    static Step Press(Words words)
    {
        var what = What.Read(words);
        return new(game => new Hand(game).Press(what));
    }

    [Command("drag WHAT to WHAT", "moves one element onto another")]
    [Command("drag X Y X Y T", "moves the pointer from one place of the canvas to another")]
    static Step Drag(Words words)
    {
        if (words.IsNextNumber)
        {
            var (from, to, seconds) = (TakePlace(words), TakePlace(words), words.TakeNumber("the time"));
            return new(game => new Hand(game).Drag(from, to, seconds));
        }
        var what = What.Read(words);
        words.TakeOneOf("to");
        var onto = What.Read(words);
        return new(game => new Hand(game).Drag(what, onto));
    }

    [Command("swipe left", "turns to the next page")]
    [Command("swipe right", "turns to the page before")]
    static Step Swipe(Words words)
    {
        var isLeft = words.TakeOneOf("left", "right") == "left";
        return new(game => new Hand(game).Swipe(isLeft));
    }

    [Command("hold X Y T", "holds the pointer down at a place of the canvas")]
    static Step Hold(Words words)
    {
        var (place, seconds) = (TakePlace(words), words.TakeNumber("the time"));
        return new(game => new Hand(game).Drag(place, place, seconds));
    }

    [Command("stick X Y T", "pushes the joystick, -1 to 1 each way")]
    static Step Push(Words words)
    {
        var push = new Vector2(words.TakeNumber("the push to the right"), words.TakeNumber("the push up"));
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

    [Command("key NAME [T]", "presses a key of the window, or holds it for a time")]
    static Step PressKey(Words words)
    {
        var name = words.Take("a key");
        if (!Enum.TryParse<Key>(char.IsAsciiDigit(name[0]) ? "D" + name : name, ignoreCase: true, out var key) || key == Key.None)
            throw new ScriptFault($"There is no key {name}.{Nearest.Hint(name, Enum.GetNames<Key>())}");
        var seconds = words.AreLeft ? words.TakeNumber("the time") : KeySeconds;
        return new(game =>
        {
            Input.Post(new KeyEvent(key, IsDown: true));
            game.Play(seconds);
            Input.Post(new KeyEvent(key, IsDown: false));
            game.Frame();
        });
    }

    [Command("write TEXT", "types into the line that was pressed last")]
    static Step Write(Words words)
    {
        var text = words.TakeRest("a text");
        return new(game =>
        {
            if (!Input.WantsText) throw new StepFailure("No text field is open: press one first.");
            Input.PostText(text);
            game.Frame();
        });
    }

    [Command("fight [T]", "plays the level until the run ends, or for a time")]
    static Step Fight(Words words)
    {
        var seconds = words.AreLeft ? words.TakeNumber("the time") : (float?)null;
        return new(game => new Fighter(game).Fight(seconds));
    }

    static Vector2 TakePlace(Words words) =>
        new(words.TakeNumber("the distance from the left"), words.TakeNumber("the distance from the bottom"));
}
