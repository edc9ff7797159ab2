using Newtonsoft.Json;

namespace Robot;

/// <summary>The game's own process: plays what it is told, line by line, until nobody tells it anything more.</summary>
static class GameHost
{
    /// <summary>A frame that takes so long never ends.</summary>
    static readonly TimeSpan longestFrame = TimeSpan.FromSeconds(60);

    public static int Serve()
    {
        using var answers = Console.Out;
        Console.SetOut(Console.Error);
        if (Read<GameStart>() is not { } start) return 1;
        using var game = new Session(start);
        game.Open();
        using var watch = new Timer(_ => EndIfStuck(game), null, longestFrame, TimeSpan.FromSeconds(5));
        for (GameOrder? order = new(Around: start.Around); order != null; order = game.HasEnded ? null : Read<GameOrder>())
        {
            answers.WriteLine(JsonConvert.SerializeObject(Do(game, order)));
            answers.Flush();
        }
        return 0;
    }

    static void EndIfStuck(Session game)
    {
        if (!(game.Stats.Running > longestFrame)) return;
        Console.Error.WriteLine($"A frame did not end within {longestFrame.TotalSeconds} s.");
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
        catch (StepFailure wrong)
        {
            failure = wrong.Message;
        }
        return new(failure, game.TakeSaid(), game.TakeErrors(), game.Around.Now(), game.HasEnded);
    }
}
