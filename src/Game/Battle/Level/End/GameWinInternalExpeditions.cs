namespace Game;

/// <summary>After a won floor of the tower the player returns to the tower without an end screen.</summary>
public sealed class GameWinInternalExpeditions : EndScreen
{
    public static readonly Template<GameWinInternalExpeditions> Template = Recipe.Of<GameWinInternalExpeditions>(static (_, _) => { });

    public override void Setup()
    {
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameWin);
        owner.ExitScreen();
    }
}
