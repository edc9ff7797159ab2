namespace Robot;

static class Watching
{
    const float UsualPatience = 30;

    /// <summary>After this many seconds without a movement a screen counts as complete.</summary>
    const float Still = 0.2f;

    /// <summary>The most seconds to wait until a screen is complete.</summary>
    const float MostSettling = 1;

    [Command("wait T", "lets the game run for a time")]
    [Command("wait real T", "the same in real seconds, whatever slows the game's time")]
    static Step Wait(Words words)
    {
        var isReal = words.TryTake("real");
        var seconds = words.TakeNumber("the time");
        return new(game =>
        {
            if (isReal) game.PlayReal(seconds);
            else game.Play(seconds);
        });
    }

    [Command("until CONDITION [within T]", "runs the game until it holds, 30 seconds at most when not said; fails otherwise")]
    static Step Until(Words words)
    {
        var condition = Condition.Read(words);
        var patience = words.TryTake("within") ? words.TakeNumber("the time") : UsualPatience;
        return new(game =>
        {
            if (!game.Until(condition.Holds, patience)) throw new StepFailure($"Not within {patience} s. {condition.Found()}");
            if (condition.Screen is { } screen) LetSettle(game, screen);
        });
    }

    [Command("expect CONDITION", "must hold now")]
    static Step Expect(Words words)
    {
        var condition = Condition.Read(words);
        return new(_ =>
        {
            if (!condition.Holds()) throw new StepFailure(condition.Found());
        });
    }

    [Command("shot NAME", "a picture of what a player sees")]
    static Step Shot(Words words)
    {
        var name = words.Take("the picture's name");
        return new(game => game.SavePicture(name));
    }

    [Command("film NAME T [every S]",
        "a sheet with a picture every tenth of a second, or less often, over the next seconds of the game, while the script plays on")]
    static Step Film(Words words)
    {
        var (name, seconds) = (words.Take("the film's name"), words.TakeNumber("the time"));
        var interval = words.TryTake("every") ? words.TakeNumber("the time between two pictures") : 0.1f;
        return new(game => game.Film(name, seconds, interval));
    }

    [Command("listen NAME T", "a sound file of what a player hears over the next real seconds, and a list of every sound, while the script plays on")]
    static Step Listen(Words words)
    {
        var (name, seconds) = (words.Take("the file's name"), words.TakeNumber("the time"));
        return new(game => game.Record(name, seconds));
    }

    [Command("look", "tells the page as words: the scene, the open screens, every visible text, button and bar")]
    static Step Look(Words words) => new(game => game.Say(Page.Describe()));

    [Command("print store KEY [PATH]", "a stored record, or a part of it")]
    [Command("print stats", "step times, allocations, objects, draw calls")]
    static Step Print(Words words)
    {
        if (words.TakeOneOf("store", "stats") == "stats") return new(game => game.Say(game.Stats.Describe(game)));
        var place = StorePlace.Read(words);
        return new(game => game.Say(place.Describe()));
    }

    /// <summary>Screens appear part by part, so this waits until no part moves any more.</summary>
    static void LetSettle(Session game, Type screen)
    {
        var stillSince = game.Now;
        List<SeenPart> before = [];
        game.Until(() =>
        {
            var parts = new Sight().PartsOf(screen).ToList();
            if (!parts.SequenceEqual(before)) stillSince = game.Now;
            before = parts;
            return game.Now - stillSince >= Still;
        }, MostSettling);
    }
}
