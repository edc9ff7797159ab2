/*
 * Shows one outfit as a small posing figure on a ground in its rarity, with a price, a frame and a
 * tick laid over it. Setup fills in what depends on the outfit alone, and UpdateState switches the
 * marks whenever the player's choice or possessions change. The cell decides nothing itself: a
 * click goes to the owning cover, which then updates all cells.
 */
namespace Game;

/// <summary>An outfit, worn by a posing agent. The first tap tries it on, the second one selects it.</summary>
public sealed class AgentSkinCell : Component
{
    public const float Height = 346;

    // Shows the figure down to the knees.
    const float FigureHeight = 410, FigureFeet = -112;
    const float FootHeight = 120, PriceIcon = 64, Rim = 7;

    public RarityGround background = null!;
    public UIPlayerPreview preview = null!;

    /// <summary>This frame shows that the player is trying on the outfit.</summary>
    public FrameFace activeOverlay = null!;

    /// <summary>This tick shows that the outfit is selected.</summary>
    public Rect selectedOverlays = null!;

    public Rect lockedOverlay = null!;
    public Image priceIcon = null!;
    public Label labelPrice = null!;

    AgentPanelSkinsCover owner = null!;

    /// <summary>
    /// The cover compares this with the outfit being tried, to find and mark the right cell.
    /// </summary>
    public SkinData Skin { get; private set; } = null!;

    public static readonly Template<AgentSkinCell> Template = Recipe.Of<AgentSkinCell>((cell, root) =>
    {
        cell.background = root.Cover().Object.Add<RarityGround>();
        cell.background.Object.Add<Button>().Calls(cell.OnClicked);
        var face = cell.background.Rect;
        var window = face.Cover(Rim);
        // The window lies inside the ground by Rim, so its corner is smaller by the same amount
        // and the two curves run side by side. The mask cuts off the figure at the window's edge.
        window.Object.Add<Mask>().Corner = Theme.CellCorner - Rim;
        cell.preview = window.Child().Pin(Align.Bottom, 0, FigureFeet).Agent(FigureHeight);

        cell.lockedOverlay = face.Child().Stretch();
        ItemFoot.AddTo(cell.lockedOverlay, FootHeight);
        var price = cell.lockedOverlay.Row(gap: 8).Pin(Align.Bottom, 0, Rim + 4);
        cell.priceIcon = price.Icon(null, PriceIcon);
        cell.labelPrice = price.Label(TextLook.Number with { Size = 52 });
        // The frame reaches 4 beyond the cell on each side, and its corner is larger by 4 to
        // match.
        cell.activeOverlay = face.Cover(-4).Object.Add<FrameFace>();
        (cell.activeOverlay.Corner, cell.activeOverlay.Width) = (Theme.CellCorner + 4, 14);
        cell.selectedOverlays = face.Tick();
    });

    public void Setup(AgentPanelSkinsCover cover, Agent agent, SkinData skin)
    {
        (owner, Skin) = (cover, skin);
        background.Rarity = skin.rarity;
        // The agent made here carries only an id and an outfit, enough for a picture. The figure
        // must be set up before the next step measures its body: a size of 1.25 gives a scale of
        // 0.8.
        preview.Setup(new() { agentId = agent.agentId, selectedSkin = skin.id }, loadWeapon: false);
        // Gives all agents the same height.
        preview.Object.Parent!.LocalScale = new(1 / preview.Object.GetInChildren<Figure>()!.Body!.Measures.Size);
        preview.SetupPosing(ContentLibrary.Game.Get<AnimatorController>("Posing")!, skin);
        priceIcon.Icon = skin.unlockType switch
        {
            SkinUnlockType.GEMS => Icon.Of("Gems"),
            SkinUnlockType.CASH => Icon.Of("Cash"),
            SkinUnlockType.REAL_MONEY => InAppStore.Provider.Money,
            _ => null,
        };
        // VIP outfits and those with another unlock type have no icon, so the empty picture is
        // hidden. If the store has no amount for an outfit, its label stays empty.
        priceIcon.Object.Active = priceIcon.Icon != null;
        labelPrice.Text = skin.unlockType switch
        {
            SkinUnlockType.REAL_MONEY => InAppStore.Provider.GetAmount(skin.purchaseId) ?? "",
            SkinUnlockType.VIP => LocalizedUIText.GetString("vip"),
            _ => GameUtils.FormatGroupedNumber(skin.unlockPrice),
        };
    }

    /// <summary>
    /// The three marks are independent: an outfit can be tried while it is still locked, or worn
    /// while another one is tried.
    /// </summary>
    public void UpdateState(SkinData? tried, bool isSelected, bool isOwned)
    {
        activeOverlay.Object.Active = Skin == tried;
        selectedOverlays.Object.Active = isSelected;
        lockedOverlay.Object.Active = !isOwned;
    }

    public void OnClicked() => owner.OnSkinCellClicked(this);
}
