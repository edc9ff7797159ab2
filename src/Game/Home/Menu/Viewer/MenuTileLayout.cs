/*
 * Decides which tiles are open and keeps the bar in step with the page. Setup must run first,
 * since it gives the tiles their owner and first state and stores the viewer that Frame and
 * OnTileClick use. Frame then waits for the server clock to release blocked tiles.
 */
namespace Game;

public sealed partial class MenuTileLayout : Component
{
    MenuViewer owner = null!;

    public static MenuTile.MenuTileState GetStateNow(MenuTile.MenuTileType type) => type switch
    {
        MenuTile.MenuTileType.SHOP => IfUnlocked(ShopController.IsShopUnlocked()),
        MenuTile.MenuTileType.OPERATIONS => IfUnlocked(Account.IsOperationsUnlocked()),
        MenuTile.MenuTileType.LOCKED_1 => MenuTile.MenuTileState.LOCKED,
        _ => MenuTile.MenuTileState.AVAILABLE,
    };

    /// <summary>
    /// The lock is checked before the clock, so a locked view stays LOCKED even while the time is
    /// unknown.
    /// </summary>
    static MenuTile.MenuTileState IfUnlocked(bool isUnlocked) =>
        !isUnlocked ? MenuTile.MenuTileState.LOCKED
        : ServerClock.IsSynchronised ? MenuTile.MenuTileState.AVAILABLE : MenuTile.MenuTileState.BLOCKED;

    public void Setup(MenuViewer viewer)
    {
        owner = viewer;
        foreach (var tile in tiles)
        {
            tile.owner = this;
            tile.SetState(GetStateNow(tile.type), animated: false);
        }
    }

    protected override void Frame()
    {
        foreach (var tile in tiles)
        {
            if (tile.state != MenuTile.MenuTileState.BLOCKED || !ServerClock.IsSynchronised) continue;
            tile.SetState(GetStateNow(tile.type), animated: false);
            // SetState has just replaced the blocked state, and selections were ignored while the
            // tile was blocked, so the tile of the open page must be selected again.
            if (owner.GetCurrentView()?.Tile == tile.type) tile.TrySelect(animated: false);
            owner.AllowSwipes();
        }
    }

    public void OnTileClick(MenuTile tile)
    {
        owner.OnTileClick(tile);
        SetSelectedTile(tile.type, animated: true);
    }

    public void SetSelectedTile(MenuTile.MenuTileType type, bool animated)
    {
        foreach (var tile in tiles)
            if (tile.type == type) tile.TrySelect(animated);
            else tile.Unselect(animated);
    }

    public MenuTile? GetTile(MenuTile.MenuTileType type) => tiles.Find(tile => tile.type == type);
}
