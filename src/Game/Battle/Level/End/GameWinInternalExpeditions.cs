namespace Game;

/// <summary>Ends a won floor of the tower without showing any results. The player returns to the menu at once.</summary>
public sealed class GameWinInternalExpeditions : EndScreen
{
    public static readonly Template<GameWinInternalExpeditions> Template = Recipe.Of<GameWinInternalExpeditions>(static (_, _) => { });

    public override void Setup()
    {
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameWin);
        owner.ExitScreen();
    }
}
