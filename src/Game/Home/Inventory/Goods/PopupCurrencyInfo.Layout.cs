/*
 * Builds the dialog about a kind of goods: a picture, the name, and one line each for where the
 * goods come from and what they are for. The picture has two grounds in the same place, and Fill
 * enables one of them at a time.
 */
namespace Game;

public sealed partial class PopupCurrencyInfo
{
    const float Width = 1100, PictureHeight = 380, IconSize = 500, IconRises = 130;

    public GoodsGround goods;
    public RarityGround rarity;
    public Image icon;

    public Label labelPartRarity;
    public Label labelTitle;
    public Label labelGetFrom;
    public Label labelUseFor;

    /// <summary>Leads to the raids. It is shown only for raid tickets, and only when the player has unlocked raids.</summary>
    public Button buttonRaid;

    public static readonly Template<PopupCurrencyInfo> Template = Dialog<PopupCurrencyInfo>((info, card) =>
    {
        card.Padded(56, 0);
        var picture = card.Child("Picture").Pin(Align.Top).Wide().Loose();
        picture.Height = PictureHeight;
        info.goods = picture.Cover().Object.Add<GoodsGround>();
        info.rarity = picture.Cover().Object.Add<RarityGround>();
        info.goods.Corner = info.rarity.Corner = Theme.PopupCorner;
        info.icon = picture.Icon(null, IconSize);
        // The icon starts 130 above the picture and is 500 tall, so it ends at 370, just inside
        // the picture's height of 380.
        info.icon.Rect.Pin(Align.Top, 0, -IconRises);
        info.labelPartRarity = picture.Pill(TextLook.Small);
        info.labelPartRarity.Rect.Parent!.Pin(Align.BottomRight, 30, 26);
        // The picture is loose from the column, so this space keeps the texts below it: 380 - 30 =
        // 350.
        card.Space(PictureHeight - 30);

        info.labelTitle = card.Label(TextLook.PopupTitle with { Size = 110, LeastSize = 46 });
        info.labelTitle.Rect.Sized(Width - 2 * 56, 0);
        info.labelGetFrom = Line("comes_from");
        info.labelUseFor = Line("good_for");
        info.buttonRaid = card.Button("have_a_look", info.OnRaidButton, ButtonLook.Go);
        card.Space(20);
        // The lines are listed by their parents, so a heading and its words scale together.
        info.scaleLaterObjects = [info.labelTitle.Rect, info.labelGetFrom.Rect.Parent!, info.labelUseFor.Rect.Parent!];

        var close = card.CloseButton(info.OnHideButton);

        // Adds a fixed heading and returns the empty label under it, which Fill writes to.
        Label Line(string key)
        {
            var line = card.Column(gap: 0);
            line.Text(key, TextLook.QuietText with { Size = 50 });
            var words = line.Label(TextLook.Text with { Size = 62 });
            words.Rect.Sized(Width - 2 * 56, 0);
            return words;
        }
    }, Width);
}
