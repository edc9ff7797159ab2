namespace Game.Tests;

public sealed class AdTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public AdTests()
    {
        Scenes.Load(GameUtils.MenuSceneName);
        Assert.True(game.Until(() => Corvane.isInitialized && SceneReferences.UIDirector != null));
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(HouseAds.Course.Pays, true, true)]
    [InlineData(HouseAds.Course.Fails, true, false)]
    [InlineData(HouseAds.Course.NoneToBeHad, false, false)]
    public void AnAdPaysFailsOrIsNotThere(HouseAds.Course course, bool isThere, bool pays)
    {
        Ads.Provider = new HouseAds { course = course };
        bool? answer = null;
        Assert.Equal(isThere, AdsHelper.IsRewardedAvailable(AdPlacements.RewardedRevivePlayer));
        AdsHelper.ShowRewarded(AdPlacements.RewardedRevivePlayer, paid => answer = paid);
        Assert.Null(answer);
        game.Run(1);
        Assert.Equal(pays, answer);
    }

    /// <summary>Whoever watches to the end is paid, whoever closes it earlier is not.</summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(1, false)]
    public void AnAdThatIsPlayedPaysAtItsEnd(float watched, bool pays)
    {
        bool? answer = null;
        AdsHelper.ShowRewarded(AdPlacements.RewardedRevivePlayer, paid => answer = paid);
        game.Run(watched);
        var card = (AdCard)ServiceCard.Shown!;
        game.Tap(pays ? card.thanksButton : card.closeButton);
        game.Run(0.5f);
        Assert.Equal(pays, answer);
        Assert.Null(ServiceCard.Shown);
    }
}
