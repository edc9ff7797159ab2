/*
 * Builds the tower tile: a photo of the world with the tower's remaining time, and beside it the
 * progress bar above either the regular or the completed view. The template fills the fields that
 * Setup and SetupTimers write to, so it has to run before them. It also connects the click to
 * OnClick and the end of the keycard countdown to Setup. Arrange adapts the tile to the width of
 * the window.
 */
namespace Game;

public sealed partial class ExpeditionButton
{
    public const float Height = 348;

    /// <summary>
    /// Middle leaves room for the photo, which starts at 24 and ends at 24 + 330 = 354, so the text
    /// begins 46 further right.
    /// </summary>
    const float PhotoWidth = 330, PhotoSize = 420, Middle = 400, BarWidth = 560, BarHeight = 84, KeycardSize = 116;
    const float RoofWidth = 262, RoofAbove = 44, RewardScale = 0.69f, RewardsRight = 520, RewardsBelow = 34;

    const float LeastWideWindow = 1700, SmallRewards = 0.8f;

    public Button button;

    public Image worldPhoto;

    /// <summary>The time until a new tower replaces the current one.</summary>
    public TimeLeft timerEnd;

    public Label labelProgress;
    public FillBar fillProgress;

    public Rect viewRegular;
    public Rect viewCompleted;

    public ExpeditionLevelRewardList nextRewards;

    public ExpeditionLevelRewardList topReward;

    public Keycards triesRemaining;

    /// <summary>The time until the player gets the next keycard.</summary>
    public UITextTimer timerTries;

    public static readonly Template<ExpeditionButton> Template = Recipe.Of<ExpeditionButton>((tile, root) =>
    {
        root.Sized(0, Height);
        var face = root.Object.Add<ButtonFace>();
        (face.Look, face.Corner) = (ButtonLook.Quiet, Theme.PanelCorner);
        // The press animation also has to run while the game's time scale is 0.
        root.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
        tile.button = root.Object.Add<Button>().Calls(tile.OnClick);

        var photo = root.Child("Photo").Sized(PhotoWidth, Height - 40).Pin(Align.Left, 24, 6);
        photo.Ground(Theme.WellTop, Theme.PanelEdge, 32).Edged(Color.White, 12);
        // Has no picture until Setup assigns the current world.
        tile.worldPhoto = photo.Icon(null, PhotoSize);
        tile.worldPhoto.Rect.AnchoredPosition = new(0, 46);
        tile.timerEnd = photo.TimeLeft(50);
        tile.timerEnd.Rect.Pin(Align.Bottom, 0, -30);

        var way = root.Child("Way").Stretch(left: Middle);
        way.Text("going_up", TextLook.Button.Left with { Size = 118 }).AtMost(BarWidth).Rect.Pin(Align.TopLeft, 0, 8);
        tile.fillProgress = way.Bar(BarWidth, BarHeight, Theme.UpgradeTop, Theme.UpgradeFoot);
        tile.fillProgress.Rect.Pin(Align.TopLeft, 0, 144);
        tile.labelProgress = tile.fillProgress.Rect.Label(TextLook.Number with { Size = 56 });

        // Covers the same area as viewCompleted; Setup activates exactly one of the two.
        tile.viewRegular = way.Cover();
        var keycards = tile.viewRegular.Row(gap: 26).Pin(Align.BottomLeft, 0, 18);
        tile.triesRemaining = keycards.Part(Keycards.TemplateFor(KeycardSize));
        tile.timerTries = keycards.Label(TextLook.Number with { Size = 56 }).Object.Add<UITextTimer>();
        (tile.timerTries.format, tile.timerTries.formattingString) = (TimerFormat.MAJOR_MINOR, LocalizedUIText.GetString("keycard_in_n"));
        // A new keycard can also make the tower enterable, so the whole tile is set up again,
        // which restarts the countdown as well.
        tile.timerTries.OnTimerUp += tile.Setup;

        var rewards = tile.viewRegular.Child("Rewards").Pin(Align.BottomRight, 0, RewardsBelow);
        tile.AddRewards(rewards);

        tile.viewCompleted = way.Cover();
        tile.viewCompleted.Text("at_the_top", TextLook.Small with { Size = 62 }).Rect.Pin(Align.BottomLeft, 0, 30);

        // In a narrow window the photo goes, and timerEnd with it as its child. The text then
        // starts at 40 instead of 400, and the rewards shrink to 0.8.
        root.Fit(LeastWideWindow, wide: _ => Arrange(hasRoom: true), narrow: _ => Arrange(hasRoom: false));

        void Arrange(bool hasRoom)
        {
            photo.Object.Active = hasRoom;
            way.Stretch(left: hasRoom ? Middle : 40);
            rewards.Object.LocalScale = new(hasRoom ? 1 : SmallRewards);
        }
    });

    /// <summary>
    /// Places the next floor's rewards and the roof's reward relative to one point without size at
    /// the bottom right. Scaling that point in Arrange therefore shrinks both towards the same
    /// corner.
    /// </summary>
    void AddRewards(Rect rewards)
    {
        rewards.Size = default;
        // Lets the player press the button through the rewards.
        rewards.Object.Add<CanvasGroup>().BlocksPointer = false;
        // A list is centred on its own point, so raising it by half the scaled cell height puts
        // the bottom of the cells level with the rewards point. The caption sits another half cell
        // plus 36 higher, just above them.
        var next = rewards.Child("Next");
        (next.Size, next.AnchoredPosition) = (default, new(-RewardsRight, LootCell.Height * RewardScale / 2));
        next.Text("next", TextLook.QuietText with { Size = 52 }).Rect.AnchoredPosition = new(0, LootCell.Height * RewardScale / 2 + 36);
        nextRewards = next.Part(ExpeditionLevelRewardList.Template);

        var roof = rewards.Child("Roof").Sized(RoofWidth, Height);
        // The position is that of the roof's centre. Across, -262 / 2 - 30 = -161 leaves 30 free
        // at the right. Upwards, 348 / 2 + 44 - 34 = 184 makes the roof, which is as tall as the
        // tile, stand out 44 above it at full scale; RewardsBelow is subtracted because the
        // rewards point is already that far up.
        roof.AnchoredPosition = new(-RoofWidth / 2 - 30, Height / 2 + RoofAbove - RewardsBelow);
        var gold = roof.Object.Add<ButtonFace>();
        gold.Look = ButtonLook.Go;
        gold.Corner = Theme.CellCorner;
        gold.TakesPointer = false;
        topReward = roof.Part(ExpeditionLevelRewardList.Template);
        topReward.Rect.AnchoredPosition = new(0, 34);
        roof.Text("roof", TextLook.Button with { Size = 74, OutlineColor = ButtonLook.Go.Line }).Rect.Pin(Align.Bottom, 0, 12);
        (nextRewards.Object.LocalScale, topReward.Object.LocalScale) = (new(RewardScale), new(RewardScale));
    }
}
