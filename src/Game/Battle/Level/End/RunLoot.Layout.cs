namespace Game;

public sealed partial class RunLoot
{
    public const float YoursHeight = 460, BlockGap = 90;

    const float LeftHeight = 440, TopMargin = 64, Margin = 40, ClaimHeight = 184;

    // In a wide window, the card of the collected loot becomes wider if more rewards than this are there or can still be taken.
    const int FewRewards = 5;
    const float LeastWideWindow = 2800, WideWidth = 2600;

    const float CellsShare = 0.42f;

    public LayoutGameOver lootCurrencies;
    public LayoutGameOver lootWeapons;
    public LayoutGameOver lootNotPicked;
    public Rect yours;

    /// <summary>Says that the player has collected no loot.</summary>
    public Label labelNothing;
    public Button buttonLose;
    public Button buttonClaim;
    public Button buttonClaimVip;
    public Button buttonClaimGems;
    public AdFetchSpinner claimSpinner;

    /// <param name="placement">one of <see cref="AdPlacements"/></param>
    /// <param name="source">the name that analytics uses for a payment with gems</param>
    public static RunLoot AddTo(Rect screen, float top, string placement, string source)
    {
        var block = screen.Child(nameof(RunLoot)).Pin(Align.Top, 0, top).Wide(Theme.WindowMargin);
        block.Height = YoursHeight + BlockGap + LeftHeight;
        var loot = block.Object.Add<RunLoot>();
        (loot.top, loot.placement, loot.source) = (top, placement, source);

        loot.yours = block.Panel();
        loot.yours.Height = YoursHeight;
        var shelf = AddShelf(loot.yours, 1);
        loot.lootCurrencies = LayoutGameOver.AddTo(shelf);
        loot.lootWeapons = LayoutGameOver.AddTo(shelf);
        loot.labelNothing = loot.yours.Text("loot_nothing", TextLook.QuietText with { Size = 64 });
        loot.yours.Chip(LocalizedUIText.GetString("loot_yours"));

        var left = block.Panel().Pin(Align.Bottom).Wide();
        left.Height = LeftHeight;
        loot.lootNotPicked = LayoutGameOver.AddTo(AddShelf(left, CellsShare), left);
        left.Chip(LocalizedUIText.GetString("loot_left_behind"));
        loot.AddButtons(left);
        return loot;
    }

    void PlaceYours()
    {
        var rewards = lootCurrencies.cells.Count + lootWeapons.cells.Count + lootNotPicked.cells.Count;
        yours.FillsWindow = rewards > FewRewards && Screen.WindowSize.X >= LeastWideWindow;
        if (yours.FillsWindow) yours.Pin(Align.Top, 0, top).Width = WideWidth;
        else yours.Pin(Align.Top).Wide();
    }

    static LootShelf AddShelf(Rect card, float share)
    {
        var shelf = card.Child("Shelf").Stretch(Margin, Margin, TopMargin, Margin);
        shelf.AnchorMax = new(share, 1);
        return shelf.Object.Add<LootShelf>();
    }

    /// <summary>
    /// Adds the buttons to take or refuse the loot that was left behind. Taking the loot costs an ad, costs gems, or is free.
    /// Each of these cases has its own button, and the player sees only one of them.
    /// </summary>
    void AddButtons(Rect card)
    {
        var ways = card.Child("Ways").Stretch(0, Margin, TopMargin, Margin);
        ways.AnchorMin = new(CellsShare, 0);
        buttonClaim = Claim("take_it", OnClaimButton, Icon.Of("Television"));
        claimSpinner = AdFetchSpinner.AddTo(buttonClaim, placement);
        buttonClaimVip = Claim("take_it", OnClaimButtonVip, null);
        buttonClaimGems = ways.EmptyButton(ButtonLook.Gems, OnClaimButtonGems, ClaimHeight);
        buttonClaimGems.Pays();
        buttonClaimGems.Rect.Icon(Icon.Of("Gems"), 130);
        buttonClaimGems.Rect.Label(TextLook.GoButton with { Size = 110, OutlineColor = ButtonLook.Gems.Line },
            GameUtils.FormatGroupedNumber(Corvane.gameConfig.general_claim_items_price));
        buttonClaimGems.Rect.Pin(Align.Top).Wide();
        buttonLose = ways.Button("leave_it", OnLoseButton, ButtonLook.Quiet, height: Theme.LeastButton);
        buttonLose.Rect.Pin(Align.Bottom).Wide();
        buttonLose.NeedsReading = true;

        Button Claim(string key, Action operation, Icon? icon)
        {
            var button = ways.Button(key, operation, ButtonLook.Go, TextLook.GoButton with { Size = 110 }, icon, ClaimHeight);
            button.Rect.Pin(Align.Top).Wide();
            button.Object.Add<GoKey>();
            return button;
        }
    }
}
