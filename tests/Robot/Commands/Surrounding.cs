/*
 * Turns script lines that change the surroundings of the game, from its process and clock to its
 * ads and saved data, into steps. A method reads its words at once and returns a Step whose lambda
 * does the work later, so a ScriptFault for bad input comes before the step exists. A plain lambda
 * gets the running game; one passed as Around gets the run, which can also start and end the game.
 * Settings go through run.Change, while edits of saved data use run.EndedData and need a closed
 * game.
 */
using System.Globalization;

namespace Robot;

static class Surrounding
{
    [Command("kill", "ends the game without saving anything more, as a crash would, and starts it again")]
    [Command("kill process", "the same, but kills the whole process in which the game runs")]
    static Step Kill(Words words)
    {
        // The word "kill" is already taken here, so this looks for an optional second word. It
        // must be read outside the lambda, because the lambda runs after the line has been read.
        var isWhole = words.TryTake("process");
        return new(Around: run =>
        {
            if (isWhole) run.KillProcess();
            else run.Kill();
            // Starting belongs to the same step, so the script's next line finds a running game
            // again. After "quit", by contrast, the game stays closed until "start", which leaves
            // room for commands that edit the saved data.
            run.Start();
        });
    }

    [Command("quit", "closes the game, as if the player had closed its window")]
    static Step Quit(Words words) => new(Around: run => run.Quit());

    [Command("start", "starts the game again after \"quit\"")]
    static Step Start(Words words) => new(Around: run => run.Start());

    [Command("computer NAME",
        "closes the game, and goes on at another computer with its own saves; all computers of a script share the players' accounts")]
    static Step Computer(Words words)
    {
        // The name is taken while the line is read; the lambda only captures it. Reading it inside
        // the lambda would let a missing name go unnoticed until the step runs.
        var name = words.Take("a name");
        return new(Around: run => run.SitDownAt(name));
    }

    [Command("window", "the game runs at normal speed in a hidden window from its next start on")]
    static Step Window(Words words) => new(Around: run => run.NeedWindow());

    [Command("language de", "sets the system's language from the game's next start on")]
    static Step Language(Words words)
    {
        var code = words.Take("a code such as de or pt-BR");
        // Only the setting changes here. The running game keeps its language, as the command's
        // text promises a change from the next start on.
        return new(Around: run => run.Change(around => around.Language = code));
    }

    [Command("size 720x1280", "changes the size of the screen until the game ends; not possible with a window")]
    static Step Resize(Words words)
    {
        // Both sides come from a single word, so "720x1280" must be written without spaces.
        var (width, height) = Options.ReadSize(words.Take("the size"));
        return new(game => game.Resize(width, height));
    }

    [Command("stand still T", "stops the game for T seconds, as when a player drags its window")]
    static Step StandStill(Words words)
    {
        // Drops the command's second word. Without this, TakeNumber would meet "still" instead of
        // the time.
        words.TakeOneOf("still");
        var seconds = words.TakeNumber("the time");
        return new(game => game.StandStill(seconds));
    }

    [Command("focus lost T", "the game's window loses the focus for T seconds")]
    static Step Focus(Words words)
    {
        // As in StandStill, the fixed second word has to go before the number can be read.
        words.TakeOneOf("lost");
        var seconds = words.TakeNumber("the time");
        return new(game => game.LookAway(seconds));
    }

    [Command("clock +2h", "moves the computer's clock forward (+) or back (-) by seconds (s), minutes (m), hours (h) or days (d)")]
    static Step MoveClock(Words words)
    {
        var way = ReadSpan(words.Take("a time"));
        // The span is added to the present value, so several of these commands add up: +2h
        // followed by -30m leaves the clock 1 h 30 min ahead. The server's time is not touched;
        // Sleep moves both.
        return new(Around: run => run.Change(around => around.DeviceTime += way));
    }

    [Command("sleep 8h", "lets the computer sleep while the game is open: all clocks go on, but the game does not")]
    static Step Sleep(Words words)
    {
        // ReadSpan insists on a sign, and the script writes none here, so "8h" becomes "+8h". This
        // also keeps sleep from going backwards: "-8h" becomes "+-8h", whose number can't be
        // parsed, and ReadSpan throws.
        var span = ReadSpan("+" + words.Take("a time"));
        return new(Around: run => run.Change(around =>
        {
            around.DeviceTime += span;
            // A server time of 0 or less is no time that "server time" accepts as a number, so it
            // stays as it is. Otherwise the server moves along in whole seconds: 8h adds 28800,
            // and 1.5s adds 1.
            if (around.ServerTime > 0) around.ServerTime += (int)span.TotalSeconds;
        }));
    }

    [Command("server time 1800000000", "sets the server's clock, in seconds since 1970")]
    [Command("server time unknown", "the server no longer tells its time")]
    static Step ServerTime(Words words)
    {
        words.TakeOneOf("time");
        // "unknown" must be tried first, since the next line takes the word as a number and would
        // reject it.
        if (words.TryTake("unknown")) return new(Around: run => run.Change(around => around.ServerTime = Surroundings.Unknown));
        // The time must fit into an int and be at least 1. Text, fractions, 0, negative and too
        // large numbers all end in the same fault. Sleep relies on this lower limit to tell a set
        // time by its sign.
        if (!int.TryParse(words.Take("the time"), CultureInfo.InvariantCulture, out var time) || time < 1)
            throw new ScriptFault("The server's time is a number of seconds since 1970.");
        return new(Around: run => run.Change(around => around.ServerTime = time));
    }

    [Command("network off", "the game can't reach any server")]
    [Command("network on", "the game can reach all servers again")]
    static Step Network(Words words)
    {
        // TakeOneOf returns the word that it took, so one comparison is enough to tell the two
        // forms apart.
        var isOn = words.TakeOneOf("on", "off") == "on";
        return new(Around: run => run.Change(around => around.IsOnline = isOn));
    }

    [Command("mouse off", "the robot now plays with keys only: arrows and Enter in menus; W, A, S and D in fights")]
    [Command("mouse on", "the robot uses the mouse again (the default)")]
    static Step Mouse(Words words) => Use(words.TakeOneOf("on", "off") == "on" ? Device.Mouse : Device.Keys);

    [Command("touch pad", "the robot now uses a touchpad: quick taps, and swipes of two fingers, which drift and glide on")]
    [Command("touch screen", "the robot now uses a finger on a touch screen, while the other hand holds the screen at its left edge")]
    static Step Touch(Words words) => Use(words.TakeOneOf("pad", "screen") == "pad" ? Device.Touchpad : Device.TouchScreen);

    /// <summary>
    /// Mouse and Touch share this one setting, so the latest of these commands wins: "touch pad"
    /// after "mouse off" replaces the keys.
    /// </summary>
    static Step Use(Device device) => new(Around: run => run.Change(around => around.Device = device));

    [Command("disk full", "the game can't save any more, as on a full disk")]
    [Command("disk free", "the game can save again")]
    static Step FillDisk(Words words)
    {
        var isFull = words.TakeOneOf("full", "free") == "full";
        // Unlike the network setting, this goes to the running game and not through run.Change.
        return new(game => game.FillDisk(isFull));
    }

    [Command("ads pay", "each ad closes by itself and gives its reward")]
    [Command("ads fail", "each ad closes by itself and gives no reward")]
    [Command("ads none", "there are no ads")]
    [Command("ads play", "each ad stays open until the script presses its button (the default)")]
    static Step SetAds(Words words)
    {
        // The last arm stands for "play". A new word must be added both to TakeOneOf and as an arm
        // of its own; with the first alone it would silently count as "play".
        var course = words.TakeOneOf("pay", "fail", "none", "play") switch
        {
            "pay" => HouseAds.Course.Pays,
            "fail" => HouseAds.Course.Fails,
            "none" => HouseAds.Course.NoneToBeHad,
            _ => HouseAds.Course.Played,
        };
        return new(Around: run => run.Change(around => around.Ads = course));
    }

    [Command("store buys", "each purchase is paid immediately")]
    [Command("store fails", "no purchase is paid")]
    [Command("store late", "each purchase is paid, but the game learns of it only at its next start")]
    [Command("store asks", "the script must answer when the store asks whether to buy (the default)")]
    static Step SetStore(Words words)
    {
        // Built like the switch in SetAds: the last arm stands for "asks", and would also catch a
        // word that is listed here but has no arm.
        var course = words.TakeOneOf("buys", "fails", "late", "asks") switch
        {
            "buys" => PlayMoneyStore.Course.Buys,
            "fails" => PlayMoneyStore.Course.Fails,
            "late" => PlayMoneyStore.Course.Late,
            _ => PlayMoneyStore.Course.Played,
        };
        return new(Around: run => run.Change(around => around.Store = course));
    }

    [Command("config {...}", "changes the game's configuration, as {\"enemy_sight_range\": 3}; only while the game is closed")]
    static Step Configure(Words words)
    {
        // TakeRest is used because a record in braces may contain spaces and so span several
        // words. The changes are read once here, and the lambda has only to apply them.
        var changes = Configuration.Read(words.TakeRest("a record in braces"));
        return new(Around: run => Configuration.Change(run.EndedData, changes));
    }

    [Command("record KEY {...}", "saves a new record with these fields; only while the game is closed")]
    [Command("record KEY TEXT", "saves this text as the record, even if the game can't read it; only while the game is closed")]
    static Step Record(Words words)
    {
        var key = words.Take("a key");
        // The key comes first because StoredRecord.Read needs it together with the text. The rest
        // of the line is the record, so the text may contain spaces. Nothing is written until the
        // step runs.
        var record = StoredRecord.Read(key, words.TakeRest("a record"));
        return new(Around: run => record.Store(run.EndedData));
    }

    [Command("experienced", "skips the tutorial and the first popups; only while the game is closed")]
    [Command("experienced 40", "the same, and the player has already won 40 levels and spent their rewards")]
    static Step BeExperienced(Words words)
    {
        // Without a number, levels is 0 and no campaign is saved. The cast cuts off fractions, so
        // 40.9 counts as 40.
        var levels = words.AreLeft ? (int)words.TakeNumber("the levels") : 0;
        // These records mark the tutorial, the popups and the announcement as already seen. They
        // are read once, before the step, and then stored under their own keys.
        StoredRecord[] known =
        [
            StoredRecord.Read(TutorialFlow.KEY, """{"step": "UPGRADE_COMPLETE"}"""),
            StoredRecord.Read(UpgradeTutorialPopup.Claimed, "1"), StoredRecord.Read(RateUs.Shown, "1"),
            StoredRecord.Read(GlobalAnnouncementPopup.KEY, """{"seenIndexes": [1]}"""),
        ];
        return new(Around: run =>
        {
            if (levels > 0) PaperCampaign.Save(run.EndedData, levels);
            // The known records are stored after the campaign, so they would win if both wrote the
            // same key.
            Array.ForEach(known, record => record.Store(run.EndedData));
        });
    }

    /// <summary>Reports an include line without a file name. <see cref="ScriptLine"/> handles all other include lines.</summary>
    [Command("include FILE", "runs the lines of another script")]
    static Step Include(Words _) => throw new ScriptFault("Here the script's file name is missing.");

    [Command("build debug", "makes the game a debug build: from its next scene on, F2 opens the settings for testers")]
    [Command("build release", "makes the game a release build, as players have it (the default)")]
    static Step SetBuild(Words words)
    {
        var isDebug = words.TakeOneOf("debug", "release") == "debug";
        return new(Around: run => run.Change(around => around.IsDebugBuild = isDebug));
    }

    [Command("debug NAME VALUE", "changes a debug setting for fights, such as \"debug playerInvulnerable true\"")]
    static Step Debug(Words words)
    {
        // The name is a single word, but the value is the whole rest of the line. The elements of
        // the tuple are evaluated from left to right, so the setting is taken first.
        var (name, value) = (words.Take("a setting"), words.TakeRest("its value"));
        // Find throws if the name is unknown or the value doesn't fit, and returns the field's own
        // spelling. That spelling is the key below, so "playerinvulnerable" and
        // "playerInvulnerable" share one entry, and DebugSettings.Set, which compares exactly, can
        // find the field.
        var field = DebugSettings.Find(name, value);
        return new(Around: run => run.Change(around => around.DebugSettings[field] = value));
    }

    /// <summary>
    /// Reads a sign, a number and a unit letter. The sign stays part of the number: "-30m" gives
    /// the unit of one minute and the count -30, so the result is minus 30 minutes. Fractions such
    /// as +1.5h work, with a point in every culture.
    /// </summary>
    static TimeSpan ReadSpan(string text)
    {
        // An unknown last letter, including a capital such as H, gives a zero span. No real unit
        // is zero, so the check below can use it as the mark of a missing unit.
        TimeSpan unit = text[^1] switch
        {
            's' => TimeSpan.FromSeconds(1),
            'm' => TimeSpan.FromMinutes(1),
            'h' => TimeSpan.FromHours(1),
            'd' => TimeSpan.FromDays(1),
            _ => default,
        };
        if (text[0] is not ('+' or '-') || unit == default
            || !double.TryParse(text[..^1], CultureInfo.InvariantCulture, out var count))
            throw new ScriptFault($"{text} is no time such as +2h, -30m or +1d.");
        return unit * count;
    }
}
