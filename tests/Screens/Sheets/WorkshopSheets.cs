/*
 * Lists the states in which the workshop panel is drawn, all with the same saves of an experienced
 * player. Open enters the panel and at once runs an optional action on it, such as changing the
 * tab, asking for an amount or delivering finished items. The deliveries are made up here and
 * handed straight to the panel, so nothing has to be crafted and the rarities are fixed.
 */
namespace Screens;

sealed class WorkshopPanelSheet : Sheet<WorkshopPanel>
{
    /// <summary>The saves of a player with experience in the workshop. Some of its recipes are known, some are new, and some are locked.</summary>
    internal static readonly IReadOnlyDictionary<string, string> hasPractice = new Dictionary<string, string>
    {
        [Account.KEY] = """{"level":9,"xp":31000}""", [XpChangedReactor.KEY] = """{"level":9,"xp":31000,"lastLevelUpClaimed":9}""",
        [Workshop.KEY] = """{"level":3,"exp":310,"seenRecipes":[7,8,27,23,2]}""",
    };

    /// <summary>
    /// The delay before the picture selects the moment of an animation: three pieces of gear get 4
    /// s, while the single common piece is caught at 1.5 s, as it appears. A vertical position of 0
    /// is the end of the list.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("gear", () => Open()) with { Saved = hasPractice, Shapes = Shape.All },
        State.InMenu("resources", () => Open(static panel => panel.viewRecipes.OnResourceTabClick()))
        with { Saved = hasPractice, Shapes = Shape.All },
        State.InMenu("the end of the list", () => Open(static panel => panel.viewRecipes.scroll.VerticalPosition = 0)) with { Saved = hasPractice },
        State.InMenu("the workshop gains experience", () => Open(static _ => Workshop.GainExperience(1700)), after: 2) with { Saved = hasPractice },
        State.InMenu("the chances by rarity", () => Open(static panel => panel.OnInfoButton())) with { Saved = hasPractice, Shapes = Shape.All },
        State.InMenu("asks for an amount", () => Open(AskHowMuch)) with { Saved = hasPractice, Shapes = Shape.All },
        State.InMenu("new gear", () => Open(static panel => Finish(panel, Rarity.COMMON, Rarity.EPIC, Rarity.COMMON)), after: 4)
        with { Saved = hasPractice, Shapes = Shape.All },
        State.InMenu("new common gear appears", () => Open(static panel => Finish(panel, Rarity.COMMON)), after: 1.5f)
        with { Saved = hasPractice },
        State.InMenu("new tools", () => Open(static panel => panel.OnItemsReceived([new() { type = LootType.TOOLS, amount = 2 }])), after: 2)
            with { Saved = hasPractice },
    ];

    /// <summary>
    /// The action runs directly after the panel is entered, without a wait, so it may use only what
    /// the panel has ready by then.
    /// </summary>
    static void Open(Action<WorkshopPanel>? then = null)
    {
        Director.EnterPanel<WorkshopPanel>();
        then?.Invoke(Director.GetPanel<WorkshopPanel>()!);
    }

    /// <summary>
    /// Makes one piece of gear for each rarity, in the given order. Three rarities therefore give a
    /// list of three elements with an amount of 1 each.
    /// </summary>
    static void Finish(WorkshopPanel panel, params Rarity[] made) => panel.OnItemsReceived(
        [.. made.Select(static rarity => new LootElement { type = LootType.GEAR, amount = 1, gear = MakeWordy(rarity) })]);

    /// <summary>Returns gear with the bonuses that have the longest texts.</summary>
    static ItemGear MakeWordy(Rarity rarity)
    {
        var gear = LootGenerator.CreateItemGear(rarity, GearId.SCIFI_DRONE);
        var wordy = ItemController.GetConfig().gear_bonus.OrderByDescending(static row => GearUtils.GetBonusDescription(row.id).Length);
        // Zip pairs the first bonus with the longest description, the second with the next
        // longest, and so on, so no row is used twice. It stops at the shorter of the two lists,
        // so spare rows are ignored.
        foreach (var (bonus, row) in gear.bonuses!.Zip(wordy)) bonus.id = row.id;
        return gear;
    }

    static void AskHowMuch(WorkshopPanel panel)
    {
        // Setup fills the view before Show displays it. The callback does nothing, because the
        // picture needs only the question and not an answer.
        panel.viewSelect.Setup(new() { type = LootType.WEAPON_SCRAP, scrapType = WeaponCategory.SHOTGUN, amount = 84 }, 0, 60, static _ => { });
        panel.viewSelect.Show();
    }
}
