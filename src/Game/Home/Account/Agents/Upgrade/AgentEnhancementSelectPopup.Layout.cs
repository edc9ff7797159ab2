/*
 * Lays out the dialog as a card: title, picture, words, and at the bottom the button or note that
 * fits the enhancement's state. Texts that depend on the enhancement start empty, and Setup fills
 * them and picks what is visible each time the popup opens.
 */
namespace Game;

public sealed partial class AgentEnhancementSelectPopup
{
    const float PictureSize = 340, Width = 1000, ButtonHeight = 180;

    public Label labelPopupTitle;
    public EnhancementGround ground;
    public Image icon;
    public Label labelEnhancementTitle;
    public Label labelEnhancementInfo;

    public Label blockGlobal;
    public Label labelReplaces;

    // Only one of these is shown at a time.
    public Button buttonImprint;
    public Label blockImprinted;
    public Label blockLocked;

    public static readonly Template<AgentEnhancementSelectPopup> Template = Dialog<AgentEnhancementSelectPopup>((popup, card) =>
    {
        popup.labelPopupTitle = card.Chip("");
        popup.ground = card.Child().Sized(PictureSize, PictureSize).Object.Add<EnhancementGround>();
        // The ground is only a picture here, so it leaves the pointer alone.
        popup.ground.TakesPointer = false;
        popup.icon = popup.ground.Rect.Icon(null, PictureSize * 0.8f);
        var words = card.Column(gap: 20);
        popup.labelEnhancementTitle = words.Label(TextLook.PopupTitle with { Size = 110 });
        popup.labelEnhancementInfo = words.Label(TextLook.Text with { Size = 64 });
        popup.blockGlobal = words.Text("helps_all_agents", TextLook.QuietText);
        popup.labelReplaces = words.Label(TextLook.Text with { Color = Theme.Power });

        popup.buttonImprint = card.Button("learn_it", popup.OnSelectButton, ButtonLook.Pay, TextLook.GoButton, height: ButtonHeight);
        popup.buttonImprint.Object.Add<GoKey>();
        popup.blockImprinted = card.Text("learnt", TextLook.Number with { Color = Theme.Better });
        // Unlike the label above, this one gets no fixed text, because Setup writes the level into
        // it.
        popup.blockLocked = card.Label(TextLook.Number with { Color = Theme.Quiet });
        card.CloseButton(popup.OnCloseButton);
    }, Width);
}
