namespace Game;

/// <summary>Takes the place of an end screen after a won floor of the tower. The player returns to the tower without one.</summary>
public sealed class GameWinInternalExpeditions : EndScreen
{
    public static readonly Template<GameWinInternalExpeditions> Template = Recipe.Of<GameWinInternalExpeditions>(static (_, _) => { });

    public override void Setup()
    {
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameWin);
        owner.ExitScreen();
    }
}
