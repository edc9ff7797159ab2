/*
 * Turns script lines that let time pass, check the game or show its state into steps. "until" and
 * "expect" share Condition: it is read with the line, but evaluated only when the step runs.
 * "until" polls it through game.Until and then lets a found screen settle; "expect" asks just
 * once. The other commands pass their words on to the game, or print what Page, the statistics or
 * a StorePlace describe.
 */
namespace Robot;

static class Watching
{
    const float UsualPatience = 30;
    /// <summary>
    /// A screen counts as settled once its parts have stayed the same for this long.
    /// </summary>
    const float SecondsWithoutMovement = 0.2f;
    /// <summary>
    /// Keeps a screen whose animation never ends from holding up the script. Reaching this limit is
    /// no failure, because LetSettle ignores the result of game.Until.
    /// </summary>
    const float LongestSettling = 1;

    [Command("wait T", "lets the game run for T seconds")]
    [Command("wait real T", "the same, but slow motion does not make the wait longer")]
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

    [Command("until CONDITION [within T]", "lets the game run until the condition is true; fails after T seconds, or after 30 if no T is given")]
    static Step Until(Words words)
    {
        // The condition must be read first, as "within" follows it. In "until scene MainMenu
        // within 5" it takes "scene MainMenu", and 5 becomes the patience.
        var condition = Condition.Read(words);
        var patience = words.TryTake("within") ? words.TakeNumber("the time") : UsualPatience;
        return new(game =>
        {
            // Found is called after the time is up, so the message shows the state at the end and
            // not the one at the start.
            if (!game.Until(condition.Holds, patience)) throw new StepFailure($"This is still not true after {patience} s. {condition.Found()}");
            // Conditions.OfScreen sets Screen; negated conditions drop it. Without this wait, the
            // next step could act on a screen that is still moving.
            if (condition.Screen is { } screen) LetSettle(game, screen);
        });
    }

    [Command("expect CONDITION", "fails if the condition is not true now; the script goes on nevertheless")]
    static Step Expect(Words words)
    {
        var condition = Condition.Read(words);
        return new(_ =>
        {
            if (!condition.Holds()) throw new StepFailure(condition.Found());
        });
    }

    [Command("shot NAME", "saves a picture of the screen as NAME.png")]
    static Step Shot(Words words)
    {
        var name = words.Take("the picture's name");
        return new(game => game.SavePicture(name));
    }

    [Command("film NAME T [every S]",
        "saves pictures of the next T seconds, side by side in NAME.png: one every S seconds (default 0.1); the script goes on meanwhile")]
    static Step Film(Words words)
    {
        var (name, seconds) = (words.Take("the film's name"), words.TakeNumber("the time"));
        // At the default interval, a film of 2 seconds has about 20 pictures.
        var interval = words.TryTake("every") ? words.TakeNumber("the time between two pictures") : 0.1f;
        return new(game => game.Film(name, seconds, interval));
    }

    [Command("listen NAME T", "saves the sound of the next T seconds as NAME.wav, and a list of all sounds in it; the script goes on meanwhile")]
    static Step Listen(Words words)
    {
        var (name, seconds) = (words.Take("the file's name"), words.TakeNumber("the time"));
        return new(game => game.Record(name, seconds));
    }

    [Command("look", "prints what is on the screen: the scene, the open screens, and every visible text, button and bar")]
    static Step Look(Words words) => new(game => game.Say(Page.Describe()));

    [Command("print store KEY [PATH]", "prints a saved record, or the part of it at PATH, such as weapons[0].itemLevel")]
    [Command("print stats", "prints how long the last frames took, and how much memory, objects and draw calls they needed")]
    static Step Print(Words words)
    {
        if (words.TakeOneOf("store", "stats") == "stats") return new(game => game.Say(game.Stats.Describe(game)));
        // The place is read with the line, so a misspelt part of a known record fails early. Its
        // content is looked up when the step runs.
        var place = StorePlace.Read(words);
        return new(game => game.Say(place.Describe()));
    }

    /// <summary>Lets the game run until this screen stops changing. Waits one second at most.</summary>
    static void LetSettle(Session game, Type screen)
    {
        var stillSince = game.Now;
        List<SeenPart> before = [];
        // Each poll compares the parts with those of the poll before, and a difference restarts
        // the count. If the last change is seen after 0.3 s, the wait ends at the first poll from
        // 0.5 s on. The list starts empty, so a screen without parts counts as still from the
        // beginning.
        game.Until(() =>
        {
            var parts = new Sight().PartsOf(screen).ToList();
            if (!parts.SequenceEqual(before)) stillSince = game.Now;
            before = parts;
            return game.Now - stillSince >= SecondsWithoutMovement;
        }, LongestSettling);
    }
}
