using System.Collections.Concurrent;

namespace Game.Tests.Online;

/// <summary>Two players use several computers in a random order. Some games crash, and changes in the shared folder arrive late.</summary>
public sealed class RandomTrialsTests
{
    const int UsualTrials = 30, Steps = 40, Shown = 3;

    [Fact(Explicit = true)]
    public void NoProgressIsLostWithoutThePlayersConsent()
    {
        var trials = Environment.GetEnvironmentVariable("TRIALS") is { } many ? int.Parse(many) : UsualTrials;
        var stories = new ConcurrentBag<string>();
        Parallel.For(0, trials, new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, seed =>
        {
            using var trial = new RandomTrial(seed);
            trial.Play(Steps);
            trial.ComeToRest();
            if (trial.IsFaulty) stories.Add(trial.Story);
        });
        Assert.True(stories.IsEmpty,
            $"{stories.Count} of {trials} trials fail\n{string.Join('\n', stories.OrderBy(static story => story.Length).Take(Shown))}");
    }
}
