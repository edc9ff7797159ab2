/*
 * Shows one special reward inside the row of ShopChestInfoPopup. Template builds the layers, Setup
 * fills them from a Special, and Fit sizes the picture to the room that is left. Fit runs after
 * each Setup and whenever the cell's size changes, since the row decides the width.
 */
namespace Game;

/// <summary>Shows one of the special rewards of a chest in the shop, with a tick when the player has won it.</summary>
public sealed class ShopChestInfoLootElementCell : Component
{
    /// <summary>
    /// Title may be empty, as it is for weapon parts; Fit then gives the title's room to the
    /// picture.
    /// </summary>
    public readonly record struct Special(Icon Picture, Rarity Rarity, string Title, bool IsWon);

    const float TitleHeight = 84, SignsHeight = 56, LargeHeight = 540, SmallHeight = 340;

    public RarityGround background = null!;
    public Image picture = null!;
    public RaritySigns signs = null!;
    public Label title = null!;
    public Label chance = null!;
    public Rect blockCollected = null!;

    public static readonly Template<ShopChestInfoLootElementCell> Template = Recipe.Of<ShopChestInfoLootElementCell>((cell, root) =>
    {
        root.Pin(Align.Center);
        cell.background = root.Cover().Object.Add<RarityGround>();
        // The size of 1 is only provisional, because Fit sets the real one.
        cell.picture = root.Icon(null, 1);
        cell.signs = root.Child().Sized(0, SignsHeight).Pin(Align.Bottom, 0, 14).Wide(14).Object.Add<RaritySigns>();
        cell.title = root.Label(TextLook.Button with { Size = 62, LeastSize = 48 });
        cell.title.Get<ContentFit>()!.IsEnabled = false;
        cell.title.Rect.Sized(0, TitleHeight).Pin(Align.Bottom, 0, SignsHeight + 10).Wide(14);
        cell.chance = root.Label(TextLook.Number with { Size = 56 });
        cell.chance.Rect.Pin(Align.TopLeft, 18, 10);
        cell.blockCollected = root.Cover();
        cell.blockCollected.Ground(Theme.Ink.WithAlpha(0.5f), Theme.CellCorner);
        cell.blockCollected.Tick(150).Pin(Align.Center);
        root.SizeChanged += cell.Fit;
    });

    public void Setup(Special special, string chanceText, bool isAlone)
    {
        // The width of 0 leaves the row to share out its space. A lone special is 540 high instead
        // of 340.
        this.Rect.Sized(0, isAlone ? LargeHeight : SmallHeight);
        chance.Text = chanceText;
        (background.Rarity, signs.Rarity) = (special.Rarity, special.Rarity);
        (picture.Icon, title.Text) = (special.Picture, special.Title);
        (blockCollected.Object.Active, title.Object.Active) = (special.IsWon, !special.IsWon);
        Fit();
    }

    /// <summary>
    /// Keeps the picture square and centred above the title and signs. In a cell 540 high with a
    /// title, below is 56 + 84 = 140, so the picture is at most 400 and moves up by 70. Without a
    /// title the limit is 484.
    /// </summary>
    void Fit()
    {
        var below = SignsHeight + (title.Text.Length > 0 ? TitleHeight : 0);
        picture.Rect.Size = new(MathF.Min(this.Rect.Width, this.Rect.Height - below));
        picture.Rect.AnchoredPosition = new(0, below / 2);
    }
}
