/*
 * Keeps a button for each of the player's weapons and tells the buttons which weapon is selected.
 * Created subscribes to the player, a changed loadout rebuilds the whole row through Setup, and
 * Destroyed unsubscribes. Frame turns keys into the same Press and Release calls that the pointer
 * makes.
 */
namespace Game;

/// <summary>The row of buttons with the agent's weapons, one for each slot.</summary>
public sealed partial class WeaponSelection : Component
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Action<WeaponSelectionItem>? clicked;
    }

    readonly List<WeaponSelectionItem> items = [];
    Player player = null!;

    public static event Action<WeaponSelectionItem> OnWeaponSelectionItemClicked
    {
        add => state.Value.clicked += value;
        remove => state.Value.clicked -= value;
    }

    /// <summary>
    /// Lets a button raise the event, which code outside this class cannot invoke directly.
    /// </summary>
    internal static void RaiseClicked(WeaponSelectionItem item) => state.Value.clicked?.Invoke(item);

    public IReadOnlyList<WeaponSelectionItem> Items => items;

    protected override void Created()
    {
        player = SceneReferences.Player!;
        player.OnWeaponSelected += Player_OnWeaponSelected;
        player.OnLoadoutChanged += Setup;
        // Weapons that are loaded already may bring no further loadout event, so the row is built
        // at once.
        if (player.HasLoadedWeapos()) Setup();
    }

    protected override void Destroyed()
    {
        player.OnWeaponSelected -= Player_OnWeaponSelected;
        player.OnLoadoutChanged -= Setup;
    }

    public void Setup()
    {
        items.Clear();
        // The old buttons must be gone before new ones are created, because each new button takes
        // its slot number from its place among the children.
        listTransform.Object.DestroyChildrenImmediate();
        foreach (var weapon in player.weapons) items.Add(CreateItem(weapon));
        // New buttons start unselected, so the present selection is marked again.
        if (player.GetSelectedWeaponInfo() is { } selected) Player_OnWeaponSelected(selected);
    }

    WeaponSelectionItem CreateItem(WeaponInfo weapon)
    {
        var item = itemTemplate.Create(listTransform.Object);
        item.Setup(weapon);
        // Without the Active state, CanSelect refuses each press.
        item.SetState(WeaponSelectionItem.SelectionItemState.Active);
        return item;
    }

    void Player_OnWeaponSelected(WeaponInfo weapon)
    {
        foreach (var item in items) item.SetSelected(item.weaponInfo == weapon);
    }

    /// <summary>The keys 1 to 4 press the buttons, and R reloads the selected weapon.</summary>
    protected override void Frame()
    {
        for (var slot = 0; slot < Math.Min(items.Count, 4); slot++)
        {
            if (Input.WentDown(Key.D1 + (byte)slot))
            {
                items[slot].Press();
                // Marks the press as made by a key. Otherwise the check below would end a
                // pointer's hold, since the key is up then.
                items[slot].isPressedByKey = true;
            }
            else if (!Input.IsDown(Key.D1 + (byte)slot) && items[slot].isPressedByKey) items[slot].Release();
        }
        if (Input.WentDown(Key.R)) items.Find(static item => item.ThisWeaponSelected())?.PressReload();
    }
}
