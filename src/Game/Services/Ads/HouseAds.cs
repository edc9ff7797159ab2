namespace Game;

/// <summary>Ads for invented shops, in place of an ad network.</summary>
public sealed class HouseAds : IAds
{
    const float AnswersAfter = 0.2f;

    /// <summary>What happens when the game asks for an ad. Only tests change this.</summary>
    public enum Course
    {
        /// <summary>The ad stays open until the player closes it.</summary>
        Played,

        /// <summary>The ad closes by itself, and the player gets the reward.</summary>
        Pays,

        /// <summary>The ad closes by itself, and the player gets no reward.</summary>
        Fails,

        NoneToBeHad,
    }

    public Course course;

    public string Name => "neighbours";

    public string Version => Application.Version;

    public Task Start(AdsAccount account) => Task.CompletedTask;

    /// <summary>Does nothing, because these ads use no personal data.</summary>
    public void SetConsent(bool given) { }

    public void ShowDebugger()
    {
        foreach (var format in Enum.GetValues<AdFormat>())
            Log.Info($"Ads of {Name} {Version}, {format}: {(IsReady(format) ? "ready" : "none")}");
    }

    public bool IsReady(AdFormat format) => course != Course.NoneToBeHad;

    public async Task<string?> Load(AdFormat format)
    {
        await Wait.RealSeconds(AnswersAfter);
        return IsReady(format) ? null : "There is no ad.";
    }

    public async Task<string?> Show(AdFormat format, Action<AdMoment> happened)
    {
        if (!IsReady(format))
        {
            await Wait.RealSeconds(AnswersAfter);
            return "There is no ad.";
        }
        // The ad covers the window at once, so that the player can't press anything else.
        var watched = AdCard.Show();
        happened(AdMoment.Displayed);
        if (course != Course.Played)
        {
            await Wait.RealSeconds(AnswersAfter);
            ServiceCard.Close();
        }
        var isWatched = await watched || course == Course.Pays;
        if (isWatched && format == AdFormat.Rewarded) happened(AdMoment.Rewarded);
        return null;
    }

    public AdInfo Describe(AdFormat format) => new($$"""{"network":"{{Name}}"}""", 0);
}
