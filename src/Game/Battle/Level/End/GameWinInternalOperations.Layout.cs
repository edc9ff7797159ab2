/*
 * Lays out the screen of a won operation: title and experience, loot, the wheel, and the buttons
 * at the foot. The buttons share one area because they appear in turn: first the spin, then the
 * offer of another spin, then the way on.
 */
namespace Game;

public sealed partial class GameWinInternalOperations
{
    /// <summary>
    /// The wheel starts 56 below the player's loot, so it moves along if WonLootTop or YoursHeight
    /// changes.
    /// </summary>
    const float WheelTop = WonLootTop + RunLoot.YoursHeight + 56;

    public RunLoot loot;
    public OperationGamble operationGamble;

    public Button buttonSpin;

    public SpinAgain spinAgain;
    public Button buttonNext;

    public static readonly Template<GameWinInternalOperations> Template = Recipe.Of<GameWinInternalOperations>((win, root) =>
    {
        win.AddVictory(root);
        // In an operation the player gets all loot, so the card "Left behind" never appears. The wheel of fortune is in its place.
        win.loot = RunLoot.AddTo(root, WonLootTop, AdPlacements.RewardedClaimItemsWin, "claim_items_win");
        win.operationGamble = root.Part(OperationGamble.Template);
        win.operationGamble.Rect.Pin(Align.Top, 0, WheelTop).Wide(Theme.WindowMargin);

        win.buttonSpin = Go("spin", win.OnSpinButton);
        win.buttonNext = Go("on_we_go", win.OnNextButton);
        win.buttonNext.Object.Add<AndroidBackButton>();

        win.spinAgain = SpinAgain.AddTo(root, AdPlacements.RewardedOperationGambleAgain, OperationController.GetSpinAgainGemPrice());
        win.spinAgain.screen = ScreenName;
        win.spinAgain.Rect.Pin(Align.Bottom, 0, 70).Wide(Theme.WindowMargin);
        // Accepting the offer turns the wheel again, and declining it leaves for the menu just as
        // the button on does.
        win.spinAgain.OnAgain += win.SpinOnceMore;
        win.spinAgain.OnEnough += win.OnNextButton;

        Button Go(string key, Action operation)
        {
            var button = root.GoButton(key, operation);
            button.Rect.Sized(1010, 250).Pin(Align.Bottom, 0, 80);
            return button;
        }
    });
}
