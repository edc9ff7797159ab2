namespace Game;

/// <summary>Tells the player that cash or gems are missing, and leads to the shop.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class GotoShopPopup : DialogPopup
{
    const float PictureSize = 460, PictureAbove = 200;

    public Image picture = null!;
    public Label labelTitle = null!;
    public Label labelInfo = null!;
    public Button gotoShopButton = null!;

    public static readonly Template<GotoShopPopup> Template = Dialog<GotoShopPopup>(static (popup, card) =>
    {
        popup.picture = card.Icon(null, PictureSize);
        popup.picture.Rect.Pin(Align.Top, 0, -PictureAbove).Loose();
        card.Space(PictureSize - PictureAbove - 64);
        popup.labelTitle = card.Label(TextLook.PopupTitle);
        popup.labelInfo = card.Label(TextLook.QuietText);
        popup.gotoShopButton = card.Button("to_the_gems", popup.OnGotoShopButton, ButtonLook.Plain, icon: Icon.Of("Shop"), height: 200);
        popup.gotoShopButton.Object.Add<GoKey>();
        card.CloseButton(popup.OnCloseButton);
    });

    PriceCurrency kind;

    /// <summary>
    /// Tells the player that cash or gems are missing, in a popup that leads to the shop.
    /// If the shop can't be opened now, only a text appears above the button.
    /// </summary>
    public static void Refuse(Component button, PriceCurrency missing, string? textKey = null)
    {
        if (MenuViewShop.IsOpen && SceneReferences.UIDirector?.GetPopup<GotoShopPopup>() is { } popup) popup.Open(missing);
        else FloatingErrorText.Show(button, LocalizedUIText.GetString(textKey ?? WordsFor(missing)));
    }

    public static string WordsFor(PriceCurrency missing) => missing == PriceCurrency.CASH ? "ne_cash" : "ne_gems";

    void Open(PriceCurrency missing)
    {
        kind = missing;
        var isCash = missing == PriceCurrency.CASH;
        picture.Icon = Icon.Of(isCash ? "CashPile_3" : "GemPile_2");
        labelTitle.Text = LocalizedUIText.GetString(WordsFor(missing));
        labelInfo.Text = LocalizedUIText.GetString(isCash ? "visit_shop_more_cash" : "visit_shop_more_gems");
        gotoShopButton.GetInChildren<Label>()!.Text = LocalizedUIText.GetString(isCash ? "to_the_cash" : "to_the_gems");
        director.PrependPopup<GotoShopPopup>(hideOthers: false);
        (isCash ? SceneReferences.MenuSounds.getCashPopup : SceneReferences.MenuSounds.getGemsPopup)?.Play();
    }

    public void OnGotoShopButton() => MenuViewShop.Open(kind);

    public void OnCloseButton() => Hide(withAnimation: true);
}
