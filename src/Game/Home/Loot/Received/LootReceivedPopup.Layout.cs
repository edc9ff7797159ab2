/*
 * Builds the popup that presents received loot: a head with the cat, a shelf for the finds, a
 * chest and a button to close. Template creates the parts in that order and connects the chest and
 * the button to the popup's handlers. AddHead prepares two views for the same place, a title for
 * the cat's return and a progress bar with moving dots for the time before it.
 */
namespace Game;

public sealed partial class LootReceivedPopup
{
    const float CardWidth = 1660, LeastWideWindow = 1740, ShelfHeight = 660, HeadHeight = 260, FaceSize = 300;
    const float DotSeconds = 0.4f, NextWidth = 900;

    public Rect header;
    public Rect hunting;
    public FillBar progressBar;

    public LayoutGameOver layoutCurrencies;
    public LayoutGameOver layoutWeapons;
    public WonChest chest;
    public Button buttonNext;

    public static readonly Template<LootReceivedPopup> Template = Dialog<LootReceivedPopup>((loot, card) =>
    {
        card.Padded(44, 44).Filled().Get<ColumnLayout>()!.Gap = 44;
        // From a window width of 1740 the card is 1660 wide, and below that it takes the usual
        // popup width.
        card.Fit(LeastWideWindow, wide: static rect => rect.Sized(CardWidth, 0), narrow: static rect => rect.Sized(Theme.PopupWidth, 0));
        loot.AddHead(card.Child("Head").Sized(0, HeadHeight));
        var finds = card.Well(Theme.PanelCorner).Sized(0, ShelfHeight);
        var shelf = finds.Cover(36).Object.Add<LootShelf>();
        // Both layouts share one shelf, and currencies are added before weapons.
        loot.layoutCurrencies = LayoutGameOver.AddTo(shelf);
        loot.layoutWeapons = LayoutGameOver.AddTo(shelf);
        loot.chest = WonChest.AddTo(card, AdPlacements.RewardedSkipChestTime, "chest open now", "chest open discount");
        loot.chest.Rect.Sized(0, WonChest.Height);
        // Subscribed here, once for each popup built. Subscribing on each showing would make
        // OpenChest run several times.
        loot.chest.OnOpened += loot.OpenChest;
        var foot = card.Child("Foot").Sized(0, 220);
        loot.buttonNext = foot.GoButton("thanks", loot.OnCloseButton);
        loot.buttonNext.Rect.Sized(NextWidth, 210);
        loot.buttonNext.Object.Add<AndroidBackButton>();
        loot.Rect.Part(Popover.Template);
    }, CardWidth);

    void AddHead(Rect head)
    {
        head.Icon(Icon.Of("Cat"), FaceSize).Rect.Pin(Align.BottomLeft, 20);
        // Starts at 350, to the right of the face, which is pinned at 20 and is 300 wide.
        var beside = head.Child("Beside").Stretch(left: FaceSize + 50);
        header = beside.Text("cat_is_back", TextLook.PopupTitle).Rect.Pin(Align.Center).Wide();
        // Covers the same area as the header, so the two are meant to be shown one at a time.
        hunting = beside.Cover();
        var words = hunting.Label(TextLook.Number.Left with { Size = 68, LeastSize = 50 });
        words.Rect.Pin(Align.Center, 0, 50).Wide(20);
        var (said, dots) = (LocalizedUIText.GetString("cat_is_there"), words.Object.Add<AnimatedLabelText>());
        // The text cycles through one, two and three dots. At 0.4 seconds per step, a round takes
        // 1.2 seconds.
        dots.SetLabels($"{said}.", $"{said}..", $"{said}...");
        dots.SetChangeInterval(DotSeconds);
        progressBar = hunting.Bar(0, 70, Theme.UpgradeTop, Theme.UpgradeFoot);
        // The bar sits 50 below the middle and the words 50 above it, so they don't overlap.
        progressBar.Rect.Pin(Align.Center, 0, -50).Wide(20);
    }
}
