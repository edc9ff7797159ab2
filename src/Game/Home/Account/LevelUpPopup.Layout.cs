/*
 * Builds the elements of the level-up popup and places them from the top down: badge, rewards, new
 * features, buttons. The template stores each element in a field, through which the popup later
 * fills, scales and hides it. buttonOk and goRow share one position, because ShowButtons shows
 * either the single button or the feature buttons.
 */
namespace Game;

public sealed partial class LevelUpPopup
{
    const float BadgeTop = 150, BadgeSize = 540, RewardsTop = 1346, FeaturesTop = 1692, ButtonTop = 2120, LoneRewardsTop = 1560;
    const float ButtonWidth = 860, SmallButtonWidth = 640, ButtonHeight = 236;

    /// <summary>Darkens the scene behind the popup only a little, so that the player can see the agents celebrate.</summary>
    public CanvasGroup background;
    public Confetti confetti;

    /// <summary>Covers the screen. A tap brings the rewards and the buttons at once.</summary>
    public Button screenTouch;

    public Rect badge;
    public Label levelLabel;

    public Rect currencyBlock;
    public UICurrencyElement cashBlock;
    public UICurrencyElement gemBlock;

    public Rect gifts;

    public Rect featureBlocks;

    public Button buttonOk;

    public Rect goRow;

    /// <summary>The buttons that open new features. They replace <see cref="buttonOk"/>.</summary>
    public readonly Dictionary<UnlockedFeature, Button> goButtons = [];

    public static readonly Template<LevelUpPopup> Template = Recipe.Of<LevelUpPopup>((popup, root) =>
    {
        popup.background = root.Dim(0.25f);
        popup.screenTouch = popup.background.Object.Add<Button>().Calls(popup.OnScreenTouch);
        popup.background.Object.Add<GoKey>();
        var behind = root.Cover();
        behind.FillsWindow = true;
        popup.confetti = behind.Object.Add<Confetti>();

        popup.badge = root.Child().Sized(BadgeSize, BadgeSize).Pin(Align.Top, 0, BadgeTop);
        popup.badge.Pivot = new(0.5f);
        // The pivot is now the badge's centre, so that it grows from its middle. The position must
        // therefore include half the size: -150 - 270 = -420 keeps the top edge 150 below the top.
        popup.badge.AnchoredPosition = new(0, -BadgeTop - BadgeSize / 2);
        popup.badge.Ground(Theme.PanelTop, Theme.PanelFoot, BadgeSize / 2).Edged(SignalColors.Agency, 42);
        popup.badge.Text("level", TextLook.Button with { Size = 92 }).Rect.Pin(Align.Top, 0, 84);
        popup.levelLabel = popup.badge.Label(new(Typeface.Loud, 270, Color.White, 0.07f));
        popup.levelLabel.Rect.Pin(Align.Center, 0, -56);

        popup.currencyBlock = root.Row().Pin(Align.Top, 0, RewardsTop);
        popup.cashBlock = popup.currencyBlock.Part(UICurrencyElement.Template);
        popup.gemBlock = popup.currencyBlock.Part(UICurrencyElement.Template);
        // The gifts sit inside the currency row, so they move, scale and disappear with it.
        popup.gifts = popup.currencyBlock.Row();
        popup.featureBlocks = root.Row(Theme.CellGap).Pin(Align.Top, 0, FeaturesTop).Wide(Theme.WindowMargin);

        popup.buttonOk = root.GoButton("right", popup.OnExitButton);
        popup.buttonOk.Rect.Sized(ButtonWidth, ButtonHeight).Pin(Align.Top, 0, ButtonTop);
        popup.goRow = root.Row(gap: 40).Pin(Align.Top, 0, ButtonTop);
        // Only features that have a button get an entry here. If none of the unlocked features has
        // one, ShowButtons falls back to buttonOk.
        foreach (var feature in UnlockedFeature.All)
            if (feature.Button is var (key, _)) popup.goButtons[feature] = popup.goRow.GoButton(key).Calls(popup.OnGoButton, feature);
        // The back key takes the same way out as buttonOk, so the header is released here too.
        root.BackKey(popup.OnExitButton);
    });
}
