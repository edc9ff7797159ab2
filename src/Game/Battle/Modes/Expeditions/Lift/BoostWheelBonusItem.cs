/*
 * Draws a card for a won boost, in two parts. BoostWheelBonusItem builds its layout in Template
 * and fills in texts, icon and signs, while BonusFace paints the background from Look, IsNext,
 * HasRays and Light. A card starts with SetEmpty, is marked by SetSelected while it waits, then
 * gets Setup followed by AnimateTransition. Look decides between the two faces: null paints the
 * empty one, and ShowBoost clears it when it hides the parts of a boost.
 */
namespace Game;

/// <summary>A card with a boost that the player has won. Without a boost, the card shows a question mark.</summary>
public sealed class BoostWheelBonusItem : Component
{
    public const float Height = 262;

    const float SignRadius = 24, FlashSeconds = 0.25f;

    static readonly (float WordsLeft, float IconSize) wide = (280, 224), narrow = (196, 172);

    public BonusFace bg = null!;
    public Image icon = null!;
    public Label emptyText = null!;
    public Label title = null!;
    public Label description = null!;
    public RaritySigns signs = null!;

    public Image bgActive = null!;

    public static readonly Template<BoostWheelBonusItem> Template = Recipe.Of<BoostWheelBonusItem>((card, root) =>
    {
        root.Pin(Align.Center).Sized(0, Height);
        card.bg = root.Cover().Object.Add<BonusFace>();
        card.emptyText = root.Label(TextLook.BigNumber with { Size = 150, Color = Theme.Quiet.WithAlpha(0.55f), Outline = 0 }, "?");
        card.icon = root.Icon(null, wide.IconSize);
        card.title = Line(new(Typeface.Loud, 82, Color.White, 0.1f) { LeastSize = 50 });
        card.description = Line(TextLook.Number with { LeastSize = 40 });
        card.signs = root.Child().Sized(300, 50).Object.Add<RaritySigns>();
        card.signs.Radius = SignRadius;
        card.bgActive = root.Cover().Object.Add<Image>();
        (card.bgActive.Corner, card.bgActive.TakesPointer) = (BonusFace.Corner, false);
        card.bgActive.Object.Active = false;
        root.Fit(1800, wide: _ => card.Place(wide.WordsLeft, wide.IconSize), narrow: _ => card.Place(narrow.WordsLeft, narrow.IconSize));

        Label Line(TextLook look)
        {
            var line = root.Label(look.Left);
            // Place sets the size of these lines, so their own fitting is off.
            line.Get<ContentFit>()!.IsEnabled = false;
            return line;
        }
    });

    void Place(float wordsLeft, float iconSize)
    {
        // The icon and the light behind it share a centre: in the wide layout the icon starts at
        // (280 - 224) / 2 + 10 = 38 and its middle is at 38 + 112 = 150, which equals Light at 280
        // / 2 + 10. Change both together.
        icon.Rect.Sized(iconSize, iconSize).Pin(Align.Left, (wordsLeft - iconSize) / 2 + 10);
        bg.Light = wordsLeft / 2 + 10;
        title.Rect.Stretch(wordsLeft, 24, 22, Height - 122);
        description.Rect.Stretch(wordsLeft, 24, 112, Height - 192);
        signs.Rect.Pin(Align.BottomLeft, wordsLeft, 16);
    }

    public void SetEmpty() => ShowBoost(false);

    public void SetSelected(bool isSelected) => bg.IsNext = isSelected;

    public void Setup(BoostReference.BoostSlot slot)
    {
        var look = BoostLook.Of(slot.rarity);
        ShowBoost(true);
        (bg.Look, bg.HasRays) = (look, slot.rarity >= BoostLook.Best);
        icon.Icon = Icon.Of(Database.Reference.boostRef.GetConfig(slot.type).icon);
        (title.Text, description.Text) = (BoostWheel.GetBoostTitle(slot.type), BoostWheel.GetBoostDescription(slot));
        (title.Outline, description.Outline) = (look.Line, look.Line);
        signs.Rarity = BoostLook.GetSigns(slot.rarity);
        signs.Rect.Width = signs.PreferredWidth;
    }

    public void AnimateTransition()
    {
        // The white cover hides the swap from question mark to boost, then fades out in a quarter
        // of a second while the icon settles over half a second.
        bgActive.Object.Active = true;
        bgActive.Color = Color.White;
        bgActive.FadeTo(0, FlashSeconds).RealTime().Then(() => bgActive.Object.Active = false);
        icon.Object.SettleFrom(1.6f, 2 * FlashSeconds);
        SceneReferences.Sounds.wheelSpinRewardPart2?.Play();
    }

    void ShowBoost(bool isThere)
    {
        emptyText.Object.Active = !isThere;
        foreach (var part in (Component[])[icon, title, description, signs]) part.Object.Active = isThere;
        // Without a Look, BonusFace paints the empty face; with a boost, Setup sets it right after
        // this call.
        if (!isThere) bg.Look = null;
    }
}

public sealed class BonusFace : Graphic
{
    public const float Corner = 52;

    const float NextWidth = 10, BreathsASecond = 0.9f;

    static readonly Color next = Color.Hex("#FFE27A"), shine = Color.Hex("#FFB8EC");

    /// <summary>The colours of the boost on the card. Null while the card is empty.</summary>
    public BoostLook? Look;

    /// <summary>Whether the next boost that the player wins comes onto this card.</summary>
    public bool IsNext;
    public bool HasRays;

    /// <summary>The distance from the card's left edge to the middle of the light behind the icon.</summary>
    public float Light;

    public BonusFace() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        if (Look == null)
        {
            painter.Box(default, size, Tone(Theme.WellTop.WithAlpha(0.85f)), Tone(Theme.WellFoot.WithAlpha(0.85f)), Corner,
                Tone(IsNext ? next : Theme.WellEdge), IsNext ? NextWidth : 6);
            if (!IsNext) return;
            // Swings between 0 and 1, 0.9 times a second, so the glow's alpha goes from 0.12 to
            // 0.24.
            var breath = 0.5f + 0.5f * MathF.Sin(Time.RealNow * BreathsASecond * MathF.Tau);
            painter.Glow(default, size.X * 0.42f, Tone(next.WithAlpha(0.12f + 0.12f * breath)));
            return;
        }
        // Lies under the card and reaches 20 units past each side, so it shows as a soft halo.
        if (HasRays) painter.Add(Quad.Box(Matrix3x2.Identity, size + new Vector2(40), Tone(shine.WithAlpha(0.9f)), Corner + 28) with { Soft = 45 });
        // Shadow takes a strength instead of a toned colour, so the card's own alpha is multiplied
        // in here to let it fade along.
        painter.Shadow(size, Corner, 14, 0.5f * Color.A);
        painter.Box(default, size, Tone(Look.Deep), Tone(Look.Light), Corner);
        // The painter's origin is the middle of the card, while Light counts from the left edge:
        // on a card 600 wide, 150 becomes -150.
        var picture = new Vector2(-size.X / 2 + Light, 0);
        if (HasRays)
            painter.Add(new Quad
            {
                Shape = QuadShape.Rays, Place = Matrix3x2.CreateTranslation(picture), Size = new(1500), Count = 14, Share = 0.4f,
                Top = Tone(Color.White.WithAlpha(0.4f)), Foot = Tone(Color.White.WithAlpha(0.4f)),
                Mask = painter.Clip(-size / 2 + new Vector2(5), size / 2 - new Vector2(5), Corner - 4),
            });
        painter.Glow(picture, 190, Tone(Color.White.WithAlpha(0.5f)));
        // The frame has a clear fill and comes last, so rays and glow don't paint over it.
        painter.Box(default, size, Color.Clear, Color.Clear, Corner, Tone(Color.Lerp(Look.Light, Color.White, 0.55f)), 8);
    }
}
