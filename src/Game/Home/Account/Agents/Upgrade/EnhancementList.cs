namespace Game;

/// <summary>Shows an agent's enhancements. Each column is a tier, and the player picks one enhancement in each tier.</summary>
public sealed class EnhancementList : Component
{
    /// <summary>The list shows at least this many tiers. Tiers that do not exist yet are marked as coming soon.</summary>
    const int LeastTiers = 8;

    const int MostPlaceholders = 3, SeedFactor = 123;

    public ScrollView scroll = null!;
    public EnhancementLines lines = null!;

    public AgentPanelUpgradeCover owner = null!;

    List<EnhancementTierBlock> blocks = [];

    public Agent Agent { get; private set; } = null!;

    public static readonly Template<EnhancementList> Template = Recipe.Of<EnhancementList>((list, root) =>
    {
        // With this invisible image, the player can also scroll by dragging the space between the cells.
        var ground = root.Child("Ground").Stretch(top: EnhancementTierBlock.ChipHeight);
        ground.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        var view = root.Child("View").Stretch();
        view.Object.Add<Mask>().Corner = Theme.PanelCorner;
        list.scroll = root.Object.Add<ScrollView>();
        (list.scroll.Horizontal, list.scroll.Vertical) = (true, false);
        var content = list.scroll.Content = view.Row(gap: 0).Filled();
        content.AnchorMin = new(0, 0);
        content.AnchorMax = new(0, 1);
        content.Pivot = new(0, 0.5f);
        content.SizeDelta = Vector2.Zero;
        list.lines = content.Child().Loose().Stretch().Object.Add<EnhancementLines>();
    });

    public void Setup(Agent agent)
    {
        var (isSame, hadNothingToPick) = (Agent == agent, !HasSomethingToPick);
        Agent = agent;
        var tiers = agent.GetData()!.enhancementTiers;
        scroll.Content.ShowCells([.. Enumerable.Range(0, Math.Max(tiers.Count, LeastTiers))], EnhancementTierBlock.Template, (block, index) =>
        {
            var isKnown = index < tiers.Count;
            var choice = agent.enhancementChoices is { } choices && index < choices.Count ? choices[index] : new() { index = -1 };
            block.Setup(this, isKnown ? tiers[index] : CreatePlaceholderTier(index), choice, index,
                isKnown && agent.IsEnhancementTierUnlocked(index));
            block.SetCommingSoon(!isKnown);
        });
        blocks = [.. scroll.Content.Object.Children.Select(static child => child.Get<EnhancementTierBlock>()).OfType<EnhancementTierBlock>()];
        lines.Connect(blocks.ConvertAll(static block => block.GetSelectedCell()?.Rect), animated: isSame);
        if (!isSame || !hadNothingToPick || !HasSomethingToPick) return;
        // A new level has unlocked a tier.
        ScrollToPosition();
        var choice = blocks.Find(static block => block.IsUnselectedAndAvailable)!.GetCells()[0];
        GetInParents<KeyFocus>()?.PointTo(choice.background.Get<Button>()!);
    }

    bool HasSomethingToPick => blocks.Exists(static block => block.IsUnselectedAndAvailable);

    public void OnSelect(int tierIndex, int cellIndex)
    {
        Agent.SelectEnhancement(tierIndex, cellIndex);
        var items = ItemController.Instance!;
        items.inventory.Save();
        CloudController.SetDirtyOffline(true);
        items.equipment.NotifyAgentChanged(Agent);
        items.inventory.NotifyAgentChanged(Agent);
        Setup(Agent);
        owner.OnEhnancementsChanged();
    }

    /// <summary>Scrolls to the first tier in which the player can pick an enhancement, or else to the next locked tier.</summary>
    public void ScrollToPosition()
    {
        scroll.Content.Rebuild();
        scroll.HorizontalPosition = 0;
        var next = blocks.FindIndex(static block => block.IsUnselectedAndAvailable);
        if (next < 0) next = blocks.FindIndex(static block => block.GetSelectedCell() == null);
        if (next < 0) return;
        scroll.Show(blocks[Math.Min(next + 1, blocks.Count - 1)].Rect);
        scroll.Show(blocks[next].Rect);
    }

    /// <summary>Creates a tier that is coming soon. Its number of cells looks random, but is the same each time the agent is shown.</summary>
    EnhancementTier CreatePlaceholderTier(int tierIndex)
    {
        var random = new MersenneTwister((tierIndex + 1 + (int)Agent.agentId) * SeedFactor + SeedFactor);
        var count = Utils.RandomRange(random, 1, MostPlaceholders);
        return new() { enhancements = [.. Enumerable.Repeat(EnhancementData.CreateInvalid(), count)] };
    }
}
