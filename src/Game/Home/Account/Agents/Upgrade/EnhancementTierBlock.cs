/*
 * Lays out one tier as a column of cells, with a pick label at the top and the tier's level at the
 * foot. EnhancementList calls Setup, which stores the list and the tier index and fills the cells.
 * The block keeps no copy of the pick: GetSelectedCell and IsUnselectedAndAvailable read it from
 * the cells, so they depend on Setup. A pick comes from a cell to OnSelect, which adds the tier
 * index and passes it to the list.
 */
namespace Game;

/// <summary>A column with the enhancements of one tier. The player picks one of them.</summary>
public sealed class EnhancementTierBlock : Component
{
    public const float Width = 330;

    /// <summary>
    /// EnhancementList also uses this height, to start its drag area below the pick label.
    /// </summary>
    public const float ChipHeight = 36;

    const float CellGap = 17, CellsTop = ChipHeight + 46, FootHeight = 66, FootMargin = 30, BorderWidth = 4;

    /// <summary>The column's bright background. It is visible while the tier is unlocked and nothing in it is picked.</summary>
    public Image light = null!;
    public Label labelPick = null!;
    public Label labelTier = null!;

    public Image imageRarity = null!;
    public Rect enhancementCellParent = null!;
    public Rect borderLeft = null!;
    public Label commingSoon = null!;
    public CanvasGroup canvasGroup = null!;

    EnhancementList owner = null!;
    int tierIndex;

    public static readonly Template<EnhancementTierBlock> Template = Recipe.Of<EnhancementTierBlock>((block, root) =>
    {
        root.Pin(Align.Center).Sized(Width, 0);
        block.canvasGroup = root.Object.Add<CanvasGroup>();
        block.borderLeft = root.Child().Stretch(top: CellsTop, bottom: FootMargin);
        // With its right anchor moved to the left edge, the stretched element no longer follows
        // the column's width, so the next line can give it a fixed width.
        block.borderLeft.AnchorMax = block.borderLeft.AnchorMax with { X = 0 };
        block.borderLeft.Width = BorderWidth;
        block.borderLeft.Ground(Theme.PanelEdge.WithAlpha(0.3f));
        block.light = root.Child().Stretch(top: ChipHeight, bottom: FootMargin / 2)
            .Ground(Theme.PanelEdge.WithAlpha(0.5f), Theme.PanelEdge.WithAlpha(0.3f), Theme.CellCorner);

        block.enhancementCellParent = root.Column(CellGap).Stretch(top: CellsTop, bottom: FootHeight + FootMargin + 14);
        block.labelPick = root.Pill(TextLook.Small with { Size = 52 }, ButtonLook.Go);
        block.labelPick.Text = LocalizedUIText.GetString("pick_one");
        // The pill is the label's parent, so the parent is pinned here and shown or hidden in
        // Setup.
        block.labelPick.Rect.Parent!.Pin(Align.Top);
        block.labelTier = root.Pill(TextLook.Small with { Size = 52 });
        var foot = block.labelTier.Rect.Parent!.Pin(Align.Bottom, 0, FootMargin);
        block.imageRarity = foot.Object.Get<Image>()!;
        block.commingSoon = root.Text("coming_soon", TextLook.QuietText with { Size = 52 });
        block.commingSoon.Rect.Pin(Align.Top, 0, CellsTop);
    });

    public Agent Agent => owner.Agent;
    public AgentId AgentId => Agent.agentId;

    /// <summary>
    /// The pattern rejects an empty column, for which All alone would return true. One selected or
    /// locked cell is enough to make this false.
    /// </summary>
    public bool IsUnselectedAndAvailable => GetCells() is [_, ..] cells && cells.All(static cell => cell.IsUnlocked && !cell.IsSelected);

    public void Setup(EnhancementList list, EnhancementTier tier, EnhancementSelection selection, int tierIndex, bool unlocked)
    {
        (owner, this.tierIndex) = (list, tierIndex);
        // Agent is read through owner, so the assignment above must come first.
        var opensAt = Agent.GetLevelOfTier(tierIndex);
        var rarity = RarityLook.Of((Rarity)AgentUtils.GetUpgradeBracket(opensAt));
        imageRarity.Color = rarity.Deep;
        imageRarity.Foot = rarity.Deep;
        imageRarity.Edge = rarity.Light;
        labelTier.Text = $"{LocalizedUIText.GetString("lvl_short")} <color={GameUtils.ColorPalette.LevelColor}>{opensAt}</color>";
        borderLeft.Object.Active = tierIndex > 0;

        // An index outside the tier counts as no pick: in a tier of three, both -1 and 3 make the
        // cells available again.
        var nothingPicked = selection.index < 0 || selection.index >= tier.enhancements.Count;
        var offered = tier.enhancements.Select((one, index) => AgentEnhancement.Create(one, tierIndex, index, tier.label)).ToList();
        enhancementCellParent.ShowCells(offered, EnhancementCell.Template,
            (cell, one) => cell.Setup(this, one, unlocked, selected: one.index == selection.index, nothingPicked));
        light.Object.Active = labelPick.Rect.Parent!.Object.Active = unlocked && nothingPicked;
        // Setup clears the mark, so SetCommingSoon(true) must be called after it. In the other
        // order, a placeholder would lose its text and become interactable.
        SetCommingSoon(false);
    }

    public void SetCommingSoon(bool on)
    {
        commingSoon.Object.Active = on;
        canvasGroup.Interactable = !on;
    }

    /// <summary>
    /// Inactive children are skipped, so a cell that is not shown cannot count as a pick. Each call
    /// builds a new list.
    /// </summary>
    public IReadOnlyList<EnhancementCell> GetCells() =>
        [.. enhancementCellParent.Object.Children.Where(static cell => cell.Active).Select(static cell => cell.Get<EnhancementCell>()!)];

    /// <summary>
    /// Returns null for a locked tier even if a pick is stored, because its cells are in the LOCKED
    /// state.
    /// </summary>
    public EnhancementCell? GetSelectedCell() => GetCells().FirstOrDefault(static cell => cell.IsSelected);

    public void OnSelect(int index) => owner.OnSelect(tierIndex, index);
}
