/*
 * Lets the player pick a set number of different weapon parts of one rarity and passes them to a
 * callback. Open clears the earlier picks, draws one cell for each pair of part type and weapon
 * class, and then queues the popup. Taps add or remove parts in chosenParts, from which Refresh
 * redraws the ticks, the text and the claim button.
 */
namespace Game;

/// <summary>Lets the player choose weapon parts of one rarity.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class WeaponPartSelectPopup : ChoicePopup
{
    public static readonly Template<WeaponPartSelectPopup> Template = Choice<WeaponPartSelectPopup>();

    readonly List<GameUtils.WeaponPartIdentifier> chosenParts = [];
    int amount;
    Rarity rarity;
    Action<IReadOnlyList<GameUtils.WeaponPartIdentifier>>? onClaim;

    /// <summary>
    /// The count must match exactly, so a claim with fewer parts than offered is refused.
    /// </summary>
    protected override bool IsDone => chosenParts.Count == amount;

    protected override string Hint => "no_part_selected";

    public static void Open(int amount, Rarity rarity, Action<IReadOnlyList<GameUtils.WeaponPartIdentifier>> onClaim)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<WeaponPartSelectPopup>() is not { } popup) return;
        popup.amount = amount;
        popup.rarity = rarity;
        popup.onClaim = onClaim;
        popup.chosenParts.Clear();
        popup.labelTitle.Text = LocalizedUIText.GetString(amount > 1 ? "n_selected_part_plural" : "n_selected_part", amount);
        popup.Refresh();
        director.PrependPopup<WeaponPartSelectPopup>();
    }

    void Refresh()
    {
        var parts = from type in Enumerable.Range(1, ItemController.GetPartsTypeMaxValue(rarity))
            from category in Enum.GetValues<WeaponCategory>()
            where category != WeaponCategory.UNSET
            select Element(new() { category = category, type = type, rarity = rarity });
        // Refresh builds new identifiers on each draw, so the ticks rely on equal identifiers
        // comparing as equal.
        ShowChoices([.. parts], loot => chosenParts.Contains(loot.wpIdentifier), Describe());
    }

    string Describe()
    {
        if (chosenParts.Count == 0) return LocalizedUIText.GetString("parts_break_limits");
        // New picks are added at the end, so this is the latest one that is still chosen.
        var last = chosenParts[^1];
        var name = $"{GameUtils.GetStringForCategory(last.category)} {WeaponPartReference.GetTitleKey(last)}";
        return $"{name}. {LocalizedUIText.GetString("you_have_n", CurrencyWallet.Get(last))}";
    }

    static LootElement Element(GameUtils.WeaponPartIdentifier part) => new() { type = LootType.WEAPON_PARTS, wpIdentifier = part, amount = 1 };

    /// <summary>Chooses the tapped part, or puts it back if it was already chosen.</summary>
    protected override void OnCellClicked(LootElement loot)
    {
        if (!chosenParts.Remove(loot.wpIdentifier))
        {
            // With a single part to choose, a tap on another part replaces the pick. With 3 to
            // choose and 3 chosen, a fourth is ignored until one is put back.
            if (amount == 1) chosenParts.Clear();
            if (chosenParts.Count < amount) chosenParts.Add(loot.wpIdentifier);
        }
        SceneReferences.MenuSounds.agentShardSelect?.Play();
        Refresh();
    }

    /// <summary>
    /// Hands out a copy, because the next Open clears chosenParts.
    /// </summary>
    protected override void Claim() => onClaim?.Invoke([.. chosenParts]);
}
