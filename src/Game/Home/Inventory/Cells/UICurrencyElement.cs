namespace Game;

/// <summary>Shows an amount of money, materials or other goods, but no agents, weapons or gear.</summary>
public sealed class UICurrencyElement : LootCell
{
    const float IconSize = 214, Sides = 8, AmountHeight = 92;

    /// <summary>The background of everything except weapon parts.</summary>
    public GoodsGround goods = null!;

    /// <summary>The background of weapon parts, in the colours of their rarity.</summary>
    public RarityGround rarity = null!;
    public Image icon = null!;
    public Label amount = null!;

    public static readonly Template<UICurrencyElement> Template = Recipe.Of<UICurrencyElement>((cell, root) =>
    {
        root.Pin(Align.Center).Sized(Width, Height);
        cell.goods = root.Cover().Object.Add<GoodsGround>();
        cell.rarity = root.Cover().Object.Add<RarityGround>();
        cell.icon = root.Icon(null, IconSize);
        cell.amount = root.Label(TextLook.Number with { Size = 72, LeastSize = 44, Outline = 0.135f });
        cell.amount.Get<ContentFit>()!.IsEnabled = false;
        cell.amount.Rect.Sized(Width - 2 * Sides, AmountHeight).Pin(Align.Bottom, 0, 12);
        cell.amountBlocks = [cell.amount.Object];
    });

    public LootElement Element { get; private set; }

    public void Setup(LootElement element)
    {
        Element = element;
        var look = GoodsLook.Of(element.type);
        Object.Active = look != null;
        if (look == null)
        {
            Log.Error($"UICurrencyElement LootElement.Type ({element.type}) unsupported.");
            return;
        }
        var isMadeInRarities = element.type == LootType.WEAPON_PARTS;
        (goods.Look, rarity.Rarity) = (look, element.wpIdentifier.rarity);
        (goods.IsEnabled, rarity.IsEnabled) = (!isMadeInRarities, isMadeInRarities);
        icon.Icon = Icon.Of(element);
        amount.WriteNumber(element.amount);
        SetAmountShown(true);
    }

    public void Setup(GoodsLook look, Icon picture, int count)
    {
        goods.Look = look;
        goods.IsEnabled = true;
        rarity.IsEnabled = false;
        icon.Icon = picture;
        amount.WriteNumber(count);
        SetAmountShown(count > 1);
    }

    /// <summary>Shows or hides the amount. The amount of a single agent shard is always hidden.</summary>
    public override void SetAmountShown(bool shown)
    {
        base.SetAmountShown(shown && Element is not { type: LootType.AGENT_SHARDS, amount: <= 1 });
        icon.Rect.AnchoredPosition = new(0, amount.Object.Active ? Height * 0.08f : 0);
    }
}
