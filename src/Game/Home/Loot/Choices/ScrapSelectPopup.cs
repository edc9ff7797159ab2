/*
 * Offers one cell of scrap for each weapon class except UNSET and passes the chosen class to a
 * callback. Open resets the state, draws the cells and then queues the popup; a tap on another
 * class moves the selection and redraws.
 */
namespace Game;

/// <summary>Lets the player choose which class of weapons the scrap is for.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class ScrapSelectPopup : ChoicePopup
{
    public static readonly Template<ScrapSelectPopup> Template = Choice<ScrapSelectPopup>();

    WeaponCategory selectedCategory;
    int amount;
    Action<WeaponCategory>? onClaim;

    protected override bool IsDone => selectedCategory != WeaponCategory.UNSET;

    protected override string Hint => "no_scrap_selected";

    public static void Open(int amount, Action<WeaponCategory> onClaim)
    {
        // Without a director or popup nothing opens, and onClaim is not called.
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<ScrapSelectPopup>() is not { } popup) return;
        popup.amount = amount;
        popup.onClaim = onClaim;
        popup.selectedCategory = WeaponCategory.UNSET;
        popup.labelTitle.Text = LocalizedUIText.GetString("n_selected_scrap", amount);
        popup.Refresh();
        director.PrependPopup<ScrapSelectPopup>();
    }

    void Refresh()
    {
        var classes = Enum.GetValues<WeaponCategory>().Where(static category => category != WeaponCategory.UNSET);
        // The info text explains scrap until a class is chosen, then shows how much scrap of that
        // class the player holds.
        ShowChoices([.. classes.Select(category => new LootElement { type = LootType.WEAPON_SCRAP, scrapType = category, amount = amount })],
            loot => loot.scrapType == selectedCategory,
            LocalizedUIText.GetString(IsDone ? "you_have_n" : "scrap_improves_its_class", IsDone ? CurrencyWallet.Get(selectedCategory) : null));
    }

    protected override void OnCellClicked(LootElement loot)
    {
        // A second tap on the chosen class keeps it, without a sound or a redraw.
        if (loot.scrapType == selectedCategory) return;
        selectedCategory = loot.scrapType;
        SceneReferences.MenuSounds.elitePassTabSwitch?.Play();
        Refresh();
    }

    protected override void Claim() => onClaim?.Invoke(selectedCategory);
}
