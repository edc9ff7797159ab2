namespace Robot;

/// <summary>Commands for whole afternoons.</summary>
static class Living
{
    [Command("live T", "plays level after level as people do, and spends at home what he has found, for so many seconds; keeps a diary beside the saves")]
    static Step Live(Words words)
    {
        var seconds = words.TakeNumber("the time");
        return new(game =>
        {
            using var diary = new Diary(game, game.DataFolder ?? throw new StepFailure("This game keeps nothing."));
            var player = new CareerPlayer(game, number: 1);
            player.Arrive();
            for (var end = game.Now + seconds; game.Now < end; diary.WriteMemory())
            {
                player.PlayLevel();
                // What it has bought is kept at the end of the frame.
                game.Frame();
            }
        });
    }

    [Command("fumble T [SEED]", "presses anything at any moment for so many seconds; fails on an error in the log, where no way leads home, and when a balance is below nothing")]
    static Step Fumble(Words words)
    {
        var seconds = words.TakeNumber("the time");
        var seed = words.AreLeft ? (int)words.TakeNumber("the seed") : 1;
        return new(game =>
        {
            using var fumbler = new Fumbler(game, seed);
            fumbler.Fumble(seconds);
            game.Say($"The player came through {string.Join(", ", fumbler.Seen)}; of the menu's screens the player missed {string.Join(", ", fumbler.Missed)}");
        });
    }
}
