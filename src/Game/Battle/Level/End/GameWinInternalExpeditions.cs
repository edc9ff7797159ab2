namespace Game;

/// <summary>After a won floor of the tower there is no end screen. The player returns directly to the tower.</summary>
public sealed class GameWinInternalExpeditions : EndScreen
{
    public static readonly Template<GameWinInternalExpeditions> Template = Recipe.Of<GameWinInternalExpeditions>(static (_, _) => { });

    public override void Setup()
    {
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameWin);
        owner.ExitScreen();
    }
}
