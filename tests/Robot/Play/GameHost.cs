using Newtonsoft.Json;

namespace Robot;

/// <summary>Plays games in a separate process. The robot's main process sends the orders.</summary>
static class GameHost
{
    /// <summary>On a busy machine, a frame that loads a scene may take a minute.</summary>
    static readonly TimeSpan longestFrame = TimeSpan.FromMinutes(10);

    public static int Serve()
    {
        using var answers = Console.Out;
        Console.SetOut(Console.Error);
        while (Read<GameStart>() is { } start)
        {
            // Close the game before sending the last answer: after this answer, the robot may open the same saves again.
            var last = Play(start, Answer);
            Answer(last);
        }
        return 0;

        void Answer(GameAnswer answer)
        {
            answers.WriteLine(JsonConvert.SerializeObject(answer));
            answers.Flush();
        }
    }

    static GameAnswer Play(GameStart start, Action<GameAnswer> answer)
    {
        using var game = new Session(start);
        game.Open();
        using var watch = new Timer(_ => EndIfStuck(game), null, longestFrame, TimeSpan.FromSeconds(5));
        GameOrder? order = new(Around: start.Around);
        for (; order is { End: GameEnd.None }; order = Read<GameOrder>()) answer(Do(game, order));
        var last = Look(game);
        if (order is { End: GameEnd.Kill }) game.Kill();
        else game.Quit();
        return last;
    }

    static void EndIfStuck(Session game)
    {
        if (!(game.Stats.Running > longestFrame)) return;
        Console.Error.WriteLine($"A frame did not end within {longestFrame.TotalMinutes} minutes.");
        Environment.Exit(1);
    }

    static T? Read<T>() where T : class => Console.In.ReadLine() is { } line ? JsonConvert.DeserializeObject<T>(line) : null;

    static GameAnswer Do(Session game, GameOrder order)
    {
        string? failure = null;
        try
        {
            if (order.Around is { } around) game.Around.Become(around);
            if (order.Line is { } line)
            {
                Command.Read(line).InGame!(game);
                game.Happen($"done {line}");
            }
        }
        catch (Exception wrong)
        {
            failure = wrong is StepFailure or ScriptFault ? wrong.Message : wrong.ToString();
        }
        return Look(game, failure);
    }

    static GameAnswer Look(Session game, string? failure = null) =>
        new(failure, game.TakeSaid(), game.TakeErrors(), game.Around.Now(), game.HasEnded);
}
