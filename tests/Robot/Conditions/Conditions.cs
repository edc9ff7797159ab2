/*
 * Reads the conditions that "until" and "expect" check. Each method resolves its names and words
 * at once, so a misspelt class or scene is a ScriptFault and not a condition that never comes
 * true. The Condition it returns holds one function for the test and one for the message. Both
 * look at the game anew on each call, which is what makes polling work.
 */
namespace Robot;

static class Conditions
{
    [Condition("scene MainMenu", "the game is in this scene")]
    static Condition OfScene(Words words)
    {
        var name = words.Take("a scene");
        var known = Quellmark.Settings().Scenes.Keys;
        // Without this check, "until" would wait out its whole patience for a scene that doesn't
        // exist.
        if (!known.Contains(name)) throw new ScriptFault($"There is no scene {name}; there are {string.Join(", ", known)}.");
        return new(() => Scenes.IsLoaded(name), () => $"The scene is {Scenes.Active.Name}.");
    }

    [Condition("screen GameWin", "a screen of this class is visible: a panel, popup, popover or header")]
    static Condition OfScreen(Words words)
    {
        var type = Types.FindComponent(words.Take("a screen"));
        // The type goes along as the condition's Screen, so that "until" also waits for this
        // screen to settle.
        return new(() => new Sight().Sees(type), Page.DescribeScreens, type);
    }

    [Condition("no screen GameWin", "no screen of this class is visible")]
    static Condition OfNoScreen(Words words)
    {
        words.TakeOneOf("screen");
        // The Screen is discarded on purpose: once the screen is gone, there is nothing left to
        // settle.
        var (holds, found, _) = OfScreen(words);
        return new(() => !holds(), found);
    }

    [Condition("text \"DEFEAT!\"", "this text is visible")]
    static Condition OfText(Words words)
    {
        // This must be asked before Take, as it concerns the word that comes next.
        if (!words.IsNextQuoted) throw new ScriptFault("Write the text in quotes.");
        var text = words.Take("a text");
        return new(
            () => new Sight().Texts.Any(seen => Wording.Has(seen, text)),
            () => $"The visible texts are {Page.Quote(new Sight().Texts)}.");
    }

    [Condition("usable WHAT", "this button can be pressed; WHAT is written as for \"press\"")]
    static Condition OfUse(Words words)
    {
        var what = What.Read(words);
        // One button without a hindrance is enough, even if others that match are blocked. The
        // buttons are searched again at each check, so one that appears later counts too.
        return new(() => what.FindButtons().Any(button => button.Hindrance() == null), what.Explain);
    }

    [Condition("count CLASS > 3", "the scene has more than three active components of this class; also ==, !=, <, >=, <=")]
    static Condition OfCount(Words words)
    {
        var type = Types.FindComponent(words.Take("a class"));
        var comparison = Comparison.Read(words);
        return new(() => comparison.Holds(Count()), () => $"Active components of the class {type.Name}: {Count()}.");

        // Subclasses count as well, and for an interface every component that implements it. The
        // message counts again when it is built.
        int Count() => Scenes.Active.FindAll<Component>().Count(type.IsInstanceOfType);
    }

    [Condition("store KEY [PATH] == VALUE", "a saved record, or the part of it at PATH, has this value; also !=, <, >, >=, <=")]
    [Condition("store KEY [PATH] exists", "the record or part is saved; with \"missing\" instead of \"exists\": it is not saved")]
    static Condition OfStore(Words words)
    {
        var place = StorePlace.Read(words);
        // "exists" and "missing" must be tried before Comparison.Read, which expects an operator.
        // A JSON null inside a record exists, although its value is null.
        if (words.TryTake("exists")) return new(() => place.Exists, () => $"{place} is missing.");
        if (words.TryTake("missing")) return new(() => !place.Exists, () => $"{place} is {place.Describe()}.");
        var comparison = Comparison.Read(words);
        return new(
            () => comparison.Holds(place.Value),
            () => $"{place} is {(place.Exists ? "" : "missing, which counts as ")}{Values.Show(place.Value)}.");
    }

    [Condition("value Class.Member.Member == VALUE", "a member in the game's code has this value, such as LevelController.stageLoaded == true; "
        + "the first member is static, or belongs to the only object of the class")]
    static Condition OfValue(Words words)
    {
        // The class and the first member are checked here; later members are looked up at each
        // evaluation. Unlike in OfStore, "exists" means that the value is not null, so a null on
        // the way also counts as missing.
        var place = ValuePlace.Read(words.Take("a class and its members"));
        if (words.TryTake("exists")) return new(() => place.Value != null, () => $"{place} is missing.");
        if (words.TryTake("missing")) return new(() => place.Value == null, () => $"{place} is {Values.Show(place.Value)}.");
        var comparison = Comparison.Read(words);
        return new(() => comparison.Holds(place.Value), () => $"{place} is {Values.Show(place.Value)}.");
    }
}
