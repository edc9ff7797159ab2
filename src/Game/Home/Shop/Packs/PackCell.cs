/*
 * Shows one thing of a pack, which can be marked as recommended or chosen. The template makes an
 * empty shell, and then either Show or ShowWeapon fills it. Call one of them once per cell,
 * because they add parts to the visual and remove none. JumpOut animates the visual from the
 * parcel to its place, while the cell itself keeps its position in the layout.
 */
namespace Game;

/// <summary>One thing on the card of a pack. It jumps out of the parcel to its place.</summary>
public sealed class PackCell : Component
{
    const float CellWidth = 300, CellHeight = 308, PictureSize = 262, JumpSeconds = 0.55f, MoveSeconds = 0.3f, ChosenScale = 1.07f;

    const float WeaponWidth = 880, WeaponHeight = 500, WeaponCorner = 48, SignsWidth = 250;

    static readonly TextLook nameLook = TextLook.Button.Left with { Size = 88, Outline = 0.1f };

    /// <summary>
    /// Set by Show. ShowWeapon adds no button, so it stays null there.
    /// </summary>
    public Button button = null!;

    /// <summary>The part of the cell that jumps out of the parcel. It holds everything except the sign <see cref="recommended"/>.</summary>
    public Rect visual = null!;
    public FrameFace frame = null!;

    public Rect recommended = null!;

    /// <summary>
    /// Remembers the recommendation while the sign is hidden on a chosen cell, so that
    /// SetChosen(false) can bring it back.
    /// </summary>
    bool isRecommended;

    public static readonly Template<PackCell> Template = Recipe.Of<PackCell>(static (cell, root) =>
    {
        cell.visual = root.Cover();
        cell.frame = cell.visual.Cover(-10).Object.Add<FrameFace>();
        (cell.frame.Color, cell.frame.IsEnabled) = (Color.White, false);
        var word = root.Pill(TextLook.Small with { Size = 50 }, ButtonLook.Pay);
        word.Text = LocalizedUIText.GetString("useful_now");
        cell.recommended = word.Rect.Parent!.Pin(Align.Top);
        cell.recommended.Pivot = new(0.5f);
        cell.recommended.Object.Active = false;
    });

    public PackGood Good { get; private set; }

    public PackCell Show(PackGood good, float width)
    {
        Good = good;
        visual.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        // The goods are laid out at 300 by 308 and then scaled as a whole. A width of 450 gives a
        // scale of 1.5 and a height of 462.
        var scale = width / CellWidth;
        this.Rect.Sized(width, CellHeight * scale);
        var goods = visual.Part(ShopGoods.Template);
        good.Show(goods, PictureSize);
        goods.Rect.Pin(Align.Center).Sized(CellWidth, CellHeight);
        goods.Object.LocalScale = new(scale);
        button = visual.Object.Add<Button>().Calls(OnClick);
        // The template made the frame before the goods, so it has to be moved in front of them.
        frame.Object.MoveToFront();
        return this;
    }

    public PackCell ShowWeapon(ItemWeapon weapon)
    {
        Good = new(new LootElement { type = LootType.WEAPON, weapon = weapon, amount = 1 });
        this.Rect.Sized(WeaponWidth, WeaponHeight);
        var ground = visual.RarityCell(weapon.rarity, WeaponWidth, WeaponHeight);
        ground.Corner = WeaponCorner;
        var face = ground.Rect;
        face.Icon(Icon.Of(weapon.GetWeaponData()!, weapon.rarity), WeaponWidth).Rect.AnchoredPosition = new(30, 40);
        var signs = face.Child().Sized(SignsWidth, 68).Pin(Align.BottomRight, 24, 24).Object.Add<RaritySigns>();
        (signs.Rarity, signs.Radius) = (weapon.rarity, 34);
        var name = face.Label(nameLook, weapon.GetWeaponData()!.GetWeaponTitle((int)weapon.rarity));
        name.Get<ContentFit>()!.IsEnabled = false;
        // The name gets 880 - 250 - 40 = 590, which leaves the right corner to the rarity signs.
        name.Rect.Sized(WeaponWidth - SignsWidth - 40, 110).Pin(Align.BottomLeft, 30, 8);
        var level = face.Pair("lvl_short", TextLook.Number with { Size = 64, Color = Theme.Level });
        level.Text = $"{weapon.itemLevel}";
        level.Rect.Parent!.Pin(Align.TopLeft, 30, 14);
        return this;
    }

    public void OnClick() => Good.Tell();

    public void SetRecommended(bool isIt) => recommended.Object.Active = isRecommended = isIt;

    public void SetChosen(bool isIt)
    {
        frame.IsEnabled = isIt;
        recommended.Object.Active = isRecommended && !isIt;
        visual.ScaleTo(isIt ? ChosenScale : 1, 0.2f).With(Ease.OutBack).RealTime();
    }

    public void JumpOut(Rect parcel, float delay)
    {
        // Ends tweens of an earlier jump or choice, which would otherwise change the same scale
        // and position.
        Tween.Kill([visual, visual.Object]);
        visual.Object.LocalScale = default;
        // The start is set at once, not after the delay, so a waiting cell stays at the parcel
        // with scale 0.
        visual.AnchoredPosition = GetWayTo(parcel);
        visual.ScaleTo(1, JumpSeconds).After(delay).With(Theme.Spring).RealTime()
            .AtStart(static () => SceneReferences.MenuSounds.trippleOfferCellAppear?.Play());
        visual.AnchorTo(default, MoveSeconds).After(delay).With(Ease.OutBack).RealTime();
    }

    Vector2 GetWayTo(Rect parcel)
    {
        // The layout must be up to date before the positions are read below.
        this.Rect.Rebuild();
        // Only local positions are used here, because the card's scale may still be 0.
        Vector3 place = default;
        // Adds up positions from the cell to just below the parcel's parent, so the cell must be
        // somewhere under that parent. For a cell at (100, 50) in a grid at (0, -200) and a parcel
        // at (0, 300), the way is (-100, 450). Scales between them are not counted.
        for (var at = Object; at != null && at != parcel.Object.Parent; at = at.Parent) place += at.LocalPosition;
        var way = parcel.Object.LocalPosition - place;
        return new(way.X, way.Y);
    }
}
