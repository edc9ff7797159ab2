namespace Game;

/// <summary>A player who has won a floor of the tower goes on up at once: the rewards wait there.</summary>
public sealed class GameWinInternalExpeditions : EndScreen
{
    public static readonly Template<GameWinInternalExpeditions> Template = Recipe.Of<GameWinInternalExpeditions>(static (_, _) => { });

    public override void Setup()
    {
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameWin);
        owner.ExitScreen();
    }
}
