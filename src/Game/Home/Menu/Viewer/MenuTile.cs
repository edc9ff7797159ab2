/*
 * Holds one state per tile and turns it into looks and tap behaviour. SetState applies any state
 * and is used by MenuTileLayout, while TrySelect and Unselect go through Choose, which leaves
 * locked and blocked tiles alone. Both paths end in RefreshVisuals, which computes size, icon and
 * highlight. A tap on an open tile goes through OnClick to the owner, which opens the view and
 * then selects the tile, so OnClick itself does not change the state.
 */
namespace Game;

/// <summary>A tile of the menu's bar. A tap opens a view, or shows a message if the view is still locked.</summary>
public sealed partial class MenuTile : Component, IFocusRest
{
    const float SelectedWidth = 1.5f, SelectedIcon = 1.25f, IconLift = 59, GrowSeconds = 0.25f, FadeSeconds = 0.15f;

    public enum MenuTileType
    {
        SHOP = 0,
        LOCKED_1 = 1,
        OPERATIONS = 2,
        INVENTORY = 3,
        START_GAME = 4,
    }

    public enum MenuTileState
    {
        UNSET = 0,
        LOCKED = 1,
        AVAILABLE = 2,
        SELECTED = 3,

        /// <summary>The tile's view is unlocked, but can't be opened until the server has told the time.</summary>
        BLOCKED = 4,
    }

    public MenuTileType type;
    public MenuTileState state;
    public MenuTileLayout owner = null!;
    public float baseWidth;

    public bool MayRest => state == MenuTileState.SELECTED;

    public bool IsOpen => state is not (MenuTileState.LOCKED or MenuTileState.BLOCKED);

    public void SetState(MenuTileState to, bool animated)
    {
        // The first call from the layout gets past this check because a new tile is UNSET, which
        // GetStateNow does not return.
        if (to == state) return;
        state = to;
        stateLocked.Active = to == MenuTileState.LOCKED;
        // A blocked tile looks like an available one; the difference shows only on a tap.
        stateAvailable.Active = !stateLocked.Active;
        RefreshVisuals(animated);
        if (to == MenuTileState.LOCKED) RefreshLockLevel();
    }

    public void TrySelect(bool animated) => Choose(MenuTileState.SELECTED, animated);

    public void Unselect(bool animated) => Choose(MenuTileState.AVAILABLE, animated);

    public void OnClick()
    {
        var sounds = SceneReferences.MenuSounds;
        switch (state)
        {
            case MenuTileState.BLOCKED:
                NoInternetPopover.Open();
                break;
            case MenuTileState.LOCKED:
                // The stored state may be older than the player's progress, so it is asked again.
                // Any result but LOCKED, including BLOCKED, means that the view is unlocked by
                // now.
                var isUnlockedNow = MenuTileLayout.GetStateNow(type) != MenuTileState.LOCKED;
                if (isUnlockedNow && !ServerClock.IsSynchronised) NoInternetPopover.Open();
                FloatingErrorText.Show(this, type == MenuTileType.SHOP
                    ? LocalizedUIText.GetString("shop_opens_soon")
                    : LocalizedUIText.GetString("reach_level_n", Account.GetOperationUnlockLevel()));
                break;
            default:
                // On the page that is already open, Enter goes on to the main button.
                if (state == MenuTileState.SELECTED) GetInParents<KeyFocus>()?.PointToMain();
                owner.OnTileClick(this);
                sounds.clickMove?.Play();
                (type switch
                {
                    MenuTileType.OPERATIONS => sounds.opsAddonCLick,
                    MenuTileType.SHOP => sounds.shopAddonClick,
                    MenuTileType.INVENTORY => sounds.invAddonClick,
                    _ => sounds.StartAddonClick,
                })?.Play();
                break;
        }
    }

    void Choose(MenuTileState to, bool animated)
    {
        if (!IsOpen) return;
        state = to;
        RefreshVisuals(animated);
    }

    void RefreshVisuals(bool animated)
    {
        var isSelected = state == MenuTileState.SELECTED;
        var element = Get<LayoutElement>()!;
        // With a base width of 400, a selected tile is 600 wide, its icon is scaled by 1.25 and
        // rises from 154 to 213, and the preferred height goes from 240 to 284.
        var (width, scale, alpha) = (baseWidth * (isSelected ? SelectedWidth : 1), isSelected ? SelectedIcon : 1, isSelected ? 1 : 0);
        var y = IconY + (isSelected ? IconLift : 0);
        // Tweens still running from the last change would overwrite the new values, also in the
        // branch that sets them directly.
        Tween.Kill(element, icon.Object, icon.Rect, stateSelected);
        element.PreferredHeight = MenuTileLayout.Height + (isSelected ? RaisedBy : 0);
        (name.Active, title.Active) = (!isSelected, isSelected);
        if (animated)
        {
            // The highlight must be active for either fade to be seen. After fading out it stays
            // active with alpha 0, whereas the direct branch below switches it off.
            stateSelected.Object.Active = true;
            icon.Rect.ScaleTo(scale, GrowSeconds).With(Ease.OutQuint).RealTime();
            icon.Rect.AnchorYTo(y, GrowSeconds).With(Ease.OutBack).RealTime();
            element.PreferredWidthTo(width, GrowSeconds).With(Ease.OutBack).RealTime();
            stateSelected.FadeTo(alpha, FadeSeconds).RealTime();
            return;
        }
        icon.Object.LocalScale = new(scale);
        icon.Rect.AnchoredPosition = icon.Rect.AnchoredPosition with { Y = y };
        element.PreferredWidth = width;
        stateSelected.Alpha = alpha;
        stateSelected.Object.Active = isSelected;
    }

    /// <summary>Shows the level at which the operations are unlocked. The shop's tile shows no level, because the story unlocks the shop.</summary>
    void RefreshLockLevel() => lockLevel.Text = type == MenuTileType.OPERATIONS ? $"{Account.GetOperationUnlockLevel()}" : "";
}
