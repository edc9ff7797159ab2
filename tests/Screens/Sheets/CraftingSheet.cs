/*
 * Shows the crafting view of the workshop with different recipes and amounts on the belt. Open
 * fills the wallet and the inventory, opens the recipe and taps owned things; Build also presses
 * the craft button, and OpenScrap chooses two kinds of scrap.
 */
namespace Screens;

sealed class CraftingSheet : Sheet<WorkshopViewCrafting>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("three of four things on the belt", () => Open(RecipeId.GEAR_UPRGADE_EXCEPTIONAL, taps: 3)) with { Shapes = Shape.All },
        State.InMenu("all four things on the belt", () => Open(RecipeId.GEAR_UPRGADE_EXCEPTIONAL, taps: 4)),
        State.InMenu("the machine works", () => Build(RecipeId.GEAR_UPRGADE_EXCEPTIONAL, taps: 4), after: 0.7f),
        State.InMenu("a free craft", () => Open(RecipeId.GEAR_BODY, taps: 0)),
        State.InMenu("many things on the belt", () => Open(RecipeId.GEAR_DISSASSEMBLE, taps: 12)),
        State.InMenu("scrap of two kinds of weapon", () => OpenScrap(RecipeId.WRENCH_0)),
        State.InMenu("parts", () => Open(RecipeId.WEAPON_PART_UNCOMMON, taps: 2)) with { Shapes = [Shape.Wide] },
        State.InMenu("the player owns nothing that fits", () => Open(RecipeId.GEAR_REASSEMBLE_EPIC, taps: 0)),
        State.InMenu("lacks cash", () => Build(RecipeId.GEAR_UPRGADE_EXCEPTIONAL, taps: 4, cash: 999), after: 0.3f) with { Shapes = [Shape.Wide] },
    ];

    static WorkshopViewCrafting View => Director.GetPanel<WorkshopPanel>()!.viewCraft;

    /// <summary>
    /// Everything is granted before the workshop opens, so the list of owned things is complete
    /// when the taps begin.
    /// </summary>
    static void Open(RecipeId id, int taps, int cash = 48250)
    {
        CurrencyWallet.SetCash(cash);
        CurrencyWallet.SetGearFragments(7);
        // Each category gets a different amount, 25 plus ten times its number, so a category
        // numbered 2 gets 45. UNSET is no real category and is skipped.
        foreach (var category in Enum.GetValues<WeaponCategory>())
            if (category != WeaponCategory.UNSET) CurrencyWallet.Add(category, 25 + 10 * (int)category, raiseEvent: false);
        for (var type = WeaponCategory.PISTOL; type < WeaponCategory.EXPLOSIVE; type++)
            CurrencyWallet.Add(new GameUtils.WeaponPartIdentifier { category = type, rarity = Rarity.COMMON, type = 1 }, 2, raiseEvent: false);
        // The additions above raise no events; this one save announces them together.
        CurrencyWallet.Save(raiseEvent: true);
        foreach (var gear in Database.ReferenceItems.gear.Where(static gear => gear.obtainable))
            ItemController.Instance!.inventory.AddItemGear(LootGenerator.CreateItemGear(Rarity.EXCEPTIONAL, gear.id), raise: false, save: true,
                sendGears: false);
        Workshop.GainExperience(1500);
        WorkshopPanel.OpenAt(id);
        // Taps the first cell each time.
        for (var i = 0; i < taps; i++) TapOwned(0);
    }

    /// <summary>
    /// Finds the cell by its place among the children of the list, so the place has to exist.
    /// </summary>
    static void TapOwned(int place) => View.OnOwnedCellClick(View.ownedLootElementsList.cellParent.Object.Children[place].Get<LootElementUICell>()!);

    /// <summary>
    /// A low `cash`, such as 999, makes the same press show the lack of money.
    /// </summary>
    static void Build(RecipeId id, int taps, int cash = 48250)
    {
        Open(id, taps, cash);
        View.OnCraftButton();
    }

    static void OpenScrap(RecipeId id)
    {
        Open(id, taps: 0);
        // Each tap opens a selection that has to be confirmed before the next one.
        foreach (var place in (int[])[0, 3])
        {
            TapOwned(place);
            Director.GetPanel<WorkshopPanel>()!.viewSelect.OnOkButton();
        }
    }
}
