/*
 * Lays out the small cards and ends the deal. CoverTable makes one covered card for each reward,
 * and Arrange places them in the tray, or over the screen once allCardsShown is set. ShowAllCards
 * sets that flag, spreads the cards and, when they have settled, lets ShowButtons offer OK and
 * perhaps a boost.
 */
namespace Game;

// The cards lie below the chest. When the last one is face up, they fill the screen.
public sealed partial class ChestOpenPopup
{
    /// <summary>
    /// In the order of dealing until ShowAllCards reverses it; from then on the best card is first.
    /// </summary>
    readonly List<MenuChestCard> allCards = [];

    void CoverTable()
    {
        table.Object.DestroyChildrenImmediate();
        allCards.Clear();
        for (var i = rewards.loot.Count - 1; i >= 0; i--)
        {
            var card = MenuChestCard.Template.Create(table.Object);
            card.Cover(rewards.loot[i]);
            allCards.Add(card);
        }
        Arrange(seconds: 0);
    }

    void Arrange(float seconds)
    {
        if (allCardsShown) Arrange(leastColumns: Math.Min(4, allCards.Count), TableTop, TableHeight, mostScale: 1.8f, seconds);
        else Arrange(leastColumns: 6, TrayTop, TrayHeight, mostScale: 0.95f, seconds);
    }

    void Arrange(int leastColumns, float top, float height, float mostScale, float seconds)
    {
        // Without cards, the row count below could divide by zero.
        if (allCards.Count == 0) return;
        var cell = new Vector2(LootCell.Width, LootCell.Height) + new Vector2(Theme.CellGap);
        var room = new Vector2(table.Width - 2 * Theme.WindowMargin, height) / cell;
        // Rounds up: 7 cards in 4 columns need (7 + 3) / 4 = 2 rows.
        int RowsOf(int columns) => (allCards.Count + columns - 1) / columns;
        float ScaleOf(int columns) => MathF.Min(room.X / columns, room.Y / RowsOf(columns));
        // Tries each column count from the least up to one row for all cards, and takes the one
        // with the largest cards. With 9 cards and at least 4 columns, that is 4 to 9; with 3
        // cards and at least 6, only 6.
        var columns = Enumerable.Range(leastColumns, Math.Max(allCards.Count - leastColumns + 1, 1)).MaxBy(ScaleOf);
        var (rows, scale) = (RowsOf(columns), MathF.Min(mostScale, ScaleOf(columns)));
        for (var i = 0; i < allCards.Count; i++)
        {
            // A short last row is centered too. For 7 cards in 4 columns, card 5 is in row 1 with
            // 3 cards, so its x is 1 - 1 = 0, the middle.
            var (row, inRow) = (i / columns, Math.Min(columns, allCards.Count - i / columns * columns));
            var at = FromTop(top + height / 2) + scale * cell * new Vector2(i % columns - (inRow - 1) / 2f, (rows - 1) / 2f - row);
            var card = allCards[i];
            // An older move would pull the card away from its new place.
            Tween.Kill(card.Object);
            if (seconds == 0) (card.Rect.AnchoredPosition, card.Object.LocalScale) = (at, new(scale));
            else
            {
                card.Rect.AnchorTo(at, seconds).With(Ease.InOutQuad).After(BetweenCards / 2 * i).RealTime();
                card.Object.ScaleTo(scale, seconds).With(Ease.OutBack).After(BetweenCards / 2 * i).RealTime();
            }
        }
    }

    void ShowAllCards()
    {
        // Must be set before Arrange, which picks the layout by it.
        allCardsShown = true;
        // The last card starts from the middle; Arrange then replaces its way to the tray with one
        // to the large table.
        PutDown();
        hint.Object.Active = skipButton.Object.Active = false;
        chest.Leave(TurnSeconds);
        Sounds.chestCountCards?.Play();
        allCards.Reverse();
        Arrange(SettleSeconds);
        // Ends the touch surface above the buttons. EnterView stretches it again for the next
        // chest.
        screenTouch.Rect.Stretch(bottom: ButtonsBottom + ButtonsHeight + Theme.ButtonGap);
        // Each card starts 0.05 seconds after the one before, so 8 cards take 0.4 + 0.4 seconds.
        // The boost is chosen only when the delay ends.
        running = Tween.Delay(owner: table, SettleSeconds + BetweenCards / 2 * allCards.Count, () => ShowButtons(ChooseBoostButton())).RealTime();
    }

    void ShowButtons(Button? boost)
    {
        foreach (var other in (Button[])[boostFreeButton, boostGemsButton, boostVipButton, boostButton]) other.Object.Active = other == boost;
        SetButtonsShown(true);
        buttons.Object.GrowIn(SettleSeconds);
    }

    /// <summary>While the buttons are shown, a tap elsewhere has no effect.</summary>
    void SetButtonsShown(bool isShown) => screenTouch.Interactable = !(buttons.Object.Active = isShown);
}
