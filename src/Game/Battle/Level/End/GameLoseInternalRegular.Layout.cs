/*
 * Lays out the screen of a lost level: title, loot, a hint about an upgradable weapon, and two
 * buttons at the foot. The template only places the parts and connects the presses. Setup hides
 * the hint and the buttons, and ShowNextButton brings back those that apply.
 */
namespace Game;

public sealed partial class GameLoseInternalRegular
{
    /// <summary>
    /// The hint's words start at 370 and may be 690 wide, so they end at 1060. The icon on the
    /// right starts at 1260 - 40 - 150 = 1070.
    /// </summary>
    const float LootTop = 1300, HintWidth = 1260, HintHeight = 230, HintWords = 690;
    /// <summary>
    /// Both buttons and their gap are as wide as the hint: 416 + 24 + 820 = 1260.
    /// </summary>
    const float ButtonsFoot = 80, ButtonHeight = 240, AgainWidth = 416, HomeWidth = 820, ButtonGap = 24;

    static readonly Color hintTop = Color.White, hintFoot = Color.Hex("#E4E9FF"), hintWord = Color.Hex("#2A2F70"), hintNumber = Color.Hex("#6A74B8");

    public RunLoot loot;
    public Button buttonNext;
    public Button buttonAgain;

    /// <summary>A button with a weapon that the player can upgrade. A press opens the weapon in the menu.</summary>
    public Rect upgradeBlob;
    public Image upgradeIcon;
    public Label upgradeLabel;
    public Label upgradePower;

    public static readonly Template<GameLoseInternalRegular> Template = Recipe.Of<GameLoseInternalRegular>((lost, root) =>
    {
        lost.AddLoss(root);
        lost.loot = RunLoot.AddTo(root, LootTop, AdPlacements.RewardedClaimItemsLose, "claim_items_lose");
        lost.AddHint(root);
        lost.buttonNext = root.GoButton("home_for_tea", lost.OnNextButton);
        // Each button is shifted by half of the other's width plus the gap. This one is centred at
        // 220 and spans -190 to 630, the other is centred at -422 and spans -630 to -214.
        lost.buttonNext.Rect.Sized(HomeWidth, ButtonHeight).Pin(Align.Bottom, (AgainWidth + ButtonGap) / 2, ButtonsFoot);
        lost.buttonNext.Object.Add<AndroidBackButton>();
        lost.buttonAgain = root.Button("once_more", lost.OnAgainButton, ButtonLook.Quiet, height: ButtonHeight);
        lost.buttonAgain.Rect.Sized(AgainWidth, ButtonHeight).Pin(Align.Bottom, -(HomeWidth + ButtonGap) / 2, ButtonsFoot);
    });

    void AddHint(Rect root)
    {
        upgradeBlob = root.Child().Sized(HintWidth, HintHeight).Pin(Align.Bottom, 0, 366);
        // The tip is a square turned on its corner. It has the colour of the face's foot, so that
        // both look like one speech bubble.
        var tip = upgradeBlob.Child().Sized(70, 70).Pin(Align.Bottom, 0, -26).Object.Add<Image>();
        tip.Object.LocalEulerAngles = new(0, 0, 45);
        (tip.Color, tip.Corner) = (hintFoot, 10);
        var face = upgradeBlob.Cover().Object.Add<Image>();
        face.Color = hintTop;
        face.Foot = hintFoot;
        face.Corner = 60;
        upgradeIcon = upgradeBlob.Icon(null, 320);
        upgradeIcon.Rect.Pin(Align.Left, 30, 0);
        upgradeLabel = upgradeBlob.Label(new(Typeface.Count, 62, hintWord) { Align = Align.Left, LeastSize = 40 });
        upgradeLabel.Rect.Pin(Align.TopLeft, 370, 30);
        upgradePower = upgradeBlob.Label(new(Typeface.Loud, 80, hintNumber) { Align = Align.Left, LeastSize = 40 });
        upgradePower.Rect.Pin(Align.BottomLeft, 370, 26);
        upgradeBlob.Icon(Icon.Of("Better"), 150).Rect.Pin(Align.Right, 40);
        // Only the face takes the pointer, not the icons and words on it. The loop has to follow
        // the last graphic, or later ones would be missed.
        foreach (var graphic in upgradeBlob.Object.AllInChildren<Graphic>(inactiveToo: true)) graphic.TakesPointer = graphic == face;
        upgradeBlob.Object.Add<Button>().Calls(OnUpgradeHint);
    }
}
