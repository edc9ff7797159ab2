namespace Game;

/// <summary>A page of the menu. The pages stand side by side, sorted by <see cref="KnownInAttribute.Order"/>.</summary>
public abstract class MenuView : Component
{
    public abstract MenuTile.MenuTileType Tile { get; }

    /// <summary>The picture on the page's tile.</summary>
    public abstract string TilePicture { get; }

    /// <summary>The text key of the page's name, which is written on its tile.</summary>
    public abstract string TileName { get; }

    /// <summary>What the red dot on the page's tile tells.</summary>
    public virtual NotificationBubble.BubbleType[] TileMarks => [];

    /// <summary>
    /// The place and size of the agent behind the page. Feet is the distance from the top of the page to the agent's feet.
    /// Height is the agent's height. Both are shares of the page's height.
    /// </summary>
    public virtual (float Feet, float Height) Agent => (0.59f, 0.33f);

    /// <summary>Whether the player is on this page, with no other screen in its place. Popups may lie over it.</summary>
    public bool IsCurrent => SceneReferences.UIDirector?.GetPanel<MenuViewer>() is { IsVisible: true } menu && menu.GetCurrentView() == this;

    /// <summary>Hides the dot on the page's tile, unless there is something new that the player has not seen yet.</summary>
    protected void UpdateDot() =>
        SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.tileLayout.GetTile(Tile)?.GetInChildren<NotificationBubble>()?.ManualCheckState();

    /// <summary>Prepares the page. Called once, before the menu is first shown.</summary>
    public virtual void Setup() => FitToCanvas();

    /// <summary>Called when the player comes to the page, from another page or back from another screen.</summary>
    public virtual void OnEntered() { }

    public virtual void OnExited() { }

    /// <summary>Called when the player presses the back button. Returns whether the page has reacted. If not, the menu reacts.</summary>
    public virtual bool GoBack() => false;

    public void FitToCanvas() => this.Rect.Sized(Screen.Width, Screen.Height);
}
