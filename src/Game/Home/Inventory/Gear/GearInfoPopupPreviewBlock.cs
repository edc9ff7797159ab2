/*
 * Draws the head of the gear card: the names on top, a large model that the player can turn by
 * dragging, and beside it the active agent with the gear on. Both models are built at one fixed
 * size, and Fit scales them whenever the picture changes its size. Setup fills in the texts, the
 * rarity and the models, and can be called again for other gear.
 */
namespace Game;

/// <summary>Shows a piece of gear, and the agent wearing it.</summary>
public sealed class GearInfoPopupPreviewBlock : Component
{
    const float PowerHeight = 120, Sides = 40, NamesHeight = 310, DegreesPerUnit = 0.3f, CloseWidth = 110;

    /// <summary>
    /// `SeenOfPerson` and `RoomForHat` are shares of the person's height. `WidestPerson` and
    /// `PersonAside` are shares of the picture's width.
    /// </summary>
    const float SeenOfPerson = 0.5f, RoomForHat = 0.15f, WidestPerson = 1.1f, PersonAside = -0.26f, PersonTurned = -14;

    const float BuiltSize = 600;

    public Label title = null!;

    /// <summary>Names the gear's rarity, its slot and its rarest bonus.</summary>
    public Label labelCategory = null!;

    public Image iconCategory = null!;
    public RaritySigns rarityStars = null!;
    public RarityGround background = null!;

    /// <summary>
    /// Holds the agent's figure, which ShowWearer builds anew for each piece of gear.
    /// </summary>
    public Rect wearer = null!;

    /// <summary>
    /// Takes the drags, and its shorter side decides how large the gear is.
    /// </summary>
    public Rect gearFitRect = null!;

    /// <summary>
    /// Holds the model of the gear. Drags turn it, and Fit scales it.
    /// </summary>
    public Rect gearParent = null!;

    public Label labelTotalBonus = null!;
    public SceneObject onDuty = null!;

    public static readonly Template<GearInfoPopupPreviewBlock> Template = Recipe.Of<GearInfoPopupPreviewBlock>((block, root) =>
    {
        // Ends 60 above the foot of the block, so the pill with the total bonus, pinned to that
        // foot, overlaps the picture's edge.
        var picture = root.Child("Picture").Stretch(bottom: PowerHeight / 2);
        block.background = picture.Cover().Object.Add<RarityGround>();
        block.background.Corner = Theme.PopupCorner;
        var inside = picture.Cover(6);
        inside.Object.Add<Mask>().Corner = Theme.PopupCorner - 6;
        block.wearer = inside.Child().Pin(Align.Bottom).Sized(1, 1);

        // Covers the right half of the picture, moved 20 to the left, from 70 above the foot to
        // 270 below the top.
        block.gearFitRect = inside.Child();
        (block.gearFitRect.AnchorMin, block.gearFitRect.AnchorMax) = (new(0.5f, 0), Vector2.One);
        (block.gearFitRect.OffsetMin, block.gearFitRect.OffsetMax) = (new(-20, 70), new(-20, 40 - NamesHeight));
        // Catches drags, which turn the piece of gear.
        block.gearFitRect.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        block.gearParent = block.gearFitRect.Child().Sized(BuiltSize, BuiltSize);
        var turning = block.gearFitRect.Object.Add<UIRotatingElement>();
        turning.target = block.gearParent.Object;
        turning.allowHorizontal = true;
        turning.rotationSpeed = DegreesPerUnit;

        inside.SizeChanged += () => block.Fit(inside.Size);

        var names = picture.Column(gap: 6).Pin(Align.Top, 0, 40).Wide(CloseWidth);
        block.title = names.Label(TextLook.PopupTitle with { LeastSize = 80 });
        var category = names.Row(gap: 14);
        block.iconCategory = category.Icon(null, 70);
        block.iconCategory.Flat = 1;
        block.labelCategory = category.Label(TextLook.Small with { Size = 60 });
        block.rarityStars = names.Child().Sized(700, 66).Object.Add<RaritySigns>();

        var worn = picture.Pill(TextLook.Small with { Size = 56 }, ButtonLook.Gems);
        worn.Text = LocalizedUIText.GetString("worn");
        block.onDuty = worn.Rect.Parent!.Pin(Align.BottomRight, Sides, 40).Object;
        block.labelTotalBonus = root.Pill(TextLook.BigNumber with { Size = 84 });
        block.labelTotalBonus.Rect.Parent!.Pin(Align.Bottom);
    });

    public void Setup(ItemGear gear)
    {
        // Gear without data leaves the block as it was.
        if (gear.GetGearData() is not { } data) return;
        title.Text = data.title;
        labelCategory.Text = Describe(gear);
        iconCategory.Icon = Icon.Of(data.category);
        background.Rarity = rarityStars.Rarity = gear.rarity;
        labelTotalBonus.Text =
            $"{LocalizedUIText.GetString("cp_short")} <color={GameUtils.ColorPalette.HighlightColor}>+{gear.GetCpMultiplier():0.0}%</color>";
        onDuty.Active = ItemController.Instance!.equipment.IsGearInActiveLoadout(gear);
        ShowWearer(data);
        GameUtils.ShowGearPreview(data, gearParent, gearParent);
    }

    /// <summary>
    /// The gear must have data, which Setup checks before it calls this.
    /// </summary>
    public static string Describe(ItemGear gear)
    {
        // Without bonuses this is null, and the quoted name is left out. Among equally rare
        // bonuses the first one wins.
        var rarest = (gear.bonuses ?? []).MaxBy(static bonus => bonus.rarity);
        return $"{GameUtils.GetRarityName(gear.rarity)} • {GearUtils.GetCategoryTitle(gear.GetGearData()!.category)}"
            + (rarest == null ? "" : $" “{GearUtils.GetBonusTitle(rarest.id)}”");
    }

    void ShowWearer(GearData data)
    {
        // Removes the last figure first, or each call would add another one on top of it.
        wearer.Object.DestroyChildrenImmediate();
        // Without an active agent, or without data for the agent's skin, the figure gets the
        // VANGUARD look.
        var look = ItemController.Instance!.equipment.GetActiveAgent()?.GetSkinData()?.look ?? nameof(AgentId.VANGUARD);
        var figure = wearer.Person(look, "HandsOnHips", BuiltSize, PersonTurned);
        // A gadget is a drone, which the agent does not wear. The large preview already shows the drone.
        if (data.category != GearCategory.GADGET) WornGear.Put(data, figure, GameUtils.PreviewDetail).SetLayerRecursively(Visual.CanvasLayer);
        wearer.Object.Wake();
    }

    void Fit(Vector2 picture)
    {
        var room = picture.Y - NamesHeight;
        // The height is limited by the room below the names and by the width. A picture of 1000 by
        // 960 leaves a room of 650, so the height is the smaller of 650 / 0.65 = 1000 and 1100.
        var height = MathF.Min(room / (SeenOfPerson + RoomForHat), picture.X * WidestPerson);
        // Keeps the room for a hat just below the names and lets the legs run out of the picture,
        // where the mask cuts them. In the same example the figure stands at 650 - 1150 = -500, so
        // its lower half is hidden.
        wearer.AnchoredPosition = new(picture.X * PersonAside, room - height * (1 + RoomForHat));
        wearer.Object.LocalScale = new(height / BuiltSize);
        // The shorter side counts, so the gear fits both ways: an area of 300 by 450 gives a scale
        // of 300 / 600 = 0.5.
        gearParent.Object.LocalScale = new(MathF.Min(gearFitRect.Width, gearFitRect.Height) / BuiltSize);
    }
}
