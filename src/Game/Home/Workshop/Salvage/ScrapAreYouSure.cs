/*
 * Decides whether a shredding needs a confirmation, and asks for it. Judge finds up to three
 * reasons from the cells and the accepted rewards; ShouldShow only tests whether there is one,
 * while Open uses the same result to switch the matching lines on. Open fills the popup and stores
 * the callback before it puts the popup on the director. Yes hides the popup and runs the
 * callback, and No only hides it.
 */
namespace Game;

/// <summary>Asks "Are you sure?" before the player shreds a valuable weapon or pays gems for weapon parts. The popup shows why it asks.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class ScrapAreYouSure : DialogPopup
{
    const float LineWidth = 1040, LineHeight = 150, PictureWidth = 240;

    public Rect star2Block = null!;
    public RaritySigns stars = null!;
    public Rect level2Block = null!;
    public Rect weaponPartBlock = null!;
    public Rect salvagePriceBlock = null!;
    public Label labelPrice = null!;
    public Button yesButton = null!;
    public Button noButton = null!;

    /// <summary>
    /// Replaced by each Open and run only by the yes button. It isn't cleared on hiding.
    /// </summary>
    Action? onConfirm;

    public static readonly Template<ScrapAreYouSure> Template = Dialog<ScrapAreYouSure>((question, card) =>
    {
        card.Title("scrap_sure");
        var reasons = card.Column(gap: 24);
        question.star2Block = Line("scrap_sure_rare", picture =>
        {
            question.stars = picture.Child().Sized(PictureWidth, 80).Object.Add<RaritySigns>();
            question.stars.Radius = 34;
        });
        question.level2Block = Line("scrap_sure_improved", static picture => picture.Icon(Icon.Of("Better"), 130));
        question.weaponPartBlock = Line("scrap_sure_parts", static picture => picture.Icon(Icon.Of("Part_PISTOL_1"), 130));
        question.salvagePriceBlock = card.Row(gap: 10);
        question.salvagePriceBlock.Text("you_pay", TextLook.BigNumber);
        question.salvagePriceBlock.Icon(Icon.Of("Gems"), 120);
        question.labelPrice = question.salvagePriceBlock.Label(TextLook.BigNumber);
        var answers = card.Row(gap: 40);
        question.noButton = answers.Button("scrap_keep", question.OnNoButton, ButtonLook.Quiet, height: 180);
        question.noButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        question.noButton.Object.Add<GoKey>();
        question.yesButton = answers.Button("shred", question.OnYesButton, ButtonLook.Pay, height: 180);
        foreach (var answer in (Button[])[question.noButton, question.yesButton]) answer.Rect.Sized(500, 0);
        question.scaleLaterObjects = [question.noButton.Rect, question.yesButton.Rect];

        Rect Line(string key, Action<Rect> draw)
        {
            var line = reasons.Well().Sized(LineWidth, LineHeight);
            draw(line.Child().Sized(PictureWidth, LineHeight).Pin(Align.Left, 20));
            var words = line.Text(key, TextLook.Text.Left);
            words.Get<ContentFit>()!.IsEnabled = false;
            words.Rect.Stretch(left: PictureWidth + 50, right: 30);
            return line;
        }
    });

    /// <summary>
    /// Finds the highest rarity in the given cells, but at least UNCOMMON. The appended value also
    /// keeps Max from throwing on an empty list.
    /// </summary>
    public static Rarity GetMinStarsForPopup(IEnumerable<ScrapItemCell> cells) =>
        cells.Select(static cell => cell.Weapon.rarity).Append(Rarity.UNCOMMON).Max();

    /// <summary>
    /// The default tuple has all three reasons false, so a single true one is enough to ask.
    /// </summary>
    public static bool ShouldShow(IReadOnlyList<ScrapItemCell> cells, ScrapRewardList rewards) => Judge(cells, rewards) != default;

    static (bool IsRare, bool IsImproved, bool BuysParts) Judge(IReadOnlyList<ScrapItemCell> cells, ScrapRewardList rewards)
    {
        // The threshold comes from all cells, not just the selected ones. A selected weapon thus
        // counts as rare if it equals the best in the list and is at least UNCOMMON; in a list
        // with nothing above COMMON, none does.
        var (least, chosen) = (GetMinStarsForPopup(cells), cells.Where(static cell => cell.IsSelected).ToList());
        // Parts are a reason only if accepted rewards contain some and the total price is above 0,
        // so free parts alone don't raise the question.
        return (chosen.Exists(cell => cell.Weapon.rarity >= least), chosen.Exists(static cell => cell.Weapon.UpgradeLevel() > 0),
            rewards.GetRewards().GetTotalWeaponParts() > 0 && rewards.GetPrice() > 0);
    }

    public static void Open(IReadOnlyList<ScrapItemCell> cells, ScrapRewardList rewards, Action onYes)
    {
        // Without a director or popup nothing opens, and onYes isn't called either.
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<ScrapAreYouSure>() is not { } question) return;
        var (isRare, isImproved, buysParts) = Judge(cells, rewards);
        question.onConfirm = onYes;
        question.stars.Rarity = GetMinStarsForPopup(cells);
        question.star2Block.Object.Active = isRare;
        question.level2Block.Object.Active = isImproved;
        question.weaponPartBlock.Object.Active = buysParts;
        // The price has its own condition, because a popup opened for a rare weapon can also
        // involve a payment, for example for tools alone.
        question.salvagePriceBlock.Object.Active = rewards.GetPrice() > 0;
        question.labelPrice.Text = $"{rewards.GetPrice()}";
        director.PrependPopup<ScrapAreYouSure>(hideOthers: false);
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        SceneReferences.MenuSounds.defaultPopupWhoosh?.Play();
    }

    public void OnYesButton()
    {
        // Hiding starts before the callback, so whatever the callback opens comes after this popup
        // was told to close.
        Hide(withAnimation: true);
        onConfirm?.Invoke();
    }

    public void OnNoButton() => Hide(withAnimation: true);
}
