namespace Game;

/// <summary>The large card that shows a reward as it leaves the chest.</summary>
public sealed class MenuChestCardDrop : Component
{
    public const float Width = 630, Height = 820;

    const float FlightSeconds = 0.35f, ArrivalSeconds = 0.17f;

    const float Corner = 56, GlowSeconds = 0.5f, SmallAtFirst = 0.12f, Lean = 6, BandHeight = 220;

    const float IconSize = 455, WeaponIconBelowMiddle = 10, OtherIconAboveMiddle = 35;

    static readonly TextLook titleLook = TextLook.Button with { Size = 92, LeastSize = 48 };

    public Image glow = null!;
    public Image background = null!;
    public RaysGround rays = null!;
    public Image icon = null!;
    public Label rarityName = null!;
    public RaritySigns weaponStars = null!;
    public Label title = null!;
    public Label amount = null!;
    public Rect weaponNumbers = null!;
    public Image light = null!;
    public Label labelWeaponCP = null!;
    public Label labelWeaponLvl = null!;

    bool leansLeft;

    public static readonly Template<MenuChestCardDrop> Template = Recipe.Of<MenuChestCardDrop>((card, root) =>
    {
        root.Pin(Align.Center).Sized(Width, Height);
        card.glow = root.Child().Sized(Width * 2.4f, Height * 1.9f).Object.Add<Image>();
        (card.glow.Shape, card.glow.TakesPointer) = (QuadShape.Glow, false);
        card.background = root.Cover().Object.Add<Image>();
        card.background.Corner = Corner;
        card.background.EdgeWidth = 13;
        card.background.TakesPointer = false;
        var inside = root.Cover(12);
        inside.Object.Add<Mask>().Corner = Corner - 12;
        card.rays = inside.Rays(Height * 1.5f);
        var band = inside.Child().Pin(Align.Bottom).Wide();
        band.Height = BandHeight;
        band.Ground(Theme.Ink.WithAlpha(0.28f), Theme.Ink.WithAlpha(0.5f));

        card.icon = root.Icon(null, IconSize);
        card.rarityName = root.Label(TextLook.Button with { Size = 72 });
        card.rarityName.Get<ContentFit>()!.IsEnabled = false;
        card.rarityName.Rect.Pin(Align.Top, 0, 34).Wide(50).Height = 100;
        card.weaponStars = root.Child().Sized(Width - 80, 80).Pin(Align.Bottom, 0, BandHeight - 76).Object.Add<RaritySigns>();
        card.weaponStars.Radius = 38;
        card.title = root.Label(titleLook);
        card.title.Get<ContentFit>()!.IsEnabled = false;
        card.title.Rect.Pin(Align.Bottom, 0, 34).Wide(36).Height = 110;
        card.weaponNumbers = root.Row(gap: 44).Pin(Align.Top, 0, 150);
        card.labelWeaponCP = card.weaponNumbers.Label(TextLook.Number with { Size = 58, Color = Theme.Power });
        card.labelWeaponLvl = card.weaponNumbers.Pair("lvl_short", TextLook.Number with { Size = 58, Color = Theme.Level });
        card.amount = root.Label(TextLook.BigNumber with { Size = 160 });
        card.amount.Rect.Pin(Align.Bottom, 0, 30);
        card.light = root.Cover().Object.Add<Image>();
        (card.light.Corner, card.light.TakesPointer) = (Corner, false);
    });

    public LootElement Element { get; private set; }

    public bool IsCurrentlySpecial { get; private set; }

    /// <summary>
    /// Becomes true halfway through the card's flight. From then on, a tap deals the next card.
    /// For a rare card it stays false, and a tap deals the next card only after the whole flight.
    /// </summary>
    public bool HasArrived { get; private set; }

    public static bool CanShow(LootElement reward) => GetRarity(reward) != null || GoodsLook.Of(reward.type) != null;

    public static Color ColorOf(LootElement reward) =>
        GetRarity(reward) is { } rarity ? RarityLook.Of(rarity).Light : GoodsLook.Of(reward.type)!.Light;

    static Rarity? GetRarity(LootElement reward) => reward.type switch
    {
        LootType.WEAPON => reward.weapon!.rarity,
        LootType.GEAR => reward.gear!.rarity,
        LootType.WEAPON_PARTS => reward.wpIdentifier.rarity,
        _ => null,
    };

    public void SetupCard(LootElement reward)
    {
        Element = reward;
        var rarity = GetRarity(reward);
        var (light, deep) = rarity is { } of ? (RarityLook.Of(of).Light, RarityLook.Of(of).Deep)
            : (GoodsLook.Of(reward.type)!.Light, GoodsLook.Of(reward.type)!.Deep);
        background.Color = deep;
        background.Foot = light;
        background.Edge = Color.Lerp(light, Color.White, 0.72f);
        glow.Color = light;
        rays.Color = Color.White.WithAlpha(rarity >= Rarity.EXCEPTIONAL ? 0.3f : 0.12f);
        icon.Icon = Icon.Of(reward);

        var isWeapon = reward.type == LootType.WEAPON;
        icon.Rect.AnchoredPosition = new(0, isWeapon ? -WeaponIconBelowMiddle : OtherIconAboveMiddle);

        var isItem = isWeapon || reward.type == LootType.GEAR;
        rarityName.Text = isItem ? GameUtils.GetRarityName(rarity!.Value) : reward.GetTitle();
        title.Text = isItem ? reward.GetTitle() : "";
        amount.Text = isItem ? "" : GameUtils.FormatGroupedNumber(reward.amount);
        weaponStars.Object.Active = isItem;
        weaponNumbers.Object.Active = isWeapon;
        if (isItem) weaponStars.Rarity = rarity!.Value;
        if (reward.weapon is not { } weapon) return;
        weaponStars.Lit = weapon.GetLimitBreakCount();
        labelWeaponCP.Text = GameUtils.FormatShortNumber(weapon.GetCombatPower());
        labelWeaponLvl.Text = $"{weapon.itemLevel}";
    }

    public Tween Play(LootElement reward, Vector2 from, bool isSpecial)
    {
        SetupCard(reward);
        (IsCurrentlySpecial, HasArrived) = (isSpecial, false);
        Object.Active = true;
        Tween.Kill([Object, glow, light]);
        light.Color = Color.White.WithAlpha(isSpecial ? 1 : 0);
        light.FadeTo(0, GlowSeconds).With(Ease.InQuad).RealTime();
        var at = this.Rect;
        at.AnchoredPosition = from;
        Object.LocalScale = new(SmallAtFirst);
        Object.LocalEulerAngles = new(0, 0, leansLeft ? 30 : -30);
        leansLeft = !leansLeft;
        glow.Color = glow.Color.WithAlpha(isSpecial ? 1 : 0.35f);
        if (isSpecial) glow.FadeTo(0.55f, GlowSeconds).BackAndForth().RealTime();
        return Tween.Sequence(owner: Object)
            .Append(at.AnchorTo(Vector2.Zero, FlightSeconds).With(Ease.OutBack))
            .Join(Object.ScaleTo(1, FlightSeconds).With(Ease.OutBack))
            .Join(Object.TurnLocalTo(new(0, 0, leansLeft ? Lean : -Lean), FlightSeconds).With(Ease.OutBack))
            .Call(ArrivalSeconds, () => HasArrived = !isSpecial).RealTime();
    }

    public void Hide()
    {
        Tween.Kill([Object, glow, light]);
        Object.Active = HasArrived = false;
    }
}
