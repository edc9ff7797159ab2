/*
 * Lays out the screen of a won operation: victory, loot and wheel from the top, the buttons at the
 * foot. Several buttons share the same place there, so the template builds them all, and the other
 * half of the class hides them and springs in those that fit the moment.
 */
namespace Game;

public sealed partial class GameWinInternalOperations
{
    const float WheelTop = WonLootTop + RunLoot.YoursHeight + 56, AgainHeight = 180, EnoughWidth = 700;

    public RunLoot loot;
    public OperationGamble operationGamble;

    public Button buttonSpin;

    // Once more: for an ad, for who is important, for gems
    public Button buttonSpinAgain;
    public AdFetchSpinner spinAgainSpinner;
    public Button buttonSpinAgainVip;
    public Button buttonSpinAgainGems;

    public Button buttonNoThanks;
    public Button buttonNext;

    public static readonly Template<GameWinInternalOperations> Template = Recipe.Of<GameWinInternalOperations>((win, root) =>
    {
        win.AddVictory(root);
        // Nothing is left behind: who was sent for something brings all of it.
        win.loot = RunLoot.AddTo(root, WonLootTop, AdPlacements.RewardedClaimItemsWin, "claim_items_win");
        win.operationGamble = root.Part(OperationGamble.Template);
        win.operationGamble.Rect.Pin(Align.Top, 0, WheelTop).Wide(Theme.WindowMargin);

        win.buttonSpin = Go("spin", win.OnSpinButton);
        win.buttonSpinAgainVip = Go("spin_again", win.OnSpinAgainVipButton);
        win.buttonNext = Go("on_we_go", win.OnNextButton);
        win.buttonNext.Object.Add<AndroidBackButton>();

        var again = root.Row(gap: 32).Pin(Align.Bottom, 0, 230);
        win.buttonSpinAgain = Again(win.OnSpinAgainButton, ButtonLook.Pay, "Television");
        win.buttonSpinAgain.Rect.Text("spin_again", TextLook.Button with { OutlineColor = ButtonLook.Pay.Line });
        win.buttonSpinAgain.Object.Add<GoKey>();
        // It gets the same placement that OnSpinAgainButton asks for, so the two have to be
        // changed together.
        win.spinAgainSpinner = AdFetchSpinner.AddTo(win.buttonSpinAgain, AdPlacements.RewardedOperationGambleAgain);
        win.buttonSpinAgainGems = Again(win.OnSpinAgainButtonGems, ButtonLook.Gems, "Gems");
        // The price is written once, when the screen is built; OnSpinAgainButtonGems asks for it
        // again when it charges.
        win.buttonSpinAgainGems.Rect.Label(TextLook.Button with { OutlineColor = ButtonLook.Gems.Line }, $"{OperationController.GetSpinAgainGemPrice()}");
        win.buttonNoThanks = root.Button("that_will_do", win.OnNextButton, ButtonLook.Quiet, height: Theme.LeastButton);
        win.buttonNoThanks.Rect.Sized(EnoughWidth, Theme.LeastButton).Pin(Align.Bottom, 0, 70);
        // This button and buttonNext both carry the back key and run OnNextButton; they are sprung
        // in at different steps, so they do not compete for it.
        win.buttonNoThanks.Object.Add<AndroidBackButton>();

        // The buttons made here lie on the same spot, 80 from the bottom, so no two of them may be
        // shown together.
        Button Go(string key, Action operation)
        {
            var button = root.GoButton(key, operation);
            button.Rect.Sized(1010, 250).Pin(Align.Bottom, 0, 80);
            return button;
        }

        Button Again(Action operation, ButtonLook look, string picture)
        {
            var button = again.EmptyButton(look, operation, AgainHeight);
            button.Rect.Icon(Icon.Of(picture), AgainHeight * 0.66f);
            return button;
        }
    });
}
