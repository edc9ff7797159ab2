/*
 * Draws one piece of goods: a ground, a picture, and below it an amount, rarity signs or a name.
 * ShowPile and the public Show both go through the private Show, which resets the shared elements,
 * and then add what is special to them. ShowName comes after one of these and replaces the amount.
 * FitPicture runs after each change of content or size.
 */
namespace Game;

/// <summary>Goods in the shop, with their picture and amount.</summary>
public sealed class ShopGoods : Component
{
    /// <summary>
    /// Lets a picture stand out over the sides of its cell by a tenth of the width in all.
    /// </summary>
    const float MostWidthShare = 1.1f;

    const float SignsHeight = 60, AmountHeight = 92, AboveWords = 62, AboveFoot = 20;

    static readonly TextLook nameLook = TextLook.Number with { Size = 42, Wraps = true };

    public GoodsGround ground = null!;

    public RarityGround rarity = null!;
    public Image picture = null!;
    public RaritySigns signs = null!;
    public Label amount = null!;

    public Rect doubled = null!;

    /// <summary>
    /// The size asked for, kept apart from the size in use, so that a picture made smaller in a
    /// narrow cell can grow again.
    /// </summary>
    float pictureSize;

    public static readonly Template<ShopGoods> Template = Recipe.Of<ShopGoods>((goods, root) =>
    {
        goods.ground = root.Cover().Object.Add<GoodsGround>();
        goods.rarity = root.Cover().Object.Add<RarityGround>();
        goods.picture = root.Icon(null, 1);
        goods.signs = root.Child().Sized(0, SignsHeight).Pin(Align.Bottom, 0, 16).Wide(20).Object.Add<RaritySigns>();
        goods.amount = root.Label(TextLook.Number with { Size = 76, LeastSize = 52 });
        // Otherwise the label would take its size from its text, not from the line below.
        goods.amount.Get<ContentFit>()!.IsEnabled = false;
        goods.amount.Rect.Sized(0, AmountHeight).Pin(Align.Bottom, 0, 4).Wide(12);

        goods.doubled = root.Row(gap: 0).Padded(16, 0).Pin(Align.TopRight, -14, -22);
        goods.doubled.Object.LocalEulerAngles = new(0, 0, -7);
        goods.doubled.Ground(Theme.MarkTop, Theme.MarkFoot, 24).Edged(Color.White, 5);
        goods.doubled.Label(new(Typeface.Loud, 54, Color.White), "×2");
        root.SizeChanged += goods.FitPicture;
    });

    public void ShowPile(Icon pile, float size, GoodsLook look, int count, bool isDoubled = false)
    {
        Show(pile, size, count, look, null);
        // Set after Show, which hides this mark and makes the amount white.
        doubled.Object.Active = isDoubled;
        amount.Color = isDoubled ? Theme.Power : Color.White;
    }

    public void Show(LootElement loot, float size)
    {
        var look = GoodsLook.Of(loot.type) ?? GoodsLook.Scrap;
        if (loot.weapon is { } weapon)
        {
            // The count of 0 makes Show hide the amount and bring up the signs, which are filled
            // in next.
            Show(Icon.Of(loot), size, 0, look, weapon.rarity);
            (signs.Rarity, signs.Lit) = (weapon.rarity, weapon.GetLimitBreakCount());
        }
        else Show(loot.type == LootType.CASH ? ShopCashOffers.PileOf(loot.amount) : Icon.Of(loot), size, loot.amount, look,
            loot.type == LootType.AGENT_CARDS ? loot.rarity : null);
    }

    /// <summary>Shows a name in place of the amount.</summary>
    public void ShowName(string name)
    {
        nameLook.Apply(amount);
        amount.Text = name;
        amount.Object.Active = true;
    }

    /// <summary>
    /// A rarity selects the RarityGround, and null the GoodsGround with its look. A count of 0
    /// shows the signs, a higher one the amount.
    /// </summary>
    void Show(Icon icon, float size, int count, GoodsLook look, Rarity? groundRarity)
    {
        (picture.Icon, pictureSize) = (icon, size);
        ground.Look = look;
        ground.IsEnabled = groundRarity == null;
        rarity.IsEnabled = groundRarity != null;
        // COMMON only fills the value while this ground is disabled.
        rarity.Rarity = groundRarity ?? Rarity.COMMON;
        signs.Object.Active = count == 0;
        amount.Object.Active = count > 0;
        doubled.Object.Active = false;
        (amount.Text, amount.Color) = (GameUtils.FormatGroupedNumber(count), Color.White);
        // Comes last, because it reads the new size and which words are active.
        FitPicture();
    }

    void FitPicture()
    {
        picture.Rect.Pin(Align.Bottom, 0, signs.Object.Active || amount.Object.Active ? AboveWords : AboveFoot);
        // Width and height are equal. A size of 352 in a cell 300 wide becomes 330.
        picture.Rect.Size = new(MathF.Min(pictureSize, this.Rect.Width * MostWidthShare));
    }
}
