/*
 * Maps a slider onto a list of allowed amounts and passes the chosen one to a callback. Setup must
 * come before Show, because it builds the list and stores the callback; OnOkButton calls it, while
 * closing in another way drops it.
 */
namespace Game;

/// <summary>Asks how much of a thing the player puts on the belt of the crafting machine.</summary>
public sealed class WorkshopViewSelect : WorkshopCard
{
    const float CardWidth = 1180, SliderWidth = 900, CellScale = 1.35f;

    public Label labelSelectedNow = null!;
    public LootElementUICell cell = null!;
    public Slider slider = null!;

    List<int> amounts = [];
    int selected;
    Action<int>? chosen;

    public static readonly Template<WorkshopViewSelect> Template = Card<WorkshopViewSelect>((view, card) =>
    {
        card.Title("how_much");
        view.cell = card.Part(LootElementUICell.Template);
        view.cell.Rect.Sized(LootCell.Width * CellScale, LootCell.Height * CellScale);
        view.labelSelectedNow = card.Label(TextLook.BigNumber with { Size = 130, Color = Theme.Power });
        view.slider = card.Slider(SliderWidth, view.OnSliderValueChanged);
        var ok = card.Button("right", view.OnOkButton, ButtonLook.Pay, TextLook.GoButton, height: 200);
        ok.Rect.Sized(SliderWidth, 0);
        ok.Object.Add<GoKey>();
    }, CardWidth);

    /// <param name="larger">more amounts to choose from, all above the preselected one</param>
    public void Setup(LootElement element, int minimum, int preselected, Action<int> chosen, IEnumerable<int>? larger = null)
    {
        cell.Setup(element, interactable: false);
        cell.SetAmountShown(false);
        // Every step from minimum to preselected, then the larger ones: 10, 10 and [20, 30] give
        // [10, 20, 30].
        amounts = [.. Enumerable.Range(minimum, preselected - minimum + 1), .. larger ?? []];
        this.chosen = chosen;
        Select(preselected);
        // The preselected amount's index as a share of the last index. A single amount would
        // divide by zero, so the slider stands at its end.
        slider.Value = amounts.Count > 1 ? (float)(preselected - minimum) / (amounts.Count - 1) : 1;
    }

    public void OnSliderValueChanged(float share)
    {
        // Rounds to the nearest index: with three amounts, a share of 0.6 gives 1.2 and so the
        // second one.
        var amount = amounts[(int)MathF.Round((amounts.Count - 1) * share)];
        if (amount != selected) SceneReferences.MenuSounds.craftValueUpdate?.Play();
        Select(amount);
    }

    public void OnOkButton()
    {
        // Must run before Hide, which clears the callback.
        chosen?.Invoke(selected);
        Hide();
    }

    public override void Hide()
    {
        base.Hide();
        chosen = null;
    }

    void Select(int amount)
    {
        selected = amount;
        labelSelectedNow.Text = GameUtils.FormatGroupedNumber(amount);
    }
}
