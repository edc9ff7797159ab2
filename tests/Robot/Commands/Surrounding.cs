using System.Globalization;

namespace Robot;

static class Surrounding
{
    [Command("kill", "ends the game at once, no handler runs, and starts it again on the same data")]
    [Command("kill process", "the same, but the game's whole process is killed")]
    static Step Kill(Words words)
    {
        var isWhole = words.TryTake("process");
        return new(Around: run =>
        {
            if (isWhole) run.KillProcess();
            else run.Kill();
            run.Start();
        });
    }

    [Command("quit", "a normal end")]
    static Step Quit(Words words) => new(Around: run => run.Quit());

    [Command("start", "starts the program after its end")]
    static Step Start(Words words) => new(Around: run => run.Start());

    [Command("computer NAME",
        "ends the program; from now on the player uses another computer with saves of its own; all computers of a script share accounts")]
    static Step Computer(Words words)
    {
        var name = words.Take("a name");
        return new(Around: run => run.SitDownAt(name));
    }

    [Command("window", "from the next start on the game runs in a real window, at real speed; the window is hidden without --window")]
    static Step Window(Words words) => new(Around: run => run.NeedWindow());

    [Command("language de", "from the next start on the system speaks another language")]
    static Step Language(Words words)
    {
        var code = words.Take("a code, as de or pt-BR");
        return new(Around: run => run.Change(around => around.Language = code));
    }

    [Command("size 720x1280", "the window is dragged to another size, until the game ends")]
    static Step Resize(Words words)
    {
        var (width, height) = Options.ReadSize(words.Take("the size"));
        return new(game => game.Resize(width, height));
    }

    [Command("stand still T", "the program does nothing for so many real seconds, as while its window is dragged")]
    static Step StandStill(Words words)
    {
        words.TakeOneOf("still");
        var seconds = words.TakeNumber("the time");
        return new(game => game.StandStill(seconds));
    }

    [Command("focus lost T", "the window loses the focus for a time")]
    static Step Focus(Words words)
    {
        words.TakeOneOf("lost");
        var seconds = words.TakeNumber("the time");
        return new(game =>
        {
            Input.ReleaseAll();
            Application.SetFocus(false);
            game.PlayReal(seconds);
            Application.SetFocus(true);
            game.Frame();
        });
    }

    [Command("clock +2h", "moves the device's clock forwards (+) or back (-), in s, m, h or d")]
    static Step MoveClock(Words words)
    {
        var way = ReadSpan(words.Take("a time"));
        return new(Around: run => run.Change(around => around.DeviceTime += way));
    }

    [Command("sleep 8h", "the computer sleeps so long while the game is open: all clocks go on, and no frame is played")]
    static Step Sleep(Words words)
    {
        var span = ReadSpan("+" + words.Take("a time"));
        return new(Around: run => run.Change(around =>
        {
            around.DeviceTime += span;
            if (around.ServerTime > 0) around.ServerTime += (int)span.TotalSeconds;
        }));
    }

    [Command("server time 1800000000", "sets the server's clock, in Unix seconds")]
    [Command("server time unknown", "the server does not tell its time")]
    static Step ServerTime(Words words)
    {
        words.TakeOneOf("time");
        if (words.TryTake("unknown")) return new(Around: run => run.Change(around => around.ServerTime = Surroundings.Unknown));
        if (!int.TryParse(words.Take("the time"), CultureInfo.InvariantCulture, out var time) || time < 1)
            throw new ScriptFault("The server's time is a number of seconds since 1970.");
        return new(Around: run => run.Change(around => around.ServerTime = time));
    }

    [Command("network off", "no server can be reached")]
    [Command("network on", "all servers can be reached again")]
    static Step Network(Words words)
    {
        var isOn = words.TakeOneOf("on", "off") == "on";
        return new(Around: run => run.Change(around => around.IsOnline = isOn));
    }

    [Command("mouse off", "from now on the player uses only keys: press and fight use the arrows")]
    [Command("mouse on", "the player has a mouse again (the default)")]
    static Step Mouse(Words words)
    {
        var isOn = words.TakeOneOf("on", "off") == "on";
        return new(Around: run => run.Change(around => around.HasMouse = isOn));
    }

    [Command("disk full", "nothing can be saved")]
    [Command("disk free", "there is room again")]
    static Step FillDisk(Words words)
    {
        var isFull = words.TakeOneOf("full", "free") == "full";
        return new(game => game.FillDisk(isFull));
    }

    [Command("ads pay", "an ad is shown and pays")]
    [Command("ads fail", "an ad is shown and closed without a reward")]
    [Command("ads none", "no ad can be had")]
    [Command("ads play", "an ad stays until the script presses its button (the default)")]
    static Step SetAds(Words words)
    {
        var course = words.TakeOneOf("pay", "fail", "none", "play") switch
        {
            "pay" => HouseAds.Course.Pays,
            "fail" => HouseAds.Course.Fails,
            "none" => HouseAds.Course.NoneToBeHad,
            _ => HouseAds.Course.Played,
        };
        return new(Around: run => run.Change(around => around.Ads = course));
    }

    [Command("store buys", "what the player asks for is paid")]
    [Command("store fails", "nothing is paid")]
    [Command("store late", "it is paid, but the game hears of it only after the next start")]
    [Command("store asks", "the store's question stays until the script answers it (the default)")]
    static Step SetStore(Words words)
    {
        var course = words.TakeOneOf("buys", "fails", "late", "asks") switch
        {
            "buys" => PlayMoneyStore.Course.Buys,
            "fails" => PlayMoneyStore.Course.Fails,
            "late" => PlayMoneyStore.Course.Late,
            _ => PlayMoneyStore.Course.Played,
        };
        return new(Around: run => run.Change(around => around.Store = course));
    }

    [Command("config {...}", "sets fields of the remote game configuration while the game is ended; a table is written as JSON")]
    static Step Configure(Words words)
    {
        var changes = Configuration.Read(words.TakeRest("a record in braces"));
        return new(Around: run => Configuration.Change(run.EndedData, changes));
    }

    [Command("record KEY {...}", "stores a new record with these fields, the others with their defaults, while the game is ended")]
    [Command("record KEY TEXT", "stores the text unchanged, even if the game cannot read it")]
    static Step Record(Words words)
    {
        var key = words.Take("a key");
        var record = StoredRecord.Read(key, words.TakeRest("a record"));
        return new(Around: run => record.Store(run.EndedData));
    }

    [Command("experienced", "the tutorial of the first level and the menu is over, and no news wait")]
    [Command("experienced 40", "the player has also won so many levels, and spent their rewards")]
    static Step BeExperienced(Words words)
    {
        var levels = words.AreLeft ? (int)words.TakeNumber("the levels") : 0;
        StoredRecord[] known =
        [
            StoredRecord.Read(TutorialFlow.KEY, """{"step": "UPGRADE_COMPLETE"}"""),
            StoredRecord.Read(UpgradeTutorialPopup.Claimed, "1"), StoredRecord.Read(RateUs.Shown, "1"),
            StoredRecord.Read(GlobalAnnouncementPopup.KEY, """{"seenIndexes": [1]}"""),
        ];
        return new(Around: run =>
        {
            if (levels > 0) PaperCampaign.Save(run.EndedData, levels);
            Array.ForEach(known, record => record.Store(run.EndedData));
        });
    }

    /// <summary>Runs only for a line without a file's name. Other include lines are replaced before commands are read.</summary>
    [Command("include FILE", "another script's lines")]
    static Step Include(Words _) => throw new ScriptFault("Here the script's file name is missing.");

    [Command("build debug", "from the next scene on F2 opens the levers for testers, as in a developer's build")]
    [Command("build release", "the build that players have (the default)")]
    static Step SetBuild(Words words)
    {
        var isDebug = words.TakeOneOf("debug", "release") == "debug";
        return new(Around: run => run.Change(around => around.IsDebugBuild = isDebug));
    }

    [Command("debug NAME VALUE", "changes one field of the in-battle debug settings")]
    static Step Debug(Words words)
    {
        var (name, value) = (words.Take("a setting"), words.TakeRest("its value"));
        var field = DebugSettings.Find(name, value);
        return new(Around: run => run.Change(around => around.DebugSettings[field] = value));
    }

    static TimeSpan ReadSpan(string text)
    {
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
