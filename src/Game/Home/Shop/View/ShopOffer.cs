/*
 * The common base of the shop's sections. Section builds the panel with its title and lets the
 * subclass fill it, and Setup, which subclasses extend, writes the current data. Recheck repeats
 * Setup with the same page, so Setup must be fit to run many times.
 */
namespace Game;

/// <summary>A part of the shop, updated each time the player enters.</summary>
public abstract class ShopOffer : Component
{
    const float TitleSize = 62, NodsApart = 0.075f;

    protected const float TitleInset = 40, Top = 62, Sides = 36, Foot = 36;

    /// <summary>
    /// Null until the first Setup, and until then Recheck does nothing.
    /// </summary>
    protected MenuViewShop? owner;

    public virtual void Setup(MenuViewShop view) => owner = view;

    public void Recheck()
    {
        if (owner != null) Setup(owner);
    }

    protected virtual void InitPrice() { }

    protected override void Enabled() => Purchaser.OnPurchaserInitialized += InitPrice;

    protected override void Disabled() => Purchaser.OnPurchaserInitialized -= InitPrice;

    /// <summary>Draws the player's eye to the cells. A player without a pointer can press the first of them at once.</summary>
    protected void Nod(List<ShopOfferCell> cells)
    {
        // The list must not be empty.
        GetInParents<KeyFocus>()?.PointTo(cells[0].button);
        // The nods run along the row: the fourth cell starts after 0.225 seconds.
        for (var i = 0; i < cells.Count; i++) cells[i].Nod(i * NodsApart);
    }

    protected static Template<T> Section<T>(string title, float height, Action<T, Rect> build) where T : ShopOffer, new() =>
        Recipe.Of<T>((offer, root) =>
    {
        root.Pin(Align.Top).Sized(0, height);
        root.Object.Add<PanelFace>();
        var name = root.Chip(LocalizedUIText.GetString(title));
        name.FontSize = TitleSize;
        name.Rect.Parent!.Pin(Align.TopLeft, TitleInset).Pivot = new(0, 0.5f);
        build(offer, root);
    });

    protected static Rect CellRow(Rect panel)
    {
        var row = panel.Row(Theme.CellGap).Stretch(Sides, Sides, Top, Foot).Filled();
        // The row keeps the size it was stretched to, and does not shrink to its cells.
        row.Object.Get<ContentFit>()!.IsEnabled = false;
        row.Object.Get<RowLayout>()!.Spreads = true;
        return row;
    }
}
