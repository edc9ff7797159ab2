/*
 * Builds the dialog for a full bag: a title, a picture of the bag with a count on it, an
 * explanation and a column of buttons that call the handlers in the class's other half. Every
 * button is created here, and Show then decides which of them the player sees. Show also replaces
 * the title and fills in the count and the explanation.
 */
namespace Game;

public sealed partial class PopupInventoryFull
{
    public Label title;
    public Label labelCount;
    public Label explanation;

    public Button scrapWeaponsButton;
    public Button scrapGearButton;
    public Button expandButton;
    public Button ignoreButton;

    public static readonly Template<PopupInventoryFull> Template = Dialog<PopupInventoryFull>((popup, card) =>
    {
        popup.title = card.Title("weapons_full");
        var bag = card.Child("Bag").Sized(460, 400);
        bag.Icon(Icon.Of("Kit"), 400);
        popup.labelCount = bag.Pill(TextLook.BigNumber, ButtonLook.Close);
        popup.labelCount.Rect.Parent!.Pin(Align.Bottom);
        popup.explanation = card.Label(TextLook.Text);
        popup.explanation.Rect.Sized(1000, 0);
        var ways = card.Column(gap: 40).Filled();
        popup.scrapWeaponsButton = ways.Button("shred_a_few", popup.OnScrapWeaponsButton, ButtonLook.Plain, height: 180);
        popup.scrapGearButton = ways.Button("unpick_some", popup.OnScrapGearButton, ButtonLook.Plain, height: 180);
        popup.expandButton = ways.Button("more_room", popup.OnExpandButton, ButtonLook.Go, height: 200);
        popup.expandButton.Object.Add<GoKey>();
        popup.expandButton.Rect.Sized(900, 0);
        popup.ignoreButton = ways.Button("go_anyway", popup.OnIgnoreButton, ButtonLook.Quiet, height: 150);
        card.CloseButton(popup.OnHideButton);
        // ignoreButton is not in this list, because ShowAnimation runs its own delayed scale tween
        // on it.
        popup.scaleLaterObjects = [bag, popup.explanation.Rect, popup.scrapWeaponsButton.Rect, popup.scrapGearButton.Rect, popup.expandButton.Rect];
    });
}
