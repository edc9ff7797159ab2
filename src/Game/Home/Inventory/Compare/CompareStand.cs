namespace Game;

/// <summary>Shows one of the two weapons that the player compares. The stronger one stands higher.</summary>
public sealed class CompareStand : Component
{
    const float Sides = 24, Rim = 7, StandHeight = 330, NameHeight = 116, RowHeight = 84, IconSize = 560, IconSinks = 110, MostTextWidth = 210;
    const float FlightSeconds = 0.45f, RiseSeconds = 0.35f, DropHeight = 260, DropSeconds = 0.25f, Higher = 80, SignSize = 44;

    public RarityGround background = null!;
    public RollingNumber power = null!;
    public Label level = null!;
    public RaritySigns rarityStars = null!;

    public Rect stand = null!;
    public Image weapon = null!;
    public Label title = null!;

    public Rect differences = null!;
    public Label labelPower = null!;
    public SignMark signPower = null!;
    public Label labelAttribute = null!;
    public SignMark signAttribute = null!;

    public static readonly Template<CompareStand> Template = Recipe.Of<CompareStand>((side, root) =>
    {
        side.background = root.Cover().Object.Add<RarityGround>();
        side.background.Corner = Theme.PanelCorner - 8;
        side.stand = root.Child("Stand").Pin(Align.Bottom, 0, Rim).Wide(Sides);
        side.stand.Height = StandHeight;
        var block = side.stand.Child().Stretch(20, 20, NameHeight / 2);
        block.Object.Add<WellFace>().Strength = 0.92f;
        // The weapon is added before its name, so that the name covers the lower part of a tall weapon.
        side.weapon = side.stand.Child().Sized(IconSize, IconSize).Pin(Align.Top, 0, IconSinks - IconSize).Icon(null, IconSize);
        var plate = side.stand.Child("Name").Pin(Align.Top).Wide();
        plate.Height = NameHeight;
        plate.Ground(ButtonLook.Quiet.Top, ButtonLook.Quiet.Foot, 40).Edged(ButtonLook.Quiet.Edge, 6);
        side.title = plate.Label(TextLook.Button with { Size = 70, LeastSize = 44 });
        side.title.Get<ContentFit>()!.IsEnabled = false;
        side.title.Rect.Stretch(20, 20);

        side.differences = side.stand.Column(gap: 0).Filled().Pin(Align.Top, 0, NameHeight + 10).Wide(40);
        (side.labelPower, side.signPower) = Row("compare_weapon");
        (side.labelAttribute, side.signAttribute) = Row("attribute_power");

        var numbers = root.Column(gap: 0, Align.Left).Pin(Align.TopLeft, 30, 16);
        side.power = numbers.Label(TextLook.BigNumber with { Size = 130, Color = Theme.Power }).Object.Add<RollingNumber>();
        var below = numbers.Row(gap: 16);
        side.level = below.Pair("lvl_short", TextLook.Number with { Color = Theme.Level });
        side.rarityStars = below.Child().Sized(260, 50).Object.Add<RaritySigns>();
        side.rarityStars.Radius = 22;

        (Label, SignMark) Row(string key)
        {
            var row = side.differences.Child().Sized(0, RowHeight);
            row.Text(key, TextLook.QuietText with { Size = 46 }).AtMost(MostTextWidth).Rect.Pin(Align.Left);
            var value = row.Row(gap: 10).Pin(Align.Right);
            return (value.Label(TextLook.Number with { Size = 54 }), value.Sign(Sign.Up, SignSize));
        }
    });

    public void Setup(ItemWeapon shown, bool animated)
    {
        var data = shown.GetWeaponData()!;
        background.Rarity = rarityStars.Rarity = shown.rarity;
        rarityStars.Lit = shown.GetLimitBreakCount();
        weapon.Icon = Icon.Of(data, shown.rarity);
        title.Text = data.GetWeaponTitle((int)shown.rarity);
        level.Text = $"{shown.itemLevel}";
        power.Set(shown.GetCombatPower(), animated);
    }

    /// <summary>The weapon flies onto the stand from the given position. If the position is null, the weapon drops from above.</summary>
    public void Land(Vector3? from)
    {
        Tween.Kill(weapon.Object);
        weapon.Rect.AnchoredPosition = new(0, DropHeight);
        if (from is { } place) weapon.Object.Position = place;
        weapon.Rect.AnchorTo(default, from == null ? DropSeconds : FlightSeconds).With(from == null ? Ease.InQuad : Ease.OutQuart)
            .OwnedBy(weapon.Object)
            .RealTime().Then(static () => SceneReferences.MenuSounds.compare?.Play(1));
    }

    public void ShowAlone()
    {
        differences.Object.Active = false;
        Rise(isStronger: false);
    }

    /// <summary>Shows how this weapon compares with the other one.</summary>
    /// <param name="byPower">above 0 if this weapon has more power, below 0 if it has less</param>
    /// <param name="power">the text for the difference in power</param>
    /// <param name="byBonus">above 0 if this weapon has better bonuses, below 0 if it has worse ones</param>
    /// <param name="bonus">the text for the difference in bonuses</param>
    public void ShowDifference(int byPower, string power, int byBonus, string bonus)
    {
        differences.Object.Active = true;
        (labelPower.Text, labelAttribute.Text) = (power, bonus);
        Mark(signPower, byPower);
        Mark(signAttribute, byBonus);
    }

    public void Rise(bool isStronger)
    {
        Tween.Kill(stand);
        Tween.Value(owner: stand, stand.Height, StandHeight + (isStronger ? Higher : 0), RiseSeconds, now => stand.Height = now)
            .With(Ease.OutBack).RealTime();
    }

    static void Mark(SignMark sign, int order)
    {
        sign.Object.Active = order != 0;
        (sign.Sign, sign.Color) = order > 0 ? (Sign.Up, Theme.Better) : (Sign.Down, Theme.Worse);
    }
}
