/*
 * Shows the end of a lost run whose reward stays locked up. The template of a subclass calls
 * AddBox for the loss and the box and sets closeButton itself; Setup then springs these parts in
 * one after another, so they must be there before it runs. Closing goes through an interstitial
 * attempt to the owner's ExitScreen, while the operations screen also offers a retry.
 */
namespace Game;

/// <summary>A run that pays only at its end, and has not got there: the box stays locked.</summary>
public abstract class LockedBoxScreen : EndScreen
{
    const float BoxComes = 0.6f, CloseComes = 0.75f, BoxTop = 1330, BoxSize = 620;

    public Image chestIcon = null!;
    public Rect rectLoot = null!;
    public Button closeButton = null!;

    public override void Setup()
    {
        ShowLoss();
        SpringIn(rectLoot, BoxComes, seconds: 0.35f);
        SpringIn(closeButton, CloseComes);
    }

    public void OnCloseButton()
    {
        // Nothing is read from the attempt: ExitScreen follows whether an ad was shown or not.
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameLose);
        owner.ExitScreen();
    }

    /// <param name="root">of the screen</param>
    /// <param name="look">of the box</param>
    protected void AddBox(Rect root, string look)
    {
        AddLoss(root);
        rectLoot = root.Child().Sized(BoxSize, BoxSize).Pin(Align.Top, 0, BoxTop);
        chestIcon = rectLoot.Icon(Icon.Of(look), BoxSize);
        rectLoot.Icon(Icon.Of("Lock"), BoxSize * 0.4f).Rect.Pin(Align.BottomRight, 20, 20);
    }
}

/// <summary>A lost operation can be tried again at once.</summary>
public sealed class GameLoseInternalOperations : LockedBoxScreen
{
    const float RetryComes = 0.8f;

    public Button retryButton = null!;

    public static readonly Template<GameLoseInternalOperations> Template = Recipe.Of<GameLoseInternalOperations>((lost, root) =>
    {
        lost.AddBox(root, "LootboxOperations");
        lost.retryButton = root.GoButton("once_more", lost.OnRetryButton);
        lost.retryButton.Rect.Sized(960, 230).Pin(Align.Bottom, 0, 250);
        lost.closeButton = root.Button("home_for_tea", lost.OnCloseButton, ButtonLook.Quiet, height: Theme.LeastButton);
        lost.closeButton.Rect.Pin(Align.Bottom, 0, 80);
    });

    public override void Setup()
    {
        base.Setup();
        // The last of the three to come: the box starts at 0.6, the close button at 0.75 and this
        // one at 0.8.
        SpringIn(retryButton, RetryComes);
    }

    /// <summary>
    /// Restarts through the lose panel and, unlike closing, tries no interstitial.
    /// </summary>
    public void OnRetryButton() => GameLose.ExitScreenRestart();
}

/// <summary>Who has fallen from the tower goes home.</summary>
public sealed class GameLoseInternalExpeditions : LockedBoxScreen
{
    public static readonly Template<GameLoseInternalExpeditions> Template = Recipe.Of<GameLoseInternalExpeditions>((lost, root) =>
    {
        // The icon is looked up by the name of the enum member, so renaming the member changes
        // which icon is asked for.
        lost.AddBox(root, nameof(ChestQuality.EXPEDITION_MEDIUM));
        lost.closeButton = root.GoButton("home_for_tea", lost.OnCloseButton);
        lost.closeButton.Rect.Sized(960, 230).Pin(Align.Bottom, 0, 80);
    });

    public override void Setup()
    {
        base.Setup();
        if (SceneReferences.LevelController!.runData.bossStage) owner.director.ExitAllHeaders(withAnimation: true);
    }
}
