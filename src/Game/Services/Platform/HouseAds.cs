namespace Game;

/// <summary>
/// Stands in for an ad network: shops of our own world say a word. There is always one to be had, it is short, and nobody is sent
/// anywhere.
/// </summary>
public sealed class HouseAds : IAds
{
    const float AnswersAfter = 0.2f;

    /// <summary>How ads go when nobody sits before the screen.</summary>
    public enum Course
    {
        /// <summary>The player watches or closes them.</summary>
        Played,
        Pays,
        Fails,
        NoneToBeHad,
    }

    public Course course;

    public bool IsRewardedAvailable(string place) => course != Course.NoneToBeHad;

    public bool IsInterstitialAvailable(string place) => course != Course.NoneToBeHad;

    public async Task<bool> ShowRewarded(string place)
    {
        await Wait.RealSeconds(AnswersAfter);
        return course switch
        {
            Course.Played => await AdCard.Show(),
            Course.NoneToBeHad => false,
            _ => await ShowBriefly() && course == Course.Pays,
        };
    }

    public Task ShowInterstitial(string place) => ShowRewarded(place);

    static async Task<bool> ShowBriefly()
    {
        var shown = AdCard.Show();
        await Wait.RealSeconds(AnswersAfter);
        ServiceCard.Close();
        await shown;
        return true;
    }
}
