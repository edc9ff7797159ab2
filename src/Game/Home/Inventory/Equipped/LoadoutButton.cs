/*
 * A button, numbered from one, that asks the inventory screen to switch loadouts or, while locked,
 * tells the player why it can't. The template fixes the index and the kind of lock. Setup then
 * binds the screen and works out the lock, so it has to run before the first click. SetSelected
 * reads the lock, so call it after the lock has changed.
 */
namespace Game;

/// <summary>Switches to one of the player's loadouts. Each loadout has an agent, weapons and gear.</summary>
public sealed class LoadoutButton : Component
{
    public const float Size = 148;

    const float NumberSize = 84, WordSize = 48;

    public enum LoadoutUnlockType
    {
        None = 0,
        PlayerLevel = 1,
        Gems = 2,
    }

    public int index;
    public LoadoutUnlockType unlockType;
    public Button button = null!;
    public Label title = null!;

    public SceneObject tick = null!;

    /// <summary>
    /// Takes the place of the number on a locked button, unless the lock depends on the player's
    /// level.
    /// </summary>
    public Image lockObject = null!;

    /// <summary>Shown in the corner while the player's level is too low for the loadout.</summary>
    public Image smallLock = null!;

    MenuViewInventory owner = null!;
    bool isLocked;

    public static Template<LoadoutButton> TemplateFor(int index, LoadoutUnlockType unlockType) => Recipe.Of<LoadoutButton>((loadout, root) =>
    {
        (loadout.index, loadout.unlockType) = (index, unlockType);
        root.Pin(Align.Center).Sized(Size, Size);
        loadout.button = root.LetterButton($"{index + 1}", loadout.OnClick, ButtonLook.Quiet, Size);
        loadout.title = loadout.button.GetInChildren<Label>(inactiveToo: true)!;
        loadout.title.Rect.Pin(Align.Bottom, 0, 2);
        loadout.title.FontSize = NumberSize;
        loadout.button.Rect.Text("kit", TextLook.Small with { Size = WordSize }).Rect.Pin(Align.Top, 0, 10);
        loadout.tick = loadout.button.Rect.Tick(56).Pin(Align.BottomRight, -14, -12).Object;
        loadout.lockObject = loadout.button.Rect.Icon(Icon.Of("Lock"), Size * 0.6f);
        loadout.smallLock = loadout.button.Rect.Icon(Icon.Of("Lock"), Size * 0.44f);
        loadout.smallLock.Rect.Pin(Align.BottomRight, 14, -10);
    });

    public void Setup(MenuViewInventory view)
    {
        owner = view;
        title.Text = $"{index + 1}";
        // The level lock opens when the level reaches the configured one: with 10 configured,
        // level 9 is locked and level 10 is not.
        SetLocked(unlockType switch
        {
            LoadoutUnlockType.PlayerLevel => Account.GetLevel() < Corvane.gameConfig.account_unlocklvl_loadout,
            LoadoutUnlockType.Gems => true,
            _ => false,
        });
    }

    public void SetSelected(bool selected)
    {
        // Selection goes before the lock, so a selected button gets the plain look even if it is
        // locked.
        button.SetLook(selected ? ButtonLook.Plain : isLocked ? ButtonLook.Off : ButtonLook.Quiet);
        tick.Active = selected;
    }

    public void SetLocked(bool locked)
    {
        isLocked = locked;
        // A level lock leaves the number readable and adds the small lock. Another kind of lock
        // hides the number behind the large one. The two locks are never shown together.
        lockObject.Object.Active = locked && unlockType != LoadoutUnlockType.PlayerLevel;
        title.Object.Active = !lockObject.Object.Active;
        smallLock.Object.Active = locked && !lockObject.Object.Active;
    }

    public void OnClick()
    {
        if (!isLocked) owner.OnLoadoutClick(index);
        else if (unlockType == LoadoutUnlockType.Gems)
            FloatingErrorText.Show(button, LocalizedUIText.GetString("coming_soon"), allowReposition: false);
        else FloatingErrorText.Show(button, LocalizedUIText.GetString("reach_level_n", Corvane.gameConfig.account_unlocklvl_loadout));
    }
}
