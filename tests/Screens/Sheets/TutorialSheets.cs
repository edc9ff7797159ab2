/*
 * Lists the states in which the tutorial guide and UpgradeTutorialPopup are drawn. Each guide
 * state opens the menu with saves made for one tutorial step, and some then run an action that
 * goes on to the inventory or to a weapon. These actions wait on their own while the clock for the
 * picture is already running, so their waits must end well before it is taken.
 */
namespace Screens;

sealed class TutorialGuideSheet : Sheet<TutorialGuide>
{
    public override IReadOnlyList<State> States =>
    [
        At(TutorialStep.CHEST_TUTORIAL, "the first chest"),
        At(TutorialStep.GOTO_INVENTORY, "leads to the kit"),
        At(TutorialStep.GOTO_INVENTORY, "shows the new weapon", ToKit),
        At(TutorialStep.GOTO_INVENTORY, "shows how to equip the weapon", ChooseWeapon),
        At(TutorialStep.GOTO_STARTVIEW, "leads to the home page", ToKit),
        At(TutorialStep.START_GAME, "shows how to begin a level"),
        At(TutorialStep.UPGRADE_TUTORIAL_GOTO_INVENTORY, "shows how to upgrade the weapon", ShowUpgrade),
    ];

    static MenuViewer Menu => Director.GetPanel<MenuViewer>()!;

    /// <summary>
    /// An action that waits 1 s leaves the guide 1.9 s to appear before the picture at 2.9 s. A
    /// chest is saved for the chest step alone; the other steps get an empty record.
    /// </summary>
    static State At(TutorialStep step, string name, Action? open = null) => State.InMenu(name, open, after: 2.9f) with
    {
        Shapes = [Shape.Wide, Shape.Squarer, Shape.Upright],
        Saved = new Dictionary<string, string>
        {
            [TutorialFlow.KEY] = $$"""{"step":{{(int)step}},"lastTimestamp":1}""",
            [ChestController.KEY] = step == TutorialStep.CHEST_TUTORIAL
                ? """{"ownedChests":[{"quality":999,"timeStarted":-1,"timeTotal":3,"difficultyLevel":1}]}"""
                : "{}",
            [Inventory.KEY] = """{"agents":[{}],"weapons":[{"weaponID":2,"uuid":"first"},{"weaponID":1,"uuid":"second","isNew":true}]}""",
            ["CURRENCIES_STORAGE"] = """{"cash":1000,"submachinegunParts":20}""",
            [Equipment.KEY] = """{"loadouts":[{"weapons":["first"]}]}""",
        },
    };

    static void ToKit() => Menu.EnterView<MenuViewInventory>(animated: true);

    static async void ChooseWeapon()
    {
        ToKit();
        await Wait.Seconds(1);
        var kit = Menu.GetView<MenuViewInventory>()!;
        // Index 1 needs two weapons in the inventory, which the saves in At provide.
        kit.GetCellTransformFor(ItemController.Instance!.inventory.GetWeapons()[1])!.Get<InventoryWeaponCell>()!.OnCellButton();
    }

    static async void ShowUpgrade()
    {
        ToKit();
        await Wait.Seconds(1);
        MenuItemPopup.Open(ItemController.Instance!.inventory.GetWeapons()[1]);
    }
}

sealed class UpgradeTutorialPopupSheet : Sheet<UpgradeTutorialPopup>
{
    /// <summary>
    /// Both states run the same action, so the time alone decides whether the button is visible:
    /// 1.2 s is too early for it, 3 s is enough.
    /// </summary>
    public override IReadOnlyList<State> States =>
        [State.InMenu("without its button", Open, after: 1.2f) with { Shapes = [Shape.Wide] }, State.InMenu("with its button", Open, after: 3)];

    static void Open() => Director.AppendPopup<UpgradeTutorialPopup>();
}
