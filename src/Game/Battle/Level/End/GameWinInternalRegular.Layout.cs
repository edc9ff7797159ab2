/*
 * Lays out the screen of a won story level or raid, with the chest below the loot and the button
 * on at the foot. Setup and ShowNextButton later decide what is visible.
 */
namespace Game;

public sealed partial class GameWinInternalRegular
{
    const float NextWidth = 1010;

    public RunLoot loot;
    public WonChest chest;
    public Button buttonNext;

    public static readonly Template<GameWinInternalRegular> Template = Recipe.Of<GameWinInternalRegular>((win, root) =>
    {
        win.AddVictory(root);
        win.loot = RunLoot.AddTo(root, WonLootTop, AdPlacements.RewardedClaimItemsWin, "claim_items_win");
        win.chest = WonChest.AddTo(root, AdPlacements.RewardedOpenNowChestWin, "open_now", "open_now_discounted");
        // The chest's place follows from the loot's height, so that the two blocks keep their gap.
        win.chest.Rect.Pin(Align.Top, 0, WonLootTop + RunLoot.YoursHeight + RunLoot.BlockGap).Wide(Theme.WindowMargin);
        var foot = root.Child("Foot").Sized(0, 250).Pin(Align.Bottom, 0, 80).Wide(Theme.WindowMargin);
        win.buttonNext = foot.GoButton("on_we_go", win.OnNextButton);
        win.buttonNext.Rect.Sized(NextWidth, 250);
        win.buttonNext.Object.Add<AndroidBackButton>();
    });
}
