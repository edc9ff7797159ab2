namespace Game;

/// <summary>The end screen after a defeat in the tower or in a call for help. It shows a locked box instead of a prize.</summary>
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
        AdsHelper.TryShowInterstitial(AdPlacements.InterstitialGameLose);
        owner.ExitScreen();
    }

    /// <param name="look">the name of the box's icon</param>
    protected void AddBox(Rect root, string look)
    {
        AddLoss(root);
        rectLoot = root.Child().Sized(BoxSize, BoxSize).Pin(Align.Top, 0, BoxTop);
        chestIcon = rectLoot.Icon(Icon.Of(look), BoxSize);
        rectLoot.Icon(Icon.Of("Lock"), BoxSize * 0.4f).Rect.Pin(Align.BottomRight, 20, 20);
    }
}
