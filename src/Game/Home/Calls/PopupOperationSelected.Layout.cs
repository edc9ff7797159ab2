/*
 * Builds the card of the call popup and keeps in fields the parts that change from call to call.
 * The template's function puts in what is the same for each call: sizes, fixed texts, icons and
 * button handlers. Init then fills the fields, so a part that it sets must be created and stored
 * here first.
 */
namespace Game;

public sealed partial class PopupOperationSelected
{
    const float CardWidth = 1300, Inside = 1200, ChestSize = 560, ChestAbove = 130, RaysSize = 1500, BellSize = 110;

    static readonly TextLook number = TextLook.BigNumber with { Size = 76 };

    public Image backgroundImg;
    public Image chestIcon;
    public List<SceneObject> bells = [];
    public Label operationTitle;

    /// <summary>What the caller says.</summary>
    public Label caller;
    public Label chestTitle;
    public OperationGamble gambleList;
    public Label operationPower;
    public Label operationXpGain;
    public Rect xpPassBlock;
    public Label operationPassXpGain;
    public Button buttonPlay;
    public Button buttonClose;

    public static readonly Template<PopupOperationSelected> Template = Dialog<PopupOperationSelected>((call, card) =>
    {
        // (1300 - 1200) / 2 leaves a margin of 50 on each side, so the content is 1200 wide.
        card.Padded((CardWidth - Inside) / 2, 0).Get<ColumnLayout>()!.Gap = 34;
        call.backgroundImg = card.Cover().Loose().Object.Add<Image>();
        (call.backgroundImg.Corner, call.backgroundImg.EdgeWidth) = (Theme.PopupCorner, 8);
        var behind = card.Child("Chest").Pin(Align.Top).Loose();
        behind.Rays(RaysSize).Color = Color.White.WithAlpha(0.22f);
        call.chestIcon = behind.Icon(null, ChestSize);
        call.chestIcon.Rect.AnchoredPosition = new(0, ChestAbove);
        // Keeps room for the part of the chest that hangs into the card: half its size, 280, less
        // the 130 by which it is raised, less 20 to bring the bells closer, is 130.
        card.Space(ChestSize / 2 - ChestAbove - 20);
        var row = card.Row(gap: -14);
        // Init shows the first bells, as many as the difficulty has, so this count is the highest
        // number that can be shown.
        for (var i = 0; i < 4; i++) call.bells.Add(row.Icon(Icon.Of("CallBell"), BellSize).Object);
        call.operationTitle = card.Label(TextLook.PopupTitle);
        call.caller = card.Label(TextLook.Text with { Outline = TextLook.Small.Outline });
        call.caller.Rect.Sized(Inside - 100, 0);
        call.chestTitle = card.Label(TextLook.Small with { Size = 56 });

        call.gambleList = card.Part(OperationGamble.Template);
        call.gambleList.Rect.Sized(Inside, OperationGamble.Height);
        call.gambleList.clickableCells = true;

        var numbers = card.Row(gap: 64);
        var power = numbers.Column(gap: 0);
        power.Text("their_power", TextLook.Small with { Size = 56 });
        call.operationPower = power.Label(number with { Color = Theme.Power });
        call.operationXpGain = Gain("Experience");
        call.operationPassXpGain = Gain("SeasonStar");
        // Gain puts the icon and the number into a row of their own. The label's parent is that
        // row, so hiding it takes away the star together with the number.
        call.xpPassBlock = call.operationPassXpGain.Rect.Parent!;

        call.buttonPlay = card.GoButton("answer", call.OnPlayButton);
        call.buttonPlay.Rect.Sized(900, 210);
        card.Space(16);
        call.buttonClose = card.CloseButton(call.OnCloseButton);
        call.scaleLaterObjects = [call.buttonClose.Rect, call.buttonPlay.Rect];

        Label Gain(string look)
        {
            var gain = numbers.Row(gap: 14);
            gain.Icon(Icon.Of(look), 90);
            return gain.Label(number);
        }
    }, CardWidth);
}
