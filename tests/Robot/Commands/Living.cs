/*
 * Script commands in which the robot plays by itself for a given time. Each method reads its
 * numbers while the script is being read, so a wrong line fails before its step runs, and returns
 * a step that does the playing later inside the game's process.
 */
namespace Robot;

static class Living
{
    /// <summary>
    /// The time is checked only between levels, so the last level is played to its end and the step
    /// can take longer than T. LongPlay runs this command and reads the diary that it leaves.
    /// </summary>
    [Command("live T",
        "plays like a person for T seconds: level after level, and spends the rewards between them; writes diary.txt beside the saves")]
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
        "collects what waits at home, then plays like a person for T seconds; fails if something was lost since the last evening; "
        + "needs the command \"computer\" before it")]
    static Step SpendEvening(Words words)
    {
        var seconds = words.TakeNumber("the time");
        return new(game => new Evening(game).Spend(seconds));
    }

    /// <summary>
    /// Without a seed, 1 is used, so "fumble 60" and "fumble 60 1" start alike. The screens are
    /// listed only if the fumbling ends without a failure.
    /// </summary>
    [Command("fumble T [SEED]",
        "presses random buttons and keys for T seconds; fails if the game logs an error, if the robot can't return to the home page, "
        + "or if an amount of money is negative")]
    static Step Fumble(Words words)
    {
        var seconds = words.TakeNumber("the time");
        var seed = words.AreLeft ? (int)words.TakeNumber("the seed") : 1;
        return new(game =>
        {
            using var fumbler = new Fumbler(game, seed);
            fumbler.Fumble(seconds);
            game.Say($"Screens that the robot reached: {string.Join(", ", fumbler.Seen)}\n"
                + $"Screens of the menu that it did not reach: {string.Join(", ", fumbler.Missed)}");
        });
    }
}
