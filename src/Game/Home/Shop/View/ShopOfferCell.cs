/*
 * Joins goods, a price and a button into one cell of the shop. The template builds the parts, the
 * sections fill goods and price, and SetState switches between an offer, a gift and a taken offer.
 * Arrive and Nod animate the scale of the same object, so each first ends the tweens that it owns.
 */
namespace Game;

/// <summary>An offer with its price, or with a tick if the player has taken it.</summary>
public sealed class ShopOfferCell : Component
{
    const float PriceHeight = 124, PriceGap = 16, PriceSize = 74, TickSize = 170, HaloWidth = 50;

    const float ArrivesFrom = 1.25f, ArriveSeconds = 0.3f, FadeSeconds = 0.2f, NodScale = 1.25f, NodUp = 0.05f, NodDown = 0.45f;

    public Button button = null!;
    public ShopGoods goods = null!;
    public PriceTag price = null!;

    public Image halo = null!;

    public Rect taken = null!;
    public Label yours = null!;

    public static readonly Template<ShopOfferCell> Template = Recipe.Of<ShopOfferCell>((cell, root) =>
    {
        root.Object.Add<CanvasGroup>();
        // The image can't be seen, but gives the whole cell an area to press.
        root.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        cell.button = root.Object.Add<Button>();
        root.Object.Add<UIButtonScaleAnim>().scaleTo = 0.95f;
        cell.halo = root.Cover(-8).Object.Add<Image>();
        cell.halo.Color = Theme.Present;
        cell.halo.Corner = HaloWidth;
        cell.halo.Soft = HaloWidth;
        // The halo reaches 8 beyond the cell and must not catch presses there.
        cell.halo.TakesPointer = false;

        cell.goods = root.Part(ShopGoods.Template);
        // Leaves 140 free at the bottom for the price and the gap above it.
        cell.goods.Rect.Stretch(bottom: PriceHeight + PriceGap);
        cell.taken = cell.goods.Rect.Cover();
        cell.taken.Ground(Theme.Ink.WithAlpha(0.5f), Theme.CellCorner);
        cell.taken.Tick(TickSize).Pin(Align.Center);

        var foot = root.Row(gap: 6).Pin(Align.Bottom).Wide().Padded(12, 0);
        foot.Object.Get<ContentFit>()!.IsEnabled = false;
        foot.Height = PriceHeight;
        foot.Object.Add<ButtonFace>();
        cell.price = PriceTag.AddTo(foot, PriceSize);
        cell.yours = root.Text("yours", TextLook.Button with { Size = 72, Color = Theme.Quiet });
        cell.yours.Rect.Pin(Align.Bottom, 0, 20);
        cell.SetState(isPresent: false, isTaken: false);
    });

    /// <param name="isPresent">whether the offer is a free gift</param>
    public void SetState(bool isPresent, bool isTaken)
    {
        halo.Object.Active = isPresent && !isTaken;
        // The tick over the goods and the word in place of the price appear together.
        taken.Object.Active = yours.Object.Active = isTaken;
        price.Object.Active = button.Interactable = !isTaken;
    }

    public void Arrive(float delay)
    {
        var group = Get<CanvasGroup>()!;
        // The fade belongs to the group and the scaling to the object, so both owners have to be
        // cleared.
        Tween.Kill(group, Object);
        (group.Alpha, Object.LocalScale) = (0, new(ArrivesFrom));
        // The cell is already transparent and enlarged during the delay, so it stays hidden until
        // its turn. The sound waits for the same moment.
        group.FadeTo(1, FadeSeconds).After(delay).RealTime().AtStart(static () => SceneReferences.MenuSounds.chestCountCards?.Play());
        Object.ScaleTo(1, ArriveSeconds).After(delay).With(Ease.OutBack).RealTime();
    }

    public void Nod(float delay)
    {
        Tween.Kill(Object);
        // An animation cut short may have left another scale. A fade begun by Arrive goes on,
        // since only the object's tweens were ended.
        Object.LocalScale = new(1);
        Tween.Sequence(owner: Object).Wait(delay).Append(Object.ScaleTo(NodScale, NodUp)).Append(Object.ScaleTo(1, NodDown).With(Ease.OutBack))
            .RealTime();
    }
}
