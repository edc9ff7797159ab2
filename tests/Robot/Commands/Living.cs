namespace Robot;

static class Living
{
    [Command("live T", "plays level after level as people do, and spends the rewards at home, for so many seconds; writes a log beside the saves")]
    static Step Live(Words words)
    {
        var seconds = words.TakeNumber("the time");
        return new(game =>
        {
            using var diary = new Diary(game, game.DataFolder ?? throw new StepFailure("This game saves nothing."));
            var player = new CareerPlayer(game, number: 1);
            player.Arrive();
            for (var end = game.Now + seconds; game.Now < end; diary.WriteMemory())
            {
                player.PlayLevel();
                // Purchases are saved at the end of the frame.
                game.Frame();
            }
        });
    }

    [Command("evening T",
        "plays so many seconds as people do after work, fetches all that waits by the clock, and checks "
        + "that all is there that the last evening left; reports new things. Needs a computer's name")]
    static Step SpendEvening(Words words)
    {
        var seconds = words.TakeNumber("the time");
        return new(game => new Evening(game).Spend(seconds));
    }

    [Command("fumble T [SEED]",
        "presses anything at any moment for so many seconds; fails on an error in the log, "
        + "where no way leads home, and when a balance is below nothing")]
    static Step Fumble(Words words)
    {
        var seconds = words.TakeNumber("the time");
        var seed = words.AreLeft ? (int)words.TakeNumber("the seed") : 1;
        return new(game =>
        {
            using var fumbler = new Fumbler(game, seed);
            fumbler.Fumble(seconds);
            game.Say($"The player came through {string.Join(", ", fumbler.Seen)}; "
                + $"of the menu's screens the player missed {string.Join(", ", fumbler.Missed)}");
        });
    }
}
