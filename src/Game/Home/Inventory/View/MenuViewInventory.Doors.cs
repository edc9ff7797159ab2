/*
 * Lays out three door buttons in the space beside the loadout buttons and handles taps on them.
 * AddDoors builds them once and must run before ShowDoors, which sets the looks, the locks and the
 * agent's face from the player's progress. A closed door still takes taps: its handler checks the
 * progress again and shows a message instead of leaving. An open one goes through Leave, which
 * tidies up the inventory before the next panel is entered.
 */
namespace Game;

// The buttons that lead to the agents, the workshop and the shredder.
public sealed partial class MenuViewInventory
{
    const int DoorCount = 3;

    /// <summary>
    /// This door opens after this level of the first world, counted from 0. The button on a weapon's card leads to the shredder one level earlier.
    /// </summary>
    const int ShredderOpensAfter = 3;

    const float DoorGap = 18, DoorIcon = 100, NarrowDoorIcon = 92, LockSize = 64;

    public Rect doors = null!;
    public Button changeAgentButton = null!;
    public Button workshopButton = null!;
    public Button scrapButton = null!;

    public Image workshopLock = null!, scrapLock = null!;

    void AddDoors(Rect root)
    {
        const float height = LoadoutButton.Size;
        // The loadout buttons take up three squares with two gaps after the side margin, and the
        // doors begin one DoorGap later.
        const float loadoutsEnd = Sides + 3 * height + 2 * LoadoutGap;
        // The last inset is what remains of the screen below the row, so the doors are exactly as
        // high as a loadout button.
        doors = root.Child().Stretch(loadoutsEnd + DoorGap, Sides, LoadoutsTop, Screen.Height - LoadoutsTop - height);
        var row = doors.Object.Add<GridLayout>();
        row.Columns = DoorCount;
        row.Gap = new(DoorGap);
        row.Align = Align.TopLeft;
        // The width depends on the window, so the cells are computed at each change of size. A
        // width of 936 gives (936 - 2 * 18) / 3 = 300 for each door.
        doors.SizeChanged += () => row.CellSize = new((doors.Width - DoorGap * (DoorCount - 1)) / DoorCount, height);

        // This face is only a start; ShowDoors replaces it with the active agent's look if there
        // is one.
        changeAgentButton = AddDoor(Icon.OfFace(nameof(AgentId.VANGUARD)), "agents", OnChangeAgentButton);
        changeAgentButton.Rect.Bubble(NotificationBubble.BubbleType.AGENT_CHANGE, NotificationBubble.BubbleType.AGENT_BROAD);
        workshopButton = AddDoor(Icon.Of("Brewer"), "door_workshop", OnWorkshopButton);
        workshopButton.Rect.Bubble(NotificationBubble.BubbleType.WORKSHOP_NEW_RECIPE);
        scrapButton = AddDoor(Icon.Of("Scrap_SHOTGUN"), "door_scrap", OnScrapButton);
        (workshopLock, scrapLock) = (AddLock(workshopButton), AddLock(scrapButton));
    }

    Button AddDoor(Icon picture, string key, Action open)
    {
        var door = doors.EmptyButton(ButtonLook.Plain, open, LoadoutButton.Size);
        var icon = door.Rect.Icon(picture, DoorIcon).Rect.Loose();
        var word = door.Rect.Text(key, TextLook.Button with { Size = 50, LeastSize = 28, OutlineColor = ButtonLook.Plain.Line }).Rect.Loose();
        // With the fit on, the text would set its own size and work against the Stretch calls
        // below.
        word.Get<ContentFit>()!.IsEnabled = false;
        // In a wide window the picture is to the left of the word; in a narrow one it is smaller
        // and above the word. Each case sets both positions in full, so nothing is left over from
        // the other.
        door.Rect.Fit(Theme.WideWindow, _ =>
        {
            icon.Pin(Align.Left, 4).Size = new(DoorIcon);
            word.Stretch(DoorIcon + 8, 14, 0, 0);
        }, _ =>
        {
            icon.Pin(Align.Top, 0, 4).Size = new(NarrowDoorIcon);
            word.Stretch(10, 10, NarrowDoorIcon, 6);
        });
        return door;
    }

    static Image AddLock(Button door)
    {
        var mark = door.Rect.Icon(Icon.Of("Lock"), LockSize);
        // Loose takes the lock out of the button's own layout, so that it can sit on the corner
        // and stick out a little.
        mark.Rect.Loose().Pin(Align.TopRight, -8, -16);
        return mark;
    }

    /// <summary>
    /// The index counts from 0, so 3 means that the fourth level must be completed.
    /// </summary>
    static bool IsShredderOpen => WorldController.GetWorldProgress(WorldType.CITY).IsLevelIndexCompleted(ShredderOpensAfter);

    void ShowDoors()
    {
        // Look and lock come from the same value, so a door is either plain without a lock or off
        // with one.
        foreach (var (door, mark, isOpen) in (ReadOnlySpan<(Button, Image, bool)>)
            [(workshopButton, workshopLock, Account.IsWorkshopUnlocked()), (scrapButton, scrapLock, IsShredderOpen)])
        {
            door.SetLook(isOpen ? ButtonLook.Plain : ButtonLook.Off);
            mark.Object.Active = !isOpen;
        }
        // Without an active agent or its skin data, the button keeps the face it has.
        if (Equipment.GetActiveAgent()?.GetSkinData() is { } worn) changeAgentButton.GetInChildren<Image>()!.Icon = Icon.OfFace(worn.look);
    }

    /// <summary>
    /// Closing the panel also ends a running choice of a slot, so no equip mode is left when the
    /// player returns.
    /// </summary>
    void Leave<T>() where T : UIPanel
    {
        menuSelectedItem.Close();
        // The movement is stopped first, or the list could roll on from the position set next.
        inventoryDisplay.scroll.StopMovement();
        inventoryDisplay.scroll.VerticalPosition = 1;
        SceneReferences.UIDirector!.EnterPanel<T>();
    }

    public void OnChangeAgentButton() => Leave<MenuAgentPanel>();

    public void OnWorkshopButton()
    {
        if (Account.IsWorkshopUnlocked()) Leave<WorkshopPanel>();
        else FloatingErrorText.Show(workshopButton, LocalizedUIText.GetString("reach_level_n", Account.GetWorkshopUnlockLevel()));
    }

    public void OnScrapButton()
    {
        if (IsShredderOpen) Leave<InventoryScrapPanel>();
        else FloatingErrorText.Show(scrapButton, LocalizedUIText.GetString("unlocked_salvage"));
    }
}
