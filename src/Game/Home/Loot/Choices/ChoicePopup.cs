/*
 * Shows a grid of loot cells from which the player picks a reward, and hands the choice on when it
 * is claimed. A subclass keeps the selection itself: it builds its template with Choice, sets its
 * state and calls ShowChoices, which redraws the cells, the info text and the claim button from
 * that state. A tap travels from ChoiceCell to the subclass's OnCellClicked, which changes the
 * selection and draws everything again. The claim button leads to Claim only while IsDone holds.
 */
namespace Game;

/// <summary>Lets the player choose a reward.</summary>
public abstract class ChoicePopup : DialogPopup
{
    const float ButtonWidth = 900, ButtonHeight = 190;

    /// <summary>
    /// Sorted by Most, because ShowChoices takes the first entry that fits: 3 choices get 3 columns
    /// at scale 1.4, 8 get 4 columns at full size, and 9 get 7 columns at 0.56. The int.MaxValue
    /// entry must stay last so that the search finds a match for larger counts.
    /// </summary>
    static readonly (int Most, int Columns, float Scale)[] arrangements = [(3, 3, 1.4f), (8, 4, 1), (int.MaxValue, 7, 0.56f)];

    public Label labelTitle = null!;

    public Rect cells = null!;

    public Label labelInfo = null!;
    public Button claimButton = null!;
    public Button closeButton = null!;

    /// <summary>True when the player has chosen enough to claim the reward.</summary>
    protected abstract bool IsDone { get; }

    /// <summary>The key of the text that asks the player to choose.</summary>
    protected abstract string Hint { get; }

    protected static Template<T> Choice<T>() where T : ChoicePopup, new() => Dialog<T>((popup, card) =>
    {
        popup.labelTitle = card.Label(TextLook.PopupTitle);
        popup.cells = card.Grid(LootCell.Width, LootCell.Height, columns: 1);
        popup.labelInfo = card.Label(TextLook.Text with { Color = Theme.Quiet });
        popup.claimButton = card.Button("take", popup.OnClaimButton, ButtonLook.Off, TextLook.GoButton, height: ButtonHeight);
        popup.claimButton.Rect.Sized(ButtonWidth, ButtonHeight);
        popup.claimButton.Object.Add<GoKey>();
        popup.closeButton = card.CloseButton(popup.OnCloseButton);
        popup.scaleLaterObjects = [popup.cells, popup.claimButton.Rect];
    }, Theme.PopupWidth);

    protected void ShowChoices(IReadOnlyList<LootElement> choices, Predicate<LootElement> isPicked, string info)
    {
        FloatingErrorText.Clear(this);
        var layout = cells.Object.Get<GridLayout>()!;
        (_, layout.Columns, var scale) = Array.Find(arrangements, arrangement => choices.Count <= arrangement.Most);
        layout.CellSize = new(LootCell.Width * scale, LootCell.Height * scale);
        cells.ShowCells(choices, ChoiceCell.Template, (cell, loot) => cell.Setup(loot, isPicked(loot), OnCellClicked));
        labelInfo.Text = info;
        // IsDone is read here, so a subclass must change its selection before it calls
        // ShowChoices.
        claimButton.SetLook(IsDone ? ButtonLook.Go : ButtonLook.Off);
    }

    protected abstract void OnCellClicked(LootElement loot);

    protected abstract void Claim();

    public override void ShowAnimation(bool withAnimation)
    {
        base.ShowAnimation(withAnimation);
        if (withAnimation) SceneReferences.MenuSounds.elitePassPopup?.Play();
    }

    public void OnClaimButton()
    {
        if (!IsDone)
        {
            // The button still reacts in its Off look, and an early press is answered with the
            // hint instead of a claim.
            FloatingErrorText.Show(claimButton, LocalizedUIText.GetString(Hint));
            return;
        }
        Hide(withAnimation: true);
        Claim();
    }

    /// <summary>
    /// Closes without calling Claim, so the callback of the opener does not run.
    /// </summary>
    public void OnCloseButton() => Hide(withAnimation: true);
}

public sealed class ChoiceCell : Component
{
    public LootElementUICell cell = null!;
    public FrameFace frame = null!;
    public Rect tick = null!;

    Action<LootElement>? clicked;

    public static readonly Template<ChoiceCell> Template = Recipe.Of<ChoiceCell>((choice, root) =>
    {
        choice.cell = root.Part(LootElementUICell.Template);
        choice.cell.Rect.Stretch();
        // Subscribed once, when the cell is built. Setup only swaps the clicked callback, so
        // setting up the same cell again does not stack handlers.
        choice.cell.OnClick += choice.OnClick;
        choice.cell.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
        choice.frame = root.Cover(-6).Object.Add<FrameFace>();
        choice.frame.Corner += 6;
        choice.tick = root.Tick(70);
    });

    public void Setup(LootElement loot, bool isPicked, Action<LootElement> clicked)
    {
        this.clicked = clicked;
        cell.Setup(loot, interactable: true);
        cell.SetAmountShown(loot.amount > 1);
        frame.Object.Active = tick.Object.Active = isPicked;
    }

    void OnClick(LootElementUICell shown) => clicked?.Invoke(shown.GetLootElement());
}
